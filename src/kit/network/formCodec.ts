const isRecord = (value: unknown) => typeof value === 'object' && value !== null

function toText(value: unknown): string {
  if (Array.isArray(value) && !value.some(isRecord)) return value.join(',')
  return isRecord(value) ? JSON.stringify(value) : String(value ?? '')
}

/** A record as form fields: absent values are left out, a list is joined by ",", a record becomes JSON text. */
export function toFields(record: Record<string, unknown>): [name: string, text: string][] {
  return Object.entries(record).flatMap(([name, value]) => (value === undefined ? [] : [[name, toText(value)]]))
}

/** A record as the body of a form or as a query. */
export const encodeForm = (record: Record<string, unknown>) => new URLSearchParams(toFields(record)).toString()
