import { expect, it, vi } from 'vitest'
import { getPlainItem, getStorageSync, removeStorageSync, setPlainItem, setStorageSync } from './storage'

it.each([['text'], ['12'], [12], [false], [null], [''], [[1, { a: '题' }]]])('gives %j back in its kind', (value) => {
  setStorageSync('key', value)
  expect(getStorageSync('key')).toEqual(value)
})

it('reads a missing or removed value as an empty text', () => {
  setStorageSync('key', 1)
  removeStorageSync('key')
  setPlainItem('key', 'skip')
  expect(getStorageSync('key')).toBe('')
  expect(getPlainItem('key')).toBe('skip')
})

it('lets the app go on when the storage is full', () => {
  const setItem = vi.fn<Storage['setItem']>().mockThrow(new DOMException('', 'QuotaExceededError'))
  vi.stubGlobal('localStorage', { setItem })
  setStorageSync('key', 1)
  setPlainItem('key', 'skip')
  vi.unstubAllGlobals()
  expect(setItem).toHaveBeenCalledTimes(2)
})
