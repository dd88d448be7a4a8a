import type { Failure } from '@/core/loading/useAnswer'

export const reasonOf = (failure: Failure | undefined, otherwise: string) =>
  failure?.friendlyMsg || failure?.resultMsg || otherwise
