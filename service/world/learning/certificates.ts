import { records } from '../world'

/** For a course that a learner has completed. */
interface Certificate {
  id: number
  learnerId: number
  classifyId: string
  course: string
  hours: number
  issuedAt: string
}

export const certificates = records<Certificate>('certificates', (world) => [
  { id: 1, learnerId: 1001, classifyId: '1:103:163:', course: '项目管理基础精讲', hours: 35, issuedAt: world.day(-14) },
  { id: 2, learnerId: 1001, classifyId: '1:103:163:', course: '计算题专项训练', hours: 8, issuedAt: world.day(-6) },
])
