/*
 * Deals out groups of word cards, takes in what the learner reports, and does the same for reviews
 * of one day's words. A visit has two halves: starting adds a sitting without seconds, and saving
 * finds the latest one and fills it in. Marks are passed on to `learn` and `review`, which change
 * what the next group holds. Reports may come twice, so figures are replaced, not added up, and
 * progress has its own guards.
 */
import type { WordMark } from '@/features/vocabulary/calls'
import { cast } from '../people/people'
import { records, type World } from '../world'
import { dueWords, learn, learntToday, progressOn, review, unlearntWords, type Plan } from './progress'

interface GroupWord {
  wordId: number
  isNew: boolean
  /**
   * Empty while the card is still to be done.
   */
  mark: WordMark
}

/** A group of cards: a few new words and a few that are due. */
export interface Group {
  id: number
  learnerId: number
  planId: number
  /**
   * 'begun' was dealt but never reported, 'saved' was reported before its end. Once 'done', a
   * group stays so.
   */
  state: 'begun' | 'saved' | 'done'
  words: GroupWord[]
}

/** One visit to a group or to the words of a day. A report that is sent again replaces its figures. */
interface Sitting {
  id: number
  learnerId: number
  planId: number
  groupId?: number
  reviewDate?: string
  day: string
  /** Missing until it is saved. */
  seconds?: number
  /** How often each word was not known. */
  misses: Record<number, number>
}

const groupSize = 5

export const groups = records<Group>('wordGroups', () => {
  // `!at` makes 3008 the new word and 3005 the one under review, which agrees with the seeded
  // progress: learnt yesterday, and seen again yesterday.
  const words = [3008, 3005].map((wordId, at): GroupWord => ({ wordId, isNew: !at, mark: 'Study' }))
  return [{ id: 1, learnerId: cast.enrolled.id, planId: 1, state: 'done', words }]
})

export const sittings = records<Sitting>('wordSittings', (world) =>
  [-9, -8, -6, -2, -1].map((distance, at) => {
    // Yesterday's visit alone belongs to the group. For the other days this is false, and
    // spreading false adds nothing; it must come last below to replace the empty `misses`.
    const ofGroup = distance === -1 && { groupId: 1, misses: { 3008: 2 } }
    const day = world.date(distance)
    return { id: at + 1, learnerId: cast.enrolled.id, planId: 1, day, seconds: 330 - at * 30, misses: {}, ...ofGroup }
  }),
)

/**
 * A visit that was opened but never reported has no seconds and doesn't count.
 */
export const savedSittings = (world: World, plan: Plan) =>
  sittings(world).filter(({ planId, seconds }) => planId === plan.id && seconds !== undefined)

export const sittingsAt = (world: World, group: Group) => sittings(world).filter(({ groupId }) => groupId === group.id)

/**
 * Summed over all visits to the group, so a word missed in the first and known in the second still
 * counts as missed.
 */
export const missesOf = (world: World, group: Group, wordId: number) =>
  sittingsAt(world, group).reduce((sum, { misses }) => sum + (misses[wordId] ?? 0), 0)

/** What a visit to the group still asks for. */
export const unmarked = ({ words }: Group) => words.filter(({ mark }) => !mark)

/** A group that was left goes on. */
export const savedGroup = (world: World, plan: Plan) =>
  groups(world).find((group) => group.planId === plan.id && group.state === 'saved' && unmarked(group).length > 0)

/** The same disorder every time, so that a group that was left unsaved comes back as it was. */
const scattered = (wordId: number) => (wordId * 37) % 53

export function nextWords(world: World, plan: Plan): GroupWord[] {
  // With 10 a day and 7 learnt today, 3 new cards are left. The floor of 0 matters when the plan
  // was lowered during the day: a negative count would make `slice` cut from the end and deal out
  // words.
  const left = Math.max(0, plan.planReciteNum - learntToday(world, plan).length)
  const unlearnt = unlearntWords(world, plan)
  // Sorting in place is fine, as `unlearntWords` returns a new array. 2001 to 2005 get the keys
  // 49, 33, 17, 1 and 38 and so come as 2004, 2003, 2002, 2005, 2001. Words with equal keys keep
  // the order of the book.
  if (plan.sortType === 'Disorder') unlearnt.sort((one, other) => scattered(one.wordId) - scattered(other.wordId))
  const cards = (rows: { wordId: number }[], count: number, isNew: boolean) =>
    rows.slice(0, count).map(({ wordId }): GroupWord => ({ wordId, isNew, mark: '' }))
  // Due words have their own limit of five, so they still come when the day's new words are used
  // up. When there are neither, the group is empty.
  return [...cards(unlearnt, Math.min(left, groupSize), true), ...cards(dueWords(world, plan), groupSize, false)]
}

function sitDown(world: World, { id: planId, learnerId }: Plan, at: Pick<Sitting, 'groupId' | 'reviewDate'>) {
  sittings(world).add({ learnerId, planId, ...at, day: world.today, misses: {} })
}

/**
 * Adds a sitting even when the group goes on, so that each visit keeps its own time and misses. A
 * group that was never reported isn't taken up again; a new one is dealt from the same progress.
 */
export function startGroup(world: World, plan: Plan) {
  const { id: planId, learnerId } = plan
  const group =
    savedGroup(world, plan) ?? groups(world).add({ learnerId, planId, state: 'begun', words: nextWords(world, plan) })
  sitDown(world, plan, { groupId: group.id })
  return group
}

/**
 * 'Easy' ends the matter for new and due words alike. Otherwise a new word enters review, and a
 * due one is reviewed unless it was seen today: `review` sets `seenOn`, so the same report sent
 * again leaves the streak alone.
 */
function takeMark(world: World, plan: Plan, { wordId, isNew }: GroupWord, mark: WordMark, wasMissed: boolean) {
  const learnt = progressOn(world, plan).find((row) => row.wordId === wordId)
  if (mark === 'Easy') learn(world, plan.learnerId, wordId, 'Easy')
  else if (isNew) learn(world, plan.learnerId, wordId, 'Review')
  else if (learnt && learnt.seenOn !== world.today) review(world, learnt, !wasMissed)
}

export function saveGroup(
  world: World,
  plan: Plan,
  group: Group,
  sent: { wordId: number; wordState?: string; unknowNum: number }[],
  seconds: number,
  isDone: boolean,
) {
  const misses = Object.fromEntries(sent.map(({ wordId, unknowNum }) => [wordId, unknowNum]))
  // Needs an earlier `startGroup`, since without a sitting there is nothing to assign to. It must
  // run before the loop, where `missesOf` reads these misses. The visit moves to the day on which
  // it is saved.
  Object.assign(sittingsAt(world, group).at(-1)!, { seconds, misses, day: world.today })
  for (const word of group.words) {
    const verdict = sent.find(({ wordId }) => wordId === word.wordId)
    // What an earlier visit marked isn't asked for again.
    if (!verdict) continue
    const mark = verdict.wordState
    // Any other mark becomes empty, which keeps the card among those that a later visit asks for.
    word.mark = mark === 'Study' || mark === 'Easy' ? mark : ''
    if (word.mark) takeMark(world, plan, word, word.mark, missesOf(world, group, word.wordId) > 0)
  }
  // A late report that says the group isn't done can't open it again.
  if (group.state !== 'done') group.state = isDone ? 'done' : 'saved'
}

/**
 * Goes by the day of learning, not by what is due; 'Easy' and 'Finish' words have dropped out.
 */
const wordsOfDay = (world: World, plan: Plan, day: string) =>
  progressOn(world, plan).filter(({ state, learntOn }) => state === 'Review' && learntOn === day)

export function startReview(world: World, plan: Plan, reviewDate: string) {
  sitDown(world, plan, { reviewDate })
  return wordsOfDay(world, plan, reviewDate)
}

/** A review counts once, however often it is sent. False when none was begun. */
export function saveReview(
  world: World,
  plan: Plan,
  reviewDate: string,
  sent: { wordId: number; wordState?: string; know?: string }[],
  seconds: number,
) {
  // The latest visit for that date, as the same day's words may be opened several times.
  const sitting = sittings(world).findLast((each) => each.planId === plan.id && each.reviewDate === reviewDate)
  if (!sitting) return false
  // Seconds are missing until the first report, so a repeat finds no words to review and changes
  // the time alone. That is why they are set after the loop.
  const words = sitting.seconds === undefined ? wordsOfDay(world, plan, reviewDate) : []
  for (const word of words) {
    const verdict = sent.find(({ wordId }) => wordId === word.wordId)
    // Words that the report leaves out stay as they are. Anything but 'Y' counts as a miss and
    // resets the streak.
    if (verdict?.wordState === 'Easy') word.state = 'Easy'
    else if (verdict) review(world, word, verdict.know === 'Y')
  }
  sitting.seconds = seconds
  return true
}
