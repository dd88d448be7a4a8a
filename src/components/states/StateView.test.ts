/*
 * Checks what `StateView` says of a failure and when it emits `retry` by itself. `mountPage` gives
 * a `turn` that hides and shows the page, and a login is made by writing a token to `userCache`
 * while the page is up. The later tests join it to real `useAnswer` loads over a spied
 * `request.post`, so the order in which answers are queued decides what each load gets.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { h, nextTick } from 'vue'
import { mountPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import StateView from './StateView.vue'

it('tries again by itself when the learner comes back with a login, and only once', async () => {
  // The store and the cache are set up anew before anything is mounted, so that the test begins as
  // a guest.
  setActivePinia(createPinia())
  userCache.initCache()
  const retry = vi.fn<() => void>()
  const { turn } = mountPage({ render: () => h(StateView, { state: 'failed', onRetry: retry }) })
  async function leaveAndReturn() {
    for (const visible of [false, true]) {
      turn(visible)
      // Vue gathers changes made in one tick; without this wait, hiding and showing would reach
      // its watchers as no change at all.
      await nextTick()
    }
  }

  await leaveAndReturn()
  expect(retry).not.toHaveBeenCalled()
  userCache.setUserInfo({ token: 'new' })
  await leaveAndReturn()
  // The state is still `failed`, since the mocked `retry` loads nothing. A second return with the
  // same login must not call it again.
  await leaveAndReturn()
  expect(retry).toHaveBeenCalledOnce()
})

it('what was refused to a guest is asked for once more, with what follows it, when the page comes back with a learner', async () => {
  setActivePinia(createPinia())
  userCache.initCache()
  const ask = vi.spyOn(request, 'post')
  // Only the first request is refused; whatever is asked after that succeeds.
  ask.mockResolvedValueOnce({ resultCode: 'NOT_LOGIN', resultMsg: '请先登录' } as never)
  ask.mockResolvedValue({ resultCode: 'SUCCESS', model: [{}] } as never)
  let load = async () => {}
  const { turn } = mountPage({
    setup() {
      const sections = useAnswer(api.NewExam.ZSDTIAOJIAN, () => ({ subjectPath: '1:' }))
      const rows = useAnswer(api.NewExam.ERRSELECT, () => ({ subjectPath: '1:' }))
      // The rows depend on the sections, so the refused first run ends after one request. The run
      // after the login makes two more, which gives the three calls expected below.
      load = async () => {
        await sections.load()
        if (sections.data.value) await rows.load()
      }
      return () => h(StateView, { state: sections.state.value, onRetry: load })
    },
  })
  await load()
  await nextTick()
  userCache.setUserInfo({ token: 'somebody' })
  for (const visible of [false, true]) {
    turn(visible)
    await nextTick()
  }
  // The retry starts from an event that the test can't await, so the calls are polled before their
  // order is compared.
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(3))
  expect(ask.mock.calls.map(([path]) => path)).toEqual([
    api.NewExam.ZSDTIAOJIAN,
    api.NewExam.ZSDTIAOJIAN,
    api.NewExam.ERRSELECT,
  ])
})

it("tells the service's reason for a refusal, and of the network only when there was no answer", async () => {
  const answers = [
    { resultCode: 'NOT_LOGIN', resultMsg: '请先登录' },
    { resultCode: 'fails', resultMsg: '系统繁忙，请稍后再试' },
  ]
  const ask = vi.spyOn(request, 'post')
  // One answer is queued for each load, so the loads below have to run in this order.
  for (const answer of answers) ask.mockResolvedValueOnce(answer as never)
  let load = async () => {}
  const { wrapper } = mountPage({
    setup() {
      const answer = useAnswer(api.NewUser.LOAD_AGREE_DETAIL, () => ({ id: 1 }))
      load = answer.load
      return () => h(StateView, { state: answer.state.value })
    },
  })
  await load()
  await nextTick()
  expect(wrapper.text()).toContain('请先登录')
  await load()
  await nextTick()
  expect(wrapper.text()).toContain('网络出错了，请重试')
})
