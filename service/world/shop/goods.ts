/*
 * Holds the fixed catalogue of the mall and finds a good in it by id. Nothing here changes when a
 * learner takes something: the mall works out the remaining stock and each learner's share from
 * its orders and compares them with `supply` and `limit`. Level, price and coupon are likewise
 * only data that the mall's checks and delivery act on.
 */
import type { Motif } from '../../pictures/things'

/** What the mall offers for beans. */
export interface Good {
  /**
   * Orders in the mall refer to a good by this number alone. Giving a used id to another good
   * would count the old orders against its stock and limit.
   */
  id: number
  /**
   * Copied into the account's summary at an exchange, so a later change of name leaves old entries
   * as they were.
   */
  name: string
  motif: Motif
  /**
   * Must be a key of `categories`, so a new category has to be added there before a good can use
   * it.
   */
  category: keyof typeof categories
  /**
   * In beans. Both coupons cost ten beans for each yuan: 300 for 30 yuan, 100 for 10.
   */
  price: number
  /** Pieces before anybody took one. */
  supply: number
  description: string
  subtitle?: string
  /** The lowest member level that may have it. */
  level?: number
  /** Pieces for each learner. */
  limit?: number
  /** A virtual good is a coupon; all others are posted. */
  coupon?: { yuan: number; days: number }
  /** Posted by its supplier. */
  isDropShipped?: boolean
  isRecommended?: boolean
}

export const categories = { COUPON: '课程礼券', BOOK: '备考资料', STATIONERY: '文具', LIFE: '生活周边' }

/**
 * A supply of 0 keeps a good on display while every exchange is refused as out of stock. With a
 * supply of 1 the first learner to take it ends the stock for everybody.
 */
export const goods: Good[] = [
  {
    id: 1,
    name: '30 元课程代金券',
    motif: 'ticket',
    category: 'COUPON',
    price: 300,
    supply: 500,
    subtitle: '即兑即用',
    limit: 3,
    coupon: { yuan: 30, days: 30 },
    isRecommended: true,
    description: '购买任意课程时可抵 30 元，没有门槛。兑换后在“我的优惠券”中查看。',
  },
  {
    id: 2,
    name: '日出陶瓷马克杯 380ml',
    motif: 'mug',
    category: 'LIFE',
    price: 880,
    supply: 6,
    subtitle: '人气周边',
    limit: 2,
    isRecommended: true,
    description: '高温釉下彩，可进微波炉。杯身是一轮由刻度组成的日出，陪你做完早晨的第一套题。',
  },
  {
    id: 3,
    name: '错题整理活页本 A5',
    motif: 'notebook',
    category: 'STATIONERY',
    price: 300,
    supply: 120,
    isDropShipped: true,
    isRecommended: true,
    description: '每页分为题目、错因、考点三栏，附复习日期格。80 张米白纸，可以平摊书写。',
  },
  {
    id: 4,
    name: '项目管理公式速记卡（48 张）',
    motif: 'cards',
    category: 'BOOK',
    price: 450,
    supply: 1,
    subtitle: '教研出品',
    limit: 1,
    isRecommended: true,
    description: '正面是公式，背面是一道例题。涵盖挣值、三点估算、关键路径和沟通渠道。',
  },
  {
    id: 5,
    name: '护眼折叠台灯',
    motif: 'lamp',
    category: 'LIFE',
    price: 2200,
    supply: 15,
    subtitle: '三档色温',
    level: 3,
    limit: 1,
    isRecommended: true,
    description: '无频闪，充满电可用八小时。折起来只有一本书大小，出差也能带着。',
  },
  {
    id: 6,
    name: '“今天也在轨道上”帆布袋',
    motif: 'bag',
    category: 'LIFE',
    price: 600,
    supply: 0,
    description: '加厚棉布，装得下一本教材和一台笔记本电脑，内有放准考证的暗袋。',
  },
  {
    id: 7,
    name: '速干中性笔三支装',
    motif: 'pens',
    category: 'STATIONERY',
    price: 200,
    supply: 300,
    subtitle: '考场可用',
    description: '0.5 毫米黑色笔芯，落笔即干，不洇答题卡。',
  },
  {
    id: 8,
    name: '《项目管理认证考点精讲》纸质版',
    motif: 'book',
    category: 'BOOK',
    price: 1500,
    supply: 40,
    level: 2,
    limit: 1,
    description: '许知行老师主编，按最新考纲编排，每章附思维导图和十道自测题。',
  },
  {
    id: 9,
    name: '静音番茄计时器',
    motif: 'timer',
    category: 'STATIONERY',
    price: 760,
    supply: 9,
    subtitle: '自习室可用',
    level: 1,
    description: '转一下就开始倒计时，到点只闪灯不响铃。二十五分钟，刚好做完二十道题。',
  },
  {
    id: 10,
    name: '10 元专题课体验券',
    motif: 'tag',
    category: 'COUPON',
    price: 100,
    supply: 2000,
    subtitle: '新人首选',
    limit: 5,
    coupon: { yuan: 10, days: 15 },
    description: '下单时可抵 10 元。兑换后在“我的优惠券”中查看。',
  },
  {
    id: 11,
    name: '头戴式降噪耳机',
    motif: 'headphones',
    category: 'LIFE',
    price: 9800,
    supply: 3,
    level: 4,
    limit: 1,
    description: '在地铁里也听得清每一句讲解，续航四十小时。',
  },
  {
    id: 12,
    name: '随行保温杯 450ml',
    motif: 'bottle',
    category: 'LIFE',
    price: 1280,
    supply: 58,
    description: '不锈钢内胆，保温十二小时，单手就能开盖。',
  },
]

/**
 * Takes numbers and numeric text alike: 4 and '4' find the same good. Undefined becomes NaN, which
 * equals nothing, so the result is undefined.
 */
export const goodOf = (id: unknown) => goods.find((good) => good.id === Number(id))
