import { randomUUID } from 'node:crypto'
import { records, type World } from '../world'
import type { Learner } from './people'

/** What a learner wants to hear of outside the app. */
interface NoticeChoices {
  id: number
  learnerId: number
  marketing: boolean
  service: boolean
  followsWechat: boolean
  /** Names the learner in the code that WeChat scans. */
  ticket: string
}

export const noticeChoices = records<NoticeChoices>('noticeChoices')

export const noticeChoicesOf = (world: World, learner: Learner) =>
  noticeChoices(world, learner)[0] ??
  noticeChoices(world).add({
    learnerId: learner.id,
    marketing: false,
    service: true,
    followsWechat: false,
    ticket: randomUUID(),
  })
