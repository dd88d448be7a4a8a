import { ref } from 'vue'
import type { KitError } from '@/kit/base/error'
import { getPaymentChannels, type PaymentChannel, type Transaction } from '@/kit/phone/payment'
import { showModal } from '@/kit/ui/dialogs'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { withLoading } from '@/core/loading/withLoading'
import { agrees } from '@/core/messages/confirm'
import { layer } from '@/core/messages/layer'
import { markPage } from '@/core/navigation/markPage'
import { userCache } from '@/core/storage/userCache'

interface Till {
  /** Hands the receipt to the service, and tells whether it was accepted. */
  check: (transaction: Transaction) => Promise<boolean>
  onPaid?: () => void
  onAccepted: () => unknown
}

const noChannel = '获取支付通道失败，请稍后重试。'
const unanswered = '暂时无法确认付款结果。如已扣款，稍后会自动到账，请勿重复支付。'
const noRoom = '手机存储空间不足，本次未扣款。请清理后重试。'
const notThere = '您已付款，到账还在确认中，请勿重复支付。稍后重新打开应用也会自动到账。'

const buyer = () => userCache.getUserInfo()?.id

/** Buying in the iPhone's store. A transaction is finished only when its receipt was accepted, so no payment is lost. */
export function applePurchase({ check, onPaid, onAccepted }: Till) {
  let iap: PaymentChannel | undefined
  const hasChannel = ref(false)

  async function lybuyok(channel: PaymentChannel, transaction: Transaction) {
    if (!(await check(transaction))) return false
    await channel.finishTransaction(transaction)
    await onAccepted()
    return true
  }

  /** Tells whether a payment has arrived by it. */
  async function restoreComplateRequest(channel: PaymentChannel) {
    if (!userCache.isLoginSync()) return false
    let hasArrived = false
    for (const transaction of await channel.restoreCompletedTransactions(buyer())) {
      if (await lybuyok(channel, transaction)) hasArrived = true
    }
    return hasArrived
  }

  /** The money is gone by then: who hears nothing would pay once more. */
  async function deliver(channel: PaymentChannel, transaction: Transaction) {
    const isThere = await withLoading('正在确认到账...', lybuyok(channel, transaction), { mask: false })
    if (!isThere && (await agrees(notThere, '再试一次', '稍后'))) await deliver(channel, transaction)
  }

  async function findChannel() {
    const channels = await getPaymentChannels().catch(() => layer.info(noChannel))
    iap = channels?.find(({ id }) => id === 'appleiap')
    hasChannel.value = Boolean(iap)
    return iap
  }

  async function lygetChannel() {
    const channel = await findChannel()
    if (channel) await restoreComplateRequest(channel)
  }

  async function lytopay(channel: PaymentChannel, productid: string) {
    const isStillHere = markPage()
    const paying = channel.requestPayment({ productid, buyer: buyer() }).catch((error: KitError) => error)
    const result = await withLoading('支付中请勿关闭...', paying, { mask: false })
    if (result instanceof Error) {
      if (await restoreComplateRequest(channel)) return layer.info('付款已到账')
      const reasons: Record<string, string> = { open: unanswered, full: noRoom }
      const reason = reasons[result.code]
      if (reason || isStillHere()) void showModal({ content: reason ?? '支付失败', showCancel: false })
    } else {
      onPaid?.()
      await deliver(channel, result)
    }
  }

  const lylanyueBuy = oneAtATime()(async (productId: string) => {
    const isStillHere = markPage()
    const channel = iap ?? (await findChannel())
    if (!channel) return layer.info(noChannel)
    const prepare = <Result>(work: Promise<Result>) => withLoading('检测支付环境...', work, { mask: false })
    // A payment that arrives only now may have been for just this.
    if (await prepare(restoreComplateRequest(channel))) return layer.info('之前的付款已到账')
    const products = await prepare(channel.requestProducts([productId]).catch(() => null))
    if (!isStillHere()) return
    if (products) await lytopay(channel, productId)
    else layer.info('获取应用内购项目失败，请稍后重试。')
  })

  return { hasChannel, lygetChannel, lylanyueBuy }
}
