import { afterFirstPage } from '@/kit/base/startRush'
import { isRecord } from '@/kit/data/shape'
import { removeStorageSync, setStorageSync } from '@/kit/data/storage'
import { closeSplash, isAtRest } from '@/kit/phone/app'
import { lockOrientation } from '@/kit/phone/device'
import { api } from '@/config/api'
import { exams } from '@/config/kinds'
import { act } from '@/core/analytics/act'
import { sqlHelper } from '@/core/database/sqlHelper'
import { chosenExam } from '@/core/exam/chosenExam'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { readRecord } from '@/core/stores/persistence'
import { useSubjectStore } from '@/core/stores/subject'
import { can } from './edition'
import { pushHelper } from './pushHelper'

/** The app-wide steps of launch and show. */
export const pubHelper = {
  /** Brings the local state up. */
  startApp() {
    userCache.initCache()
    chosenExam.restore()
    setTimeout(closeSplash, 2000)
    pushHelper.initPush()
    void sqlHelper.initDB()
    if (userCache.getSystemInfo(false).deviceType === 'phone') lockOrientation('portrait-primary')
  },

  /** A patch takes effect when the learner comes back to a tab, not in the middle of a paper, a payment or a share. */
  showApp() {
    if (isAtRest()) userCache.setHotCache(true)
    void afterFirstPage().then(pubHelper.setAnonymousUser)
  },

  /**
   * A choice that an older release left incomplete would leave every page without an exam: start afresh. Who has not
   * chosen yet stays logged in.
   */
  dropIncompleteExam() {
    if (can('keepIncompleteExam')) return
    const stored = readRecord('subject')
    const exam: unknown = stored?.['subjectExam']
    if (!isRecord(exam)) return
    const hasChosen = Boolean(userCache.getExamClass()?.classifyId || Object.keys(exam).length)
    if (hasChosen && !(stored?.['subjectArr'] && useSubjectStore().subjectPath)) pubHelper.clearCache()
  },

  /** The stores in memory are reset too, or their next save would bring the old choice back. */
  clearCache() {
    userCache.loginOut()
    removeStorageSync('user')
    setStorageSync('subject', { subjectList: [], subjectExam: {}, subjectArr: [exams.quzo, exams.galdur] })
    chosenExam.forget()
  },

  /** Registers the device, once for each of the two ids; a failed registration is tried again at the next show. */
  async setAnonymousUser() {
    const deviceId = userCache.getDeviceId()
    if (!deviceId) return
    const { platform } = userCache.getSystemInfo()
    if (!userCache.getStorageSync('User.ANONYMOUS_ID')) {
      const market = platform === 'android' ? userCache.getAppInfo().version.channel : 'AppStore'
      const params = { deviceId, market, isAddHead: true }
      void keepId('User.ANONYMOUS_ID', request.model(api.Comm.SET_ANONYMOUS_USER, params))
    }
    if (!userCache.getStorageSync('User.NEW_ANONYMOUS_ID')) {
      const params = await act.getAnoymousParmes()
      void keepId('User.NEW_ANONYMOUS_ID', request.model(api.Comm.NEW_ANONYMOUS_USER, params))
    }
  },
}

async function keepId(
  key: 'User.ANONYMOUS_ID' | 'User.NEW_ANONYMOUS_ID',
  registration: Promise<{ data: string } | null>,
) {
  const answer = await registration
  if (answer?.data) userCache.setStorageSync(key, answer.data)
}
