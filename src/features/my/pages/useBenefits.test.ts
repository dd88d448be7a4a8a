import { expect, it } from 'vitest'
import { benefitsOf } from './useBenefits'

const content = ['Popup', 'Link', 'Popup'].map((jumpType, at) => ({
  jumpType,
  popList: [{ type: 'title', val: `第${at + 1}项` }],
}))

it.each([
  [true, '第1项'],
  [false, '第2项'],
])('takes its rows by whether it stands in the mini program (%s)', (isWxapp, title) => {
  expect(benefitsOf(content, isWxapp)).toMatchObject({ rows: [{ title, label: '添加后解锁' }], stars: ['第3项'] })
})
