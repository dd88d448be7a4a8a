import type { api } from '@/config/api'
import type { Call, Id, YesNo } from '@/core/requests/calls'
import type { StoreProductId } from '@/core/storage/userCache'

export interface MainOrder {
  id: number
  showTradeNo: string
  outTradeNo: string
  status: 'Paying' | 'PartPayed' | 'Payed' | 'Cancel'
  statusName: string
  /** In hundredths. */
  realPrice: number
  realPriceYuanStr: string
  priceYuanStr: string
  paidAmountStr: string
  payWay: string
  iosProductId?: StoreProductId
  /** Offers the invoice, under this name and for this amount. */
  showButton: boolean
  billStateNameStu: string
  billPriceYuanStr: string
}

export interface OrderItem {
  id: number
  trainTypeName: string
  tcName: string
  classTypeName: string
  timeLimitStr: string
  expireTimeStr: string
  /** "N" for what comes by mail. */
  virtualGoods: YesNo
  showDelay: YesNo | ''
  /** "XuZheng" renews a certificate. */
  productType: string
  plat3OrderVO?: { jumpList: { name: string; url: string }[] }
}

export interface OrderEntry {
  mainOrder: MainOrder
  orderItemList?: OrderItem[]
}

export type OrderState = 'Paying' | 'Payed' | 'Invalid'

export interface Channel {
  /** "0" WeChat, "1" Alipay, "2" its instalments, "4" JD. */
  payment: string
  name: string
  descp?: string
}

export interface Coupon {
  id: number
  /** Its amount. */
  title: string
  description: string
  couponType: 'Manjian' | 'Voucher' | 'Coupon'
  couponTypeName?: string
  useRange: string
  expireTime: string
  /** Usable, used, expired, voided, locked. */
  used: 'N' | 'Y' | 'E' | 'U' | 'C'
  /** It has been passed on already. */
  transfer?: boolean
}

/** With what the order costs when this is its only coupon. */
export type OrderCoupon = Coupon & { finalAmount2y: string }

/** The coupon and the voucher that go together, 0 for none, and the price with both. */
export interface CouponChoice {
  couponId: number
  voucherId: number
  finalPriceY: string
}

export interface CouponFields {
  couponType?: 'Coupon'
  couponId?: number
  voucherType?: 'Coupon'
  voucherId?: number
}

export interface PayBody extends CouponFields {
  orderId: number
  transferPay: 'Y'
  termNum?: Id
}

/** Pays the order in coins as it is made. */
export interface CoinFields {
  appId?: string
  iosBuyFlag?: 'Y' | ''
  iosLanyuebiExchange?: 'Y'
}

export interface OrderBody extends CoinFields {
  type: 'Product'
  skuId: Id
  classifyId: string
  autoUseCoupon?: 'N'
  /** For a recharge: the hundredths of coins to buy. */
  iosRechargePrice?: number
  repeatBuy?: 'Y'
}

export interface RechargePrice {
  /** In hundredths. */
  priceAmount: number
  priceAmountDescp: string
}

export interface Recipient {
  phone: string
  name?: string
  exist: boolean
}

export interface Trace {
  expressCompanyName?: string
  expressNo: string
  /** The steps as JSON text. */
  traceLog: string
}

export interface DeliveryAddress {
  parentAreaCode: string
  midParentAreaCode: string
  areaCode: string
  parentAreaName: string
  midParentAreaName: string
  areaName: string
  addr: string
  receiver: string
  /** With its middle hidden. */
  phone: string
}

export interface ReceiptCheck {
  appId: string
  outTradeNo: string
  transactionReceipt: string
  transactionId: string
  productid: string
}

interface OfOrder {
  outTradeNo: string
}

/** `data` is the trade number. */
type Ordering<Body> = Call<Body, { data: string }, { iosProductId?: StoreProductId }>

/** `data` is the address of the channel's page. */
type Paying = Call<PayBody, { data: string }>

declare module '@/core/requests/calls' {
  interface Calls {
    // Orders
    [api.Course.BUY_PRODUCT]: Ordering<OrderBody>
    [api.Exam.BUY_PRODUCTS]: Ordering<CoinFields & { autoUseCoupon: 'N'; type: 'Product'; skuIds: string }>
    [api.Exam.BUY_PAPER]: Ordering<{ paperId: Id }>
    [api.Course.ORDERLIST]: Call<
      { showBookOrder: 'Y'; showDoc: 'Y'; isPlat: 'Y'; ordState?: OrderState; includePart?: 'Y' },
      OrderEntry[]
    >
    [api.Course.CANCEL_ORDER]: Call<{ id: number; isLoad: true }, null>
    [api.Course.POPSALEWX]: Call<{ ordId: number; ordItemId: number }, YesNo>
    /** "Y" while a request for more time is being looked at. */
    [api.Course.VERIFY_CHECKING]: Call<{ orderItemId: number; isLoad: true }, YesNo>
    [api.User.ADDRESS_NOW]: Call<Nothing, DeliveryAddress>
    [api.User.TRACELOG]: Call<{ orderId: Id }, Trace[]>
    [api.User.XHSTRACELOG]: Call<{ emailNo: string }, Trace[]>

    // Paying
    /** Refuses what can't be paid any more. */
    [api.Course.LOADBYOLD_TRADENO]: Call<{ autoUseCoupon: 'N'; oldTradeNo: string }, OrderEntry>
    /** The seconds that are left. */
    [api.Course.LOADORDER_ENDTIME]: Call<OfOrder, { data: number }>
    [api.Course.PAY_PAYMENT]: Call<{ orderId: string }, Channel[]>
    [api.Course.GATEWAY_AGREEMENT]: Call<OfOrder, { data: string }>
    [api.Course.WX_MWEB]: Paying
    [api.Course.ALI_H5PAY]: Paying
    [api.Course.JD_H5PAY]: Paying
    /** From the number of terms to the amount of each. */
    [api.Course.ALI_HUABEI]: Call<PayBody, { termInfo?: Record<string, string> }, { payTip?: string }>
    [api.Course.VELQ_PAY]: Call<OfOrder & CouponFields & { price: number }, null>

    // Coupons
    [api.Course.COUPON_CANUSELIST]: Call<OfOrder, CouponChoice & { coupons?: OrderCoupon[] }>
    [api.NewPayOrder.COUPONVALIDATE]: Call<OfOrder & { couponId: number }, CouponChoice>
    [api.User.COUPON_LIST]: Call<{ used: YesNo }, Coupon[]>
    [api.User.CHECK_RECIPIENT]: Call<{ phone: string }, Recipient>
    /** Says yes with "S", or with "P" where the voucher waits for its recipient to register. */
    [api.User.COUPON_TRANSFER]: Call<{ couponLogId: number; toPhone: string }, null>

    // Coins
    [api.User.LOAD_RECHARGE_LANYUEBI]: Call<
      { appId: string },
      { id: number; stuBelongClassifyId: string },
      { priceList?: RechargePrice[] }
    >
    [api.User.IOS_PAY]: Call<ReceiptCheck, null>
    [api.User.LANYUEBI_BALANCE]: Call<Nothing, { accountMoney?: number }>
    [api.User.LANYUEBI_ORDER]: Call<{ money: number }, null>
    [api.User.LANYUEBI_SYNC]: Call<{ rechargeStr: string; baseStr: string }, null>
  }
}
