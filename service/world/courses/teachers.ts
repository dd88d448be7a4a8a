import type { CourseTeacher } from '@/features/course/calls'
import { portrait } from '../../pictures/pictures'
import type { ExamRecord, Family } from '../exams/examRecords'
import { leadingExam, suits } from '../exams/families'

export interface Teacher {
  id: number
  name: string
  headImg: string
  job: string
  subjects: string[]
  families: Family[]
  introduction: string
  feature: string
}

export const teachers: Teacher[] = [
  {
    id: 1000,
    name: '许知行',
    headImg: portrait(9),
    job: '项目管理教研负责人，十五年大型信息化项目交付经验',
    subjects: ['项目管理认证', '项目集管理', '案例分析'],
    families: ['projects', 'programme'],
    introduction:
      '曾在通信和金融行业主持过二十多个跨部门项目，后专职从事认证培训。主编《项目管理认证考点精讲》，负责全程通关班的课程设计与模考命题。',
    feature: '每个考点都从一个真实的项目现场讲起，先讲为什么，再讲怎么考。',
  },
  {
    id: 1001,
    name: '沈若溪',
    headImg: portrait(10),
    job: '敏捷教练，带过十余个产品团队完成转型',
    subjects: ['敏捷管理认证', '团队与干系人'],
    families: ['projects', 'agile'],
    introduction: '从开发工程师做到研发总监，长期辅导互联网团队落地迭代交付。主讲敏捷、团队建设与沟通管理。',
    feature: '擅长拆解情景题，三步找出题干里真正要问的那件事。',
  },
  {
    id: 1002,
    name: '顾明远',
    headImg: portrait(13),
    job: '造价工程师，进度与成本计算题主讲',
    subjects: ['进度管理', '成本管理'],
    families: ['projects'],
    introduction: '在工程总承包企业负责计划与成本控制十二年，熟悉挣值管理在实际项目中的用法。',
    feature: '',
  },
  {
    id: 1003,
    name: '陆予白',
    headImg: portrait(12),
    job: '数据治理顾问，曾任零售集团数据管理部负责人',
    subjects: ['数据治理', '数据质量'],
    families: ['data'],
    introduction: '带着二十人的团队，用三年把四套会员系统合成一份主数据。主讲数据治理、数据质量与数据建模。',
    feature: '先问这件事该由谁决定，再问该用什么工具。',
  },
  {
    id: 1004,
    name: '秦一诺',
    headImg: portrait(8),
    job: '从柜员做到支行风险经理，十一年银行一线经验',
    subjects: ['法律法规与综合能力', '个人理财', '风险管理'],
    families: ['banking'],
    introduction: '自己也是一边上班一边考完全部科目的。主讲银行从业三科，题目都从网点每天遇到的事讲起。',
    feature: '数字考点用“天、月、年”三栏记，一栏一栏过关。',
  },
  {
    id: 1005,
    name: '程书遥',
    headImg: portrait(7),
    job: '大学英语与管理学讲师，辅导在职考生十二年',
    subjects: ['通用峦试英语', '逻辑与写作', '工商管理'],
    families: ['joint', 'degree'],
    introduction: '她的学生大多下班后才翻开书。主讲英语、逻辑与写作，熟悉在职考生容易丢分的地方。',
    feature: '阅读先找转折，写作先列提纲，每次课都留一道当天做得完的题。',
  },
  {
    id: 1006,
    name: '江临川',
    headImg: portrait(11),
    job: '受控项目管理讲师，曾在市政工程中负责项目保证',
    subjects: ['受控项目管理', '商业论证'],
    families: ['controlled'],
    introduction: '十年里做过项目经理，也替业主叫停过不再值得做的项目。主讲原则、流程与例外管理。',
    feature: '遇到情景题，先问这件事该由哪一层决定，再选动作。',
  },
]

/** Those who teach for the exam at this path. */
export const teachersFor = (path: string) =>
  teachers.filter(({ families }) => families.some((each) => suits(each, path)))

/** Who answers and marks what learners of this exam write. */
export const leadingTeacher = (path: string) => teachersFor(path)[0] ?? teachers[0]!

/** The same one each time for the same course or class. */
export function teacherIdFor(path: string, id: number) {
  const own = teachersFor(path)
  return own[id % own.length]!.id
}

/** What a teacher teaches is part of an exam of the first family, unless a family goes by that name. */
export function examOfSubject({ families }: Teacher, subject: string): ExamRecord {
  const exams = families.map(leadingExam)
  return exams.find(({ title, banks }) => [title, ...banks.map(({ name }) => name)].includes(subject)) ?? exams[0]!
}

/** What somebody teaches of the exam at this path. */
export const subjectFor = (teacher: Teacher, path: string) =>
  teacher.subjects.find((subject) => suits(examOfSubject(teacher, subject).family, path)) ?? ''

export const teacherOf = (id: unknown) => teachers.find((each) => each.id === Number(id))

/** Those of a course, as the app's lists of courses show them. */
export const courseTeachers = ({ teacherIds }: { teacherIds: number[] }): CourseTeacher[] =>
  teacherIds.map((id) => teacherOf(id)!).map(({ id, name, headImg }) => ({ id, name, headImg }))
