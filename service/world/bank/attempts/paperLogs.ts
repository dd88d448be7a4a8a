import { records } from '../../world'
import { historyOf } from '../history'
import type { PaperLog } from './attempt'

export const paperLogs = records<PaperLog>('paperLogs', historyOf)

/** Attempts that learners took out of their records. */
export const deletedLogs = records<PaperLog>('deletedLogs')
