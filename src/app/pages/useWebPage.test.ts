import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { config } from '@/config'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useWebPage } from './useWebPage'

const openAuto = vi.spyOn(route, 'openAuto').mockReturnValue()
const saveFile = vi.fn()

const open = (url = 'https://m.quzo.example/') =>
  usedInPage(() => useWebPage(saveFile), `/page?isParam=0&url=${encodeURIComponent(url)}`).used

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  userCache.initCache()
})

it.each([
  ['https://www.quzo.example/ucenter2/agree2/signAgree.html', '?'],
  ['https://www.quzo.example/ucenter2/agree2/signAgree.html?id=1', '&'],
])('tells %s where the app leads on to the signature', (url, mark) => {
  expect(open(url).path.value).toBe(`${url}${mark}txsign=Y&dzqMidPage=/pages/main/comm/sign/sign`)
})

it('does what the first message asks, and nothing that it does not know', () => {
  const { webPostMessage } = open()
  webPostMessage([
    { action: 'saveImage', shareUrl: 'a.png' },
    { action: 'saveImage', shareUrl: 'b.png' },
  ])
  for (const message of [null, 'saveImage', {}, { action: 'constructor' }, { action: 'openPage' }])
    webPostMessage([message])
  expect(saveFile.mock.calls).toEqual([['a.png']])
  expect(openAuto).not.toHaveBeenCalled()
})

it('opens no mini program but our own', () => {
  open().webPostMessage([{ action: 'goweixin', link: 'pages/a?b=1&vqtk=x|id:gh_stranger' }])
  const { mainMiniProgram, appInfo } = config
  expect(openAuto).toHaveBeenCalledWith(
    `wxxcx://id:${mainMiniProgram.id}|path:/pages/a?b=1|wxappId:${appInfo.mainWxAppId}`,
  )
})
