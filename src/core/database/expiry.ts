import { time } from '@/core/formats/time'

/**
 * The end of a learner's access as a downloaded course stores it: milliseconds, or empty where there is no end.
 * Undefined for a text that can't be read, which would never count as past.
 */
export function expireDateOf(expireTime?: string) {
  if (!expireTime) return ''
  const end = time.readDate(expireTime).getTime()
  return Number.isNaN(end) ? undefined : String(end)
}

export const hasEnded = ({ expireDate }: { expireDate?: string | null }) =>
  !!expireDate && Number(expireDate) < Date.now()
