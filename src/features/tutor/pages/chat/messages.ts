import { DAY } from '@/kit/base/clock'
import type { Attitude, TurnRow } from '../../calls'

export interface AiMessage {
  role: 'user' | 'assistant' | 'teacher'
  /** The question, or as much of the answer as has come. */
  content: string
  /** Of a turn that was loaded; the others are of today. */
  lastUptime?: string
  status?: 'loading' | 'streaming' | 'completed' | 'stop'
  convId?: string
  answerId?: string
  questId?: string
  taskId?: string
  zanStatus?: Attitude
  /** Written in the place of the answer before. */
  isRegenerated?: boolean
}

export const toMessages = (rows: TurnRow[], convId: string) =>
  rows.flatMap(({ content, lastUptime, answer }): AiMessage[] => {
    const question: AiMessage = { role: 'user', content, lastUptime }
    if (!answer?.content) return [question]
    const rating = { convId, answerId: answer.id, zanStatus: answer.userAttitude }
    return [question, { role: 'assistant', content: answer.content, lastUptime, status: 'completed', ...rating }]
  })

function headingOf({ lastUptime }: AiMessage) {
  const day = lastUptime ? new Date(`${lastUptime.slice(0, 10)}T00:00`) : new Date()
  const isOn = (ms: number) => day.toDateString() === new Date(ms).toDateString()
  if (isOn(Date.now())) return '今天'
  return isOn(Date.now() - DAY) ? '昨天' : `${day.getFullYear()}年${day.getMonth() + 1}月${day.getDate()}日`
}

/** The heading above each message; empty where the day goes on. */
export const dateHeadings = (messages: AiMessage[]) =>
  messages.map(headingOf).map((heading, at, all) => (heading === all[at - 1] ? '' : heading))
