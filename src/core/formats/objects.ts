const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null

/** A deep copy that keeps the kind of each record; records that refer to themselves are copied into such. */
export function deepClone<Value>(value: Value, copied = new Map<unknown, unknown>()): Value {
  if (!isObject(value)) return value
  const known = copied.get(value)
  if (known) return known as Value
  const again = <Inner>(inner: Inner) => deepClone(inner, copied)
  const special = cloneSpecial(value, again)
  if (special) return special as Value
  const clone = Array.isArray(value) ? [] : Object.create(Object.getPrototypeOf(value))
  copied.set(value, clone)
  for (const [key, inner] of Object.entries(value)) clone[key] = again(inner)
  return clone
}

function cloneSpecial(value: object, again: <Inner>(inner: Inner) => Inner = (inner) => inner): object | null {
  if (value instanceof Date) return new Date(value)
  if (value instanceof RegExp) return new RegExp(value)
  if (value instanceof Map) return new Map([...value].map(([key, inner]) => [key, again(inner)]))
  return value instanceof Set ? new Set([...value].map(again)) : null
}

type Fields = Record<string, unknown>

/** A copy of the target with the source laid over it, record by record. */
export function deepMerge<Target extends object, Source extends object>(
  target: Target = {} as Target,
  source: Source = {} as Source,
): Target & Source {
  const merged = deepClone(target) as Fields
  if (!isObject(merged) || !isObject(source)) return merged as Target & Source
  for (const [key, value] of Object.entries(source)) {
    const own = merged[key]
    merged[key] = isObject(value) && isObject(own) ? (cloneSpecial(value) ?? deepMerge(own, value)) : deepClone(value)
  }
  return merged as Target & Source
}

const dashed = (name: string) => name.replaceAll(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)

/** Turns a style text into a record, or a record into a style text. */
export function addStyle(
  style: string | Record<string, string>,
  kind: 'object' | 'string' = 'object',
): string | Record<string, string> {
  if (!style || typeof style === kind) return style
  if (typeof style === 'string') {
    const rules = style.split(';').map((rule) => rule.split(':').map((part) => part.trim()))
    return Object.fromEntries(rules.flatMap(([name, value]) => (name && value !== undefined ? [[name, value]] : [])))
  }
  return Object.entries(style)
    .map(([name, value]) => `${dashed(name)}:${value};`)
    .join('')
}

/** The rows under their names, which stand in the order of their first row. */
export const groupsBy = <Row>(rows: Row[], nameOf: (row: Row) => string) =>
  [...new Set(rows.map(nameOf))].map((name): [string, Row[]] => [name, rows.filter((row) => nameOf(row) === name)])
