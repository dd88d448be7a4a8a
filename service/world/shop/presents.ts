import { areasOf } from '../bank/papers/bank'
import { levelOf, rights } from '../courses/rights'
import { handoutTitle } from '../courses/ways'
import { recordAt } from '../exams/examRecords'
import type { Learner } from '../people/people'
import type { World } from '../world'
import { productOf } from './products'
import { examsOf, isFor, type Sku } from './sku'

/** Handouts that come with an exam's question bank, and lie among the learner's files from then on. Nobody gets them for nothing. */
const presentsFor = (path: string) => [
  { name: '真题带练', titles: areasOf(path).map((area) => handoutTitle(area, '真题带练')) },
  ...(recordAt(path)?.family === 'projects'
    ? [
        { name: '速查卡片', titles: ['情景题关键词速查', '项目文件速查'] },
        { name: '考试须知', titles: ['考试当天须知'] },
      ]
    : []),
]

/** What a product's exams give, all together. */
export function presentNames(sku: Sku) {
  const presents = examsOf(sku).flatMap(({ path }) => presentsFor(path))
  const names = new Set(presents.map(({ name }) => name))
  return [...names].map((name) => {
    const titles = new Set(presents.filter((each) => each.name === name).flatMap((each) => each.titles))
    return `${name} ${titles.size} 份`
  })
}

/** What was paid for is kept when the question bank has run out, what came with a trial isn't. */
const hasPresents = (world: World, learner: Learner | null, path: string) =>
  levelOf(world, learner, path) !== 'L0' ||
  rights(world, learner).some(({ skuId, source }) => {
    const sku = productOf(world, skuId)
    return source === 'order' && sku && sku.level !== 'L0' && isFor(sku, path)
  })

/** Those of the whole exam, also where a page asks for one of its classes. */
export const presentsOf = (world: World, learner: Learner | null, path: string) =>
  hasPresents(world, learner, path) ? presentsFor(recordAt(path)!.path) : []
