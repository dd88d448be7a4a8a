import { portrait } from '../../../pictures/pictures'
import { contestOf } from '../../contests/contests'
import { learners } from '../../people/people'
import { random } from '../../random'
import { DAY } from '../../time'
import type { World } from '../../world'
import { crowdOf } from '../papers/bank'
import { scoreOf, type Paper } from '../papers/papers'
import { shitisOf, type PaperLog } from './attempt'
import { allLogsOf } from './ownLogs'
import { resultOf } from './report'

/** What somebody reached at a paper of a contest or an evaluation. */
export interface Result {
  /** Only those who have an account here. */
  learnerId?: number
  name: string
  img: string
  score: number
  endedAt: number
}

type Asked = Pick<Paper, 'id' | 'groups' | 'duration'>

const surnames = '王李张刘陈杨黄赵吴徐孙马朱胡郭何高罗郑梁谢宋唐韩冯邓曹彭'.split('')
const givenNames = '思远 雨桐 子墨 嘉怡 浩然 欣然 一帆 若溪 明轩 静姝 博文 晓彤 立新 婉清 志鹏 悦 磊 敏 航 岚'.split(
  ' ',
)
const names = surnames.flatMap((surname) => givenNames.map((givenName) => surname + givenName))

/** The many who also sit a paper. Each answers its questions, the hard ones less often rightly, and hands in in time. */
function othersAt(world: World, actId: number, paper: Asked): Result[] {
  const { start, end } = contestOf(world, actId) ?? { start: world.ms - 30 * DAY, end: world.ms }
  const { int, draw, chance } = random(`${actId} ${paper.id}`)
  const shitis = shitisOf(paper).map((shiti) => ({ score: scoreOf(shiti), rate: crowdOf(shiti).rightRate }))
  const length = paper.duration * 60_000
  return draw(names, int(90, 140))
    .map((name) => {
      const talent = int(-28, 18)
      const begun = start + (end - start - length) * (int(0, 1000) / 1000) ** 3
      return {
        name,
        img: portrait(int(1, 5)),
        score: shitis.filter(({ rate }) => chance((rate + talent) / 100)).reduce((sum, { score }) => sum + score, 0),
        endedAt: Math.floor(begun + (length * int(200, 1000)) / 1000),
      }
    })
    .filter(({ endedAt }) => endedAt <= world.ms)
}

/** Nobody has a place before a teacher has marked what they wrote. Who takes the attempt out of the records keeps it. */
const learnersAt = (world: World, actId: number, paper: Asked): Result[] =>
  learners(world).flatMap((learner) =>
    allLogsOf(world, learner)
      .filter((log) => log.isRanked && log.workState === 'End' && log.actId === actId && log.dataId === paper.id)
      .slice(0, 1)
      .map((log) => ({ log, ...resultOf(world, log) }))
      .filter(({ isChecked }) => isChecked)
      .map(({ log, myScore }) => ({
        learnerId: learner.id,
        name: learner.nickName,
        img: learner.headImg,
        score: myScore,
        endedAt: log.endedAt,
      })),
  )

/** Everybody who has handed the paper in, the best first. Of two with the same score the earlier one leads. */
export const rankingOf = (world: World, actId: number, paper: Asked) =>
  [...learnersAt(world, actId, paper), ...othersAt(world, actId, paper)].sort(
    (one, other) => other.score - one.score || one.endedAt - other.endedAt,
  )

const RANGES = 6

/** How all did at the paper of an attempt. `place` is that of the learner's ranked attempt, 0 without one. */
export function fieldOf(world: World, log: PaperLog) {
  const ranking = rankingOf(world, log.actId ?? 0, { ...log, id: log.dataId })
  const scores = ranking.map(({ score }) => score)
  const { paperScore } = resultOf(world, log)
  const border = (at: number) => Math.ceil((at * (paperScore + 1)) / RANGES)
  return {
    place: 1 + ranking.findIndex(({ learnerId }) => learnerId === log.learnerId),
    maxScore: scores[0] ?? 0,
    avgScore: Math.round(scores.reduce((sum, score) => sum + score, 0) / (scores.length || 1)),
    rangeScoreList: Array.from({ length: RANGES }, (_, at) => {
      const [from, to] = [border(at), border(at + 1) - 1]
      return { rangeIndex: `${from}-${to}`, userNum: scores.filter((score) => score >= from && score <= to).length }
    }),
  }
}
