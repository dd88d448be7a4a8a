import { ref } from 'vue'
import { getPaymentChannels, type PaymentChannel, type Transaction } from '@/kit/phone/payment'
import { showModal } from '@/kit/ui/dialogs'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'

interface Till {
  /** Hands the receipt to the service, and tells whether it was accepted. */
  check: (transaction: Transaction) => Promise<boolean>
  onPaid?: () => void
  onAccepted: () => unknown
}

const noChannel = '获取支付通道失败，请稍后重试。'

const buyer = () => userCache.getUserInfo()?.id

/** Buying in the iPhone's store. A transaction is finished only when its receipt was accepted, so no payment is lost. */
export function applePurchase({ check, onPaid, onAccepted }: Till) {
  let iap: PaymentChannel | undefined
  const hasChannel = ref(false)

  async function lybuyok(channel: PaymentChannel, transaction: Transaction) {
    if (!(await check(transaction))) return
    await channel.finishTransaction(transaction)
    await onAccepted()
  }

  async function restoreComplateRequest(channel: PaymentChannel) {
    if (!userCache.isLoginSync()) return
    for (const transaction of await channel.restoreCompletedTransactions(buyer())) await lybuyok(channel, transaction)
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
    const paying = channel.requestPayment({ productid, buyer: buyer() }).catch(() => null)
    const transaction = await withLoading('支付中请勿关闭...', paying, { mask: false })
    if (!transaction) {
      void showModal({ content: '支付失败', showCancel: false })
      return restoreComplateRequest(channel)
    }
    onPaid?.()
    await lybuyok(channel, transaction)
  }

  const lylanyueBuy = oneAtATime()(async (productId: string) => {
    const channel = iap ?? (await findChannel())
    if (!channel) return layer.info(noChannel)
    const asking = channel.requestProducts([productId]).catch(() => null)
    if (await withLoading('检测支付环境...', asking, { mask: false })) await lytopay(channel, productId)
    else layer.info('获取应用内购项目失败，请稍后重试。')
  })

  return { hasChannel, lygetChannel, lylanyueBuy }
}
