import type { MessageKind } from '@/features/messages/calls'
import { banner } from '../../pictures/pictures'
import { mainExam, underExam } from '../exams/examRecords'
import { examDay } from '../exams/examTerms'
import { dayName, newestFirst } from '../time'
import { records, type World } from '../world'
import { cast } from './people'

/** A message with a time that is still to come waits for it: read them through `inboxOf`. */
interface Message {
  id: number
  learnerId: number
  kind: MessageKind
  /** Some pages show it alone, and for months: what is news today says of which day it is. */
  title: string
  /** Plain text. */
  content: string
  time: string
  imgurl?: string
  isRead: boolean
  /** Names what it tells of, for `recallMessages`. */
  about?: string
}

export const messages = records<Message>('messages', (world) => {
  const lastDay = dayName(world.date(2))
  // Nobody enrols in the last weeks before an exam.
  const exam = dayName(examDay(mainExam.path, world.date(30)))
  const seeds: [MessageKind, number, string, string, string][] = [
    ['System', -46, '10:05', '欢迎加入', '题库、课程和模考都已为你备好。先做一组题，看看从哪里开始。'],
    [
      'Study',
      -9,
      '08:00',
      '本周学习安排',
      '本周学习范围管理：录播、直播和课后练习都已排进学习计划，周日晚上复盘错题。',
    ],
    ['Activity', -3, '12:00', '模考大赛开始报名', '每周日 9:00 开考，交卷后可查看排名和讲评。Q&A 直播 100% 免费。'],
    [
      'Study',
      -1,
      '16:40',
      '你的提问有了回复',
      `许知行老师回复了你关于完工估算的提问，可在“我的-问答”中查看${underExam(mainExam.path)}。`,
    ],
    [
      'System',
      -1,
      '21:00',
      `${mainExam.title}报名 ${lastDay}截止`,
      `${mainExam.title} ${exam}考试的报名将在 ${lastDay} 16:00 截止。请核对姓名和证件号码，并尽早完成缴费。`,
    ],
  ]
  const imgurl = banner({ over: '全真模拟', title: '模考大赛', note: '测一测你离通过还有多远', motif: 'cup' })
  const rows = seeds.map(([kind, day, time, title, content]) => ({
    kind,
    title,
    content,
    time: world.day(day, time),
    isRead: day < -3,
    ...(kind === 'Activity' && { imgurl }),
  }))
  const welcome = { ...rows[0]!, learnerId: cast.free.id, time: world.day(-3, '09:12'), isRead: false }
  return [...rows.map((row) => ({ ...row, learnerId: cast.enrolled.id })), welcome].map((row, at) => ({
    id: at + 1,
    ...row,
  }))
})

/** A kind of notice that a learner has switched off. */
interface Muted {
  id: number
  learnerId: number
  kind: MessageKind
}

export const mutedKinds = records<Muted>('mutedKinds')

export const wants = (world: World, learner: { id: number }, kind: MessageKind) =>
  !mutedKinds(world, learner).some((muted) => muted.kind === kind)

type Notice = Pick<Message, 'kind' | 'title' | 'content' | 'imgurl' | 'about'> & { time?: string }

/** Tells a learner of what has happened, or at its `time` of what will have. */
export function sendMessage(world: World, learnerId: number, { time = world.now, ...notice }: Notice) {
  if (wants(world, { id: learnerId }, notice.kind)) messages(world).add({ ...notice, learnerId, time, isRead: false })
}

/** Takes back what was still to be told of something that is gone. */
export const recallMessages = (world: World, about: string) =>
  messages(world).remove((message) => message.about === about && message.time > world.now)

/** Newest first; without a kind, all of them. */
export const inboxOf = (world: World, learner: { id: number }, kind = '') =>
  newestFirst(messages(world, learner)).filter(
    (message) => message.time <= world.now && (!kind || message.kind === kind),
  )
