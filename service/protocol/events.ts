export interface ServerEvent {
  /** What a client that lost its connection names as `Last-Event-ID`. */
  id?: string
  event?: string
  data: unknown
  /** Milliseconds before it is sent. */
  after?: number
  onSent?: () => void
}

/** An answer that comes piece by piece, as server-sent events. Null tells the client not to ask again. */
export class EventStream {
  readonly events: Iterable<ServerEvent> | null

  constructor(events: Iterable<ServerEvent> | null) {
    this.events = events
  }
}
