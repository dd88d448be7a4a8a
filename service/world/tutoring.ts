import { records } from './world'

/** What a learner agrees to before a tutored course may be used. */
interface TutoringAgreement {
  id: number
  learnerId: number
  name: string
  text: string
  /** Empty until then. */
  signedAt: string
}

export const tutoringAgreements = records<TutoringAgreement>('tutoringAgreements', (world) => [
  {
    id: 1,
    learnerId: 1001,
    name: '冲刺班辅导协议',
    text: '机构按课表提供直播、答疑和模考；学员按时学习并提交作业。考试未通过，可在一年内免费重学一次。',
    signedAt: world.day(-46, '10:20'),
  },
  {
    id: 2,
    learnerId: 1002,
    name: '七天体验营学习协议',
    text: '体验营共七天，每天一节直播和二十道练习。体验期内的资料可以保留，名额不能转让。',
    signedAt: '',
  },
])
