import { ref, shallowRef } from 'vue'
import { examFamilies } from '@/config/kinds'
import { act } from '@/core/analytics/act'
import { can } from '@/core/edition/edition'
import { userCache } from '@/core/storage/userCache'
import type { ClassTypes } from '../../calls'
import { useBuying } from '../../useBuying'
import type { OlderProductPage } from './useOlderProduct'
import { useSubjectChoice } from './useSubjectChoice'

/** From "立即报名" to an order: over grades and class types, or for finance over its subjects. */
export function useOlderBuying(product: OlderProductPage) {
  const { face, productDetail } = product
  const gradeList = shallowRef<NonNullable<ClassTypes['productList']>>([])
  const gradeIndex = ref(0)
  const subjects = useSubjectChoice(product)

  const buying = useBuying(product, ({ productList = [], skuClassTypeList = [] }) => {
    if (!productList.length) return skuClassTypeList
    gradeList.value = productList
    return productList[0]!.skuList ?? []
  })

  /** A grade without class types can't be chosen: the order would be for the page's own product. */
  function clickGrade(index: number) {
    const { skuList } = gradeList.value[index]!
    if (!skuList?.length) return
    gradeIndex.value = index
    buying.classTypeList.value = skuList
    buying.chooseClassType(0)
  }

  const isFinanceProduct = () =>
    !face.isWeb && can('buyFinanceBySubject') && productDetail.value?.product?.classifyId.includes(examFamilies.finance)

  function toBuy() {
    if (!userCache.isLoginSync(true)) return
    if (can('reportOrders')) act.visit({ key: 'KEV_MY_SC' })
    if (face.hasBookings) act.visit({ key: product.isFree.value ? 'QUZO_XA_LJBM' : 'QUZO_XA_BM' })
    if (isFinanceProduct()) return subjects.toBuyJR()
    gradeIndex.value = 0
    buying.chooseClassType(0)
    return buying.loadClassTypes()
  }

  return { buying, subjects, gradeList, gradeIndex, clickGrade, toBuy }
}

export type OlderBuying = ReturnType<typeof useOlderBuying>
