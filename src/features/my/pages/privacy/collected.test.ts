/*
 * Checks how privacy items are filled from a learner's record and which of them are left out for
 * an Android phone.
 */
import { expect, it } from 'vitest'
import type { PrivacyItem } from '../../calls'
import { collectedItems } from './collected'

/**
 * By default an item concerns "teach" and names no platform, so it passes the filter unless `more`
 * says otherwise.
 */
const item = (title: string, more: Partial<PrivacyItem> = {}): PrivacyItem => ({
  title,
  content: '说明',
  contentType: 'api',
  contentDesc: '使用时收集',
  usePurpose: '',
  useScenario: '',
  busTypes: ['teach'],
  ...more,
})

/**
 * There is a province but no `areaName`, which is why 归属地 counts as not collected.
 */
const user = {
  phone: '13800000001',
  headImg: 'https://static.example/1.png',
  sex: 'F',
  parentAreaName: '上海市',
} as const

// 设备型号 has no reader in the record, so it keeps its own description.
it.each([
  ['手机号', '138****0001', '已收集'],
  ['头像', '说明', '已收集'],
  ['性别', '女', '已收集'],
  ['归属地', '说明', '未收集'],
  ['设备型号', '说明', '使用时收集'],
])('%s shows %s as %s', (title, content, contentDesc) => {
  expect(collectedItems([item(title)], user, 'android')).toMatchObject([{ content, contentDesc }])
})

it('leaves out what concerns other phones and other businesses', () => {
  const items = [
    item('甲', { platforms: ['ios'] }),
    item('乙', { busTypes: undefined }),
    item('丙', { platforms: ['android'] }),
  ]
  expect(collectedItems(items, user, 'android').map(({ title }) => title)).toEqual(['丙'])
})
