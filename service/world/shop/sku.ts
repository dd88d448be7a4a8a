import type { UserLevel } from '@/core/storage/learner'
import type { ProductSku } from '@/features/product/calls'
import type { Teaching } from '../courses/teaching'
import { mainExam, recordAt } from '../exams/examRecords'

/** What can be bought for an exam, or had for nothing. Every amount is in whole hundredths of a yuan. */
export interface Sku {
  id: number
  /** The class types of one product share it. */
  productId: number
  classTypeName: string
  name: string
  classifyId: string
  /** Further exams that it prepares for. */
  alsoFor: string[]
  price: number
  skuType: 'Video' | 'Zhibo' | 'ZhiboOpen'
  /** What a right to it opens: these courses, and of each of its exams the question bank (L1) and the teachers (L2). */
  courseIds: number[]
  level: UserLevel
  /** Papers of this type come with it, even without the rest of the question bank. */
  paperType?: number
  /** It is this paper alone. */
  paperId?: number
  /** The course that is its own. */
  teaches?: Teaching
  /** How long a right to it lasts. */
  days: number
  /** The lists of the home page that show it. */
  tags: string[]
  propName: string
  /** Offered on its page every other week. */
  coupon?: { id: number; amount: number }
  /** Who holds an open class, and on which day. */
  teacherId?: number
  day?: string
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

export const ownCourseId = (skuId: number) => skuId + 2000

export const sku = (id: number, name: string, yuan: number, tags: string[] = [], more: Partial<Sku> = {}): Sku => ({
  id,
  productId: id,
  classTypeName: '',
  name,
  classifyId: mainExam.path,
  alsoFor: [],
  price: yuan * 100,
  skuType: 'Video',
  courseIds: more.teaches ? [ownCourseId(id)] : [],
  level: 'L0',
  days: 365,
  tags,
  propName: '',
  isVirtual: true,
  state: 'onSale',
  ...more,
})

export const off = (id: number, yuan: number) => ({ coupon: { id, amount: yuan * 100 } })

export const recorded = { propName: '录播' }
/** Lessons with the question bank. */
export const equipped = { ...recorded, level: 'L1' } as const
export const drilled = { propName: '刷题', level: 'L1' } as const
export const taught = { skuType: 'Zhibo', propName: '直播', level: 'L2' } as const

/** All that it prepares for, its own first. */
export const examsOf = ({ classifyId, alsoFor }: Sku) => [classifyId, ...alsoFor].map((path) => recordAt(path)!)

/** As its order, its payment and its agreement name it. */
export const classNameOf = ({ classTypeName, name }: Sku) => (classTypeName ? `${name}(${classTypeName})` : name)

/** Whether it is about the exam at this path, or the one that has this class. */
export const isFor = ({ classifyId, alsoFor }: Sku, path: string) =>
  [classifyId, ...alsoFor].some((own) => path.startsWith(own))

/** The list of courses that shows it. */
export function productTypeOf({ price, skuType, courseIds }: Sku): ProductSku['productType'] {
  if (!price) return 'free'
  if (!courseIds.length) return 'Study'
  return skuType === 'Video' ? 'Video' : 'Zhibo'
}
