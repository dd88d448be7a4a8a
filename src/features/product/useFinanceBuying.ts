import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Envelope, Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '@/features/account/loginHelper'
import { inCoins, openPayment, openRecharge, orderBody, TOO_FEW_COINS } from '@/features/orders/ordering'
import type { ShownProduct } from './useProduct'

interface Subject {
  skuId: Id
  /** In hundredths of a coin. */
  iosPrice: number
}

/** The finance subjects are bought alone or several at once; an iPhone pays in coins on the spot. */
export function useFinanceBuying({ query, productDetail }: ShownProduct, page: { close(): void; reload(): unknown }) {
  const { isOnTop } = usePage()
  const isIos = () => userCache.getSystemInfo().isIos
  const payment = () => (isIos() ? inCoins() : {})
  const once = oneAtATime()

  function follow({ resultCode, resultMsg, model }: Envelope<{ data: string }>, payLyb: number) {
    if (isIos() && resultCode === TOO_FEW_COINS) {
      page.close()
      if (isOnTop()) openRecharge('older', payLyb)
    } else if (isIos() && resultCode === 'SUCCESS') {
      page.close()
      layer.info('购买成功')
      void loginHelper.getUserInfo()
      void page.reload()
    } else if (resultCode === 'SUCCESS' && model) {
      page.close()
      if (isOnTop()) openPayment(model.data, 'older')
    } else {
      layer.info(resultMsg || '下单失败')
      // Without an answer the coins may be spent all the same.
      if (isIos()) void page.reload()
    }
  }

  async function buyJRProduct() {
    const detail = productDetail.value
    if (!detail || !userCache.isLoginSync(true)) return
    const body = { ...orderBody(query.skuId, detail.classifyChain), ...payment() }
    follow(await withLoading('', request.post(api.Course.BUY_PRODUCT, body)), Number(detail.iosRealPriceDescp) * 100)
  }

  async function buyJRProducts(ticked: Subject[]) {
    if (!userCache.isLoginSync(true)) return
    if (!ticked.length) return layer.info(Number(query.packId) > 0 ? '请至少选择一个产品' : '请至少选择一个科目')
    const skuIds = ticked.map(({ skuId }) => skuId).join()
    const payLyb = ticked.reduce((sum, { iosPrice }) => sum + iosPrice, 0)
    const body = { autoUseCoupon: 'N', type: 'Product', skuIds, ...payment() } as const
    follow(await withLoading('', request.post(api.Exam.BUY_PRODUCTS, body)), payLyb)
  }

  return { buyJRProduct: once(buyJRProduct), buyJRProducts: once(buyJRProducts) }
}
