import type { SqlValue } from '@/kit/data/database'
import { isServedByNewer } from '@/core/edition/generations'
import { openDB } from './sqlDatabase'
import { deleteRows, insertRows, readRows, updateRows, type Fields } from './sqlRows'
import type { LookRecordRow } from './sqlTables'

type LookFields = Fields<'t_look_record'>

/** The newer services know a lesson by its chapter, the older ones by its course item. A class may have several videos. */
const lessonOf = ({ uid, courseId, chapterId, courseItemId, videoId }: LookFields) =>
  isServedByNewer() ? { uid, courseId, chapterId, videoId } : { uid, courseId, courseItemId, videoId }

function columnsOf(log: LookFields): LookFields {
  const { watchPoint, duration, startTime, endTime, viewpoint, isClick } = log
  const columns = { ...lessonOf(log), watchPoint, duration, startTime, endTime }
  return isServedByNewer() ? { ...columns, viewpoint, isClick } : columns
}

export const insertLookRecord2 = (log: LookFields) => insertRows('t_look_record', columnsOf(log))

export const updateLookRecord = (log: LookFields) => updateRows('t_look_record', lessonOf(log), columnsOf(log))

/**
 * Keeps a watch log until it can be sent. Logs of one video merge: seconds add up, the newest position counts. The
 * first `startTime` stays: by it the service knows a row that it has had before, when that was shorter. Tells whether
 * the log is kept.
 */
export async function insertLookRecord(log?: LookFields) {
  if (!log || !(await openDB())) return false
  const stored = (await readRows('t_look_record', lessonOf(log)))?.[0]
  if (!stored) return insertLookRecord2(log)
  log.startTime = stored.startTime
  log.duration = (stored.duration ?? 0) + Number(log.duration ?? 0)
  log.viewpoint = removeDuplicatesWithComma(`${stored.viewpoint ?? ''}${log.viewpoint ?? ''}`)
  return updateLookRecord(log)
}

export async function getLookRecordById(uid: SqlValue) {
  return (await openDB()) ? readRows('t_look_record', { uid }) : []
}

export async function deleteLookRecord(uid: SqlValue) {
  return (await openDB()) && deleteRows('t_look_record', { uid })
}

/**
 * Forgets the logs that were sent. What was watched while they were on their way stays: a log that has grown since
 * keeps the seconds that were not sent, and begins where the sent one ended.
 */
export async function deleteSentLookRecords(sent: LookRecordRow[]) {
  if (!(await openDB())) return false
  for (const { duration, endTime, ...row } of sent) {
    if (!(await deleteRows('t_look_record', { ...wholeKey(row), duration, endTime }))) return false
  }
  for (const row of sent) {
    const grown = (await readRows('t_look_record', wholeKey(row)))?.[0]
    if (!grown) continue
    const duration = (grown.duration ?? 0) - (row.duration ?? 0)
    if (!(await updateRows('t_look_record', wholeKey(row), { duration, startTime: row.endTime }))) return false
  }
  return true
}

const wholeKey = ({ uid, courseId, courseItemId, chapterId, videoId }: LookFields) => ({
  uid,
  courseId,
  courseItemId,
  chapterId,
  videoId,
})

/** "120,0,130,120," becomes "120,130,": each position once, zero not at all. */
export function removeDuplicatesWithComma(points: string) {
  const numbers = points.split(',').map((point) => (point.trim() ? Number(point) : 0))
  return `${[...new Set(numbers)].filter((point) => point && Number.isFinite(point)).join(',')},`
}
