import { apiExtra } from '@/config/api'
import type { FiledProduct } from '@/features/product/olderCalls'
import { handlers } from '../../protocol/answers'
import { list, paged } from '../../protocol/params'
import { chaptersOf } from '../../world/courses/courses'
import { teacherOf } from '../../world/courses/teachers'
import { examsOf } from '../../world/exams/exams'
import { productRow, productsFor, teachersOf } from '../../world/shop/products'
import type { Sku } from '../../world/shop/sku'
import type { World } from '../../world/world'

const hasTrial = (world: World, { courseIds }: Sku) =>
  courseIds.flatMap((id) => chaptersOf(world, id)).some(({ isTrial }) => isTrial)

const filedRow = (world: World, sku: Sku): FiledProduct => ({
  ...productRow(sku),
  id: sku.id,
  lastClassifyName: sku.pack?.subject ?? examsOf(world).find((exam) => exam.classifyId === sku.classifyId)?.name ?? '',
  priceType: hasTrial(world, sku) ? 'Audition' : '',
})

/** The courses of the exams or classes whose paths are joined by ",". */
const rowsOf = (world: World, paths: string, isListed: (sku: Sku) => boolean) =>
  [...new Set(list(paths).flatMap((path) => productsFor(world, path)))]
    .filter((sku) => sku.skuType !== 'ZhiboOpen' && isListed(sku))
    .map((sku) => filedRow(world, sku))

export default handlers({
  [apiExtra.Home.TAGSlIST]: ({ world, params }) =>
    paged(
      rowsOf(world, params.classifyId, ({ tags }) => tags.includes(params.skuTag)),
      params,
    ),

  [apiExtra.Find.LOAD_PRODUCT]: ({ world, params }) => {
    const isTaught = (sku: Sku) =>
      teachersOf(sku).some(({ showName }) => showName === teacherOf(params.teacherId)?.name)
    return paged(rowsOf(world, params.classifyId, isTaught), params)
  },
})
