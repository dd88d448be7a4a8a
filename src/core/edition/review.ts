import { userCache } from '@/core/storage/userCache'

/** Whether the iPhone's store is reviewing this version: prices then stand in coins, and nothing leads out of the app. */
export const isReview = () => Boolean(userCache.getPageData('Login.AUDIT_STATUS'))

const stateOfStore = () => (userCache.getSystemInfo().isIos ? 'Login.AUDIT_STATUS' : 'Login.ANDROID_AUDIT_STATUS')

/** Until the store's answer is there, the last one holds: a price must never stand in yuan while the app is reviewed. */
export function recallReview() {
  const state = stateOfStore()
  userCache.setPageData(state, userCache.getStorageSync(state) === true)
}

export function keepReview(isOn: boolean) {
  const state = stateOfStore()
  userCache.setPageData(state, isOn)
  userCache.setStorageSync(state, isOn)
}
