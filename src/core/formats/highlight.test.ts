import { expect, it } from 'vitest'
import { highlight } from './highlight'

it.each([
  ['<p>Scope creep</p>', 'SCOPE', '<p>[SCOPE] creep</p>'],
  ['<span class="span">span</span>', 'span', '<span class="span">[span]</span>'],
  ['成本&nbsp;(CPI)', 'b', '成本&nbsp;(CPI)'],
  ['成本&nbsp;(CPI)', '(CPI)', '成本&nbsp;[(CPI)]'],
  ['R&D, R&amp;D', 'r&d', '[r&amp;d], [r&amp;d]'],
  ['a &lt; b', '<', 'a [&lt;] b'],
])('marks in %s what was searched for: %s', (html, key, marked) => {
  const seen = highlight(html, key).replaceAll(/<span style=[^>]*>(.*?)<\/span>/g, '[$1]')
  expect(seen).toBe(marked)
})
