/*
 * Builds the products for the main exam as one list, put together once when the module loads.
 * Every product is made by `sku` from an id, a name, a price in yuan, tags and further fields.
 * Presets such as `taught` or `equipped` are spread first, so fields written after them win. What
 * a product teaches is given either by the ids of existing courses or by `teaches`, which draws on
 * the tables of lessons, classes and handouts above the list.
 */
import { paperTypes } from '@/config/kinds'
import type { Section } from '../bank/attempts/shiti'
import { liveCourseOf, recordedCourseOf } from '../courses/examCourses'
import type { FilmName } from '../courses/films'
import { handoutTitle, ways, type Way } from '../courses/ways'
import { examNamed, type ExamRecord } from '../exams/examRecords'
import { subjects } from '../exams/subjects'
import { drilled, equipped, off, recorded, sku, taught, type Sku } from './sku'

/**
 * A free product with a single lesson and no tags. The name serves both as the product's name and
 * as the lesson's title, so the two can't drift apart.
 */
const lecture = (id: number, name: string, film: FilmName) =>
  sku(id, name, 0, [], { teaches: { lessons: { [name]: film } } })

/**
 * Lets the areas be taken apart by position without each being possibly undefined. The cast is not
 * checked at run time: with fewer than six areas the last names would simply be undefined.
 */
type SixSections = [Section, Section, Section, Section, Section, Section]
/**
 * Goes by position and skips the first area. If the areas were put in another order, the handouts
 * of the sprint and of the calculation course would change their subject without an error.
 */
const [, scope, schedule, cost, risk, team] = subjects.projects.areas as SixSections
/**
 * Matches the areas by index, so both lists must have the same order and length. The products made
 * from them are numbered by position too, from 5500, with prices that repeat after six: position 7
 * is 5507 at 49 yuan. An area or way added anywhere but at the end therefore moves the ids that
 * follow.
 */
const shortNames = ['启动', '范围', '进度', '成本', '风险', '团队']

/** A course on one area of knowledge for each way to teach it. */
const specials = subjects.projects.areas
  .flatMap((area, at) => Object.keys(ways).map((way) => ({ area, way: way as Way, short: shortNames[at]! })))
  .map(({ area, way, short }, at) =>
    sku(5500 + at, `${short}专题：${way}`, 39 + (at % 6) * 10, ['2100076', '2100083'], {
      ...recorded,
      teaches: { areas: [area], way },
    }),
  )

/** Its classes come every third day and then again, so none is named after a week. */
const sprint = {
  classes: [
    '用错题排出最后三十天',
    '进度与成本计算题',
    '风险与质量情景题',
    '团队与干系人情景题',
    '全真模考讲评',
    '考场上的答题节奏',
  ],
  handouts: [scope, schedule, risk, team, cost].map((area) => handoutTitle(area, '案例拆解')),
  // Many come from the trial camp, or prepare for a second exam as well.
  daysLater: 1,
}

/** A free camp, whose places are gone. */
const trial = {
  classes: ['开营：关键路径一次算对', '干系人参与情景题怎么做', '考场上怎样分配时间', '结营：备考的三个阶段'],
  handouts: ['计算题公式一页纸', '情景题答题口诀'],
}

/**
 * Maps the title of a lesson to its film. Text keys keep the order in which they are written, so
 * that is the order in which the lessons are listed. A misspelt film fails to compile, while a
 * title is free text.
 */
const calculations: Record<string, FilmName> = {
  '挣值分析：先找三个数': 'earned-value',
  '完工估算：偏差会不会延续': 'completion-estimate',
  关键路径与浮动时间怎么算: 'critical-path',
  三点估算的期望与标准差: 'three-point',
  '激励合同：节约的钱怎么分': 'contract-types',
  考场上每题有几秒: 'exam-time',
}

/**
 * Films may be shared: the critical path and earned value ones also serve the calculation course
 * under other titles. Only the titles must differ within a table, since a repeated key would
 * replace the earlier lesson.
 */
const firstDays: Record<string, FilmName> = {
  '第一周：弄清谁支持，谁反对': 'stakeholders',
  '第二周：读懂项目章程': 'project-charter',
  '第三周：把工作拆到能估算': 'work-breakdown',
  '第一个月：找出不能晚的活动': 'critical-path',
  '第二个月：客户想加一个功能': 'change-control',
  '第二个月：让风险登记册用起来': 'risk-response',
  '第三个月：团队争论起来了': 'team-stages',
  '第九十天：用三个数向上汇报': 'earned-value',
}

/**
 * Three of these films also belong to the calculation course, so changing one of them affects both
 * products.
 */
const onePage: Record<string, FilmName> = {
  '第一格：还值不值得做': 'business-case',
  '第二格：又慢又贵，还是又快又省': 'earned-value',
  '第三格：做完一共要花多少': 'completion-estimate',
  '第四格：完成日期有几成把握': 'three-point',
  '第五格：先解决哪个问题': 'quality-tools',
}

/** Prepares for another exam as well, with all courses of both. */
const combined = (id: number, name: string, yuan: number, tag: string, exam: ExamRecord, more: Partial<Sku> = {}) =>
  sku(id, name, yuan, [tag], {
    ...taught,
    alsoFor: [exam.path],
    courseIds: [7001, 7002, recordedCourseOf(exam), liveCourseOf(exam)],
    ...more,
  })

/** For the exam that most learners prepare for. */
export const mainProducts: Sku[] = [
  lecture(5101, '两分钟读懂挣值管理', 'earned-value'),
  lecture(5103, '拿到新考纲先看什么', 'exam-outline'),
  sku(5104, '报考材料怎么写：从条件到工作经历', 0, [], {
    teaches: { lessons: { 从报考条件到确认缴费: 'exam-entry', 工作经历怎么写: 'work-experience' } },
  }),
  sku(5200, '项目管理认证 全程通关班', 3680, ['2100076', '2100081'], {
    ...taught,
    ...off(31, 300),
    courseIds: [7001, 7002],
  }),
  sku(5203, '三十五学时 在线学习包', 499, ['2100076', '2100082'], {
    ...equipped,
    classTypeName: '自学班',
    courseIds: [7003],
  }),
  sku(5206, '三十五学时 在线学习包', 899, [], {
    ...equipped,
    productId: 5203,
    classTypeName: '伴学班',
    level: 'L2',
    courseIds: [7003, 7002],
  }),
  sku(5202, '考前三十天冲刺营', 980, ['2100076', '2100081'], { ...taught, teaches: sprint, days: 90 }),
  sku(5204, '项目管理认证 题库年卡', 298, ['2100072', '2100082'], drilled),
  sku(5207, '六套全真模拟卷 逐题解析', 199, ['2100072'], { propName: '刷题', paperType: paperTypes.mock }),
  sku(5211, '计算题专项突破', 99, ['2100072'], {
    ...recorded,
    teaches: { lessons: calculations, handout: handoutTitle(cost, '真题带练') },
  }),
  sku(5212, '新手项目经理的第一个九十天', 199, ['2100073'], {
    ...recorded,
    ...off(32, 20),
    teaches: { lessons: firstDays },
  }),
  sku(5213, '用一页纸向老板 汇报项目', 129, ['2100073'], { ...recorded, teaches: { lessons: onePage } }),
  combined(5214, '项目管理与敏捷 双证联报班', 5680, '2100074', examNamed('ACP'), off(33, 800)),
  combined(5215, '项目管理与数据治理 双证联报班', 5980, '2100074', examNamed('CDGA-数据治理工程师')),
  combined(5216, '项目管理与项目集管理 进阶联报班', 8800, '2100075', examNamed('PgMP')),
  sku(5219, '项目管理认证 纸质教材与习题册', 168, ['2100072', '2100082'], {
    ...off(37, 20),
    propName: '图书',
    isVirtual: false,
  }),
  sku(5205, '上一考期 考点串讲班', 680, [], { ...equipped, courseIds: [7004], days: 180, state: 'withdrawn' }),
  sku(5208, '往期课程存档', 0, [], { courseIds: [7005], state: 'withdrawn' }),
  sku(5209, '七天体验营', 0, [], { ...taught, level: 'L1', teaches: trial, state: 'withdrawn' }),
  sku(5220, '下一考期 预售班', 2980, [], { state: 'blank' }),
  sku(5221, '项目管理认证 续证服务', 360, [], { isRenewal: true }),
  ...specials,
]
