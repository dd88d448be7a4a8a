/*
 * Lists products under the exams or classes a client names, narrowed either by tag or by teacher.
 * Both handlers pass their own test to rowsOf, which gathers the products, drops repeats and open
 * live classes, and builds the rows; paging comes last.
 */
import { apiExtra } from '@/config/api'
import type { FiledProduct } from '@/features/product/olderCalls'
import { handlers, type Context } from '../../protocol/answers'
import { list, paged } from '../../protocol/params'
import { chaptersOf } from '../../world/courses/courses'
import { teacherOf } from '../../world/courses/teachers'
import { examsOf } from '../../world/exams/exams'
import { rowFor } from '../../world/shop/coupons'
import { productsFor, teachersOf } from '../../world/shop/products'
import type { Sku } from '../../world/shop/sku'
import type { World } from '../../world/world'

/**
 * One trial chapter in any of the courses is enough. A product without courses has none.
 */
const hasTrial = (world: World, { courseIds }: Sku) =>
  courseIds.flatMap((id) => chaptersOf(world, id)).some(({ isTrial }) => isTrial)

type Asking = Pick<Context, 'world' | 'learner' | 'headers'>

/**
 * The own fields follow the spread, so they win over fields of the same name in the common row.
 * The class name is the pack's subject if there is one, then the name of the exam with the same
 * classifyId, then empty text.
 */
const filedRow = (call: Asking, sku: Sku): FiledProduct => ({
  ...rowFor(call)(sku),
  id: sku.id,
  lastClassifyName:
    sku.pack?.subject ?? examsOf(call.world).find((exam) => exam.classifyId === sku.classifyId)?.name ?? '',
  priceType: hasTrial(call.world, sku) ? 'Audition' : '',
})

/** The courses of the exams or classes whose paths are joined by ",". */
const rowsOf = (call: Asking, paths: string, isListed: (sku: Sku) => boolean) =>
  [...new Set(list(paths).flatMap((path) => productsFor(call.world, path)))]
    .filter((sku) => sku.skuType !== 'ZhiboOpen' && isListed(sku))
    .map((sku) => filedRow(call, sku))

export default handlers({
  [apiExtra.Home.TAGSlIST]: (call) =>
    paged(
      rowsOf(call, call.params.classifyId, ({ tags }) => tags.includes(call.params.skuTag)),
      call.params,
    ),

  [apiExtra.Find.LOAD_PRODUCT]: (call) => {
    const { params } = call
    // Teachers are matched by shown name, not by id, so two who share a name share their products.
    // If teacherOf finds nobody, the comparison is with undefined and no named teacher matches.
    const isTaught = (sku: Sku) =>
      teachersOf(sku).some(({ showName }) => showName === teacherOf(params.teacherId)?.name)
    return paged(rowsOf(call, params.classifyId, isTaught), params)
  },
})
