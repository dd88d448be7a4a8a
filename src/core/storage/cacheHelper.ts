import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { api } from '@/config/api'
import { config } from '@/config'
import type { TikuClass } from '@/core/exam/examChoice'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import { userCache } from './userCache'

const fetchedAt = '_NEW_EXAM_SUB_FETCHED'
const day = 86_400_000

/** Loads small pieces of server data that several pages share, and keeps them where those pages look. */
export const cacheHelper = {
  /** The filing lines at the foot of the home and settings pages; null in an edition that has none. */
  getFilings() {
    const { filingNumber } = config.appInfo
    const { phone, email } = config.report
    if (!filingNumber) return null
    return { phone: `违法和不良信息举报电话：${phone}`, email: `举报邮箱：${email}`, bei: filingNumber }
  },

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

  /** Learns which exams the newer services serve. */
  async getRouteSub() {
    const prefixes = await request.model(api.ChooseTest.NEW_EXAM_LIST)
    if (!prefixes?.length) return
    useSubjectStore().setSubjectArr(prefixes)
    setStorageSync(fetchedAt, Date.now())
  },

  isNewSubFetched: () => Date.now() - Number(getStorageSync(fetchedAt)) < day,

  /** Waits for that list when it is older than a day, but never longer than 5 s. */
  async ensureNewSubConfig() {
    const loading = cacheHelper.getRouteSub()
    if (cacheHelper.isNewSubFetched()) return
    await Promise.race([loading, new Promise((resolve) => setTimeout(resolve, 5000))])
  },

  /** After a failed load the known switches stay, or a block that is off for this exam would come back. */
  async getSeatConfig() {
    const seats = await request.model(api.Comm.SEAT_CONFIG)
    if (Array.isArray(seats)) useSubjectStore().setSeatConfig(seats)
  },
}
