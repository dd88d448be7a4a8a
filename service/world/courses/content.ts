/*
 * Writes out the courses of the world as outlines: their chapters, classes, papers and tests, with
 * dates counted from the world's day. `outlines` joins three sources: the courses written by hand
 * here, the exam courses that some product opens, and one course for each product that lists its
 * own. They are built anew on each call and nothing is kept between calls. Papers and materials
 * are picked by their position in lists of other modules, so the order of those lists matters
 * here.
 */
import { chapterTypes, paperTypes } from '@/config/kinds'
import { papersOf } from '../bank/papers/papers'
import { actIdOf } from '../contests/contestIds'
import { contestsOf, type Contest } from '../contests/contests'
import { classDates, fixedDate } from '../cycles'
import { mainExam } from '../exams/examRecords'
import { leadingExam } from '../exams/families'
import { products } from '../shop/products'
import { ownCourseId, type Sku } from '../shop/sku'
import { msOf } from '../time'
import type { World } from '../world'
import { courseMaterials } from './courseMaterials'
import { examCourses } from './examCourses'
import { films, type FilmName } from './films'
import { openClassOf } from './openSchedule'
import { heading, lesson, live, type Draft, type Outline } from './outline'
import { siblingCourses } from './siblingCourses'
import { teacherIdFor } from './teachers'
import { draftsOf } from './teaching'

/**
 * `more` is spread last, so whatever it holds replaces the defaults: a live course passes its own
 * `courseType`, and most pass their own teachers.
 */
const course = (id: number, name: string, drafts: Draft[], more: Partial<Outline> = {}): Outline => ({
  id,
  name,
  classifyId: mainExam.path,
  courseType: 'Video',
  outFrom: '',
  teacherIds: [1000],
  drafts,
  ...more,
})

/**
 * Spread over the dates of a class, this replaces the hours and leaves the day.
 */
const allDay = { from: '00:00', to: '23:59' }
const required = { isRequired: true }

const material = (at: number): Draft => {
  // The position must exist in `courseMaterials`; taking `id` from a missing entry throws. Moving
  // an entry there changes which handout a chapter opens.
  const { id, title } = courseMaterials[at]!
  return { title, type: chapterTypes.material, resourceId: id }
}

/** A class every evening, from a week ago to a week ahead. Each of the past week left something else behind. */
function liveCourse(world: World) {
  // The distance is in days from the world's day, negative for the past. `more` comes last, so
  // `allDay` wins over the usual hours.
  const on = (distance: number, more: Partial<Draft['hours']> = {}) => ({ ...classDates(world, distance), ...more })
  // `lessonIds` name lessons of course 7002 that stand in for a class without a video, and a class
  // counts as finished through them: 700203 for the second class, 700209 to 700211 for the third.
  // Tests refer to the classes by their place in this list, 700107 being the seventh, so a new one
  // put in between shifts them.
  const classes = [
    live('开班典礼与学习方法', on(-7), ['study-plan']),
    live(
      '项目章程与干系人识别',
      on(-6, { lessonIds: [700203], platform: 'Polyv', playbacks: ['project-charter', 'stakeholders'] }),
    ),
    {
      ...live('从需求到工作分解结构', on(-5, { lessonIds: [700209, 700210, 700211] })),
      wares: ['工作分解结构 课堂讲义'],
    },
    live('变更控制流程串讲', on(-4, { platform: 'Polyv', playbacks: ['change-control'] })),
    live('工期怎么估：三点估算', on(-3, { platform: 'Polyv', playbacks: ['three-point', 'critical-path'] })),
    { ...live('关键路径怎么找：从网络图到浮动时间', on(-2), ['critical-path']), wares: ['关键路径法 课堂讲义'] },
    live('挣值分析：三条线看懂进度和成本', on(-1), ['earned-value', 'critical-path']),
    live('全天自习室：常错题讲解', on(0, allDay)),
    live('风险应对：什么时候该转移，什么时候该接受', on(0), ['risk-response']),
    live('干系人参与度评估矩阵', on(1, { platform: 'Polyv' })),
    live('高绩效团队是怎样炼成的', on(2), ['team-stages']),
    live('合同类型怎么选', on(3), ['contract-types']),
    live('质量工具七件套', on(4), ['quality-tools']),
    live('完工估算：照这样下去要花多少', on(5), ['completion-estimate']),
    live('本周错题二十道', on(6), ['mistakes']),
    live('考前答题策略', on(7), ['exam-time']),
  ]
  return course(7001, '全程通关班 直播带学', classes, { courseType: 'Live', teacherIds: [1000, 1001] })
}

/** The monthly contests, the first that has two papers, and from its day on the big ones on Sundays. */
const isStageTest = (world: World, { actId, type, isRound, start }: Contest) =>
  type === 'monthlyExam' ||
  actId === actIdOf('joint', fixedDate(world, 0)) ||
  (isRound && start >= msOf(`${fixedDate(world, 0)} 00:00:00`))

/** The course that has a chapter of every kind. */
function mainCourse(world: World) {
  // `paper` below takes these by position, from 0 to 3, so the main exam needs at least four
  // after-lesson papers, or the course can't be built.
  const exercises = papersOf(world, mainExam.path).filter(({ paperType }) => paperType === paperTypes.afterLesson)
  const paper = (at: number): Draft => ({
    title: exercises[at]!.paperName,
    type: chapterTypes.paper,
    resourceId: exercises[at]!.id,
  })
  // The filter makes a new array, so sorting doesn't touch the one from `contestsOf`. The
  // contest's id serves as both the chapter's id and its resource, and through the latter the
  // catalogue finds the contest again.
  const tests = contestsOf(world, mainExam.path)
    .filter((contest) => isStageTest(world, contest))
    .sort((one, other) => one.start - other.start)
    .map(({ title, actId }): Draft => ({ id: actId, title, type: chapterTypes.test, resourceId: actId }))

  // Lessons are known elsewhere by their number, counted from the top with headings included: the
  // two headings come first, so the first lesson is 700203, and the lesson on the hundred-percent
  // rule is 700210. An entry put in above them shifts the numbers that `liveCourse` and the tests
  // use.
  const chapters = [
    heading('第一章 启动与整合', [
      heading('第一节 项目从哪里开始', [
        lesson('制定项目章程', 'project-charter', { ...required, isTrial: true, wares: ['项目章程 课堂讲义'] }),
        lesson('章程与商业论证的区别', 'business-case'),
      ]),
      paper(0),
      material(0),
    ]),
    heading('第二章 范围管理', [
      heading('第一节 把范围拆成工作包', [
        lesson('创建工作分解结构', 'work-breakdown', { ...required, isTrial: true, wares: ['工作分解结构 课堂讲义'] }),
        lesson('百分之百原则与常见错误', 'hundred-percent'),
        lesson('范围基准由什么组成', 'scope-baseline'),
      ]),
      paper(1),
    ]),
    heading('第三章 进度与成本', [
      heading('第一节 进度网络', [
        lesson('关键路径法', 'critical-path', { ...required, wares: ['关键路径法 课堂讲义', '挣值分析 课堂讲义'] }),
        paper(2),
      ]),
      heading('第二节 成本控制', [
        lesson('挣值分析', 'earned-value', { ...required, wares: ['挣值分析 课堂讲义'] }),
        material(1),
      ]),
      paper(3),
      live('进度与成本计算题答疑', { ...classDates(world, -2), from: '12:30', to: '13:15' }, ['completion-estimate']),
    ]),
    heading('第四章 风险与团队', [
      lesson('风险应对策略', 'risk-response', required),
      material(2),
      lesson('团队发展的五个阶段', 'team-stages'),
      live('干系人情景题答疑', { ...classDates(world, 2), from: '12:30', to: '13:15' }, ['stakeholders']),
    ]),
    heading('阶段测评', tests),
  ]
  return course(7002, '项目管理认证 系统精讲', chapters, { teacherIds: [1000, 1002] })
}

/** What goes with a tutor's lessons and homework. The older services show classes in live courses only. */
function coachedCourses(world: World) {
  const { path: classifyId } = leadingExam('degree')
  // Shared by both courses, so they have the same exam and the same teacher.
  const base = { classifyId, teacherIds: [teacherIdFor(classifyId, 5231)] }
  // The material is looked up by title here. Should the title be gone from `courseMaterials`, the
  // search gives -1 and `material` throws.
  const lessons = [
    heading('备考方法', [
      lesson('在职备考的三个阶段', 'study-plan', required),
      lesson('错题怎样复盘', 'mistakes'),
      material(courseMaterials.findIndex(({ title }) => title === '英语写作常用句型')),
    ]),
  ]
  const classes = [
    live('阅读理解：先读题还是先读文', classDates(world, 1, 7)),
    {
      ...live('短文写作：三段式怎么搭', classDates(world, 4, 7)),
      wares: ['英语写作常用句型'],
    },
  ]
  return [
    course(7031, '峦试英语 伴学课', lessons, base),
    course(7032, '峦试英语 直播精讲', classes, { ...base, courseType: 'Live' }),
  ]
}

/** Old courses are where things have gone missing. */
const archive = () =>
  course(7005, '往期课程存档', [
    heading('第六版教材精讲', [
      lesson('整合管理概述', 'project-charter'),
      lesson('全书串讲', 'critical-path', { footage: [{ film: 'critical-path', seconds: 4260, fault: 'lost' }] }),
      lesson('质量管理工具', 'quality-tools', { footage: [{ film: 'quality-tools', fault: 'noVid' }] }),
      lesson('采购管理', 'contract-types', { footage: [{ film: 'contract-types', fault: 'noAuth' }] }),
      { title: '沟通管理（整理中）', type: chapterTypes.video },
      lesson('考前密训', 'exam-time', { isLocked: true }),
    ]),
  ])

/**
 * Numbers from 1 within each call and makes only the first lesson a trial. Three films give 第1讲 to
 * 第3讲, with 第1讲 open to all.
 */
const numberedLessons = (...names: FilmName[]) =>
  names.map((film, at) => lesson(`第${at + 1}讲 ${films[film].title}`, film, { isTrial: at === 0 }))

function courseOfProduct(world: World, { id, name, classifyId, teaches }: Sku) {
  const held = openClassOf(world, id)
  // A product that is no open class must say what it teaches, or the `in` test throws. Having
  // `classes` there makes the course a live one.
  if (!held) {
    const courseType = 'classes' in teaches! ? 'Live' : 'Video'
    return course(ownCourseId(id), name, draftsOf(world, teaches!), {
      classifyId,
      courseType,
      teacherIds: [teacherIdFor(classifyId, id)],
    })
  }
  // An open class becomes a course with this one class as its only chapter, taught by the teacher
  // of the class itself. The platform is left out altogether when there is none, instead of being
  // passed as undefined.
  const { day, firstDay, from, to, platform, film, teacherId } = held
  const drafts = [live(name, { day, firstDay, from, to, ...(platform && { platform }) }, [film])]
  return course(ownCourseId(id), name, drafts, { classifyId, courseType: 'Live', teacherIds: [teacherId] })
}

/**
 * The order counts: course 7004 takes the third to fifth of these, from the critical path to risk
 * response, and numbers them from 1 again.
 */
const mostAsked: FilmName[] = [
  'project-charter',
  'work-breakdown',
  'critical-path',
  'earned-value',
  'risk-response',
  'team-stages',
]

const writtenCourses = (world: World): Outline[] => [
  liveCourse(world),
  mainCourse(world),
  course(7003, '三十五学时在线课', [heading('必修学时', numberedLessons(...mostAsked))], {
    outFrom: 'yk',
    teacherIds: [1001],
    hours: 35,
  }),
  course(7004, '上一考期 考点串讲', [heading('高频考点', numberedLessons(...mostAsked.slice(2, 5)))], {
    teacherIds: [1002],
  }),
  archive(),
  ...coachedCourses(world),
  ...siblingCourses(world),
]

/** Those that something on sale, or once sold, opens. */
export function outlines(world: World): Outline[] {
  const all = products(world)
  // Only the exam courses are held against this set. The written ones are listed whether or not a
  // product opens them.
  const sold = new Set(all.flatMap(({ courseIds }) => courseIds))
  // A product gets a course of its own only if it lists that course's id. One that merely bundles
  // other courses adds none.
  const own = all.filter(({ id, courseIds }) => courseIds.includes(ownCourseId(id)))
  return [
    ...writtenCourses(world),
    ...examCourses(world).filter(({ id }) => sold.has(id)),
    ...own.map((sku) => courseOfProduct(world, sku)),
  ]
}
