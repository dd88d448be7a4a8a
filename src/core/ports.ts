import type { Envelope } from './requests/calls'

/** One HTTP answer of a content service, as the ad helper looks at it before anybody else. */
export interface ServiceAnswer {
  url: string
  statusCode: number
  envelope: Envelope
  params: Record<string, unknown>
}

/** An open class, as its lists and pop-ups hand it on. */
export interface OpenLiveCard {
  skuId?: string | number
  skuType?: string | number
  planId?: string | number
  classifyId?: string
  courseId?: string | number
  courseItemId?: string | number
  appointed?: 'Y' | 'N'
  liveStatus?: 'NOT_STARTED' | 'LIVING' | 'FINISHED'
}

/**
 * The few calls that must go down the house: the core needs them, a higher floor provides them. `app` fills the
 * slots at start; an empty one does nothing, so that each module can be tested alone.
 */
export const ports = {
  /** Opens the login, whichever way the phone allows. After one that ended by itself the learner goes on with the page. */
  startLogin: (_options?: { isExpired: boolean }) => {},
  /** Asks what the learner has a right to in the exam that was just chosen. */
  loadLevel: () => {},
  /** Sees every answer before the page does, and may add to its model. */
  onAnswer: (_answer: ServiceAnswer) => {},
  /** Opens an agreement by its code. */
  openProtocol: (_code: string) => {},
  /** Enters an open class that is on air. */
  goLivingPage: (_card: OpenLiveCard) => {},
  /** Opens the product page of an open class that is over. */
  goOpenLivePlay: (_card: OpenLiveCard) => {},
}
