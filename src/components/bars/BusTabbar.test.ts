import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { config, useEdition } from '@/config'
import { chosenExam } from '@/core/exam/chosenExam'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import BusTabbar from './BusTabbar.vue'

const home = 'pages/main/main/index/index'

beforeEach(() => {
  setActivePinia(createPinia())
  localStorage.clear()
})

it.each([
  ['QUZO', 'newer', '精选 题库 学习 发现 我的'],
  ['QUZO', 'older', '首页 题库 学习中心 我的'],
  ['ZEPT', 'newer', '首页 题库 学习中心 发现 我的'],
  ['ZEPT', 'older', '首页 题库 学习中心 发现 我的'],
] as const)('shows the tabs of the edition: %s, %s', (code, generation, labels) => {
  const own = { ...config.appInfo }
  useEdition(code)
  const bar = mount(BusTabbar, { props: { pagePath: 'pages/main/my/index/index', generation } })
  Object.assign(config.appInfo, own)
  expect(bar.findAll('button').map((tab) => tab.text())).toEqual(labels.split(' '))
})

it.each([
  ['newer', 2],
  ['older', 1],
] as const)('asks for the live classes of today once for each exam: %s', async (generation, times) => {
  const ask = vi.spyOn(request, 'model').mockResolvedValue([{ id: 1 }])
  userCache.initCache()
  userCache.setPageData('Comm.IS_DAY_COURSE', null)
  const { vm } = mount(BusTabbar, { props: { pagePath: home, generation } })
  vm.refresh()
  expect(ask).not.toHaveBeenCalled()

  userCache.setUserInfo({ token: 'token' })
  for (const classifyId of ['1:103:163:', '1:103:164:']) {
    chosenExam.change({ classifyId }, 0, true)
    for (const _show of [1, 2]) {
      vm.refresh()
      await expect.poll(() => userCache.getPageData('Comm.IS_DAY_COURSE')).toBe(1)
    }
  }
  expect(ask).toHaveBeenCalledTimes(times)
  ask.mockRestore()
})
