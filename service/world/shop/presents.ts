import { areasOf } from '../bank/papers/bank'
import { levelOf } from '../courses/rights'
import { handoutTitle } from '../courses/ways'
import { recordAt } from '../exams/examRecords'
import type { Learner } from '../people/people'
import type { World } from '../world'

/** Handouts that come with an exam's question bank, and lie among the learner's files from then on. */
const presentsFor = (path: string) => [
  { name: '考前速记', titles: areasOf(path).map((area) => handoutTitle(area, '考前速记')) },
  ...(recordAt(path)?.family === 'projects'
    ? [
        { name: '速查卡片', titles: ['计算题公式一页纸', '易混概念对照表'] },
        { name: '考试须知', titles: ['模考大赛参赛手册'] },
      ]
    : []),
]

export const presentNames = (path: string) => presentsFor(path).map(({ name, titles }) => `${name} ${titles.length} 份`)

/** Those of the whole exam, also where a page asks for one of its classes. */
export const presentsOf = (world: World, learner: Learner | null, path: string) =>
  levelOf(world, learner, path) === 'L0' ? [] : presentsFor(recordAt(path)!.path)
