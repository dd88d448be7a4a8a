import { shitiTypes } from '@/config/kinds'
import { records, type World } from '../../world'
import { historyOf } from '../history'
import { shitiOf } from '../papers/bank'
import type { PaperLog } from './attempt'
import { keyNow } from './shiti'

/** Letters are dealt anew as a section grows; what was chosen by an older letter goes by today's. */
function withLettersOfToday(log: PaperLog): PaperLog {
  const answers = Object.entries(log.answers).map(([id, given]) => {
    const shiti = shitiOf(id)
    if (shiti?.shitiType !== shitiTypes.single) return [id, given]
    const answer = keyNow(shiti, given.answer, given.rightKey ?? shiti.drawnKey)
    return [id, { ...given, answer, rightKey: shiti.answer }]
  })
  return { ...log, answers: Object.fromEntries(answers) as PaperLog['answers'] }
}

export const paperLogs = records<PaperLog>('paperLogs', historyOf, withLettersOfToday)

/** Attempts that learners took out of their records. */
export const deletedLogs = records<PaperLog>('deletedLogs', () => [], withLettersOfToday)

/** Those of all learners, in their records or not. */
export const everyLog = (world: World) => [...deletedLogs(world), ...paperLogs(world)]
