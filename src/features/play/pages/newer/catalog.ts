import type { ChapterNode } from '@/features/course/calls'
import { findNextTxVideo, findNextVideo, findVideoItem, flatten } from '@/features/course/catalogTree'
import { keyOf, type Item } from '../parts/lesson'

/** Brings a new answer into the rows that are shown: they keep their order and their open branches. */
export function mergeCatalogTree(shown: ChapterNode[], fresh: ChapterNode[]): ChapterNode[] {
  const unmatched = new Map(fresh.map((node) => [keyOf(node), node]))
  const kept = shown.flatMap((node) => {
    const twin = unmatched.get(keyOf(node))
    if (!twin) return []
    unmatched.delete(keyOf(node))
    const children = mergeCatalogTree(node.children ?? [], twin.children ?? [])
    return Object.assign(node, twin, { isShow: node.isShow, children })
  })
  return [...kept, ...unmatched.values()]
}

/** The very video where there is one; else the first of its chapter. */
export const findItem = (list: ChapterNode[], item: Item) =>
  flatten(list).find((node) => keyOf(node) === keyOf(item)) ?? findVideoItem({ children: list }, item.id)

export function findNextItem(list: ChapterNode[], { id, resourceId }: Item, isReplay: boolean): Item | undefined {
  if (isReplay) return findNextTxVideo(list, id, resourceId) ?? undefined
  const next = findNextVideo(list, id)
  return next ? findVideoItem({ children: list }, next.id) : undefined
}
