import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { DAY } from '@/kit/base/clock'
import { config } from '@/config'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { giveUpAddWxTask, takeAddWxTask } from './addWxTask'
import BusAddress from './BusAddress.vue'
import BusAgree from './BusAgree.vue'
import BusBecomeStudent from './BusBecomeStudent.vue'
import BusNotice from './BusNotice.vue'

const { appCode } = config.appInfo
afterEach(() => {
  config.appInfo.appCode = appCode
  vi.restoreAllMocks()
  vi.useRealTimers()
})

it.each([
  ['QUZO', 0, 'no', '/sub/course/main/moreCourse/moreCourse'],
  ['BRAMEL', 0, 'no', '/pages/bramel/vip/index/index'],
  ['BRAMEL', 7, 'an', '/sub/course/main/moreCourse/moreCourse'],
  ['KEV', 7, 'no', '/sub/course/main/moreCourse/moreCourse'],
  ['KEV', 7, 'an', undefined],
])('leads a future student of %s (product %i) on a page with %s adviser to %s', async (edition, skuId, has, target) => {
  config.appInfo.appCode = edition
  const toUrl = vi.spyOn(route, 'toUrl').mockReturnValue()
  const addAdviser = vi.fn()
  const onConfirm = has === 'an' ? addAdviser : undefined
  const modal = mount(BusBecomeStudent, { props: { show: true, skuId, onConfirm } })
  await modal.get('.van-button--primary').trigger('click')
  expect(toUrl.mock.calls[0]?.[0].split('?')[0]).toBe(target)
  expect(modal.emitted('close')).toHaveLength(1)
  expect(addAdviser).toHaveBeenCalledTimes(target ? 0 : 1)
})

it('lists three parcels without their packing', async () => {
  const model = ['教材', '气泡袋', '讲义', '题册', '笔'].map((resName) => ({ resName, num: 1 }))
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', model, extraDataMap: { edit: 'Y' } } as never)
  const reminder = mount(BusAddress)
  await reminder.vm.init()
  await reminder.vm.$nextTick()
  expect(reminder.findAll('li').map((row) => row.text().slice(0, 2))).toEqual(['教材', '讲义', '题册', '..'])
})

it.each([
  ['an agreement', BusAgree, [{ id: 1, name: '辅导协议' }]],
  ['no agreement, which lets the next reminder come', BusAgree, []],
  ['a class teacher', BusNotice, [{ id: 4, classifyId: '1:101:' }]],
  ['a parcel', BusAddress, [{ resName: '教材', num: 1 }]],
])('says nothing of %s to whoever holds the phone after a logout', async (_, reminder, model) => {
  const getUserInfo = vi.spyOn(userCache, 'getUserInfo').mockReturnValue({ token: 'former' })
  const post = vi.spyOn(request, 'post').mockImplementation((async () => {
    getUserInfo.mockReturnValue(null)
    return { resultCode: 'SUCCESS', model, extraDataMap: { edit: 'Y' } }
  }) as never)
  const mounted = mount(reminder as typeof BusAgree)
  await mounted.vm.init()
  expect([mounted.text(), mounted.emitted('onNot'), post.mock.calls.length]).toEqual(['', undefined, 1])
})

it('invites to WeChat once a day, until the learner gives it up', async () => {
  vi.useFakeTimers()
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
  vi.spyOn(request, 'model').mockResolvedValue({ type: 'Y' } as never)
  expect(await takeAddWxTask('1:103:')).not.toBeNull()
  expect(await takeAddWxTask('1:101:')).toBeNull()
  vi.advanceTimersByTime(DAY)
  expect(await takeAddWxTask('1:103:')).not.toBeNull()
  giveUpAddWxTask()
  vi.advanceTimersByTime(DAY)
  expect(await takeAddWxTask('1:103:')).toBeNull()
})
