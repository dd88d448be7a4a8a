/*
 * Grades knowledge points by the share of right answers and sums an exam's areas up into one
 * score. The summary descends to the leaves and asks the same grading of each.
 */
import type { SectionTreeNode } from '@/features/practice/calls'
import type { KnowledgeState, KnowReportSummary } from '@/features/practice/olderCalls'
import { percent } from '../figures'

/** Of a point's questions, in percent. */
const RIGHT_TO_MASTER = 75

/**
 * The share is taken of all the point's questions, not of those done: 3 right of 3 done in a point
 * of 10 gives 30 and thus 'U'.
 */
export function masteryOf({ stNum, rightNum, kgStCnt }: SectionTreeNode): KnowledgeState {
  if (!stNum) return 'N'
  return percent(rightNum, kgStCnt) >= RIGHT_TO_MASTER ? 'Y' : 'U'
}

const leavesOf = (point: SectionTreeNode): SectionTreeNode[] =>
  point.children.length ? point.children.flatMap(leavesOf) : [point]

const sum = (points: SectionTreeNode[], field: 'stNum' | 'rightNum' | 'kgStCnt') =>
  points.reduce((total, point) => total + point[field], 0)

/** A point weighs in the score as many questions as it has. */
export function masterySummaryOf(areas: SectionTreeNode[]): KnowReportSummary {
  const points = areas.flatMap(leavesOf)
  const mastered = points.filter((point) => masteryOf(point) === 'Y')
  // With points of 10 and 30 questions, the first alone mastered, the score is 25 and zwRate 50.
  return {
    sectionScoreState: sum(areas, 'stNum') ? 'Y' : 'N',
    sectionTotalScore: percent(sum(mastered, 'kgStCnt'), sum(points, 'kgStCnt')),
    rightCount: sum(areas, 'rightNum'),
    totalCount: sum(areas, 'kgStCnt'),
    zwRate: percent(mastered.length, points.length),
  }
}
