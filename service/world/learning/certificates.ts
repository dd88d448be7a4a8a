import { completionOf } from '../courses/completion'
import { courseOf } from '../courses/courses'
import { rights } from '../courses/rights'
import { mainExam, underExam } from '../exams/examRecords'
import { sendMessage } from '../people/messages'
import { cast, type Learner } from '../people/people'
import { productOf } from '../shop/products'
import { records, type World } from '../world'

const { id: learnerId } = cast.enrolled

/** For a course that a learner has completed. */
interface Certificate {
  id: number
  learnerId: number
  /** None for a course of earlier years. */
  courseId?: number
  classifyId: string
  course: string
  hours: number
  issuedAt: string
}

const certificates = records<Certificate>('certificates', (world) => [
  {
    id: 1,
    learnerId,
    classifyId: mainExam.path,
    course: '项目管理基础精讲',
    hours: 35,
    issuedAt: world.day(-14),
  },
  { id: 2, learnerId, classifyId: mainExam.path, course: '计算题专项训练', hours: 8, issuedAt: world.day(-6) },
])

/** The courses that a learner has or once had. An open class is no course. */
const takenCourses = (world: World, learner: Learner) => {
  const products = rights(world, learner).filter(({ source }) => source !== 'booking')
  const courseIds = products.flatMap(({ skuId }) => productOf(world, skuId)?.courseIds ?? [])
  return [...new Set(courseIds)].flatMap((id) => courseOf(world, id) ?? [])
}

/** Nothing runs on a timer: a completed course gets its certificate when somebody looks for it. */
export function certificatesOf(world: World, learner: Learner) {
  const held = new Set(certificates(world, learner).map(({ courseId }) => courseId))
  for (const course of takenCourses(world, learner).filter(({ id }) => !held.has(id))) {
    const completion = completionOf(world, learner, course)
    if (!completion) continue
    const { id: courseId, classifyId, name, hours = completion.count } = course
    const issuedAt = completion.time
    certificates(world).add({ learnerId: learner.id, courseId, classifyId, course: name, hours, issuedAt })
    sendMessage(world, learner.id, {
      kind: 'Study',
      title: '您有一张新的培训证书',
      content: `恭喜学完《${name}》，共 ${hours} 学时。证书已放入“我的 > 培训证书”${underExam(classifyId)}。`,
      time: issuedAt,
    })
  }
  return certificates(world, learner)
}
