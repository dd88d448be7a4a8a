/*
 * Adds general value checks to the core input checks.
 */
import { test as ours } from '@/core/formats/inputChecks'

export const test = {
  ...ours,
  // Judges the text form: "7." passes, and so does "1.5e+21", but "1e+21" lacks the decimals that
  // the exponent form asks for.
  isNumber: (value: unknown) => /^[+-]?(\d+\.?\d*|\.\d+|\d\.\d+e\+\d+)$/.test(String(value)),
  contains: (whole: string | readonly unknown[], part: unknown) => (whole as unknown[]).includes(part),
  isArray: (value: unknown) => Array.isArray(value),
  isFunction: (value: unknown) => typeof value === 'function',
  isEmpty,
}

function isEmpty(value: unknown): boolean {
  if (typeof value === 'string') return /^[ \t\r\n]*$/.test(value)
  if (typeof value === 'function') return false
  // Zero, `false`, NaN, null and undefined are empty; other primitives are not.
  if (typeof value !== 'object' || value === null) return !value
  return ('length' in value && value.length === 0) || Object.keys(value).length === 0
}
