import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { mountPage } from '@/kit/pages/mountPage'
import Popup from './Popup.vue'

it('holds an offer back while the learner has another pop-up of the page open', async () => {
  const isAsking = ref(true)
  const { wrapper } = mountPage({
    setup: () => () => [
      h(Popup, { show: true, givesWay: true }, () => '今天出发'),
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
})
