import { userCache } from '@/core/storage/userCache'
import { can } from './edition'

export const needApplePay = () => userCache.getSystemInfo(false).isIos && can('buyWithApple')
