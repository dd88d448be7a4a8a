import { expect, it } from 'vitest'
import { deepMerge } from './objects'

it('merges level by level, keeps lists as lists and changes neither side', () => {
  const target = { items: [{ name: 'content', imgs: ['a'] }] }
  const source = { items: [{ title: '笔记' }], ids: [1, 2] }
  const merged = deepMerge(target, source)
  expect(merged).toEqual({ items: [{ name: 'content', title: '笔记', imgs: ['a'] }], ids: [1, 2] })
  expect(merged.ids).not.toBe(source.ids)
  expect(target).toEqual({ items: [{ name: 'content', imgs: ['a'] }] })
})
