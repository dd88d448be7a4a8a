/*
 * Serves the current product pages: lists, details, services, trial lessons, catalogue, class
 * types and the coupon offer, as well as signing up for free products. Most handlers let
 * askedProduct resolve the product from the call and then shape what the world knows about it.
 * Whether a product has a price divides the logic: priced ones are bought through orders, while
 * free ones are owned by signing up. Prices are held in hundredths of a yuan and divided by 100 on
 * the way out.
 */
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import type { SkuClassType } from '@/features/product/calls'
import { cover } from '../../pictures/pictures'
import { handlers } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { catalogOf } from '../../world/courses/catalog'
import { chaptersOf, courseOf } from '../../world/courses/courses'
import { ownsProduct, signUp } from '../../world/courses/rights'
import { hasTakenOffer, rowFor, takeOffer } from '../../world/shop/coupons'
import { askedProduct, descriptionOf, servicesOf } from '../../world/shop/descriptions'
import { isBought } from '../../world/shop/orders'
import { classTypesOf, couponName, lastCouponDay, packOf, productOf, productsOfType } from '../../world/shop/products'
import type { Sku } from '../../world/shop/sku'
import { msOf } from '../../world/time'
import type { World } from '../../world/world'

/**
 * Gives the same price twice, as text and as a number: 19900 becomes "199" and 199. Used both for
 * the product itself and for the subjects of its pack, so their rows stay alike.
 */
const classTypeRows = (world: World, sku: Sku): SkuClassType[] =>
  classTypesOf(world, sku).map(({ id, classTypeName, price, isVirtual }) => ({
    id,
    name: classTypeName,
    showPayPrice2Y: String(price / 100),
    iosRealPrice: price / 100,
    virtualGoods: isVirtual ? 'Y' : 'N',
  }))

export default handlers({
  [api.NewCourse.PRODUCT_LIST]: (call) => {
    const { world, params } = call
    const listed = productsOfType(world, params.classifyId, params.productType)
    return paged(listed.map(rowFor(call)), params)
  },

  [api.NewCourse.PRODUCT_DETAIL]: (call) => {
    const sku = askedProduct(call)
    // At most one of buy and appoint is 'Y', because the first needs a price and the second needs
    // its absence. A bought product of 9900 gives buy 'Y' and appoint 'N'; an owned one of 0 gives
    // the reverse.
    const buy = sku.price && isBought(call.world, call.learner, sku) ? 'Y' : 'N'
    const appoint = !sku.price && ownsProduct(call.world, call.learner, sku) ? 'Y' : 'N'
    const description = descriptionOf(call.world, sku)
    // Whoever has a recorded lesson has no class to wait for.
    if (appoint === 'Y' && sku.skuType === 'Video') description.productSku!.needActLog = 'N'
    return { ...description, buy, appoint } as const
  },

  [api.NewCourse.PACKAGEFW]: (call) => servicesOf(call.world, askedProduct(call)),
  [api.Course.PRODUCT_RESOURCE_LIST]: (call) => servicesOf(call.world, askedProduct(call)),

  // Offers only trial chapters that are videos, so trial chapters of other types are left out. An
  // unknown product has no courses here and gives an empty list. The id returned is that of the
  // resource, not of the chapter.
  [api.NewCourse.LOOKCOURSE]: ({ world, params }) =>
    (productOf(world, params.skuId)?.courseIds ?? [])
      .flatMap((id) => chaptersOf(world, id))
      .filter(({ isTrial, type }) => isTrial && type === chapterTypes.video)
      .map(({ resourceId, title, courseId }) => ({
        id: resourceId,
        title,
        courseId,
        coverUrl: cover({ title, subject: '试看' }),
      })),

  // Course ids that lead to no course are skipped. The learner is passed on to catalogOf, so the
  // chapters are fetched for the one who asks.
  [api.NewCourse.PRODUCT_CATALOG]: (call) =>
    askedProduct(call)
      .courseIds.flatMap((id) => courseOf(call.world, id) ?? [])
      .map(({ id, name }) => ({
        courseId: id,
        name,
        courseChapterResponseList: catalogOf(call.world, call.learner, id),
      })),

  [api.NewCourse.PRODUCT_CLASSTYPE]: (call) => {
    const { world, params } = call
    const sku = askedProduct(call)
    // The subjects of the pack are looked up only when the client names a pack; otherwise
    // productList is empty. The value of packId serves merely as a switch, since packOf works from
    // the product.
    const subjects = num(params.packId) ? packOf(world, sku) : []
    return {
      skuClassTypeList: classTypeRows(world, sku),
      productList: subjects.map((each) => ({
        id: each.id,
        name: each.pack!.subject,
        skuList: classTypeRows(world, each),
      })),
    }
  },

  [api.NewCourse.COUPON_COUPONLIST]: ({ world, learner, params }) => {
    const sku = productOf(world, params.skuId)
    // An unknown product, one without a coupon and one already bought all give an empty list, so
    // the page simply has no offer to show.
    if (!sku?.coupon || isBought(world, learner, sku)) return []
    // A price of 10000 with a coupon of 2000 gives "100" and "80". The countdown runs in whole
    // seconds to the last second of the coupon's last day: at 23:59:00 on that day it is 59.
    return [
      {
        id: sku.coupon.id,
        title: couponName(sku.coupon),
        received: hasTakenOffer(world, learner, sku) ? ('Y' as const) : ('N' as const),
        originAmount2y: String(sku.price / 100),
        finalAmount2y: String((sku.price - sku.coupon.amount) / 100),
        countDown: Math.floor((msOf(`${lastCouponDay(world)} 23:59:59`) - world.ms) / 1000),
      },
    ]
  },

  [api.NewCourse.COUPON_GETCOUPON_BYID]: ({ world, me, params }) => takeOffer(world, me, num(params.couponId)),

  // Applies the same rule as appoint in the product detail, so the two must change together.
  [api.NewUser.ISRECEIVE]: (call) => {
    const sku = askedProduct(call)
    return !sku.price && ownsProduct(call.world, call.learner, sku) ? 'Y' : 'N'
  },

  [api.NewUser.FREEPRO]: (call) => signUp(call.world, call.me, askedProduct(call)),
})
