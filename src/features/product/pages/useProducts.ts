import { ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { failedPage, usePaging } from '@/core/loading/usePaging'
import { readQuery } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import type { Product } from '../calls'

/** The products of the chosen exam that carry a tag, are free, or are of one type. */
export function useProducts() {
  const title = ref('课程列表')
  let filter = { productTag: '', productType: '' }

  function ask(page: number, pageSize: number) {
    const { productTag, productType } = filter
    const place = { classifyId: useSubjectStore().subjectPath, page }
    if (productTag) return request.post(api.NewHome.PRODUCT_TAGLIST, { ...place, productTag, pageSize })
    if (productType === 'free') return request.post(api.NewHome.PRODUCT_HOME_FREE, { ...place, pageSize })
    return request.post(api.NewCourse.PRODUCT_LIST, { ...place, sk: 'page', productType, sort: 0, size: pageSize })
  }

  const paging = usePaging<Product>(
    async (page, pageSize) => {
      const answer = await ask(page, pageSize)
      return answer.resultCode === 'SUCCESS' ? { datas: answer.model?.datas ?? [] } : failedPage(answer)
    },
    { pageSize: 30, endRule: 'emptyPage', endText: '', keyOf: ({ skuId }) => skuId, onFail: () => {} },
  )

  onLoad((written) => {
    const query = readQuery<'/subView/course/main/productList/productList'>(written)
    filter = { productTag: query.productTag ?? '', productType: query.productType || 'Zhibo' }
    title.value = query.title || title.value
    void paging.getList()
  })

  function toProductInfo({ skuId, classifyId, packId }: Product) {
    route.toUrl(link('/subView/course/main/productInfo/productInfo', { skuId, classifyId, packId: packId ?? '' }))
  }

  return { title, paging, toProductInfo }
}
