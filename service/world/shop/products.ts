import type { UserLevel } from '@/core/storage/learner'
import type { Product } from '@/features/home/calls'
import { cover } from '../../pictures/pictures'
import { banks } from '../bank/papers/bank'
import { paperOf, papersOf } from '../bank/papers/papers'
import { openClasses } from '../courses/openSchedule'
import { lastDayOfOffer } from '../cycles'
import { teachers } from '../courses/teachers'
import { published, type World } from '../world'

/** What can be bought for an exam, or had for nothing. Every amount is in whole hundredths of a yuan. */
export interface Sku {
  id: number
  /** The class types of one product share it. */
  productId: number
  classTypeName: string
  name: string
  classifyId: string
  price: number
  skuType: 'Video' | 'Zhibo' | 'ZhiboOpen'
  /** What a right to it opens: these courses, and the question bank of its exam up to this level. */
  courseIds: number[]
  level: UserLevel
  /** How long a right to it lasts. */
  days: number
  /** The lists of the home page that show it. */
  tags: string[]
  propName: string
  /** Offered on its page every other week. */
  coupon?: { id: number; amount: number }
  /** False for what comes by mail. */
  isVirtual: boolean
  /** The subjects of one package can be bought together. */
  pack?: { id: number; subject: string }
  /** The older lists open it on the page that has the newer catalogue. */
  hasNewDetail?: boolean
  /** It renews a certificate. */
  isRenewal?: boolean
  /** A withdrawn product can't be had any more; rights to it stay. A blank one has lost its description. */
  state: 'onSale' | 'withdrawn' | 'blank'
}

/** The course of a product that is nothing but this one course. */
export const ownCourseId = (skuId: number) => skuId + 2000

const sku = (id: number, name: string, yuan: number, tags: string[] = [], more: Partial<Sku> = {}): Sku => ({
  id,
  productId: id,
  classTypeName: '',
  name,
  classifyId: '1:103:163:',
  price: yuan * 100,
  skuType: 'Video',
  courseIds: [ownCourseId(id)],
  level: yuan ? 'L1' : 'L0',
  days: 365,
  tags,
  propName: '',
  isVirtual: true,
  state: 'onSale',
  ...more,
})

const off = (id: number, yuan: number) => ({ coupon: { id, amount: yuan * 100 } })

const taught: Partial<Sku> = { skuType: 'Zhibo', propName: '直播', level: 'L2', courseIds: [7001, 7002] }
const recorded = { propName: '录播' }
const drilled = { propName: '刷题', courseIds: [] }
const open: Partial<Sku> = { skuType: 'ZhiboOpen', propName: '公开课' }

const specials = ['启动', '范围', '进度', '成本', '风险', '团队']
  .flatMap((area) =>
    ['考点精讲', '易错题串讲', '案例拆解', '考前速记', '真题带练', '图解入门'].map((kind) => `${area}专题：${kind}`),
  )
  .map((name, at) => sku(5500 + at, name, 39 + (at % 6) * 10, ['2100083'], recorded))

const banking = { classifyId: '1:109:301:' }
const degree = { classifyId: '2:405:' }
const programme = { classifyId: '1:103:111215:' }

const bankingSubject = (id: number, subject: string, courseId: number, more: Partial<Sku> = {}) =>
  sku(id, `银行从业 ${subject}精讲班`, 199, ['2100083'], {
    ...recorded,
    ...banking,
    classTypeName: '精讲班',
    courseIds: [courseId],
    pack: { id: 61, subject },
    ...more,
  })

/** For the exams that the older services serve. */
const olderProducts = [
  sku(5601, '银行从业 考前直播串讲班', 699, ['2100072'], {
    ...taught,
    ...banking,
    ...off(34, 100),
    courseIds: [7041, 7044],
  }),
  bankingSubject(5602, '法律法规', 7042, off(35, 30)),
  bankingSubject(5603, '法律法规', 7042, { productId: 5602, classTypeName: '答疑班', price: 32_900, level: 'L2' }),
  bankingSubject(5604, '个人理财', 7043, { hasNewDetail: true }),
  bankingSubject(5605, '风险管理', 7044),
  sku(5606, '银行从业 零基础导学', 0, [], { ...banking, courseIds: [7045] }),
  sku(5611, '峦试英语 基础精讲班', 880, ['2100043'], { ...recorded, ...degree, ...off(36, 80), courseIds: [7046] }),
  sku(5612, '同等学力申硕 报考指南', 0, ['2100043'], { ...degree, courseIds: [7047] }),
  sku(5621, '项目集的收益与成本专题', 360, [], { ...recorded, ...programme }),
]

const degreeCourse = (id: number, name: string, yuan: number, tag: string) =>
  sku(id, name, yuan, [tag], { ...recorded, ...degree, courseIds: [7046] })

const postgraduateProducts = [
  degreeCourse(5631, '峦试英语 大纲词汇速记', 129, '2100021'),
  degreeCourse(5632, '峦试英语 阅读理解专项突破', 199, '2100022'),
  degreeCourse(5633, '峦试英语 翻译与写作专项突破', 199, '2100022'),
  degreeCourse(5634, '峦试英语 近十年真题讲解', 299, '2100023'),
  sku(5641, '管理类联考 逻辑与写作精讲', 680, ['2100072'], { ...recorded, classifyId: '2:338:' }),
  sku(5642, '管理类联考 择校与报考指南', 0, [], { classifyId: '2:338:' }),
]

const allProducts = (world: World): Sku[] => [
  sku(5101, '五分钟读懂挣值管理', 0),
  sku(5102, '敏捷入门：从待办列表开始', 0),
  sku(5103, '第八版考纲变化在哪里', 0),
  sku(5104, '报考材料怎么写：三十五学时与项目经历', 0),
  sku(5200, '项目管理认证 全程通关班', 3680, ['2100076', '2100081'], {
    ...taught,
    ...off(31, 300),
    courseIds: [7001, 7002, 7005],
  }),
  sku(5203, '三十五学时在线学习包', 499, ['2100076', '2100082'], {
    ...recorded,
    classTypeName: '自学班',
    courseIds: [7003],
  }),
  sku(5206, '三十五学时在线学习包', 899, [], {
    ...recorded,
    productId: 5203,
    classTypeName: '伴学班',
    level: 'L2',
    courseIds: [7003, 7002],
  }),
  sku(5202, '考前三十天冲刺营', 980, ['2100076', '2100081'], { ...taught, days: 90 }),
  sku(5204, '千题精练题库年卡', 298, ['2100072', '2100082'], drilled),
  sku(5207, '八套全真模拟卷与逐题视频', 199, ['2100072'], { propName: '刷题', ...off(32, 20) }),
  sku(5211, '计算题专项突破', 99, ['2100072'], recorded),
  sku(5212, '新手项目经理的第一个九十天', 259, ['2100073']),
  sku(5213, '用一页纸向老板汇报项目', 129, ['2100073']),
  sku(5214, '项目管理与敏捷双证联报班', 5680, ['2100074'], { ...taught, ...off(33, 800) }),
  sku(5215, '项目管理与商业分析双证联报班', 5980, ['2100074'], taught),
  sku(5216, '项目集管理专业认证精讲班', 6800, ['2100075'], taught),
  sku(5217, '项目组合与战略落地', 1280, ['2100075'], recorded),
  sku(5218, '敏捷管理认证 入门学习包', 399, [], { ...recorded, classifyId: '1:103:165:' }),
  sku(5219, '项目管理认证 纸质教材与习题册', 168, ['2100082'], {
    ...off(37, 20),
    propName: '图书',
    level: 'L0',
    courseIds: [],
    isVirtual: false,
  }),
  sku(5205, '上一考期 考点串讲班', 680, [], { ...recorded, courseIds: [7004], days: 180, state: 'withdrawn' }),
  sku(5220, '下一考期 预售班', 2980, [], { courseIds: [], state: 'blank' }),
  sku(5221, '项目管理认证 续证服务', 360, [], { level: 'L0', courseIds: [], isRenewal: true }),
  sku(5231, '峦试英语 一对一伴学班', 4980, ['2100024'], { ...taught, classifyId: '2:405:', courseIds: [7031] }),
  sku(5232, '项目集管理 精讲与直播班', 5800, [], { ...taught, classifyId: '1:103:111215:', courseIds: [7032, 7033] }),
  sku(5290, '银行从业 题库与答疑班', 399, ['2100072'], { ...drilled, level: 'L2', classifyId: '1:109:301:' }),
  ...olderProducts,
  ...postgraduateProducts,
  ...openClasses(world).map(({ id, name, classifyId }) => sku(id, `公开课：${name}`, 0, [], { ...open, classifyId })),
  ...specials,
]

/** The last day on which the coupons can be taken; undefined in a week without them. */
export const lastCouponDay = (world: World) => lastDayOfOffer(world, 2)

export const products = published<Sku[]>((world) =>
  allProducts(world).map(({ coupon, ...each }) => (coupon && lastCouponDay(world) ? { ...each, coupon } : each)),
)

/** The papers that are sold one by one, each under its own id. No list shows them. */
export function paperProductOf(world: World, paperId: unknown): Sku | undefined {
  const paper = paperOf(world, paperId)
  if (paper?.yongtu !== 3) return undefined
  const bank = banks.find(({ path }) => papersOf(world, path).includes(paper))!
  const { id, paperName } = paper
  return sku(id, paperName, 0, [], { price: 990, propName: '试卷', courseIds: [], classifyId: bank.path })
}

export const productOf = (world: World, skuId: unknown) =>
  products(world).find(({ id }) => id === Number(skuId)) ?? paperProductOf(world, skuId)

/** What is on sale for an exam or one of its classes, each product by its first class type. */
export const productsFor = (world: World, path: string) =>
  products(world).filter(
    ({ id, productId, state, classifyId }) => id === productId && state === 'onSale' && path.startsWith(classifyId),
  )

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

/** The subjects of a product's package, its own first. */
export const packOf = (world: World, { pack, productId, classifyId }: Sku) =>
  productsFor(world, classifyId)
    .filter((each) => pack && each.pack?.id === pack.id)
    .sort((one, other) => Number(other.id === productId) - Number(one.id === productId))

/** "3680.00". */
export const yuanText = (hundredths: number) => (hundredths / 100).toFixed(2)

export const couponName = ({ amount }: { amount: number }) => `立减 ${amount / 100}`

export const teachersOf = ({ id, level }: Pick<Sku, 'id' | 'level'>) =>
  teachers
    .filter((_, at) => level === 'L2' || at === id % teachers.length)
    .map(({ name, headImg }) => ({ showName: name, showImg: headImg }))

/** A product as lists show it. */
export const productRow = ({
  id,
  classifyId,
  name,
  price,
  coupon,
  propName,
  isVirtual,
  level,
  pack,
}: Sku): Product => ({
  skuId: id,
  classifyId,
  packId: pack?.id ?? 0,
  name,
  banner: cover(id),
  couponId: coupon?.id ?? '',
  couponName: coupon ? couponName(coupon) : '',
  propName,
  realPrice: price,
  realPrice2Y: price / 100,
  virtualGoods: isVirtual ? 'Y' : 'N',
  canIosBuyFlag: 'Y',
  iosRealPrice: price,
  iosRealPrice2Y: price / 100,
  teacherList: teachersOf({ id, level }),
})
