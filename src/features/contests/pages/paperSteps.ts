import type { MockPaper, PaperStatus } from '../calls'

/** What a button of a contest's paper leads to. */
export type PaperStep =
  | { to: 'signUp' | 'paper' | 'secondPaper' | 'paperAgain' }
  | { to: 'attempt' | 'report'; paperLogId: number }

const isHandedIn = (status?: PaperStatus) => status === 'viewResult' || status === 'correct'

const onWith = (paperLogId: number, to: 'paper' | 'secondPaper'): PaperStep =>
  paperLogId ? { to: 'attempt', paperLogId } : { to }

export function mainStep({ status, paperLogId = 0 }: MockPaper): PaperStep | undefined {
  if (status === 'book') return { to: 'signUp' }
  if (status === 'exam') return onWith(paperLogId, 'paper')
  if (isHandedIn(status)) return { to: 'report', paperLogId }
  return status === 'study' || status === 'resit' ? { to: 'paper' } : undefined
}

export function jointStep({ jointStatus, jointPaperLogId: paperLogId = 0 }: MockPaper): PaperStep | undefined {
  if (jointStatus === 'viewResult') return { to: 'report', paperLogId }
  if (jointStatus === 'continue') return onWith(paperLogId, 'secondPaper')
  return jointStatus === 'resit' ? { to: 'secondPaper' } : undefined
}

export const hasJointButton = ({ status, jointStatus }: MockPaper) =>
  Boolean(jointStatus) && (isHandedIn(status) || isHandedIn(jointStatus))
