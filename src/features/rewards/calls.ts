import type { api } from '@/config/api'
import type { VipInfo } from '@/core/storage/learner'

export interface GoldAccount {
  surplusAmount: number
  /** Days in a row. */
  signDay: number
}

export type GoldKind = 'INCOME' | 'EXPENSE'

interface GoldLedgerRow {
  id: number
  summary: string
  createTime: string
  /** With its sign. */
  amount: number | string
}

export interface CoinConfig {
  /** The mall is open. */
  coinSystemSwitch: boolean
  marketName: string
  coinName: string
}

export interface CoinProduct {
  id: number
  productName: string
  mainImage: string
  requiredCoin: number
  stock: number
  category: string
  subtitle?: string
  /** Absent where any level may exchange. */
  minMemberLevelName?: string
}

interface CoinProductDetail extends CoinProduct {
  userLimitStr: string
  validDays?: number
  detailDesc: string
  canExchange: boolean
  cannotExchangeTip: string
}

interface PreExchange extends Pick<CoinProductDetail, 'productName' | 'mainImage' | 'requiredCoin' | 'canExchange'> {
  balanceCoin: number
  /** Needs no address. */
  isVirtual: boolean
}

export interface ExchangeOrder {
  id: number
  orderNo: string
  orderStatus: string
  orderStatusName: string
  productImage: string
  productName: string
  createAt: string
  expireTimeTips?: string
  /** It expires soon. */
  recent?: boolean
  coinAmount: number
  isVirtual: boolean
  expressNo?: string
  expressCompany?: string
  /** Set where a supplier posts it, whose parcels the app can't follow. */
  stockType?: string
}

interface CoinDetailRow {
  id: number
  sourceTypeName: string
  createAt: string
  changeCoin: number
  expireTime?: string
}

export interface CoinFaq {
  title: string
  content: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewUser.MYACCOUNT]: Call<Nothing, GoldAccount>
    [api.NewUser.CHECKSIGNIN]: Call<Nothing, YesNo>
    [api.NewUser.SIGNIN]: Call<Nothing, null>
    [api.NewUser.DETAILACCOUNT]: Call<{ type: GoldKind; page: number }, Paged<GoldLedgerRow>>

    [api.NewCoin.CONFIGINFO]: Call<Nothing, CoinConfig>
    [api.NewCoin.ACCOUNTINFO]: Call<Nothing, VipInfo>
    [api.NewCoin.MEMBERLEVEL]: Call<Nothing, { levelName: string; levelDesc: string; validDesc: string }[]>
    [api.NewCoin.COINDETAIL]: Call<{ pageNum: number }, Paged<CoinDetailRow>>
    [api.NewCoin.FAQLIST]: Call<{ type: 'COMMON_QUESTION' | 'GROWTH_RULE'; productCategory?: string }, CoinFaq[]>
    [api.NewCoin.CATEGORIES]: Call<Nothing, { primaryCategories: { code: string; name: string }[] }>
    [api.NewCoin.RECOMMLIST]: Call<{ pageSize: number }, Paged<CoinProduct>>
    [api.NewCoin.PRODUCTLIST]: Call<{ category: string; pageNum: number }, Paged<CoinProduct>>
    [api.NewCoin.PRODUCT]: Call<{ productId: Id }, CoinProductDetail>
    [api.NewCoin.PREEXCHANGE]: Call<{ productId: Id }, PreExchange>
    /** An extra, `requestKey`: an exchange that comes again with the same one is made once. */
    [api.NewCoin.EXCHANGE]: Call<{ productId: Id; requestKey?: string }, { exchangeTips?: string }>
    [api.NewCoin.ORDERLIST]: Call<{ pageNum: number }, Paged<ExchangeOrder>>
  }
}
