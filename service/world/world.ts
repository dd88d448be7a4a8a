import type { Envelope } from '@/core/requests/calls'
import { dayText, msOf, timeText } from './time'

export interface Row {
  id: number
  /** Whose it is, where rows belong to learners. */
  learnerId?: number
}

/** Rows of one kind: a plain array that also knows its ids. */
class Records<Kind extends Row> extends Array<Kind> {
  /** Grows only: phones may still name a row that is gone. */
  #lastId = 0

  static override get [Symbol.species]() {
    return Array
  }

  byId(id: unknown): Kind | undefined {
    return this.find((row) => row.id === Number(id))
  }

  #noteIds() {
    this.#lastId = Math.max(this.#lastId, ...this.map(({ id }) => id))
  }

  add(row: Omit<Kind, 'id'>): Kind {
    this.#noteIds()
    const added = { id: this.#lastId + 1, ...row } as Kind
    this.push(added)
    return added
  }

  remove(gone: (row: Kind) => boolean) {
    this.#noteIds()
    const left = this.filter((row) => !gone(row))
    this.splice(0, this.length, ...left)
  }
}

function toRecords<Kind extends Row>(rows: Kind[]) {
  const made = new Records<Kind>()
  made.push(...rows)
  return made
}

/** A call as it arrived, for tests to look at. */
export interface ReceivedCall {
  time: string
  method: string
  host: string
  path: string
  headers: Record<string, string>
  params: Record<string, unknown>
}

/** What a test asks of the next answers of a path. */
export interface Disturbance {
  path: string
  /** Milliseconds before the answer. */
  delay?: number
  /** Another HTTP status than 200. */
  status?: number
  /** Answers this instead, as in `{ resultCode: 'BUSY', resultMsg: '稍后再试' }`; the handler doesn't run. */
  answer?: Partial<Envelope>
  /** The handler runs, then the connection breaks. */
  lost?: boolean
  /** Of a stream: the connection breaks after so many events. */
  cutAfter?: number
  /** Of a stream: nothing more comes after so many events. */
  stallAfter?: number
  /** Answers this page instead, as a proxy in a hotel would. */
  html?: string
  /** For how many calls; for good when absent. */
  times?: number
}

/** A date, from its first millisecond until before the next one's. */
function dayAround(moment: Date) {
  const midnight = (days: number) =>
    new Date(moment.getFullYear(), moment.getMonth(), moment.getDate() + days).getTime()
  return { text: dayText(moment), from: midnight(0), to: midnight(1) }
}

/** One small world behind the services. "main" is what a learner plays in; each test has one of its own. */
export class World {
  readonly name: string
  /** Rows by their kind, the part that outlives a restart. */
  rows: Record<string, Row[]> = {}
  /** Milliseconds between this world's clock and the real one. */
  clockShift = 0
  /** When somebody first looked at it, once that is so. */
  begun = ''
  received: ReceivedCall[] = []
  disturbances: Disturbance[] = []
  /** Its services say and hear no more than those of other makers. */
  isBare = false

  #day = { text: '', from: 0, to: 0 }

  constructor(name: string) {
    this.name = name
  }

  get clock() {
    return new Date(this.ms)
  }

  /** The same in milliseconds. */
  get ms() {
    return Date.now() + this.clockShift
  }

  get now() {
    return timeText(this.clock)
  }

  /** Asked for again and again, so it is worked out once a day. */
  get today() {
    const now = this.ms
    if (now < this.#day.from || this.#day.to <= now) this.#day = dayAround(this.clock)
    return this.#day.text
  }

  /** The date so many days from today. */
  date(distance: number) {
    const date = this.clock
    date.setDate(date.getDate() + distance)
    return dayText(date)
  }

  /** A time on that date: `world.day(-1, '20:00')` is yesterday evening. */
  day(distance: number, time = '00:00') {
    return `${this.date(distance)} ${time}:00`.slice(0, 19)
  }
}

/** When this world was first looked at. */
export const beginningOf = (world: World) => (world.begun ||= world.now)

/** What learners had done before the world began is dated back from then, however late somebody asks for it. */
function asOfBeginning<Kind extends Row>(world: World, seed: (world: World) => Kind[]) {
  const { clockShift } = world
  world.clockShift = msOf(beginningOf(world)) - Date.now()
  try {
    return seed(world)
  } finally {
    world.clockShift = clockShift
  }
}

/** A learner, or a guest: to those nothing belongs. */
type Owner = { id: number } | null

/** A learner's own rows. Those of others are out of reach, whatever id a call brings. */
type Own<Kind extends Row> = readonly Kind[] & Pick<Records<Kind>, 'byId'>

/**
 * Declares records that change by what learners do. They are seeded when first looked at and kept over restarts.
 * `notes(world).add({…})`, `notes(world, me).byId(…)`.
 */
export function records<Kind extends Row>(name: string, seed: (world: World) => Kind[] = () => []) {
  function open(world: World): Records<Kind> {
    const kept = world.rows[name] as Kind[] | undefined
    if (kept instanceof Records) return kept

    const made = toRecords(kept ?? asOfBeginning(world, seed))
    world.rows[name] = made
    return made
  }

  function rowsOf(world: World): Records<Kind>
  function rowsOf(world: World, owner: Owner): Own<Kind>
  function rowsOf(world: World, ...owners: Owner[]) {
    if (!owners.length) return open(world)
    const [owner] = owners
    return toRecords(open(world).filter(({ learnerId }) => owner && learnerId === owner.id))
  }
  return rowsOf
}

/**
 * Declares what the maker publishes and learners only read: made anew each day, and never saved. A date in it comes from
 * `datesOf`, or it would move each midnight. `exams(world)`.
 */
export function published<Content>(make: (world: World) => Content) {
  // A world that is reset gets new rows, and may begin on another day.
  const made = new WeakMap<World['rows'], Map<string, Content>>()
  return (world: World): Content => {
    const day = world.today
    const known = made.get(world.rows)
    if (known?.has(day)) return known.get(day)!
    const content = make(world)
    // Two days are kept: seeds ask for that of the beginning.
    made.set(world.rows, new Map([...(made.get(world.rows) ?? [])].slice(-1)).set(day, content))
    return content
  }
}

/** The same for what depends on the date alone: it is made once for all worlds. */
export function printed<Content>(make: (world: World) => Content) {
  const made = new Map<string, Content>()
  return (world: World): Content => {
    const day = world.today
    if (!made.has(day)) made.set(day, make(world))
    return made.get(day)!
  }
}
