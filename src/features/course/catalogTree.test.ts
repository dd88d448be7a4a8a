import { expect, it } from 'vitest'
import { chapterTypes } from '@/config/kinds'
import type { ChapterNode } from './calls'
import {
  findIndexList,
  findNextTxVideo,
  findNextVideo,
  findVideoItem,
  flatten,
  mergeChapterProgress,
  setLastExpand,
} from './catalogTree'
import { downloadTree } from './useCourseDownload'

const node = (id: number, children: ChapterNode[] = [], more: Partial<ChapterNode> = {}) =>
  ({ id, chapterTitle: `第${id}节`, duration: id, children, ...more }) as ChapterNode

const catalog = () => [node(1, [node(11, [node(111), node(112)]), node(12)]), node(2, [node(21)])]

it.each([
  [111, 112],
  ['112', 12],
  [12, 21],
  [21, undefined],
  [11, undefined],
  [9, undefined],
])('after %s comes %s', (id, next) => {
  expect(findNextVideo(catalog(), id)?.id).toBe(next)
})

it('finds leaves as items, and any node by its way', () => {
  expect(findVideoItem({ children: catalog() }, '112')?.id).toBe(112)
  expect(findVideoItem({ children: catalog() }, 11)).toBeUndefined()
  expect([112, 2, 9].map((id) => findIndexList(catalog(), id))).toEqual([[0, 0, 1], [1], []])
})

it('opens the way to a node and nothing else', () => {
  const list = catalog()
  expect(setLastExpand(list, 9)).toBe(false)
  expect(setLastExpand(list, '112')).toMatchObject({ id: 112, isplay: true })
  expect(flatten(list).flatMap(({ id, isShow }) => (isShow ? id : []))).toEqual([1, 11, 112])
})

it('tells the replays of one class apart', () => {
  const replay = (id: number, resourceId: number) => node(id, [], { chapterType: chapterTypes.live, resourceId })
  const list = [node(1, [replay(5, 50), replay(5, 51)]), node(2), replay(6, 60)]
  const next = (id: number, resourceId: number) => findNextTxVideo(list, id, resourceId)?.resourceId
  expect([next(5, 50), next(5, 51), next(6, 60), next(5, 60)]).toEqual([51, 60, undefined, undefined])
})

it('gives each row its own progress when the order has changed, and keeps rows and branches', () => {
  const paper = (id: number, paperLogId: number) => node(id, [], { paperLogId, progress: paperLogId })
  const shown = [node(1, [paper(11, 0), paper(12, 0), paper(13, 3)], { isShow: true })]
  mergeChapterProgress(shown, [node(2), node(1, [paper(14, 4), paper(12, 2), paper(11, 1)])])
  expect(shown).toEqual([node(1, [paper(11, 1), paper(12, 2), paper(13, 3)], { isShow: true })])
})

it('keeps three levels for a download', () => {
  expect(downloadTree([node(1, [node(2, [node(3, [node(4)])])]), node(5)])).toEqual([
    {
      id: 1,
      name: '第1节',
      hasChild: true,
      children: [{ id: 2, name: '第2节', hasChild: true, children: [{ id: 3, name: '第3节', duration: 3 }] }],
    },
    { id: 5, name: '第5节', hasChild: false, duration: 5 },
  ])
})
