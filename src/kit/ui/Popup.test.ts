/*
 * Lays a modal over an open popup, sends the page out of sight and back, and checks that the back
 * button still reaches the modal first.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { isBackTaken } from '@/kit/pages/backGuards'
import { mountPage } from '@/kit/pages/mountPage'
import { showModal } from './dialogs'
import Popup from './Popup.vue'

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
  // The first back press cancelled the modal and left the popup open; the next one closes the
  // popup.
  expect(await answer).toMatchObject({ cancel: true })
  expect(isBackTaken()).toBe(true)
  expect(isOpen.value).toBe(false)
})
