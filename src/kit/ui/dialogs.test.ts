/*
 * Runs dialogs, toasts, loading masks and the page stack together in a mounted app, to check what
 * lies over what, who gets the back button and what goes with its page. The stack is installed
 * before each test, while a test calls `start` itself, as some ask before anything is drawn.
 * Dialogs load their code late, so `seen` waits for words and `tap` waits before it presses.
 * Messages and `popupShown` live outside the app and outlast its unmounting.
 */
import { mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineAsyncComponent, h, nextTick, ref } from 'vue'
import { sleep } from '@/kit/base/clock'
import { overlayTarget } from '@/kit/frame/overlay'
import PageHost from '@/kit/pages/PageHost.vue'
import * as stack from '@/kit/pages/stack'
import * as dialogs from './dialogs'
import KitLayers from './KitLayers.vue'
import { latePart } from './latePart'
import { levels, openLayer } from './layers'
import Popup from './Popup.vue'
import { createWebView } from './web/webview'

const popupShown = ref(false)
const view = {
  setup: () => () =>
    h(
      'main',
      h(Popup, { show: popupShown.value, 'onUpdate:show': setPopup }, () => '筛选'),
    ),
}
const setPopup = (show: boolean) => void (popupShown.value = show)

/** Pages open once this is there. */
let network: Promise<void> | undefined

let app: VueWrapper
const start = () => (app = mount({ render: () => [h(PageHost), h(KitLayers)] }, { attachTo: document.body }))
const text = () => overlayTarget.textContent
const seen = (words: string) => expect.poll(text).toContain(words)

/**
 * Where several buttons bear the same words, the last in the overlay is pressed.
 */
async function tap(words: string) {
  await seen(words)
  const buttons = [...overlayTarget.querySelectorAll('button')]
  buttons.findLast((button) => button.textContent.trim() === words)!.click()
}

beforeEach(async () => {
  history.replaceState(null, '', '/')
  document.body.append(overlayTarget)
  // `network` is read when a view loads, so a test can hold pages back by setting it. Undefined
  // lets them through at once.
  await stack.installStack({ pages: [{ path: 'home' }, { path: 'a' }], loadView: async () => (await network, view) })
})
// Unmounting doesn't clear the toast, which is module state and would show in the next test.
afterEach(() => {
  app.unmount()
  dialogs.hideToast()
})

it('keeps what was asked and said before the app is drawn', async () => {
  const answer = dialogs.showModal({ content: '确认删除？' })
  dialogs.showToast({ title: '欢迎回来' })
  start()
  await seen('欢迎回来')
  await tap('确定')
  expect(await answer).toEqual({ confirm: true, cancel: false })
})

it('asks the same question once, however often its button is tapped', async () => {
  // The second call finds a layer with the same component and equal props. It opens nothing and
  // answers at once with neither `confirm` nor `cancel`.
  const answers = [1, 2].map(() => dialogs.showModal({ content: '确认删除？' }))
  start()
  await tap('确定')
  expect(await Promise.all(answers)).toEqual([
    { confirm: true, cancel: false },
    { confirm: false, cancel: false },
  ])
})

it('takes back a question whose code was lost, and asks it anew at the next tap', async () => {
  const words = { emits: ['close'], setup: () => () => h('p', '确认删除？') }
  // The first load fails and later ones succeed, so the same component can be opened again below.
  const load = vi.fn(async () => words).mockRejectedValueOnce(new Error('in a tunnel'))
  const question = defineAsyncComponent(load)
  start()
  expect(await openLayer(question, {}, { z: levels.dialog }).answer).toBeUndefined()
  await seen('加载失败，请重试')
  const { close } = openLayer(question, {})
  await seen('确认删除？')
  close()
})

it('asks again for a part of a page that was lost, until it is there', async () => {
  vi.useFakeTimers()
  // Vue takes `default` from a loaded object when `__esModule` marks it as a module.
  const terms = { __esModule: true, default: { setup: () => () => '服务协议' } }
  const load = vi.fn(async () => terms).mockRejectedValueOnce(new Error('in a tunnel'))
  const part = latePart(load)
  const page = mount({ render: () => h('main', h(part)) })
  // The first retry comes after 2000 × 1 ms, within these 3000. A second failure would add 4000 ms
  // and the text would still be missing.
  await vi.advanceTimersByTimeAsync(3000)
  expect(page.text()).toBe('服务协议')
  vi.useRealTimers()
})

it('shows a toast before the mask, which holds, and leaves it there when the mask goes', async () => {
  start()
  const hide = dialogs.showLoading({ title: '上传中...', mask: true })
  await seen('上传中')
  dialogs.showToast({ title: '答案已保存' })
  await seen('答案已保存')
  // The toast takes the place of the loading words, but the mask must go on holding taps.
  expect(document.querySelector('.messages.mask')).not.toBeNull()
  hide()
  await nextTick()
  expect(document.querySelector('.messages.mask')).toBeNull()
  await seen('答案已保存')
})

it('ends the mask with its page, and leaves the next one to its own', async () => {
  start()
  await stack.openPage('/a')
  const hide = dialogs.showLoading({ title: '玩命加载中...', mask: true })
  await stack.navigateBack()
  expect(dialogs.messages.loading).toBeNull()
  const hideNext = dialogs.showLoading({ title: '标记中...', mask: true })
  // This belongs to the mask that went with its page. It compares the object it showed with the
  // present one, so the later mask stays.
  hide()
  expect(dialogs.messages.loading).toMatchObject({ title: '标记中...' })
  hideNext()
  expect(dialogs.messages.loading).toBeNull()
})

it('says that a page is on its way when it takes long', async () => {
  start()
  let arrive = () => {}
  // Holds the view of the next page back until `arrive` is called; without that call `opened`
  // would never settle.
  network = new Promise((resolve) => (arrive = resolve))
  const hide = dialogs.showLoading({ title: '玩命加载中...' })
  await seen('玩命加载中')
  hide()
  const opened = stack.openPage('/a')
  await sleep(300)
  expect(text(), 'one sign for both').toContain('玩命加载中')
  await seen('正在打开')
  // A web view on display takes the sign away. Hiding it brings the sign back, as the page is
  // still on its way.
  const advertisement = createWebView({ id: 'advertisement', url: 'about:blank' })
  await expect.poll(text).not.toContain('正在打开')
  advertisement.hide()
  await seen('正在打开')
  arrive()
  await opened
  await expect.poll(text).not.toContain('正在打开')
})

it('stays open until the text is accepted', async () => {
  start()
  const check = vi.fn((entry: string) => entry === '60')
  const answer = dialogs.showModal({ title: '目标分数', editable: true, check })
  await tap('确定')
  // The first text is refused and the dialog stays. Waiting for that check keeps the new text out
  // of the first tap.
  await expect.poll(() => check).toHaveBeenCalledOnce()
  const field = overlayTarget.querySelector('input')!
  field.value = '60'
  // Setting `value` from code fires no event, so the dialog is told by hand.
  field.dispatchEvent(new Event('input'))
  await tap('确定')
  expect(await answer).toEqual({ confirm: true, cancel: false, content: '60' })
})

it('closes the questions of a page with it, unanswered', async () => {
  start()
  const answers = [dialogs.showModal({ content: '继续上次的练习？' }), dialogs.showActionSheet(['保存图片'])]
  dialogs.showToast({ title: '提交成功' })
  await stack.openPage('/a')
  // Layers closed with their page give no answer, which becomes these fallbacks. The toast isn't
  // bound to a page and stays.
  expect(await Promise.all(answers)).toEqual([{ confirm: false, cancel: false }, -1])
  await seen('提交成功')
})

it('lets only the newest question before another app answer', async () => {
  start()
  const first = dialogs.confirmNative({ message: '即将打开微信' })
  const second = dialogs.confirmNative({ message: '即将打开应用商店' })
  // The second question closes the first without an answer, hence -1.
  expect(await first).toBe(-1)
  await stack.openPage('/a')
  // The question outlives the page change and takes the back button without closing, so both pages
  // are still there.
  await stack.pressBack()
  expect(stack.getCurrentPages()).toHaveLength(2)
  await tap('确认')
  expect(await second).toBe(1)
})

it('takes away what lies on top with the back button, and only then the page', async () => {
  start()
  await stack.openPage('/a')
  popupShown.value = true
  await nextTick()
  const choice = dialogs.showActionSheet(['保存图片'])
  await seen('保存图片')

  // Three presses peel off one thing each: the action sheet, the popup, then the page.
  await stack.pressBack()
  expect(await choice).toBe(-1)
  expect(popupShown.value).toBe(true)
  await stack.pressBack()
  expect(popupShown.value).toBe(false)
  expect(stack.getCurrentPages()).toHaveLength(2)
  await stack.pressBack()
  expect(stack.getCurrentPages()).toHaveLength(1)
})
