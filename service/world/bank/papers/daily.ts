import { paperTypes } from '@/config/kinds'
import type { DailyClockLog } from '@/features/practice/calls'
import { recordAt } from '../../exams/examRecords'
import type { Learner } from '../../people/people'
import type { World } from '../../world'
import { shitisOf } from '../attempts/attempt'
import { dayOf, daysOf, doneIn } from '../figures'
import { crowdOf } from './bank'
import { isOfDay, latestFirst, papersOf } from './papers'

/** Where an exam has several classes, those of one day stand together. */
export const dailyPapersOf = (world: World, path: string) =>
  papersOf(world, path)
    .filter(({ paperType }) => paperType === paperTypes.daily)
    .sort(latestFirst)

/** The paper of a date, with how all learners fare with its questions. */
export function dailyPaperOf(world: World, path: string, day: string) {
  const paper = dailyPapersOf(world, path).find((each) => isOfDay(each, day))
  if (!paper) return undefined
  const rates = shitisOf(paper).map((shiti) => crowdOf(shiti).rightRate)
  return { id: paper.id, averageRate: Math.round(rates.reduce((sum, rate) => sum + rate) / rates.length) }
}

export const pastDailyPapers = (world: World, path: string) =>
  dailyPapersOf(world, path).filter((paper) => !isOfDay(paper, world.today))

/** Any answer checks a learner in, whichever paper or class of the exam it belongs to. */
export const checkInsOf = (world: World, learner: Learner | null, path: string) =>
  doneIn(world, learner, recordAt(path)?.path ?? path)

export function clockLogOf(world: World, learner: Learner | null, path: string, day: string): DailyClockLog {
  const all = checkInsOf(world, learner, path)
  const done = all.filter((each) => dayOf(each) === day)
  const rightNum = done.filter(({ right }) => right === 'Y').length
  return {
    clockDayNum: daysOf(all).length,
    todayClock: done.length > 0,
    stTotal: done.length,
    todayRightNum: rightNum,
    clockShitiNum: done.length,
    rightNum,
  }
}
