/*
 * Builds the fixed list of products for exams other than the main one, once, when the module
 * loads. Each entry goes through `sku`, which fills in defaults and then lets the spread fragments
 * override them: kind and level first, then the exam, then coupon, courses or lessons.
 * `products.ts` joins the list with the main products and drops the coupons in weeks without an
 * offer.
 */
import type { Section } from '../bank/attempts/shiti'
import { liveCourseOf, recordedCourseOf } from '../courses/examCourses'
import type { Way } from '../courses/ways'
import { bankingExam, examNamed } from '../exams/examRecords'
import { subjects } from '../exams/subjects'
import { drilled, equipped, off, recorded, sku, taught, type Sku } from './sku'

/**
 * These two stay whole records because `recordedCourseOf` and `liveCourseOf` take the exam itself,
 * not just its path.
 */
const agileExam = examNamed('ACP')
const programmeExam = examNamed('PgMP')
/**
 * Matched by position, so names and exams must keep the same order. Each becomes a fragment to
 * spread into a product; without it `sku` would file the product under the main exam.
 */
const [agile, programme, banking, degree, joint] = [
  agileExam,
  programmeExam,
  bankingExam,
  examNamed('同等学力申硕'),
  examNamed('管理类联考'),
].map(({ path }) => ({ classifyId: path }))

/**
 * `more` is spread last and so wins over everything above it. That is how 5603 becomes a second
 * class type of product 5602, at 32,900 hundredths instead of the usual 19,900. The shared pack id
 * 61 is what lets `packOf` find the subjects together.
 */
const bankingSubject = (id: number, subject: string, courseId: number, more: Partial<Sku> = {}) =>
  sku(id, `银行从业 ${subject}精讲班`, 199, ['2100076', '2100083'], {
    ...equipped,
    ...banking,
    classTypeName: '精讲班',
    courseIds: [courseId],
    pack: { id: 61, subject },
    ...more,
  })

/**
 * Passing `teaches` without `courseIds` makes `sku` give the product its own course, id plus 2000:
 * 5631 opens 7631. The level stays L0, so the question bank is not included.
 */
const english = (id: number, name: string, yuan: number, tag: string, areas: Section[], way: Way) =>
  sku(id, `峦试英语 ${name}`, yuan, [tag], { ...recorded, ...degree, teaches: { areas, way } })

/**
 * Areas are taken by position, and the casts only tell the compiler how many there are. Reordering
 * them in `subjects` would change what the products below teach without a type error.
 */
const [vocabulary, reading, writing] = subjects.degreeEnglish.areas as [Section, Section, Section]
const [strategy, benefits, progress, portfolio] = subjects.programme.areas as [Section, Section, Section, Section]

/** What is written for single exams beside the usual. */
export const siblingProducts: Sku[] = [
  sku(5102, '敏捷入门：从待办列表开始', 0, [], {
    ...agile,
    teaches: { lessons: { '待办列表：怎样写好用户故事': 'user-story' } },
  }),
  sku(5218, '敏捷管理认证 入门学习包', 399, ['2100076', '2100082'], {
    ...equipped,
    ...agile,
    courseIds: [recordedCourseOf(agileExam)],
  }),

  sku(5232, '项目集管理 精讲与直播班', 5800, ['2100076', '2100081'], {
    ...taught,
    ...programme,
    courseIds: [recordedCourseOf(programmeExam), liveCourseOf(programmeExam)],
  }),
  sku(5217, '项目组合与战略落地', 480, ['2100075'], {
    ...recorded,
    ...programme,
    teaches: { areas: [strategy, portfolio], way: '案例拆解' },
  }),
  sku(5621, '项目集的收益专题', 360, ['2100075'], {
    ...recorded,
    ...programme,
    teaches: { areas: [benefits, progress], way: '案例拆解' },
  }),

  sku(5290, '银行从业 题库与答疑班', 399, ['2100072'], { ...drilled, ...banking, level: 'L2' }),
  sku(5601, '银行从业 考前直播串讲班', 699, ['2100072'], {
    ...taught,
    ...banking,
    ...off(34, 100),
    courseIds: [7041, 7042, 7043, 7044],
  }),
  bankingSubject(5602, '法律法规', 7042, off(35, 30)),
  bankingSubject(5603, '法律法规', 7042, { productId: 5602, classTypeName: '答疑班', price: 32_900, level: 'L2' }),
  bankingSubject(5604, '个人理财', 7043, { hasNewDetail: true }),
  bankingSubject(5605, '风险管理', 7044),
  sku(5606, '银行从业 零基础导学', 0, [], {
    ...banking,
    teaches: { lessons: { '三科一起考，复习分三段': 'study-plan' } },
  }),

  sku(5611, '峦试英语 基础精讲班', 880, ['2100043'], {
    ...equipped,
    ...degree,
    ...off(36, 80),
    teaches: { areas: subjects.degreeEnglish.areas, way: '考点精讲' },
  }),
  sku(5612, '同等学力申硕 报考指南', 0, ['2100043'], {
    ...degree,
    teaches: { lessons: { 从报考条件到确认缴费: 'exam-entry' } },
  }),
  english(5631, '词汇交际速记', 129, '2100021', [vocabulary], '考前速记'),
  english(5632, '阅读理解专项突破', 199, '2100022', [reading], '易错题串讲'),
  english(5633, '翻译与写作专项突破', 199, '2100022', [writing], '易错题串讲'),
  english(5634, '历年真题讲解', 299, '2100023', subjects.degreeEnglish.areas, '真题带练'),
  sku(5231, '峦试英语 伴学班', 4980, ['2100024'], { ...taught, ...degree, courseIds: [7031, 7032] }),

  sku(5641, '管理类联考 综合能力易错题串讲', 280, ['2100076', '2100022'], {
    ...recorded,
    ...joint,
    teaches: { areas: subjects.jointComposite.areas, way: '易错题串讲' },
  }),
  sku(5642, '管理类联考 报考与备考指南', 0, ['2100043'], {
    ...joint,
    teaches: { lessons: { 从报考条件到确认缴费: 'exam-entry', 在职备考的三个阶段: 'study-plan' } },
  }),
]
