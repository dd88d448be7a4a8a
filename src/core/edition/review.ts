import { userCache } from '@/core/storage/userCache'

/** Whether the iPhone's store is reviewing this version: prices then stand in coins, and nothing leads out of the app. */
export const isReview = () => Boolean(userCache.getPageData('Login.AUDIT_STATUS'))
