import type { api } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'
import type { ExamNode } from '@/core/exam/examChoice'
import type { OlderProduct } from '@/features/product/olderCalls'

/** Days until the next exam, unless `model` says that the value is a text. */
export interface Countdown {
  model: 'Day' | 'Text'
  value: string
}

/** A shortcut below the banner. */
export interface HomeEntry {
  imgUrl: string
  title: string
  linkUrl: string
  /** "Y" when its page needs a login. */
  login: YesNo
}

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

export interface ProductTag {
  skuTagName: string
  skuTagType: string
  products: OlderProduct[]
}

interface ProductPage {
  classifyId: string
  page: number
  pageSize: number
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewHome.GET_EXAMINFO_NEW]: Call<{ subjectPath: string }, Countdown>
    [api.Home.PRODUCTTAGS]: Call<{ classifyId: string; tagType?: '1' }, ProductTag[]>
    [api.NewHome.INDEX_BANNER]: Call<{ classifyId: string; seatId: string }, HomeEntry[]>
    [api.NewHome.PRODUCT_TAGLIST]: Call<ProductPage & { productTag: string }, Paged<Product>>
    [api.NewHome.PRODUCT_HOME_FREE]: Call<ProductPage, Paged<Product>>
    /** Whether the learner may still draw the gift for newcomers. */
    [api.NewUser.XRLB_CANDRAW]: Call<Nothing, { data: YesNo }>

    // Choosing an exam
    [api.ChooseTest.MY]: Call<{ userClassify: 'Y' }, ExamNode[]>
    [api.ChooseTest.HOT]: Call<Nothing, ExamNode[]>
    [api.ChooseTest.USER_COMMON_SAVE]: Call<{ subjectFrontId: number }, null>
    [api.ChooseTest.USER_COMMON_DEL]: Call<{ subjectFrontId: number }, null>
    [api.NewUser.ADVINFO]: Call<{ subjectPath: string }, Record<string, unknown>>
  }
}
