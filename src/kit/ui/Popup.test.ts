import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { mountPage } from '@/kit/pages/mountPage'
import Popup from './Popup.vue'

it('holds offers back while the learner has another pop-up of the page open, and then shows one at a time', async () => {
  const [isAsking, isNew] = [ref(true), ref(true)]
  const { wrapper } = mountPage({
    setup: () => () => [
      h(Popup, { show: isNew.value, givesWay: true }, () => '今天出发'),
      h(Popup, { show: true, givesWay: true }, () => '添加老师'),
      h(Popup, { show: isAsking.value }, () => '分享好友'),
    ],
  })
  const seen = async () => {
    await flushPromises()
    const popups = wrapper.findAll<HTMLElement>('.kit-popup').filter(({ element }) => element.style.display !== 'none')
    return popups.map((popup) => popup.text())
  }
  expect(await seen()).toEqual(['分享好友'])
  isAsking.value = false
  expect(await seen()).toEqual(['今天出发'])
  isNew.value = false
  expect(await seen()).toEqual(['添加老师'])
})
