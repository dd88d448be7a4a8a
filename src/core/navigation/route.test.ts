import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { config } from '@/config'
import { ports } from '@/core/ports'
import { userCache } from '@/core/storage/userCache'
import { route } from './route'

const opened = vi.spyOn(route, 'toRoute').mockReturnValue(undefined)
const launched = vi.spyOn(route, 'launchWx').mockReturnValue(undefined)
const askedToLogIn = vi.spyOn(ports, 'startLogin')
const openings = () => opened.mock.calls.map(([path, mode]) => [decodeURIComponent(path), mode])

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  userCache.initCache()
  userCache.setUserInfo({ token: 'SECRET', id: 7 })
})

afterEach(() => {
  vi.runAllTimers()
  vi.clearAllMocks()
})

const web = '/pages/main/comm/webload'

it.each<[string, Parameters<typeof route.toUrlNew>[1], string, number]>([
  ['/sub/exam/main/test/test?id=1', {}, '/subView/exam/main/test/test?id=1', 0],
  ['/pages/-/main/chooseExam/chooseExam?noChange=Y', {}, '/pages/main/main/chooseExam/chooseExam?noChange=Y', 0],
  ['/pages/-/main/index/index', { gtype: 3 }, '/pages/main/main/index/index', 2],
  ['/sub/my/main/info/info', { gtype: '1', param: { id: 7 } }, '/subView/my/main/info/info?id=7', 1],
  ['/a/a', { param: { title: '100%26', path: '1:103:' } }, '/a/a?title=100%26&path=1:103:', 0],
  ['https://a.example/b', { isParam: false }, `${web}/webload_b?url=https://a.example/b&isParam=0&title=`, 0],
  ['https://a.example/b', { title: '模考大赛' }, `${web}/webload?url=https://a.example/b&isParam=1&title=模考大赛`, 10],
])('opens %s', (target, options, path, mode) => {
  route.toUrlNew(target, options)
  expect(openings()).toEqual([[path, mode]])
})

it('opens one page for a double tap, and loses none that follows an answer', () => {
  route.toUrl('/a/a')
  route.toUrl('/b/b')
  route.openAuto('/c/c')
  route.openAuto('/c/c')
  expect(openings()).toEqual([
    ['/a/a', 0],
    ['/c/c', 0],
  ])
})

it('asks for a login first, and keeps the address that waits for it', () => {
  userCache.loginOut()
  const address = `${config.hosts.wxH5Url}/a?${config.token}=`
  route.toUrl(address)
  expect(askedToLogIn).toHaveBeenCalledOnce()
  expect(userCache.getPageData('Comm.BACK_URL')).toBe(address)
  expect(opened).not.toHaveBeenCalled()
})

it.each([
  [config.mainMiniProgram.id, true],
  ['gh_stranger', false],
])('tells the mini program %s who is logged in only if it is ours', (id, isOurs) => {
  route.toUrl(`wxxcx://path:pages/index?a=1&${config.token}=SECRET|id:${id}|type:2`)
  const [program] = launched.mock.lastCall!
  expect(program).toMatchObject({ id, type: '2' })
  expect(program.path).toMatch(/^pages\/index\?a=1&.*appType=quzoApp.*&remark=/)
  expect(program.path!.includes('SECRET')).toBe(isOurs)
})
