import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { config } from '@/config'
import { adHelper } from '@/core/ads/adHelper'
import * as contact from '@/core/ads/contact'
import { userCache } from '@/core/storage/userCache'
import BusCustomPopup from './BusCustomPopup.vue'

const track = vi.spyOn(adHelper, 'track').mockReturnValue()
const openAdviserCard = vi.spyOn(contact, 'openAdviserCard').mockReturnValue()
const isLogin = vi.spyOn(userCache, 'isLoginSync')

const { appCode } = config.appInfo
beforeEach(() => {
  vi.clearAllMocks()
  isLogin.mockReturnValue(true)
})
afterEach(() => void (config.appInfo.appCode = appCode))

async function press(props: InstanceType<typeof BusCustomPopup>['$props']) {
  const popup = mount(BusCustomPopup, { props: { url: 'https://work.example/ca/1', ...props } })
  popup.vm.open()
  await popup.vm.$nextTick()
  await popup.get('.van-button').trigger('click')
  return popup
}

it.each([
  ['QUZO', 1374, true],
  ['TESSARO', 1374, false],
  ['TESSARO', '1368', true],
])('leads to the adviser, or leaves that to the page (%s, seat %s)', async (edition, seatId, leads) => {
  config.appInfo.appCode = edition
  const popup = await press({ seatId })
  expect(openAdviserCard).toHaveBeenCalledTimes(leads ? 1 : 0)
  expect(popup.emitted('handleButtonClick')).toEqual(leads ? undefined : [[seatId]])
  expect(track).not.toHaveBeenCalled()
})

it('counts its showing and its button, also for somebody who must log in first', async () => {
  isLogin.mockReturnValue(false)
  await press({ adTrack: 'NAD_1385_7' })
  expect(track.mock.calls).toEqual([
    ['PopupShow', 'NAD_1385_7'],
    ['AddBtnClick', 'NAD_1385_7'],
  ])
  expect(openAdviserCard).not.toHaveBeenCalled()
})
