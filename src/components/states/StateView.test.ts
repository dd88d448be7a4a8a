import { expect, it, vi } from 'vitest'
import { h, nextTick } from 'vue'
import { userCache } from '@/core/storage/userCache'
import { mountPage } from '@/kit/pages/mountPage'
import StateView from './StateView.vue'

it('tries again by itself when the learner comes back with a login, and only once', async () => {
  userCache.initCache()
  const retry = vi.fn<() => void>()
  const { turn } = mountPage({ render: () => h(StateView, { state: 'failed', onRetry: retry }) })
  async function leaveAndReturn() {
    for (const visible of [false, true]) {
      turn(visible)
      await nextTick()
    }
  }

  await leaveAndReturn()
  expect(retry).not.toHaveBeenCalled()
  userCache.setUserInfo({ token: 'new' })
  await leaveAndReturn()
  await leaveAndReturn()
  expect(retry).toHaveBeenCalledOnce()
})
