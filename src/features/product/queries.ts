import type { Id } from '@/core/requests/calls'

interface ProductQuery {
  skuId?: Id
  classifyId?: string
  packId?: Id
}

interface TagQuery {
  /** The tag as JSON. */
  parames?: string
  skuTagName?: string
  skuTagType?: string
  teacherId?: Id
  classifyId?: string
}

declare module '@/config/link' {
  interface PageQueries {
    '/sub/course/main/productInfo/productInfo': ProductQuery
    '/sub/course/main/productInfoNew/productInfoNew': ProductQuery
    '/sub/course/main/practice/practice': { paperId: Id }
    '/sub/course/main/moreCourse/moreCourse': { productType: string }
    '/sub/course/kev/tclassIndex/tclassIndex': { classifyId: string; className?: string }
    '/sub/course/kev/tagsList/tagsList': TagQuery
    '/subView/course/main/productInfo/productInfo': ProductQuery
    '/subView/course/main/productList/productList': { productType?: string; productTag?: Id; title?: string }
  }
}
