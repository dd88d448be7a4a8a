import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { oncePerDay } from '@/core/storage/oncePerDay'
import { userCache } from '@/core/storage/userCache'
import type { AddWxTask } from './calls'

declare module '@/core/storage/userCache' {
  interface CacheRecord {
    /** "Y" once the learner has given the task up. */
    'Comm.ADD_WX_NOPOP': string
  }
}

const today = oncePerDay('Comm.ADD_WX_', '')

/** The invitation for `BusAddwx`, if it is due. It then counts as seen for today, in every exam. */
export async function takeAddWxTask(subjectPath: string): Promise<AddWxTask | null> {
  if (!userCache.isLoginSync()) return null
  const task = await request.model(api.NewCourse.ADD_WX_TASK, { subjectPath })
  if (task?.type !== 'Y' || userCache.getCache('Comm.ADD_WX_NOPOP') || today.isSeen()) return null
  today.markSeen()
  return task
}

export const giveUpAddWxTask = () => userCache.setCache('Comm.ADD_WX_NOPOP', 'Y')
