import { liveCourseOf, recordedCourseOf } from '../courses/examCourses'
import { examRecords, type ExamRecord, type Family } from '../exams/examRecords'
import { drilled, equipped, productTypeOf, sku, taught, type Sku } from './sku'

/** In yuan: the question bank alone, with recorded lessons, with live classes and teachers. */
const prices: Record<Family, [bank: number, recorded: number, taught: number]> = {
  projects: [168, 399, 1680],
  agile: [198, 499, 2280],
  controlled: [198, 599, 2680],
  programme: [258, 980, 4800],
  data: [198, 699, 2980],
  banking: [98, 299, 699],
  joint: [168, 680, 2980],
  degree: [168, 680, 2980],
}

/** What any exam can be prepared for with, one for each list of courses. */
function usualProducts(exam: ExamRecord): Sku[] {
  const { id, path: classifyId, title, family } = exam
  const [bank, recorded, live] = prices[family]
  const lessons = { 拿到考纲先看什么: 'exam-outline', 在职备考的三个阶段: 'study-plan' } as const
  const courseIds = [recordedCourseOf(exam)]
  // For this family the newer home tab has lists of its own.
  const bankTags = family === 'degree' ? ['2100072', '2100023'] : ['2100072']
  return [
    sku(id * 100 + 1, `${title} 零基础导学`, 0, ['2100043'], { classifyId, teaches: { lessons } }),
    sku(id * 100 + 2, `${title} 题库年卡`, bank, bankTags, { ...drilled, classifyId }),
    sku(id * 100 + 3, `${title} 考点精讲`, recorded, ['2100076', '2100022'], { ...equipped, classifyId, courseIds }),
    sku(id * 100 + 4, `${title} 直播督学班`, live, ['2100076', '2100081'], {
      ...taught,
      classifyId,
      courseIds: [...courseIds, liveCourseOf(exam)],
    }),
  ]
}

/** Each exam has all of them, unless something written for it gives the same. */
export const completed = (written: Sku[]): Sku[] => [
  ...written,
  ...examRecords
    .flatMap(usualProducts)
    .filter(
      (usual) =>
        !written.some(
          (each) =>
            each.classifyId === usual.classifyId &&
            each.state === 'onSale' &&
            productTypeOf(each) === productTypeOf(usual) &&
            each.level === usual.level,
        ),
    ),
]
