import { sleep } from '@/kit/base/clock'

const PATIENCE = 1500

const calls = new Set<Promise<unknown>>()

/** The watch logs that have left and have no answer yet. What the service tells of progress until then is behind. */
export const underWay = {
  any: () => calls.size > 0,

  add<Answer>(call: Promise<Answer>) {
    calls.add(call)
    return call.finally(() => calls.delete(call))
  },

  /** A slow service holds nothing up for long. */
  answered: () => Promise.race([Promise.allSettled(calls), sleep(PATIENCE)]),
}
