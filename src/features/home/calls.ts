import type { api } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'
import type { ExamNode } from '@/core/exam/examChoice'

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
  teacherList?: { showName: string; showImg: string }[]
}

interface ProductPage {
  classifyId: string
  page: number
  pageSize: number
}

/** A free study material, and what a learner does to get it. */
export interface MaterialActivity {
  actConfId: number
  actTitle: string
  /** Friends read it, join a group or press "like"; "Other" needs nobody. */
  actType: 'Share' | 'Group' | 'Collect' | 'GoodsCollect' | 'Other'
  /** Anything but "General" has a page of its own to start from. */
  actDef: string
  /** How many friends it takes. */
  needNum: number
  actImg: string
  hasReceive: YesNo
  dataState: 'Online' | 'Offline'
}

/** A study material that costs gold. */
export interface GoldMaterial {
  id: number
  name: string
  price: number
  imgUrl: string
}

interface Subject {
  classifyId: string
}

interface Activity {
  actConfId: number
}

/** An activity as one learner started it. */
interface Started {
  actId: number
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** Days until the next exam, unless `model` says that the value is a text. */
    [api.NewHome.GET_EXAMINFO_NEW]: Call<{ subjectPath: string }, { model: 'Day' | 'Text'; value: string }>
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

    // Study materials
    [api.NewHome.ACT_RECOMM]: Call<Subject, MaterialActivity[]>
    /** `lastJoinActId` is empty for who never started it. */
    [api.NewDoc.CONFDETAIL]: Call<Activity, { lastJoinActId: number | '' }>
    [api.NewDoc.DETAIL]: Call<Started, Started & { actState: 'Joining' | 'Finished' }>
    [api.NewDoc.STARTACT]: Call<Activity, Started>
    [api.NewDoc.RESRECEIVE]: Call<Started, null>
    [api.NewDoc.DIRECTLYRECEIVE]: Call<Activity, null>
    [api.NewDoc.ZLXZ_SHARELINK]: Call<Subject, { data: string }>
    [api.NewDoc.JOINSHARE]: Call<Started, null>

    [api.NewHome.MATERIAL_LIST]: Call<Subject & { page: number; limit: number }, Paged<GoldMaterial>>
    /** Whether the learner owns the material; its document is at `url`. */
    [api.NewDoc.VERIFY_ACT_DOC]: Call<{ id: number }, YesNo, { url?: string }>
    [api.NewDoc.GOLD_EXCHANGE]: Call<{ id: number }, null>
  }
}
