import { refuse } from '../../protocol/answers'
import { levelOf } from '../courses/rights'
import type { Family } from '../exams/examRecords'
import { families } from '../exams/families'
import { cast, type Learner } from '../people/people'
import { records, type World } from '../world'

/** What learners leave in e-books and handouts. The two share no ids. */
interface Trace {
  id: number
  learnerId: number
  bookId: number
  chapterId: number
  time: string
}

const seeded = (places: [bookId: number, chapterId: number][]) => (world: World) =>
  places.map(([bookId, chapterId], at) => ({
    id: at + 1,
    learnerId: cast.enrolled.id,
    bookId,
    chapterId,
    time: world.day(at - places.length, '22:20'),
  }))

/** One for each chapter that was read; the one read last stands last. */
const readings = records<Trace>(
  'readings',
  seeded([
    [701, 70111],
    [701, 701121],
    [701, 70121],
    [801, 80101],
    [801, 80111],
    [801, 801311],
  ]),
)

export const bookmarks = records<Trace>(
  'bookmarks',
  seeded([
    [701, 701121],
    [801, 80111],
  ]),
)

export const chaptersRead = (world: World, learner: Learner | null, bookId: number) =>
  readings(world, learner)
    .filter((reading) => reading.bookId === bookId)
    .map(({ chapterId }) => chapterId)

export function noteReading(world: World, { id: learnerId }: Learner, bookId: number, chapterId: number) {
  readings(world).remove((reading) => reading.learnerId === learnerId && reading.chapterId === chapterId)
  readings(world).add({ learnerId, bookId, chapterId, time: world.now })
}

export const bookmarksIn = (world: World, me: Learner, bookId: number) =>
  bookmarks(world, me)
    .filter((mark) => mark.bookId === bookId)
    .reverse()

export const bookmarkOn = (world: World, me: Learner, chapterId: number) =>
  bookmarks(world, me).find((mark) => mark.chapterId === chapterId)

/** A chapter has one bookmark at most, however often it is asked for. */
export const addBookmark = (world: World, me: Learner, bookId: number, chapterId: number) =>
  bookmarkOn(world, me, chapterId) ?? bookmarks(world).add({ learnerId: me.id, bookId, chapterId, time: world.now })

export const removeBookmark = (world: World, me: Learner, id: unknown) =>
  bookmarks(world).remove((mark) => mark.learnerId === me.id && mark.id === Number(id))

/** Books and handouts come with the question bank of any of their exams. */
export const mayRead = (world: World, learner: Learner | null, { family }: { family: Family }) =>
  families.get(family)!.some(({ path }) => levelOf(world, learner, path) !== 'L0')

export function checkRight(world: World, me: Learner, book: { family: Family }) {
  if (!mayRead(world, me, book)) throw refuse('NO_AUTH', '开通题库后即可阅读')
}

interface Branching<Node> {
  id: number
  children: Node[]
}

/** From the top of a catalogue down to a node; empty when it isn't there. */
export function wayDown<Node extends Branching<Node>>(nodes: Node[], id: unknown): Node[] {
  for (const node of nodes) {
    const below = wayDown(node.children, id)
    if (below.length || node.id === Number(id)) return [node, ...below]
  }
  return []
}
