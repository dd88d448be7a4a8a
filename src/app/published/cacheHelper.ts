import { DAY, sleep } from '@/kit/base/clock'
import { getStorageSync } from '@/kit/data/storage'
import { api } from '@/config/api'
import type { TikuClass } from '@/core/exam/examChoice'
import { request } from '@/core/requests/request'
import { cacheHelper as ours, fetchedAt } from '@/core/storage/cacheHelper'
import { userCache } from '@/core/storage/userCache'

const isNewSubFetched = () => Date.now() - Number(getStorageSync(fetchedAt)) < DAY

export const cacheHelper = {
  ...ours,
  doGetRouteSub: ours.getRouteSub,
  doGetSeatConfig: ours.getSeatConfig,

  /** The subjects of the chosen exam, asked for once in a run. */
  async getAllSubjects(): Promise<TikuClass[] | null> {
    const known = userCache.getPageData('Comm.ALL_SUBJECT_LIST')
    const exam = userCache.getExamClass()
    if (known || !exam) return known
    const subjects = await request.model(api.Exam.ALL_SUBJECTS, { classifyAppId: Number(exam.id) })
    const isLate = exam.id !== userCache.getExamClass()?.id
    if (subjects && !isLate) userCache.setPageData('Comm.ALL_SUBJECT_LIST', subjects)
    return subjects
  },

  isNewSubFetched,

  /** Waits for the list of exams that the newer services serve when it is older than a day, but never longer than 5 s. */
  async ensureNewSubConfig() {
    const loading = ours.getRouteSub()
    if (!isNewSubFetched()) await Promise.race([loading, sleep(5000)])
  },
}
