import type { api } from '@/config/api'
import type { ExamNode } from '@/core/exam/examChoice'
import type { YesNo } from '@/core/requests/calls'
import type { Product } from '@/features/product/calls'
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
