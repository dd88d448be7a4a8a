/*
 * Places one attempt at a contest paper among generated scores. The generator is keyed by contest
 * and paper, not by learner, and both the report and the place take their numbers from the same
 * helper.
 */
import { random } from '../random'
import type { World } from '../world'
import { shitisOf, type PaperLog } from './attempt'
import { scoreOf } from './papers'
import { resultOf } from './report'

const RANGES = 6

/** Scores at a contest paper, the learner's own among those of the many who also took part. */
function scoresOf(world: World, log: PaperLog) {
  const full = shitisOf(log).reduce((total, shiti) => total + scoreOf(shiti), 0)
  const { int } = random(`${log.actId} ${log.dataId}`)
  // The mean of three draws, as a percentage of the full score: 40, 60 and 80 out of 100 give 60.
  const others = Array.from({ length: 480 }, () => Math.round((full * (int(10, 95) + int(30, 95) + int(50, 95))) / 300))
  const own = resultOf(world, log).myScore
  return { full, own, all: [...others, own] }
}

export function contestReportOf(world: World, log: PaperLog) {
  const { full, all } = scoresOf(world, log)
  // Rounded up so that six ranges reach the full score: 100 gives a width of 17, and the last
  // range is cut to 85-100.
  const width = Math.ceil(full / RANGES)
  return {
    rangeScoreList: Array.from({ length: RANGES }, (_, at) => {
      const from = at * width
      const isLast = at === RANGES - 1
      const to = isLast ? full : from + width - 1
      return { rangeIndex: `${from}-${to}`, userNum: all.filter((score) => score >= from && score <= to).length }
    }),
    maxScore: Math.max(...all),
    avgScore: Math.round(all.reduce((sum, score) => sum + score, 0) / all.length),
  }
}

/** Whoever has the same score shares the place. */
export function placeOf(world: World, log: PaperLog) {
  const { own, all } = scoresOf(world, log)
  return 1 + all.filter((score) => score > own).length
}
