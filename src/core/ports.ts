import type { Envelope } from './calls'

/** One HTTP answer of a content service, as the ad helper looks at it before anybody else. */
export interface ServiceAnswer {
  url: string
  statusCode: number
  envelope: Envelope
  params: Record<string, unknown>
}

/**
 * The few calls that must go down the house: the core needs them, a higher floor provides them. `app` fills the
 * slots at start; an empty one does nothing, so that each module can be tested alone.
 */
export const ports = {
  /** Opens the login, whichever way the phone allows. */
  startLogin: () => {},
  /** Runs after the login record was dropped. */
  afterLogout: () => {},
  /** Sees every answer before the page does, and may add to its model. */
  onAnswer: (_answer: ServiceAnswer) => {},
  /** Opens an agreement by its code. */
  openProtocol: (_code: string) => {},
}
