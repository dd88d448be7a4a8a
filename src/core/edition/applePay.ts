import { userCache } from '@/core/storage/userCache'
import { isSelectPackName } from './edition'

/** Editions that sell through the phone maker's shop on iOS. */
const appleShops = 'LANYUE QUZO TESSAROTIKU TESSARO KEV HEXORA NUVRA BRAMEL COSTIN ZEPT GARVINE'.split(' ')

export const needApplePay = () => userCache.getSystemInfo(false).isIos && isSelectPackName(appleShops)
