/*
 * Answers the calls of the product pages: lists, details, class types, coupons and the claiming of
 * free products. Calls about a single product mostly go through askedProduct, which throws a
 * refusal, so their handlers can use the result without a check. Trial lessons and the coupon list
 * look the product up themselves and answer an unknown one with an empty list. Prices are kept in
 * hundredths and divided by 100 on the way out.
 */
import { api } from '@/config/api'
import { cover } from '../pictures/pictures'
import { handlers, refuse, type Context } from '../protocol/answers'
import { num, paged } from '../protocol/params'
import { catalogOf } from '../world/courses/catalog'
import { chaptersOf, courseOf } from '../world/courses/courses'
import { couponName, productOf, productRow, products } from '../world/products'
import { grantRight, ownsProduct } from '../world/rights'
import { hasTakenOffer, takeOffer } from '../world/shop/coupons'
import { descriptionOf, productTypeOf, servicesOf } from '../world/shop/descriptions'
import { isBought } from '../world/shop/orders'
import { msOf } from '../world/time'

/**
 * Only what askedProduct needs of a call, so that handlers with different params can pass theirs
 * on whole.
 */
type Asking = Pick<Context, 'world' | 'learner'> & { params: { skuId: unknown } }

/** A withdrawn product still shows to those who have it. */
function askedProduct({ world, learner, params }: Asking) {
  const sku = productOf(world, params.skuId)
  // Unknown and withdrawn products get the same refusal, so the answer doesn't tell one from the
  // other.
  if (!sku || (sku.state === 'withdrawn' && !ownsProduct(world, learner, sku))) {
    throw refuse('ERROR_404', '产品不存在或已下架')
  }
  return sku
}

export default handlers({
  [api.NewCourse.PRODUCT_LIST]: ({ world, params }) => {
    // Variants of a product share its productId; the one whose own id equals it stands for them
    // all, which keeps a product to a single row. The prefix test lets a product filed under a
    // short classifyId show for longer ones that begin with it. Paging comes last, so pages count
    // filtered rows.
    const listed = products(world)
      .filter(({ id, productId, state }) => id === productId && state === 'onSale')
      .filter((sku) => params.classifyId.startsWith(sku.classifyId) && productTypeOf(sku) === params.productType)
    return paged(listed.map(productRow), params)
  },

  [api.NewCourse.PRODUCT_DETAIL]: (call) => {
    const sku = askedProduct(call)
    // A price of 0 gives N even to a learner who has the product; ISRECEIVE answers for free ones.
    const buy = sku.price && isBought(call.world, call.learner, sku) ? 'Y' : 'N'
    return { ...descriptionOf(call.world, sku), buy } as const
  },

  [api.NewCourse.PACKAGEFW]: (call) => servicesOf(askedProduct(call)),
  [api.Course.PRODUCT_RESOURCE_LIST]: (call) => servicesOf(askedProduct(call)),

  // An unknown product has no courses here, so the result is an empty list and no refusal.
  [api.NewCourse.LOOKCOURSE]: ({ world, params }) =>
    (productOf(world, params.skuId)?.courseIds ?? [])
      .flatMap((id) => chaptersOf(world, id))
      .filter(({ isTrial, type }) => isTrial && type === '2')
      .map(({ id, resourceId, title, courseId }) => ({ id: resourceId, title, courseId, coverUrl: cover(id) })),

  [api.NewCourse.PRODUCT_CATALOG]: (call) =>
    askedProduct(call)
      .courseIds.flatMap((id) => courseOf(call.world, id) ?? [])
      .map(({ id, name }) => ({
        courseId: id,
        name,
        courseChapterResponseList: catalogOf(call.world, call.learner, id),
      })),

  [api.NewCourse.PRODUCT_CLASSTYPE]: (call) => {
    const { productId } = askedProduct(call)
    // The asked variant only leads to its productId; the list then holds its named siblings too,
    // whatever their state. A price of 19900 goes out as the text "199" and as the number 199.
    const skuClassTypeList = products(call.world)
      .filter((sku) => sku.productId === productId && sku.classTypeName)
      .map(({ id, classTypeName, price, isVirtual }) => ({
        id,
        name: classTypeName,
        showPayPrice2Y: String(price / 100),
        iosRealPrice: price / 100,
        virtualGoods: isVirtual ? ('Y' as const) : ('N' as const),
      }))
    return { skuClassTypeList }
  },

  [api.NewCourse.COUPON_COUPONLIST]: ({ world, learner, params }) => {
    const sku = productOf(world, params.skuId)
    // Nothing is offered without a coupon or once the product is bought. A coupon already taken
    // stays listed, with received set to Y.
    if (!sku?.coupon || isBought(world, learner, sku)) return []
    // With a price of 19900 and a coupon of 5000 the amounts read "199" and "149". The countdown
    // is in whole seconds, rounded down, from the world's clock to world.day(3).
    return [
      {
        id: sku.coupon.id,
        title: couponName(sku.coupon),
        received: hasTakenOffer(world, learner, sku) ? ('Y' as const) : ('N' as const),
        originAmount2y: String(sku.price / 100),
        finalAmount2y: String((sku.price - sku.coupon.amount) / 100),
        countDown: Math.floor((msOf(world.day(3)) - world.ms) / 1000),
      },
    ]
  },

  [api.NewCourse.COUPON_GETCOUPON_BYID]: ({ world, me, params }) => takeOffer(world, me, num(params.couponId)),

  [api.NewUser.ISRECEIVE]: (call) => {
    const sku = askedProduct(call)
    // Y needs both a price of 0 and ownership, so a paid product answers N even to its owner.
    return !sku.price && ownsProduct(call.world, call.learner, sku) ? 'Y' : 'N'
  },

  [api.NewUser.FREEPRO]: (call) => {
    const sku = askedProduct(call)
    // The price is checked before the right is granted; otherwise a paid product could be had
    // through this call.
    if (sku.price) return refuse('NOT_FREE', '该课程需要购买')
    grantRight(call.world, call.me, sku, sku.skuType === 'ZhiboOpen' ? 'booking' : 'signUp')
  },
})
