// @vitest-environment node
import { expect, expectTypeOf, it } from 'vitest'
import { readQuery } from '@/core/navigation/address'
import { link, withQuery, type LinkPath } from './link'

const path = '/subView/course/main/productList/productList'

/** What the page makes of a link: the page stack splits the text and decodes nothing. */
const arrives = (address: string) =>
  readQuery<typeof path>(
    Object.fromEntries([...address.matchAll(/[?&]([^=]+)=([^&#]*)/g)].map(([, key, value]) => [key, value])),
  )

/**
 * Its own query is already encoded, so '100%' stands in it as `100%25`. Passed on as a title it is
 * encoded again, to `100%2525`, and one decoding must give back exactly this text.
 */
const inner = link(path, { title: '全真 & 模拟', productTag: '100%' })
/**
 * Holds a raw `&` and `#` beside the encoded page, both of which would cut the value short if they
 * got through unencoded.
 */
const web = `https://m.quzo.example/a?to=${encodeURIComponent(inner)}&x=1#top`

it.each([
  ['special characters', '50% off? a=b & c #1 + "d" / e\\f\nnext'],
  ['Chinese and an emoji', '第一章　启动与整合🎯'],
  ['what looks encoded', '100%26 %E8%AF%95 %'],
  ['the path of an exam and a list', '1:103:164:,7'],
  ['the address of a page', inner],
  ['an address that carries another', web],
  ['a record', JSON.stringify({ name: '综合题', rows: [{ id: 1 }], url: web })],
  ['nothing', ''],
])('hands over %s as it is, and nothing beside it', (_, title) => {
  // The comparison is exact: a leaked `&` or `=` would show up as an extra key or a shorter title.
  // The number 7 comes back as '7', since a query carries only text.
  expect(arrives(link(path, { productType: 'free', title, productTag: 7 }))).toEqual({
    productType: 'free',
    title,
    productTag: '7',
  })
})

it('leaves out what has no value, and keeps what is merely empty, zero or false', () => {
  expect(withQuery('/a', { a: undefined, b: null, c: '', d: 0, e: false })).toBe('/a?c=&d=0&e=false')
  // When every value is dropped, no lone "?" may be left behind.
  expect(link(path, { title: undefined })).toBe(path)
  expect(link(path)).toBe(path)
})

it('keeps exams and lists readable, and goes on behind the query of an address', () => {
  expect(withQuery('/a', { path: '1:103:', ids: '1,2' })).toBe('/a?path=1:103:&ids=1,2')
  expect(withQuery('https://m.quzo.example/a?id=1', { name: '试' })).toBe(
    'https://m.quzo.example/a?id=1&name=%E8%AF%95',
  )
})

it('knows the pages of the app and what each is opened with', () => {
  expectTypeOf<typeof path>().toExtend<LinkPath>()
  expectTypeOf<'/pages/-/main/index/index'>().toExtend<LinkPath>()
  expectTypeOf<'/subView/exam/main/rankin/ranking'>().not.toExtend<LinkPath>()
  // A path put together at run time has the type `string`, so it can't be passed to `link` without
  // a cast.
  expectTypeOf<string>().not.toExtend<LinkPath>()
  // @ts-expect-error
  link('/subView/exam/main/ranking/ranking', { actId: 1, paperID: 2 })
  // @ts-expect-error
  link('/subView/exam/main/ranking/ranking')
  // @ts-expect-error
  link('/subView/exam/main/examModel/examModel', { id: 1 })
})
