import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import { createApp, nextTick } from 'vue'
import { removeStorageSync, setStorageSync } from '@/kit/data/storage'
import { installApp, profile } from '@/kit/phone/device'
import { persistence } from '@/core/stores/persistence'
import { useUserStore } from '@/core/stores/user'
import { UserCache, userCache } from './userCache'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

it('asks again for the sales channel once the phone has another system', () => {
  const channels = { android: 'huawei', ios: 'ios', harmonyos: 'harmony' }
  installApp({ channel: channels })
  for (const platform of ['ios', 'android', 'harmonyos'] as const) {
    profile.platform = platform
    const cache = new UserCache()
    cache.initCache()
    expect(cache.getCache('DEVICE_INFO')?.channel).toBe(channels[platform])
    expect(cache.getAppInfo().version.channel).toBe(channels[platform])
  }
})

describe('the learner', () => {
  const learner = { token: 'mine', id: 7, nickName: '林晚晴' }
  const seen = () => [userCache.getUserInfo(), useUserStore().userInfo]

  function launch() {
    const pinia = createPinia().use(persistence)
    createApp({}).use(pinia)
    setActivePinia(pinia)
    userCache.initCache()
  }

  beforeEach(async () => {
    launch()
    userCache.setUserInfo(learner)
    await nextTick()
  })

  it('is the same in the cache and in the store, and gone from both after a logout', () => {
    expect(seen()).toEqual([learner, learner])
    userCache.loginOut()
    expect(seen()).toEqual([null, {}])
  })

  it.each([
    ['a record that a busy tab wrote late', { token: 'former', id: 8 }],
    ['a name that has changed since', { ...learner, nickName: '晚晴' }],
    ['nobody', {}],
  ])('is the same after a restart, though the store kept %s', (_what, userInfo) => {
    setStorageSync('user', { userInfo })
    launch()
    expect(seen()).toEqual([learner, learner])
  })

  it('is nobody after a restart when the store alone knows somebody', () => {
    removeStorageSync('USER_CASH.USER_INFO')
    removeStorageSync('USER_CASH.LOGIN_TOKEN')
    launch()
    expect(seen()).toEqual([null, {}])
  })

  it('takes over what another tab has changed, whatever the stores have kept', () => {
    const renamed = { ...learner, nickName: '晚晴' }
    setStorageSync('USER_CASH.USER_INFO', renamed)
    dispatchEvent(new Event('storage'))
    expect(seen()).toEqual([renamed, renamed])
  })
})
