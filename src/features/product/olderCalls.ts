import type { api, apiExtra } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'
import type { LiveStatus } from '@/features/course/calls'
import type { Product } from './calls'

/** A product in the lists of the older pages. */
export interface OlderProduct extends Product {
  /** "Y" opens it on the page with the newer catalogue. */
  newDetail?: YesNo
}

/** A product in the lists by tag and by teacher, which file it under its subject. */
export interface FiledProduct extends Product {
  /** What the list by teacher has in place of `skuId`. */
  id: number
  lastClassifyName: string
}

/** A row of the older catalogue of a product. */
export interface OlderProductItem {
  id: number
  courseId: number
  title: string
  itemResType?: 'Catalog' | 'Video' | 'Zhibo'
  /** Anybody may try it. */
  free?: YesNo
  /** Either says that the learner may open it. */
  buy?: YesNo
  hasAuth?: YesNo
  /** "00:01:30", and "45%". */
  videoDuration?: string
  videoViewRatio?: string
  zhiboPlatform?: string
  zhiboPlan?: { id: number; currentStatus: LiveStatus; zhiboPlatform: string; builderTime: string }
  children?: OlderProductItem[]
  isShow?: boolean
}

export interface OlderProductCatalog {
  productType: string
  courseList?: { id: number; name: string; courseType: string; courseItemList?: OlderProductItem[] }[]
  /** What the learner watched last. */
  userVideoViewLog?: { courseItemId: number }
}

/** One of the finance subjects that can be bought together. Prices are in hundredths. */
export interface FinanceSubject {
  skuId: number
  classifyName: string
  iosPrice: number
  showPayPrice: number
}

export interface WatchedCourse {
  courseId: number
  courseName: string
  /** The lesson that was reached. */
  courseItemId: number
  courseItemName: string
  /** Of the course, in percent. */
  studyProgress: number
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** An empty type lists the free ones, with `freeSku`. */
    [api.Home.COURSELIST]: Call<
      { classifyId: string; productType?: string; freeSku?: 'Y'; sort?: number; size?: number; page?: number },
      Paged<OlderProduct>
    >
    /** Takes several classes, joined by ",". */
    [apiExtra.Home.TAGSlIST]: Call<{ classifyId: string; skuTag: string; sort: 0; page: number }, Paged<FiledProduct>>
    [apiExtra.Find.LOAD_PRODUCT]: Call<{ classifyId: string; teacherId: Id; page: number }, Paged<FiledProduct>>
    /** Those of the products, joined by ",", that offer a coupon. */
    [api.Home.HAS_COUPON]: Call<{ skuIds: string }, number[]>
    [api.Course.PRODUCT_CATALOG]: Call<{ skuId: Id; verifyAddQywx: 'Y' }, OlderProductCatalog>
    /** "Y" once the learner has signed up for a free product. */
    [api.Course.HAS_FREE_MAKE]: Call<{ skuId: Id; classifyId: string }, { data: YesNo }>
    [api.Exam.GET_CLASS_TYPE]: Call<{ skuId: Id; packId: Id }, FinanceSubject[]>
    /** A web address that leads to a page of a mini program. */
    [api.Comm.TEN_URL_LINK]: Call<{ appId: string; path: string; query: string }, { data: string }>
    [api.Course.SHIPIN_LOGLIST]: Call<{ classifyId: string; page: number }, Paged<WatchedCourse>>
  }
}
