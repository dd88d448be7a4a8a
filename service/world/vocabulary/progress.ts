/*
 * Keeps the learners' plans for word books, what they have made of words, and the words they
 * collected. Progress belongs to a learner and a word, not to a plan: a plan finds its rows by
 * looking up which book a word is in. What is unlearnt, learnt today or due is worked out from
 * those rows at each call, so a change by `learn` or `review` shows at once with nothing else to
 * update. `learn` makes the row that `review` later changes.
 */
import type { LearntState, SortType } from '@/features/vocabulary/calls'
import { cast, type Learner } from '../people/people'
import { records, type World } from '../world'
import { wordOf, wordsIn } from './books'

export interface Plan {
  id: number
  learnerId: number
  wordBookId: number
  sortType: SortType
  /**
   * New words a day, not cards: words that come back for review don't use it up.
   */
  planReciteNum: number
  alertTime: string
}

/** What a learner has made of a word. One that they haven't learnt has no record. */
export interface Progress {
  id: number
  learnerId: number
  wordId: number
  state: LearntState
  learntOn: string
  seenOn: string
  reviewNum: number
  /**
   * Times known in a row since the last miss. It sets the wait before the word returns, while
   * `reviewNum` counts misses too.
   */
  knowStreak: number
}

export const plans = records<Plan>('wordPlans', () => [
  { id: 1, learnerId: cast.enrolled.id, wordBookId: 3, sortType: 'Order', planReciteNum: 10, alertTime: '20:00' },
])

export const progress = records<Progress>('wordProgress', (world) => {
  // Days are distances from the day the world began. On that day 3006 to 3008 are due, having
  // waited their one day; 3005 waits two days and was seen yesterday, 3004 waits four and was seen
  // two days ago.
  const seeds: [LearntState, learnt: number, seen: number, reviews: number][] = [
    ['Finish', -9, -2, 3],
    ['Finish', -9, -2, 3],
    ['Easy', -9, -9, 0],
    ['Review', -9, -2, 2],
    ['Review', -2, -1, 1],
    ['Review', -2, -2, 0],
    ['Review', -2, -2, 0],
    ['Review', -1, -1, 0],
  ]
  return seeds.map(([state, learnt, seen, reviewNum], at) => {
    const days = { learntOn: world.date(learnt), seenOn: world.date(seen) }
    return {
      id: at + 1,
      learnerId: cast.enrolled.id,
      wordId: 3001 + at,
      state,
      ...days,
      reviewNum,
      knowStreak: reviewNum,
    }
  })
})

/**
 * Each word was collected on the day it was learnt: 3001 and 3003 nine days back, 3006 two.
 */
export const collected = records<{ id: number; learnerId: number; wordId: number; day: string }>(
  'wordsCollected',
  (world) =>
    [3001, 3003, 3006].map((wordId, at) => ({
      id: at + 1,
      learnerId: cast.enrolled.id,
      wordId,
      day: world.date(at < 2 ? -9 : -2),
    })),
)

/**
 * Asking for a plan makes one when the learner has none for this book, so reading has a side
 * effect. A second call finds the row that the first one added.
 */
export function planOf(world: World, me: Learner, wordBookId: number) {
  const known = plans(world, me).find((plan) => plan.wordBookId === wordBookId)
  return (
    known ?? plans(world).add({ learnerId: me.id, wordBookId, sortType: 'Order', planReciteNum: 10, alertTime: '' })
  )
}

/**
 * The id may come as text from a call, hence `Number`. A word that no book knows gives undefined,
 * which equals no number, so its row is left out.
 */
export const inBook = <Row extends { wordId: number }>(rows: readonly Row[], wordBookId: unknown) =>
  rows.filter(({ wordId }) => wordOf(wordId)?.wordBookId === Number(wordBookId))

export const progressOn = (world: World, { learnerId, wordBookId }: Plan) =>
  inBook(progress(world, { id: learnerId }), wordBookId)

/**
 * Having a row is what counts, whatever its state: a word marked 'Easy' isn't offered as new
 * again.
 */
export function unlearntWords(world: World, plan: Plan) {
  const learnt = new Set(progressOn(world, plan).map(({ wordId }) => wordId))
  return wordsIn(plan.wordBookId).filter(({ wordId }) => !learnt.has(wordId))
}

export const learntToday = (world: World, plan: Plan) =>
  progressOn(world, plan).filter(({ learntOn }) => learntOn === world.today)

/** A word comes back after one day; each time that it was known, after twice as many. */
export const dueWords = (world: World, plan: Plan) =>
  progressOn(world, plan).filter(({ state, seenOn, knowStreak }) => {
    // Dates are compared as text. With a streak of 0, 1 or 2 the word waits 1, 2 or 4 days, and
    // one that was missed is overdue rather than lost, since any earlier date passes too.
    return state === 'Review' && seenOn <= world.date(-(2 ** knowStreak))
  })

/**
 * A word that has a row gets a new state and nothing else. Its `learntOn` stays, so marking it
 * again doesn't use up another of today's new words.
 */
export function learn(world: World, learnerId: number, wordId: number, state: LearntState) {
  const known = progress(world, { id: learnerId }).find((row) => row.wordId === wordId)
  if (known) known.state = state
  else
    progress(world).add({
      learnerId,
      wordId,
      state,
      learntOn: world.today,
      seenOn: world.today,
      reviewNum: 0,
      knowStreak: 0,
    })
}

const streakToFinish = 3

/**
 * Doesn't check whether the word was seen today already; callers do that, or a report sent twice
 * would raise the streak twice. Known on days 1, 3 and 7 after learning, a word reaches a streak
 * of 3 and is finished. One miss on the way sets it back to waiting a single day.
 */
export function review(world: World, word: Progress, isKnown: boolean) {
  word.seenOn = world.today
  word.reviewNum++
  word.knowStreak = isKnown ? word.knowStreak + 1 : 0
  if (word.knowStreak >= streakToFinish) word.state = 'Finish'
}
