import { audiences } from '@/config/kinds'
import { link } from '@/config/link'
import type { Product } from '@/features/product/calls'
import { cover } from '../../pictures/pictures'
import { banks } from '../bank/papers/bank'
import { paperOf, papersOf } from '../bank/papers/papers'
import { openClasses } from '../courses/openSchedule'
import { teacherIdFor, teachersFor } from '../courses/teachers'
import { lastDayOfOffer } from '../cycles'
import { recordAt } from '../exams/examRecords'
import { daysBetween } from '../time'
import { published, type World } from '../world'
import { completed } from './examProducts'
import { mainProducts } from './mainProducts'
import { siblingProducts } from './siblingProducts'
import { isFor, ownCourseId, productTypeOf, sku, type Sku } from './sku'

/** Two weeks after an open class it is about to be held again, and can be booked anew. */
const REPLAY_DAYS = 14

const allProducts = (world: World): Sku[] => [
  ...completed([...mainProducts, ...siblingProducts]),
  ...openClasses(world).map(({ id, name, classifyId, teacherId, day, isLecture }) =>
    sku(id, `公开课：${name}`, 0, [], {
      skuType: 'ZhiboOpen',
      propName: '公开课',
      classifyId,
      teacherId,
      day,
      days: isLecture ? 365 : Math.max(1, daysBetween(world.today, day) + REPLAY_DAYS),
      courseIds: [ownCourseId(id)],
    }),
  ),
]

/** The last day on which the coupons can be taken; undefined in a week without them. */
export const lastCouponDay = (world: World) => lastDayOfOffer(world, 2)

export const products = published<Sku[]>((world) =>
  allProducts(world).map(({ coupon, ...each }) => (coupon && lastCouponDay(world) ? { ...each, coupon } : each)),
)

/** The papers that are sold one by one, each under its own id. No list shows them. */
export function paperProductOf(world: World, paperId: unknown): Sku | undefined {
  const paper = paperOf(world, paperId)
  if (paper?.yongtu !== audiences.buyers) return undefined
  const bank = banks.find(({ path }) => papersOf(world, path).includes(paper))!
  const { id, paperName } = paper
  return sku(id, paperName, 0, [], { price: 990, propName: '试卷', classifyId: bank.path, paperId: id })
}

export const productOf = (world: World, skuId: unknown) =>
  products(world).find(({ id }) => id === Number(skuId)) ?? paperProductOf(world, skuId)

/** What is on sale for an exam or one of its classes, each product by its first class type. */
export const productsFor = (world: World, path: string) =>
  products(world).filter((each) => each.id === each.productId && each.state === 'onSale' && isFor(each, path))

/** The cheapest that opens an exam's whole question bank. */
export const bankProductFor = (world: World, path: string) =>
  productsFor(world, path)
    .filter(({ level }) => level !== 'L0')
    .toSorted((one, other) => one.price - other.price)[0]

export const productAddress = ({ id }: Pick<Sku, 'id'>) =>
  link('/subView/course/main/productInfo/productInfo', { skuId: id })

/** Those of one kind, or all that are free. What also opens the question bank comes first: some look for just that. */
export const productsOfType = (world: World, path: string, type?: string) =>
  productsFor(world, path)
    .filter((each) => each.skuType !== 'ZhiboOpen' && (!type || productTypeOf(each) === type))
    .toSorted((one, other) => other.level.localeCompare(one.level))

/** The tags that the older home tab shows as tabs, in their order. */
const tagNames = [
  ['2100072', '热门推荐'],
  ['2100083', '精研录播'],
  ['2100043', '备考规划'],
  ['2100022', '专项突破'],
  ['2100023', '真题讲解'],
] as const

export const taggedProductsFor = (world: World, path: string) =>
  tagNames
    .map(([tag, name]) => ({ tag, name, skus: productsFor(world, path).filter(({ tags }) => tags.includes(tag)) }))
    .filter(({ skus }) => skus.length)

/** All that an exam sells, by the same tags; what has none of them comes last. */
export function allProductsByTag(world: World, path: string) {
  const tagged = taggedProductsFor(world, path)
  const others = productsOfType(world, path).filter((each) => !tagged.some(({ skus }) => skus.includes(each)))
  return others.length ? [...tagged, { tag: '', name: '更多课程', skus: others }] : tagged
}

/** The subjects of a product's package, its own first. */
export const packOf = (world: World, { pack, productId, classifyId }: Sku) =>
  productsFor(world, classifyId)
    .filter((each) => pack && each.pack?.id === pack.id)
    .sort((one, other) => Number(other.id === productId) - Number(one.id === productId))

/** "3680", "19.90". */
export const yuanText = (hundredths: number) => (hundredths / 100).toFixed(hundredths % 100 ? 2 : 0)

export const couponName = ({ amount }: { amount: number }) => `立减 ${amount / 100}`

type Taught = Pick<Sku, 'id' | 'classifyId' | 'alsoFor' | 'level' | 'teacherId'>

export const teachersOf = ({ id, classifyId, alsoFor, level, teacherId = teacherIdFor(classifyId, id) }: Taught) =>
  [...new Set([classifyId, ...alsoFor].flatMap(teachersFor))]
    .filter((teacher) => level === 'L2' || teacher.id === teacherId)
    .map(({ name, headImg }) => ({ showName: name, showImg: headImg }))

/** Names who teaches, unless there are several. */
export function coverOf(sku: Sku) {
  const [teacher, ...others] = sku.isVirtual ? teachersOf(sku) : []
  return cover({
    title: sku.name.replace(/^公开课：/, ''),
    subject: sku.day ? `公开课 ${sku.day.slice(5)}` : recordAt(sku.classifyId)!.title,
    teacher: teacher && !others.length ? `主讲 ${teacher.showName}` : '',
  })
}

/** A product as lists show it. */
export const productRow = (sku: Sku): Product => {
  const { id, classifyId, name, price, coupon, propName, isVirtual, pack } = sku
  return {
    skuId: id,
    classifyId,
    packId: pack?.id ?? 0,
    name,
    banner: coverOf(sku),
    couponId: coupon?.id ?? '',
    couponName: coupon ? couponName(coupon) : '',
    propName,
    realPrice: price,
    realPrice2Y: price / 100,
    virtualGoods: isVirtual ? 'Y' : 'N',
    canIosBuyFlag: 'Y',
    iosRealPrice: price,
    iosRealPrice2Y: price / 100,
    teacherList: teachersOf(sku),
  }
}

/** The ways in which a product is sold, where there are several. */
export const classTypesOf = (world: World, { productId }: Sku) =>
  products(world).filter((sku) => sku.productId === productId && sku.classTypeName)

export type Asking = { headers: Record<string, string> }

/** An iPhone pays for courses in coins, which no coupon lowers. */
export const paysInCoins = ({ headers }: Asking) => Boolean(headers['market']?.includes('_mAppStore_'))
