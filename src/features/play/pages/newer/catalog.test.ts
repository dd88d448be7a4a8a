import { expect, it } from 'vitest'
import { chapterTypes } from '@/config/kinds'
import type { ChapterNode } from '@/features/course/calls'
import { findItem, findNextItem, mergeCatalogTree } from './catalog'

const node = (id: number, resourceId = 0, more: Partial<ChapterNode> = {}) =>
  ({ id, resourceId, chapterType: chapterTypes.live, chapterTitle: '', ...more }) as ChapterNode

it('merges a new catalogue into the shown rows, which keep their order and their open branches', () => {
  const [kept, gone] = [node(11, 1), node(12, 2)]
  const shown = [node(1, 0, { isShow: true, children: [kept, gone] }), node(2)]
  const fresh = [node(3), node(2), node(1, 0, { children: [node(11, 5), node(11, 1, { isFinish: 'Y' })] })]

  const merged = mergeCatalogTree(shown, fresh)

  expect(merged.map(({ id }) => id)).toEqual([1, 2, 3])
  expect(merged[0]).toMatchObject({ isShow: true, children: [{ resourceId: 1, isFinish: 'Y' }, { resourceId: 5 }] })
  expect(merged[0]!.children![0]).toBe(kept)
})

it('tells the videos of one class apart', () => {
  const list = [node(1, 10), node(1, 11), node(2, 20)]
  expect(findItem(list, node(1, 11))).toBe(list[1])
  expect(findItem(list, node(1, 0))).toBe(list[0])
  expect(list.map((each) => findNextItem(list, each, true)?.resourceId)).toEqual([11, 20, undefined])
})
