/*
 * Answers the calls of the bean mall: the account with its levels, statement and questions, and
 * the shop with its goods, exchanges and orders. Goods go out through rowOf and orders through
 * orderRowOf, so the lists and single pages share one shape. The detail and confirmation pages
 * both ask obstacleTo whether an exchange is possible, and the exchange itself is left to
 * exchangeGood. The two groups of handlers are merged at the end.
 */
import { api } from '@/config/api'
import type { CoinFaq, CoinProduct, ExchangeOrder } from '@/features/rewards/calls'
import { thing } from '../../pictures/pictures'
import { handlers, refuse } from '../../protocol/answers'
import { paged } from '../../protocol/params'
import { beanAccount, beans, expiryOf, memberLevels } from '../../world/shop/beans'
import { beansFor } from '../../world/shop/earnings'
import { categories, goodOf, type Good } from '../../world/shop/goods'
import { exchangeGood, goodsFor, mallOrders, obstacleTo, stockOf, type MallOrder } from '../../world/shop/mall'
import { CARRIER, stageOf } from '../../world/shop/shipments'
import type { World } from '../../world/world'

/**
 * The amounts are read from beansFor, so the text follows when the earnings change. The rates and
 * periods written out in words don't.
 */
const growthRule: CoinFaq = {
  title: '成长规则',
  content:
    '<p><b>如何获得</b></p><p>购买课程、参加公开课、连续打卡和完成活动任务，都可以获得澜岳豆。' +
    `实付 1 元得 1 豆，每节公开课得 ${beansFor.openClass} 豆，每连续打卡 7 天得 ${beansFor.runs[7]} 豆、` +
    `30 天再得 ${beansFor.runs[30]} 豆。每天做一道题，就算打卡。</p>` +
    '<p><b>如何使用</b></p><p>在商城兑换商品。兑换不会降低会员等级。</p>' +
    '<p><b>有效期</b></p><p>自获得之日起一年内有效，先获得的先使用。</p>',
}
const refunds = {
  title: '兑换后可以退吗？',
  content: '<p>兑换成功后澜岳豆不予退还。商品如有质量问题，请在签收七天内联系客服换货。</p>',
}
const onCoupons = {
  title: '礼券怎么使用？',
  content: '<p>在确认订单页选择礼券即可抵扣，每笔订单限用一张，过期作废。</p>',
}
const onParcels = {
  title: '多久可以收到？',
  content: '<p>全国包邮，一般两到三天送达。发货后可在“兑换订单”中查到快递单号。</p>',
}

/**
 * Throws for an unknown good, so callers can use the result without a check.
 */
function offered(id: unknown) {
  const good = goodOf(id)
  if (!good) throw refuse('NOT_FOUND', '商品已下架')
  return good
}

/**
 * The stock is asked for at each call, since exchanges change it. A good without a level, or with
 * level 0, names no minimum level.
 */
const rowOf = (world: World, good: Good): CoinProduct => ({
  id: good.id,
  productName: good.name,
  mainImage: thing(good.motif),
  requiredCoin: good.price,
  stock: stockOf(world, good),
  category: good.category,
  subtitle: good.subtitle,
  minMemberLevelName: good.level ? memberLevels[good.level]!.levelName : undefined,
})

/**
 * Rows are built before paging, so every chosen good is worked out even if one page is sent.
 */
const pageOf = (world: World, chosen: Good[], params: object) =>
  paged(
    chosen.map((good) => rowOf(world, good)),
    params,
  )

const statusNames = { PENDING: '待发货', SHIPPED: '已发货', COMPLETED: '已完成' }

/**
 * Name, picture and price come from the good as it is now, not from the order. Goods that have
 * been ordered must stay known to goodOf, or the order list ends in a refusal.
 */
function orderRowOf(world: World, { id, goodId, time, expressNo, validUntil }: MallOrder): ExchangeOrder {
  const good = offered(goodId)
  // Without an express number there is nothing to ship, so the order counts as completed at once.
  const orderStatus = expressNo ? stageOf(world, expressNo) : 'COMPLETED'
  // The order number is LD, the day without dashes, and the id filled up to four digits: 42
  // becomes 0042, while 12345 keeps all five. Expiry is compared as text, which needs validUntil
  // and world.day to share a sortable format. The express number shows only after the PENDING
  // stage.
  return {
    id,
    orderNo: `LD${time.slice(0, 10).replaceAll('-', '')}${String(id).padStart(4, '0')}`,
    orderStatus,
    orderStatusName: statusNames[orderStatus],
    productImage: thing(good.motif),
    productName: good.name,
    createAt: time,
    coinAmount: good.price,
    isVirtual: Boolean(good.coupon),
    ...(validUntil && { expireTimeTips: `有效期至 ${validUntil.slice(0, 10)}`, recent: validUntil < world.day(8) }),
    ...(expressNo && orderStatus !== 'PENDING' && { expressNo, expressCompany: CARRIER }),
    ...(good.isDropShipped && { stockType: 'SUPPLIER' }),
  }
}

const account = handlers({
  [api.NewCoin.CONFIGINFO]: () => ({ coinSystemSwitch: true, marketName: '澜岳豆商城', coinName: '澜岳豆' }),

  // The named fields follow the spread, so they win if the account has fields of the same name.
  [api.NewCoin.ACCOUNTINFO]: ({ world, me }) => ({
    ...beanAccount(world, me),
    uid: me.id,
    showName: me.nickName,
    headImg: me.headImg,
    orderCount: mallOrders(world, me).length,
  }),

  [api.NewCoin.MEMBERLEVEL]: () =>
    memberLevels.map(({ levelName, from }) => ({
      levelName,
      levelDesc: from ? `累计获得 ${from} 澜岳豆` : '注册即可成为',
      validDesc: '长期有效',
    })),

  [api.NewCoin.COINDETAIL]: ({ world, me, params }) => {
    // Only gains carry an expiry date; spending has a negative amount and nothing left to expire.
    const rows = beans.statementOf(world, me).map(({ id, summary, time, amount }) => ({
      id,
      sourceTypeName: summary,
      createAt: time,
      changeCoin: amount,
      ...(amount > 0 && { expireTime: `${expiryOf(time).slice(0, 10)} 到期` }),
    }))
    return paged(rows, params)
  },

  // The refund answer follows in both product cases. Any category other than COUPON, or none, gets
  // the answer about parcels.
  [api.NewCoin.FAQLIST]: ({ params: { type, productCategory } }) =>
    type === 'GROWTH_RULE' ? [growthRule] : [productCategory === 'COUPON' ? onCoupons : onParcels, refunds],
})

const mall = handlers({
  // A category shows only if this learner is offered something in it, so no tab opens on an empty
  // list.
  [api.NewCoin.CATEGORIES]: (call) => ({
    primaryCategories: Object.entries(categories)
      .map(([code, name]) => ({ code, name }))
      .filter(({ code }) => goodsFor(call).some(({ category }) => category === code)),
  }),

  [api.NewCoin.RECOMMLIST]: (call) =>
    pageOf(
      call.world,
      goodsFor(call).filter((good) => good.isRecommended),
      call.params,
    ),

  [api.NewCoin.PRODUCTLIST]: (call) =>
    pageOf(
      call.world,
      goodsFor(call).filter(({ category }) => !call.params.category || category === call.params.category),
      call.params,
    ),

  [api.NewCoin.PRODUCT]: ({ world, me, params }) => {
    const good = offered(params.productId)
    // An obstacle serves as the flag and as the text: if there is none, canExchange is true and
    // the tip stays empty.
    const obstacle = obstacleTo(world, me, good)
    return {
      ...rowOf(world, good),
      userLimitStr: good.limit ? `每人限兑${good.limit}件` : '不限兑换次数',
      validDays: good.coupon?.days,
      detailDesc: `<p>${good.description}</p>`,
      canExchange: !obstacle,
      cannotExchangeTip: obstacle,
    }
  },

  [api.NewCoin.PREEXCHANGE]: ({ world, me, params }) => {
    const good = offered(params.productId)
    // The balance is given beside the price, so the page can show both before anything is
    // deducted.
    return {
      ...rowOf(world, good),
      balanceCoin: beans.balanceOf(world, me),
      canExchange: !obstacleTo(world, me, good),
      isVirtual: Boolean(good.coupon),
    }
  },

  [api.NewCoin.EXCHANGE]: ({ world, me, params: { productId, requestKey } }) => {
    const good = offered(productId)
    // The same good with the same requestKey counts as a repeat of one submission. Without a key
    // nothing can be recognised as repeated, and each call exchanges anew.
    const isRepeated =
      requestKey && mallOrders(world, me).some((order) => order.goodId === good.id && order.requestKey === requestKey)
    // Must come before exchangeGood, or a resent request would be charged twice. It answers as a
    // success, because the first one went through.
    if (isRepeated) return { exchangeTips: '上次提交已经兑换成功，本次没有重复扣除' }
    exchangeGood(world, me, good, requestKey)
    return { exchangeTips: good.coupon ? '礼券已放入“我的优惠券”' : '我们会尽快为您发货' }
  },

  [api.NewCoin.ORDERLIST]: ({ world, me, params }) =>
    paged(
      mallOrders(world, me)
        .map((order) => orderRowOf(world, order))
        .reverse(),
      params,
    ),
})

/**
 * On a shared key the later group would win; the two have none in common.
 */
export default { ...account, ...mall }
