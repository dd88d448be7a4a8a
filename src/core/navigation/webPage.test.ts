import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { act } from '@/core/analytics/act'
import { userCache } from '@/core/storage/userCache'
import { openWebPage } from './webPage'

const report = vi.spyOn(act, 'pageClick').mockReturnValue(undefined)

beforeEach(() => {
  setActivePinia(createPinia())
  userCache.initCache()
  userCache.setUserInfo({ token: 'secret' })
})

const open = (url: string, isParam = '1') => openWebPage({ url: encodeURIComponent(url), isParam }).path

it.each([
  ['our own host', 'https://m.quzo.example/a.html', true],
  ['a stranger', 'https://shop.example/a.html', false],
  ['a stranger who names our host', 'https://shop.example/https://m.quzo.example/', false],
  ['a stranger who looks like us', 'https://m.quzo.example@shop.example/', false],
])('tells %s who is logged in only if it is ours', (_, url, isOurs) => {
  const path = open(url)
  expect(path).toContain(`${url}?appType=quzoApp`)
  expect(path.includes('secret')).toBe(isOurs)
  expect(JSON.stringify(report.mock.lastCall)).not.toContain('secret')
})

it('adds to the query of an address, and nothing to one that wants none', () => {
  expect(open('https://m.quzo.example/?a=1')).toContain('?a=1&appType=')
  expect(open('https://m.quzo.example/?a=%26', '0')).toBe('https://m.quzo.example/?a=%26')
})

it('asks by https, and leaves a stranger the token of their own', () => {
  expect(open('http://shop.example/?token=theirs&openid=ours')).toMatch('https://shop.example/?token=theirs&appType=')
})
