import { computed, ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { can } from '@/core/edition/edition'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageList } from '@/core/loading/usePageList'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { CoinProduct } from '../calls'
import { useCoinAccount, useCoinNames } from './mall'

/** Coins don't come back, so where no course is sold, none are taken for a coupon. */
const isUseful = (category: string) => category !== 'COUPON' || can('buyCourses')
const usefulOnes = (products: CoinProduct[] = []) => products.filter(({ category }) => isUseful(category))

export function useCoinCenter() {
  const { marketName, coinName, loadNames } = useCoinNames()
  const { vipInfo, loadAccount } = useCoinAccount()
  const category = ref('')
  const kinds = useAnswer(api.NewCoin.CATEGORIES, () => ({}), layer.info)
  const recommended = useAnswer(api.NewCoin.RECOMMLIST, () => ({ pageSize: 20 }), layer.info)
  const products = usePageList({
    url: api.NewCoin.PRODUCTLIST,
    param: () => ({ category: category.value }),
    rowsOf: ({ datas }) => usefulOnes(datas),
    endRule: 'emptyPage',
    endText: '',
  })

  const loadGoods = () => Promise.all([recommended.load(), products.getList()])
  onLoad(() => Promise.all([kinds.load(), loadGoods()]))

  const retry = () => Promise.all([loadNames(), loadAccount(), kinds.load(), loadGoods()])
  refreshOnPull(retry)

  function choose(code: string) {
    category.value = code
    void products.resetList()
  }

  const openProduct = ({ id }: CoinProduct) => route.toUrl(link('/subView/coin/main/coinDet/coinDet', { id }))

  function openRecommended(product: CoinProduct) {
    act.pageClick({ ec: 'MA', en: `热门推荐-${product.id}`, ptp: 'zyzlmsc' })
    openProduct(product)
  }

  return {
    state: computed(() => (recommended.data.value || products.answer.value ? undefined : recommended.state.value)),
    marketName,
    coinName,
    vipInfo,
    category,
    categories: computed(() => [
      { code: '', name: '全部' },
      ...(kinds.data.value?.primaryCategories ?? []).filter(({ code }) => isUseful(code)),
    ]),
    isRecommendedKnown: computed(() => Boolean(recommended.data.value)),
    recommended: computed(() => usefulOnes(recommended.data.value?.datas)),
    products,
    retry,
    choose,
    openProduct,
    openRecommended,
  }
}
