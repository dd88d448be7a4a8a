import { emit, on } from '@/kit/base/bus'
import { onUnload } from '@/kit/pages/page'
import { config } from '@/config'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache, type StoreProductId } from '@/core/storage/userCache'
import { loginHelper } from '@/features/account/loginHelper'
import { applePurchase } from './applePurchase'
import type { ReceiptCheck } from './calls'

/** Pays orders through the iPhone's store. The app's start calls `lygetChannel`, which takes up what was left unfinished. */
export const applePayHelper = applePurchase({
  async check({ payment: { productid }, transactionReceipt, transactionIdentifier }) {
    const { resultCode } = await request.post(`${config.hosts.iosPayUrl}/${api.User.IOS_PAY}`, {
      appId: config.appInfo.appId,
      outTradeNo: userCache.getCache(productid as StoreProductId) ?? '',
      transactionReceipt,
      transactionId: transactionIdentifier,
      productid,
    } satisfies ReceiptCheck)
    // Without an answer the coins may have come all the same.
    if (resultCode !== 'SUCCESS') void loginHelper.refreshLearner()
    return resultCode === 'SUCCESS'
  },

  // Pages hear of it even without the new record, or they would offer to pay again.
  async onAccepted() {
    await loginHelper.refreshLearner()
    emit('iosPayCompleted')
  },
})

export function payWithApple(productId: StoreProductId, outTradeNo: string) {
  userCache.setCache(productId, outTradeNo)
  return applePayHelper.lylanyueBuy(productId)
}

/** Listens as long as the page lives. */
export const onIosPayCompleted = (listener: () => unknown) => onUnload(on('iosPayCompleted', () => void listener()))
