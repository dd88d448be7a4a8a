import type { PaperQuestion } from './sheet'

type Place = Pick<PaperQuestion, 'cid'>

const isSameGroup = (one?: Place, other?: Place) => Number(one?.cid) > 0 && one?.cid === other?.cid

/** Where a swipe leads from a question; where there is nowhere to go, it stays. Groups about one material may count as one. */
export function step(questions: Place[], from: number, direction: 1 | -1, isGrouped: boolean): number {
  const isInside = (index: number) => isGrouped && isSameGroup(questions[index], questions[index + direction])
  let index = from
  while (isInside(index)) index += direction
  index += direction
  if (!questions[index]) return direction > 0 ? from : 0
  // A group is entered at its first question.
  while (isGrouped && isSameGroup(questions[index], questions[index - 1])) index--
  return index
}
