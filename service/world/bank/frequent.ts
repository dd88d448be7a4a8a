/*
 * Finds where practice pays most in an exam, by two measures: questions that often go wrong, and
 * points that past papers asked about. The first prunes the section tree to what holds such
 * questions, counting those the learner can practise. The second ranks the points right below the
 * areas and keeps the learner's figures from treeOf.
 */
import { paperTypes } from '@/config/kinds'
import type { FrequentErrorNode, SectionTreeNode } from '@/features/practice/calls'
import type { Learner } from '../people/people'
import type { World } from '../world'
import { opener, practisable } from './access'
import { shitisOf } from './attempts/attempt'
import { frequentErrorsIn } from './attempts/runs'
import type { Section } from './attempts/shiti'
import { treeOf } from './figures'
import { areasOf, shitisIn, wayTo } from './papers/bank'
import { papersOf } from './papers/papers'

/** The knowledge points that hold questions which often go wrong, and how many of them the learner can practise. */
export function frequentErrorsOf(world: World, learner: Learner | null, subjectPath: string) {
  // Worked out once for the whole exam and kept as a set, since countIn looks up each question
  // again at every level.
  const errors = new Set(frequentErrorsIn(world, learner, areasOf(subjectPath).flatMap(shitisIn)))
  const isOpen = opener(world, learner, subjectPath)
  const countIn = (section: Section) =>
    practisable(
      shitisIn(section).filter((shiti) => errors.has(shiti)),
      isOpen,
    ).length
  const toNodes = (sections: Section[]): FrequentErrorNode[] =>
    sections.flatMap((section) => {
      // A section with a count of zero is dropped together with its children, which aren't
      // visited.
      const gcStCnt = countIn(section)
      return gcStCnt ? { id: section.id, name: section.name, gcStCnt, children: toNodes(section.children) } : []
    })
  const points = toNodes(areasOf(subjectPath))
  // Only the top nodes are added up, as the nodes below them count questions of the same areas
  // again.
  return { gcStCnt: points.reduce((sum, { gcStCnt }) => sum + gcStCnt, 0), sectionTreeResponseList: points }
}

const FREQUENT_POINTS = 12

/** The points that past exams asked about most, the commonest first. */
export function frequentPointsOf(world: World, learner: Learner | null, subjectPath: string): SectionTreeNode[] {
  // Repeats are kept on purpose: a point that three questions of past papers belong to stands here
  // three times, and that is its rank.
  const asked = papersOf(world, subjectPath)
    .filter(({ paperType }) => paperType === paperTypes.past)
    .flatMap((paper) => shitisOf(paper).flatMap(wayTo))
  const timesAsked = ({ id }: SectionTreeNode) => asked.filter((section) => section.id === id).length
  // Points asked equally often stay in tree order, since the sort is stable. Points never asked
  // can still fill up the list.
  return treeOf(world, learner, subjectPath)
    .sectionTreeResponseList.flatMap(({ children }) => children)
    .sort((one, other) => timesAsked(other) - timesAsked(one))
    .slice(0, FREQUENT_POINTS)
    .map((point) => ({ ...point, children: [] }))
}
