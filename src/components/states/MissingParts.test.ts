/*
 * Mounts `MissingParts` beside a page and checks when it offers to load again what failed there.
 * The offer gets the page itself as its prop, and the loads come from `useAnswer` calls made in
 * that page's setup. Answers are set on the spied `request.post`, always before the load that is
 * to receive them. `nextTick` then lets Vue draw before the text is read.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, nextTick } from 'vue'
import { mountPage, usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { request } from '@/core/requests/request'
import MissingParts from './MissingParts.vue'
import StateView from './StateView.vue'

it('offers to load what failed without a word, and leaves to a part what that tells itself', async () => {
  const ask = vi.spyOn(request, 'post')
  const fail = { resultCode: 'fails', resultMsg: '系统繁忙，请稍后再试' }
  let list!: ReturnType<typeof useAnswer>
  let figure!: ReturnType<typeof useAnswer>
  const { wrapper } = mountPage({
    setup() {
      list = useAnswer(api.NewUser.LOAD_AGREE_DETAIL, () => ({ id: 1 }))
      figure = useAnswer(api.NewUser.LOAD_AGREE_DETAIL, () => ({ id: 2 }))
      // Only the list's state is drawn; nothing on the page tells of the figure.
      return () => h(StateView, { state: list.state.value })
    },
  })
  const offer = mount(MissingParts, { props: { page: wrapper.props('page') } })

  ask.mockResolvedValue(fail as never)
  await Promise.all([list.load(), figure.load()])
  await nextTick()
  // Both loads have failed, yet the offer stays empty as long as the page's own `StateView` tells
  // of the list.
  expect(offer.text()).toBe('')

  ask.mockResolvedValue({ resultCode: 'SUCCESS', model: { id: 1 } } as never)
  await list.load()
  await nextTick()
  // With the list loaded, the figure's failure is left over. `get` throws if there is no button,
  // so this line also proves that the offer has appeared.
  await offer.get('button').trigger('click')
  await nextTick()
  expect(figure.state.value).toBeUndefined()
  expect(offer.text()).toBe('')
})

it('loads by itself what a gap in the network left out', async () => {
  const ask = vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'fails', resultMsg: '' } as never)
  let figure!: ReturnType<typeof useAnswer>
  const { wrapper } = mountPage({
    setup() {
      figure = useAnswer(api.NewUser.LOAD_AGREE_DETAIL, () => ({ id: 1 }))
      return () => null
    },
  })
  const offer = mount(MissingParts, { props: { page: wrapper.props('page') } })
  // `navigator.onLine` is read-only, so its getter is replaced. That alone sends no event, which
  // is why `offline` and `online` are dispatched by hand.
  const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  dispatchEvent(new Event('offline'))
  await figure.load()
  await nextTick()
  expect(offer.text()).not.toBe('')

  ask.mockResolvedValue({ resultCode: 'SUCCESS', model: { id: 1 } } as never)
  network.mockReturnValue(true)
  dispatchEvent(new Event('online'))
  // Nothing here awaits the load that `online` sets off, so the text is polled until it is gone.
  await vi.waitFor(() => expect(offer.text()).toBe(''))
})

it('says nothing of what fails under a tab that was left', async () => {
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'fails', resultMsg: '' } as never)
  const { used: list, wrapper } = usedInPage(() => useAnswer(api.NewUser.LOAD_AGREE_DETAIL, () => ({ id: 1 })))
  const offer = mount(MissingParts, { props: { page: wrapper.props('page') } })
  await list.load()
  await nextTick()
  expect(offer.text()).not.toBe('')

  list.leave()
  await nextTick()
  expect(offer.text()).toBe('')

  // Not awaited at once: the tab has to be left while the answer is still on its way, so that the
  // failure arrives afterwards.
  const late = list.load()
  list.leave()
  await late
  await nextTick()
  expect(offer.text()).toBe('')
})
