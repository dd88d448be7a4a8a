import { computed, ref } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { onIosPayCompleted } from '@/features/orders/applePayHelper'
import { useProduct } from '../useProduct'

export type ContentTab = '课程简介' | '包含服务' | '课程目录'

/** What the newer product page shows. It loads anew at every show, so whatever was bought meanwhile reads as bought. */
export function useProductDetails() {
  const product = useProduct('newer')
  const { query, productDetail, errorCode, serviceList, trialLessons } = product
  const catalog = useAnswer(api.NewCourse.PRODUCT_CATALOG, () => ({ skuId: query.skuId }))
  const received = useAnswer(api.NewUser.ISRECEIVE, () => ({ skuId: query.skuId }))
  const productCatalog = computed(() => catalog.data.value ?? [])
  const freeReceived = computed(() => received.data.value === 'Y')

  const isPageLoading = ref(true)
  const contentTabs = ref<ContentTab[]>([])
  const currentTab = ref<ContentTab>('课程目录')

  /** They stay as they were found first: a reload must not move the learner. */
  function buildContentTabs() {
    if (contentTabs.value.length) return
    contentTabs.value = [
      ...(productDetail.value?.appDetail?.includes('<img') ? ['课程简介' as const] : []),
      ...(serviceList.value.length ? ['包含服务' as const] : []),
      ...(trialLessons.value.length || productCatalog.value.length ? ['课程目录' as const] : []),
    ]
    currentTab.value = contentTabs.value.at(-1) ?? '课程目录'
  }

  async function loadProductCatalog() {
    await catalog.load()
    buildContentTabs()
    isPageLoading.value = false
  }

  async function loadProductData() {
    if (!query.skuId) return
    await product.loadProductDetail()
    if (!productDetail.value) return
    await product.loadProductServices()
    await product.loadTrialLessons()
    await Promise.all([loadProductCatalog(), product.loadProductCoupons(), received.load()])
  }

  onShow(loadProductData)
  onIosPayCompleted(loadProductData)

  const state = computed(() => {
    if (!query.skuId || errorCode.value === 'ERROR_404') return 'empty'
    if (errorCode.value) return 'failed'
    return isPageLoading.value ? 'loading' : undefined
  })

  return { product, state, productCatalog, freeReceived, contentTabs, currentTab, loadProductData }
}
