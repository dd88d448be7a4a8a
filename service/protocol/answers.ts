import type { AdItem } from '@/core/ads/adTrack'
import type { Envelope, ExtraOf, ModelOf, ParamsOf } from '@/core/requests/calls'
import type { Learner } from '../world/people/people'
import type { World } from '../world/world'
import type { Content } from './content'
import type { EventStream } from './events'
import type { Texts } from './params'

/** What a handler knows of a call. */
export interface Context<Path extends string = string> {
  world: World
  path: string
  /** The https host that the app called. */
  host: string
  /** Numbers and switches as text, lists joined by ",", records as JSON text. */
  params: Texts<ParamsOf<Path>>
  /**
   * What the form of a web page sent. A link may bring any other parameter, and whoever follows it is logged in: so only
   * this changes something.
   */
  sent: Record<string, string>
  headers: Record<string, string>
  files: File[]
  token: string
  /** Who is logged in; null for a guest. */
  learner: Learner | null
  /** The same for calls that need a login: reading it refuses a guest. */
  me: Learner
}

/** An answer that is more than a payload. */
export class Reply<Model = unknown, Extra = unknown> {
  readonly envelope: Partial<Envelope<Model, Extra>>

  constructor(envelope: Partial<Envelope<Model, Extra>>) {
    this.envelope = envelope
  }
}

type Answer<Path extends string> =
  | ModelOf<Path>
  | Reply<ModelOf<Path>, ExtraOf<Path>>
  | Content
  | EventStream
  | null
  | void

export type Handler<Path extends string = string> = (call: Context<Path>) => Answer<Path> | Promise<Answer<Path>>

type Handlers<Path extends string> = { [Each in Path]: Handler<Each> }

/** The calls that a room answers, by their path. What a handler returns is the payload of a "SUCCESS". */
export const handlers = <Path extends string>(table: Handlers<Path>) => table

const open = new WeakSet<object>()

/** Calls that are answered even when the login they carry has ended: logins, logs, ads, configuration. */
export function openHandlers<Path extends string>(table: Handlers<Path>) {
  for (const handler of Object.values<object>(table)) open.add(handler)
  return table
}

export const isOpen = (handler: object) => open.has(handler)

/** Says no. Can be returned, or thrown from a function below the handler. */
export const refuse = (resultCode: string, resultMsg: string, more: Partial<Envelope<never, never>> = {}) =>
  new Reply<never, never>({ ...more, resultCode, resultMsg })

/** A payload together with other parts of the envelope. */
export const answer = <Model, Extra>(envelope: Partial<Envelope<Model, Extra>>) => new Reply(envelope)

/** Says yes in words that the page shows, as in "保存成功". */
export const done = (resultMsg: string) => new Reply<null, never>({ resultMsg })

/** An advertisement's place in the app. `null` leaves it empty, as for learners whom it doesn't concern. */
export interface Seat {
  name: string
  /** How the place shows its items; only some places care. */
  tmplType?: 'Text' | 'ImgText' | 'Loop' | 'Lunbo'
  showRate?: string
  content: AdItem[]
}

export type Place = Seat | ((call: Context) => Seat | null)

/** What a room shows in its advertisement places, by the number of the place. */
export const seats = (table: Record<number, Place>) => table
