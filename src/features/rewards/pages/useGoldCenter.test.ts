import { createPinia, setActivePinia } from 'pinia'
import { expect, it, onTestFinished, vi } from 'vitest'
import { DAY } from '@/kit/base/clock'
import { usedInPage } from '@/kit/pages/mountPage'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useGoldCenter } from './useGoldCenter'

it("does not take yesterday's sign-in for today's where the service can't be asked", async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  setActivePinia(createPinia())
  let resultCode = 'SUCCESS'
  vi.spyOn(request, 'post').mockImplementation(
    async (path) => ({ resultCode, resultMsg: '', model: path === api.NewUser.CHECKSIGNIN ? 'Y' : {} }) as never,
  )
  const { used } = usedInPage(useGoldCenter)
  await used.load()
  expect(used.isSignedIn.value).toBe(true)

  resultCode = 'fails'
  vi.setSystemTime(Date.now() + DAY)
  await used.load()
  expect(used.isSignedIn.value).toBe(false)
})
