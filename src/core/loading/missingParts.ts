import { hasInjectionContext, inject, onScopeDispose, shallowReactive } from 'vue'
import { pageKey } from '@/kit/pages/page'

interface Part {
  isMissing: () => boolean
  load: () => unknown
}

interface Parts {
  all: Set<Part>
  /** Whatever tells of its own failure, and offers another try. */
  tellers: Set<() => boolean>
}

const known = new WeakMap<object, Parts>()

function partsOf(page: object) {
  const parts = known.get(page) ?? { all: shallowReactive(new Set()), tellers: shallowReactive(new Set()) }
  known.set(page, parts)
  return parts
}

function join<Member>(choose: (parts: Parts) => Set<Member>, member: Member) {
  const page = hasInjectionContext() ? inject(pageKey, null) : null
  if (!page) return
  const members = choose(partsOf(page))
  members.add(member)
  onScopeDispose(() => members.delete(member))
}

/** For what a page may lack without a word about it: the page then offers to load it again. */
export const beAPart = (part: Part) => join(({ all }) => all, part)

export const tellFailure = (hasFailed: () => boolean) => join(({ tellers }) => tellers, hasFailed)

/** What couldn't be had, though the page shows as if it were whole. */
export function missingParts(page: object) {
  const { all, tellers } = partsOf(page)
  return [...tellers].some((hasFailed) => hasFailed()) ? [] : [...all].filter((part) => part.isMissing())
}
