/*
 * Serves the older product calls: product lists by tag or type, the catalogue of a product, the
 * material left after a live class, and the log of lessons last watched. Handlers look up products
 * and courses in the world and reshape them into the older rows, with yes and no written as 'Y'
 * and 'N'. Product rows come from olderRow and catalogue items from itemsOf, so a change to either
 * shape belongs there. Nothing here changes the world directly; it reads and translates.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import type { ChapterNode } from '@/features/course/calls'
import type { OlderProduct, OlderProductItem } from '@/features/product/olderCalls'
import { handlers, refuse, type Context } from '../../protocol/answers'
import { list, paged } from '../../protocol/params'
import { catalogOf } from '../../world/courses/catalog'
import { chapterOf, courseOf, isOver, openPlan } from '../../world/courses/courses'
import { lengthText } from '../../world/courses/olderCatalog'
import type { Course } from '../../world/courses/outline'
import { mayStudy, ownsProduct } from '../../world/courses/rights'
import { courseProgress, lastLessons, latelyWatched, lessonTypeOf } from '../../world/courses/watching'
import { couponFor, rowFor } from '../../world/shop/coupons'
import { askedProduct } from '../../world/shop/descriptions'
import { isBought } from '../../world/shop/orders'
import { allProductsByTag, packOf, productOf, productsOfType, taggedProductsFor } from '../../world/shop/products'
import { productTypeOf, type Sku } from '../../world/shop/sku'

const yesNo = (is: unknown) => (is ? 'Y' : 'N')

/**
 * Takes the call first and the product second, so that olderRow(call) can be handed straight to
 * map. It extends the row that the coupon module builds for the same call.
 */
const olderRow =
  (call: Pick<Context, 'world' | 'learner' | 'headers'>) =>
  (sku: Sku): OlderProduct => ({ ...rowFor(call)(sku), newDetail: yesNo(sku.hasNewDetail) })

/** The older service knows only the lessons of a recorded course and the classes of a live one. */
function itemsOf({ world, learner }: Pick<Context, 'world' | 'learner'>, course: Course) {
  const { id: courseId } = course
  // The right to study is asked once per course, so all its items share the same hasAuth and buy.
  // Only free differs from item to item, since it depends on the chapter's own trial mark.
  const hasAuth = yesNo(mayStudy(world, learner, courseId))
  // Calls itself for the children of a heading, so the result has the same nesting as the
  // catalogue. The order of the tests matters: headings are taken out first, then the absence of a
  // live status tells a recorded lesson from a live class.
  const itemOf = (node: ChapterNode): OlderProductItem => {
    const { id, chapterTitle: title, chapterType, zhiboStatus: currentStatus, zhiboPlatform = '', builderTitle } = node
    const item = { id, courseId, title, hasAuth, buy: hasAuth, free: yesNo(chapterOf(world, id)?.isTrial) } as const
    if (chapterType === chapterTypes.heading) {
      return { ...item, itemResType: 'Catalog', children: node.children?.map(itemOf) }
    }
    // A node without a live status is a recorded lesson. Its progress is turned into text, so 40
    // becomes "40%".
    if (!currentStatus) {
      const watched = { videoDuration: lengthText(node.duration), videoViewRatio: `${node.progress}%` }
      return { ...item, itemResType: 'Video', ...watched }
    }
    return { ...item, itemResType: 'Zhibo', zhiboPlan: { id, currentStatus, zhiboPlatform, builderTime: builderTitle } }
  }
  return catalogOf(world, learner, courseId, lessonTypeOf(course)).map(itemOf)
}

export default handlers({
  /** Home shows a few of each tag, the page behind it all courses of the exam. */
  [api.Home.PRODUCTTAGS]: (call) => {
    const { world, params } = call
    // The flag decides two things at once: which function gathers the tags, and whether the
    // products are cut to four per tag. With tagType '1', a tag of nine products returns nine;
    // otherwise it returns the first four.
    const isWhole = params.tagType === '1'
    const tags = (isWhole ? allProductsByTag : taggedProductsFor)(world, params.classifyId)
    return tags.map(({ tag, name, skus }) => ({
      skuTagName: name,
      skuTagType: tag,
      products: (isWhole ? skus : skus.slice(0, 4)).map(olderRow(call)),
    }))
  },

  [api.Home.COURSELIST]: (call) => {
    const { world, params } = call
    // The free flag wins over productType, so a call that sends both gets the free products.
    const type = params.freeSku === 'Y' ? 'free' : params.productType
    const listed = productsOfType(world, params.classifyId, type)
    return paged(listed.map(olderRow(call)), params)
  },

  // Returns the ids of those asked products for which couponFor finds a coupon. Unknown ids become
  // empty arrays, which flatMap drops, so they shorten the answer instead of failing it.
  [api.Home.HAS_COUPON]: (call) =>
    list(call.params.skuIds)
      .flatMap((id) => productOf(call.world, id) ?? [])
      .flatMap((sku) => (couponFor(call, sku) ? sku.id : [])),

  [api.Course.PRODUCT_CATALOG]: (call) => {
    const { world, learner } = call
    const sku = askedProduct(call)
    // Takes the first entry of latelyWatched that belongs to one of this product's courses.
    // Without one, last is undefined and so is userVideoViewLog.
    const last = latelyWatched(world, learner).find(({ chapter }) => sku.courseIds.includes(chapter.courseId))
    return {
      productType: productTypeOf(sku),
      courseList: sku.courseIds
        .flatMap((id) => courseOf(world, id) ?? [])
        .map((course) => ({
          id: course.id,
          name: course.name,
          courseType: course.courseType === 'Video' ? 'Video' : 'Zhibo',
          courseItemList: itemsOf(call, course),
        })),
      userVideoViewLog: last && { courseItemId: last.chapter.id },
    }
  },

  [api.Course.HAS_FREE_MAKE]: (call) => {
    const sku = askedProduct(call)
    // Both conditions must hold: a product with a price gives 'N' even when the learner owns it.
    return { data: yesNo(!sku.price && ownsProduct(call.world, call.learner, sku)) }
  },

  // Lists what is still to be bought of the pack around the asked product. The pack! below relies
  // on packOf returning only products that have a pack; one without it would throw while its name
  // is read.
  [api.Exam.GET_CLASS_TYPE]: (call) =>
    packOf(call.world, askedProduct(call))
      .filter((sku) => !isBought(call.world, call.me, sku))
      .map(({ id, pack, price }) => ({ skuId: id, classifyName: pack!.subject, iosPrice: price, showPayPrice: price })),

  [api.Course.ZHIBOPLAN_LOADPLAYERINFO]: ({ world, me, params }) => {
    const plan = openPlan(world, me, params.courseItemId)
    // The material is given out only once the class is over, so this test has to stay ahead of the
    // answer.
    if (!isOver(world, plan)) return refuse('NOT_OVER', '直播尚未结束')
    // The video ids travel as one text joined by commas. Lesson ids without a chapter are skipped,
    // and the playbacks are numbered from 1 because the array index starts at 0.
    return {
      videoIds: plan.videoIds.join(),
      luboData: plan.lessonIds
        .flatMap((id) => chapterOf(world, id) ?? [])
        .map(({ id, courseId, resourceId, title }) => ({
          courseId,
          courseItemId: id,
          resId: resourceId,
          itemName: title,
        })),
      playbackData: plan.playbackIds.map((resId, at) => ({ resId, resName: `直播回放${at + 1}` })),
    }
  },

  // URLSearchParams escapes the values, so a query such as "a=1&b=2" stays a single parameter of
  // the link instead of splitting into several.
  [api.Comm.TEN_URL_LINK]: ({ params: { appId, path, query } }) => ({
    data: `${config.hosts.wxH5Url}/link?${new URLSearchParams({ appId, path, query })}`,
  }),

  // A course is listed when its classifyId is a prefix of the asked one: asking for "1234"
  // includes a course filed under "12" but not one under "12345". Filtering comes before paging,
  // so pages are filled with matching lessons only.
  [api.Course.SHIPIN_LOGLIST]: ({ world, me, params }) => {
    const rows = lastLessons(world, me)
      .map((lesson) => ({ lesson, course: courseOf(world, lesson.courseId)! }))
      .filter(({ course }) => params.classifyId.startsWith(course.classifyId))
      .map(({ lesson, course }) => ({
        courseId: course.id,
        courseName: course.name,
        courseItemId: lesson.id,
        courseItemName: lesson.title,
        studyProgress: courseProgress(world, me, course.id, lessonTypeOf(course)).percent,
      }))
    return paged(rows, params)
  },
})
