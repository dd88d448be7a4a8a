import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { isBackTaken } from '@/kit/pages/backGuards'
import { mountPage } from '@/kit/pages/mountPage'
import { showModal } from './dialogs'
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

it('leaves the back button to the dialog over it, also after the app was out of sight', async () => {
  const isOpen = ref(true)
  const { turn } = mountPage({
    setup: () => () => h(Popup, { show: isOpen.value, 'onUpdate:show': (show: boolean) => (isOpen.value = show) }),
  })
  const answer = showModal({ title: '确认交卷？' })
  for (const isInSight of [false, true]) {
    turn(isInSight)
    await flushPromises()
  }
  expect(isBackTaken()).toBe(true)
  expect(isOpen.value).toBe(true)
  expect(await answer).toMatchObject({ cancel: true })
  expect(isBackTaken()).toBe(true)
  expect(isOpen.value).toBe(false)
})
