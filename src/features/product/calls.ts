import type { api } from '@/config/api'
import type { Id, YesNo } from '@/core/requests/calls'
import type { ChapterNode, ChapterType, LiveStatus } from '@/features/course/calls'

/** A course or a package of courses, as lists show it. */
export interface Product {
  skuId: number
  classifyId: string
  packId: number
  name: string
  banner: string
  couponId: number | ''
  couponName: string
  /** What kind of course it is, in a word. */
  propName: string
  /** In hundredths, and in yuan. */
  realPrice: number
  realPrice2Y: number
  /** "N" for what comes by mail, which an iPhone may pay for outside its shop. */
  virtualGoods: YesNo
  /** Whether the iPhone's shop has it, and for how many coins. */
  canIosBuyFlag: YesNo
  iosRealPrice: number
  iosRealPrice2Y: number
  /** They are written in the place of a missing banner. */
  lastClassifyName?: string
  shortName?: string
  /** "Audition" when some lessons are free to try. */
  priceType?: string
  teacherList?: { showName: string; showImg: string }[]
}

/** The unit that is sold. */
export interface ProductSku {
  id: number
  /** In hundredths; 0 for a free product. */
  realPrice: number
  showPayPrice2Y: string
  realPrice2Yuan: string
  skuType: 'Video' | 'Zhibo' | 'ZhiboOpen'
  productType: 'Video' | 'Zhibo' | 'free' | 'Study'
  classTypeName: string
  /** "TimeLimitDay" counts days from the purchase; the others end on a date. */
  effectTimeStrategy: string
  effectTimeValueStr: string
  /** The number of lessons. */
  duration: string
  givingList: string[]
  /** A code, "_" and a label each. */
  guaranteeStr: string[]
  banner: string
  /** "Y" where a free product must be booked. */
  needActLog?: YesNo
  /** The live plan of an open class. */
  extraInfoDto?: { planId: number }
}

export interface ProductDetail {
  skuId: number
  /** `bannerUrl` holds further pictures, joined by ",". */
  product?: { name: string; shortName: string; banner: string; bannerUrl: string; videoUrl: string; classifyId: string }
  productSku?: ProductSku
  teachers?: { showName: string; showImg: string }[]
  /** The introduction as HTML. */
  appDetail: string
  buy: YesNo
  /** The learner has booked it. */
  appoint?: YesNo
  /** "Y" for what is shown but not offered. */
  notBuy?: YesNo
  /** Of an open class. */
  currentStatus?: LiveStatus
  /** "N" for what comes by mail. */
  virtualGoods: YesNo
  canIosBuyFlag: YesNo
  /** The price in coins. */
  iosRealPriceDescp: string
  classifyChain: string
}

export interface SkuClassType {
  /** The sku that is ordered. */
  id: number
  name: string
  showPayPrice2Y: string
  iosRealPrice: number
  virtualGoods: YesNo
}

/** A product has class types, or grades that hold some. */
export interface ClassTypes {
  skuClassTypeList?: SkuClassType[]
  productList?: { id: number; name: string; skuList?: SkuClassType[] }[]
}

/** Its picture stands under `img2` for the newer pages, under `img` for the older ones. */
export interface ProductServiceGroup {
  resourceBeanList: { resourceName: string; img: string; img2: string }[]
}

export interface TrialLesson {
  /** Of the video. */
  id: number
  title: string
  coverUrl: string
  courseId: number
}

/** A course of a product. One without chapters may itself be of a chapter's type. */
export interface ProductCatalogNode extends Partial<
  Pick<ChapterNode, 'isRequired' | 'builderTitle' | 'studyDuration' | 'duration' | 'startDate'>
> {
  courseId: number
  name: string
  chapterType?: ChapterType
  courseChapterResponseList?: ChapterNode[]
}

/** A coupon that a product's page offers. */
export interface CouponOffer {
  id: number
  title: string
  received: YesNo
  /** The price before and after it. */
  originAmount2y: string
  finalAmount2y: string
  /** Seconds until the offer ends. */
  countDown?: number
}

interface OfSku {
  skuId: Id
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** Refuses a missing product with "ERROR_404". */
    [api.NewCourse.PRODUCT_DETAIL]: Call<OfSku & { classifyId?: string }, ProductDetail>
    [api.NewCourse.PACKAGEFW]: Call<OfSku & { ziliao: 'Y' }, ProductServiceGroup[]>
    [api.Course.PRODUCT_RESOURCE_LIST]: Call<OfSku, ProductServiceGroup[]>
    [api.NewCourse.LOOKCOURSE]: Call<OfSku, TrialLesson[]>
    [api.NewCourse.PRODUCT_CATALOG]: Call<OfSku, ProductCatalogNode[]>
    [api.NewCourse.PRODUCT_CLASSTYPE]: Call<OfSku & { packId: Id }, ClassTypes>
    [api.NewCourse.COUPON_COUPONLIST]: Call<OfSku, CouponOffer[]>
    [api.NewCourse.COUPON_GETCOUPON_BYID]: Call<{ couponId: number }, null>
    [api.NewUser.ISRECEIVE]: Call<OfSku, YesNo>
    [api.NewUser.FREEPRO]: Call<OfSku & { subjectPath: string }, null>
    [api.NewCourse.PRODUCT_LIST]: Call<
      { productType: string; classifyId: string; sort: number; size: number; page: number },
      Paged<Product>
    >
  }
}
