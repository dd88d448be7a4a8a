type Fields = Record<string, unknown>

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * What can be used of a stored record, since any JSON may lie under a key. A field is left out when it is of another
 * kind (record, list or plain value) than the model's; one that the model doesn't name stays as it is.
 */
export function fitting<Kind extends object>(
  stored: unknown,
  model: { [Name in keyof Kind]?: unknown },
): Partial<Kind> {
  if (!isRecord(stored)) return {}
  const fields = Object.entries(stored).map(([name, value]) => [name, fit(value, (model as Fields)[name])])
  return Object.fromEntries(fields.filter(([, value]) => value !== undefined))
}

function fit(value: unknown, model: unknown) {
  if (model === undefined || model === null) return value
  if (Array.isArray(model)) return Array.isArray(value) ? value.filter((item) => item !== null) : undefined
  if (isRecord(model)) return isRecord(value) ? fitting(value, model) : undefined
  return typeof value === 'object' ? undefined : value
}

/** The value with the model's fields where it has none of its own, down through all records. */
export function completed<Value>(value: Value, model: unknown): Value {
  if (!isRecord(value) || !isRecord(model)) return value
  const own = Object.entries(value).map(([name, inner]) => [name, completed(inner, model[name])])
  return { ...model, ...Object.fromEntries(own) }
}
