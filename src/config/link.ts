import type { PagePath, SiblingPage } from './pages'

/** "This edition's own page, if it has one." */
type OwnPage<Path> = Path extends `/pages/${string}/${infer Rest}` ? `/pages/-/${Rest}` : never

/** How a link may name a page. */
export type LinkPath = PagePath | OwnPage<PagePath> | SiblingPage

/** What pages are opened with, by path. Each room adds its own in its `queries.ts`. */
export interface PageQueries {}

type Given<Path> = Path extends keyof PageQueries
  ? Partial<PageQueries[Path]> extends PageQueries[Path]
    ? [query?: PageQueries[Path]]
    : [query: PageQueries[Path]]
  : []

/** A colon and a comma may stand in a query, where the paths of exams and lists of ids stay readable. */
const encode = (value: unknown) => encodeURIComponent(String(value)).replaceAll('%3A', ':').replaceAll('%2C', ',')

/** Adds values as they are: they are encoded here. What has no value is left out. */
export function withQuery(address: string, query: object) {
  const pairs = Object.entries(query).flatMap(([key, value]) => (value == null ? [] : `${key}=${encode(value)}`))
  if (!pairs.length) return address
  return `${address}${address.includes('?') ? '&' : '?'}${pairs.join('&')}`
}

/** The address of a page, opened with these values. */
export const link = <Path extends LinkPath>(path: Path, ...[query]: Given<Path>) => withQuery(path, query ?? {})
