import type { Envelope } from '@/core/requests/calls'

/** The tutoring service may word a refusal twice; the friendly one is for learners. */
export const reasonOf = (answer: Envelope & { friendlyMsg?: string }, otherwise: string) =>
  answer.friendlyMsg || answer.resultMsg || otherwise
