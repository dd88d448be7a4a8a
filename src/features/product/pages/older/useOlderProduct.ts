import { computed, ref } from 'vue'
import { onLoad, onShow, onUnload } from '@/kit/pages/page'
import { api } from '@/config/api'
import { classHelper } from '@/core/exam/classHelper'
import { useAnswer } from '@/core/loading/useAnswer'
import { userCache } from '@/core/storage/userCache'
import { onIosPayCompleted } from '@/features/orders/applePayHelper'
import { useProduct } from '../../useProduct'
import { readCatalog } from './catalog'
import { useFace } from './face'
import { useAdviserLine } from './useAdviserLine'
import { useCouponOffer } from './useCouponOffer'

export const contentTabs = [{ name: '课程简介' }, { name: '包含服务' }, { name: '课程目录' }] as const

/** What the older product page shows on either of its paths. It loads anew at every show. */
export function useOlderProduct() {
  const face = useFace()
  const product = useProduct('older')
  const { query, productDetail, errorCode, isFree, isBought } = product
  const adviserLine = useAdviserLine(product, face)
  const couponOffer = useCouponOffer(product, face)
  const signedUp = useAnswer(api.Course.HAS_FREE_MAKE, () => ({ skuId: query.skuId, classifyId: '' }))
  const olderCatalog = useAnswer(api.Course.PRODUCT_CATALOG, () => ({
    skuId: query.skuId,
    verifyAddQywx: 'Y' as const,
  }))
  const newerCatalog = useAnswer(api.Course.PRODUCT_CATALOG_NEW, () => ({ skuId: query.skuId }))
  const ownCatalog = face.isWeb ? newerCatalog : olderCatalog

  const catalog = computed(() => readCatalog(olderCatalog.data.value))

  const isPageLoad = ref(true)
  const currentTab = ref<(typeof contentTabs)[number]['name']>('包含服务')
  const authCourse = computed(() => isBought.value || isFree.value)

  async function getCourseDetail() {
    await product.loadProductDetail()
    if (authCourse.value) currentTab.value = '课程目录'
    void adviserLine.loadAdver()
  }

  const uncover = () => void (isPageLoad.value = false)
  const afterCatalog = [couponOffer.getCouponList, product.loadProductServices]
  const steps = face.isWeb
    ? [getCourseDetail, newerCatalog.load, uncover, product.loadTrialLessons, ...afterCatalog, signedUp.load]
    : [signedUp.load, getCourseDetail, olderCatalog.load, uncover, ...afterCatalog]

  let newest = 0
  onUnload(() => newest++)

  /** Ends early when a newer load has begun or the page is gone. */
  async function loadNetworkData() {
    if (face.isWeb && !query.skuId) return uncover()
    const mine = ++newest
    for (const step of steps) if (mine === newest) await step()
  }

  function reload() {
    isPageLoad.value = true
    errorCode.value = ''
    return loadNetworkData()
  }

  onLoad(() => void (query.classifyId && classHelper.cacheClass(query.classifyId)))
  onShow(reload)
  onIosPayCompleted(reload)

  /** Why there is no product to show. */
  const state = computed(() => {
    if (productDetail.value?.product) return undefined
    if (isPageLoad.value && !errorCode.value) return 'loading'
    return errorCode.value && errorCode.value !== 'ERROR_404' ? 'failed' : 'empty'
  })

  return {
    ...product,
    face,
    adviserLine,
    couponOffer,
    state,
    isPageLoad,
    currentTab,
    authCourse,
    isSignedUp: computed(() => signedUp.data.value?.data === 'Y'),
    catalog,
    dataList: computed(() => newerCatalog.data.value ?? []),
    isCatalogMissing: computed(() => ownCatalog.state.value === 'failed'),
    /** An Android store's reviewers see no prices. */
    hidesPrices: () => !face.isWeb && Boolean(userCache.getPageData('Login.ANDROID_AUDIT_STATUS')),
    loadNetworkData,
    reload,
  }
}

export type OlderProductPage = ReturnType<typeof useOlderProduct>
