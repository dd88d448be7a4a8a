import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { userCache } from '@/core/storage/userCache'
import { view } from './view'

beforeEach(() => {
  setActivePinia(createPinia())
  userCache.initCache()
})

it.each([
  ['<p>Scope creep</p>', 'SCOPE', '<p>[SCOPE] creep</p>'],
  ['<span class="span">span</span>', 'span', '<span class="span">[span]</span>'],
  ['成本&nbsp;(CPI)', 'b', '成本&nbsp;(CPI)'],
  ['成本&nbsp;(CPI)', '(CPI)', '成本&nbsp;[(CPI)]'],
  ['R&D, R&amp;D', 'r&d', '[r&amp;d], [r&amp;d]'],
  ['a &lt; b', '<', 'a [&lt;] b'],
])('marks in %s what was searched for: %s', (html, key, marked) => {
  const seen = view.hightLightText(html, key).replaceAll(/<span style=[^>]*>(.*?)<\/span>/g, '[$1]')
  expect(seen).toBe(marked)
})

it('writes prices as the learner pays them', () => {
  const prices = () => [view.setPrice('0.00'), view.setPrice(99), view.setPrice(99, { place: 2 }), view.setPriceUnit()]
  expect(prices()).toEqual(['免费', '￥99', '99元', '￥'])
  userCache.setPageData('Login.AUDIT_STATUS', true)
  expect(prices()).toEqual(['免费', '99澜岳币', '99澜岳币', '澜岳币'])
  userCache.setPageData('Login.AUDIT_STATUS', null)
})

it.each([
  ['/static/images/exam/images/a.png', '/static/images_new/exam/images/a.png'],
  ['/static/tabbar/my.png', '/static/tabbar_new/my.png'],
  ['https://static.quzo.example/images/a.png', 'https://static.quzo.example/images/a.png'],
])('finds the newer drawing of %s', (path, newer) => expect(view.setImgUrlNew(path)).toBe(newer))
