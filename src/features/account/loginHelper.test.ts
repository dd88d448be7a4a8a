import { worldControl } from '@service/server/control'
import { startService } from '@service/server/testService'
import { classesOf, examsOf } from '@service/world/exams/exams'
import { cast, SMS_CODE } from '@service/world/people/people'
import { sims, wechat } from '@service/world/people/phones'
import { World } from '@service/world/world'
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { on } from '@/kit/base/bus'
import { useOwners } from '@/kit/frame/owner'
import { useWireTable } from '@/kit/network/wire'
import { getCurrentPages, installStack, openPage, redirectTo, reLaunch } from '@/kit/pages/stack'
import { profile } from '@/kit/phone/device'
import { messages } from '@/kit/ui/dialogs'
import { layers, type Layer } from '@/kit/ui/layers'
import { config, ownHosts } from '@/config'
import { api, apiExtra } from '@/config/api'
import { pages } from '@/config/pages'
import { chosenExam } from '@/core/exam/chosenExam'
import { defaultSchoolSubjects, nuvraSchoolPrefix } from '@/core/exam/school'
import { subjectHelper } from '@/core/exam/subjectHelper'
import { ports } from '@/core/ports'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useUserStore } from '@/core/stores/user'
import type { SmsLogin } from './calls'
import { getThreeClassify } from './login/bankClasses'
import { loginHelper } from './loginHelper'

const loginPage = 'subView/login/main/login/login'
const smsPage = 'sub/my_zh/main/loginSms/loginSms'
const asking = 'subView/my/main/set/set'

const { origin, close } = await startService()
const world = worldControl(origin, 'login')

let skipped = 0

beforeAll(() => {
  // Waits are part of the flows; here a second passes in 20 ms. A busy machine's answers get their full time.
  const wait = globalThis.setTimeout
  vi.stubGlobal('setTimeout', (work: () => void, time = 0) => wait(work, time < 30_000 ? time / 50 : time))
  const now = performance.now.bind(performance)
  vi.spyOn(performance, 'now').mockImplementation(() => now() + skipped)

  useWireTable({ base: `${origin}/@w`, hosts: ownHosts.map((host) => new URL(host).host) })
  useOwners({ sims, wechat: wechat as never })
  ports.startLogin = loginHelper.initiatePageLogin
})
afterAll(async () => {
  await settled() // a login asks for level and exam in passing
  close()
})

beforeEach(async () => {
  skipped += 1000 // a page that has just been opened doesn't open again
  await world.reset()
  history.replaceState(null, '', '/?world=login')
  localStorage.clear()
  setActivePinia(createPinia())
  userCache.initCache()
  userCache.loginOut()
  userCache.setPageData('Login.FORMER_PHONE', null)
  userCache.setPageData('Comm.BACK_URL', null)
  userCache.setPageData('Login.CONTINUEREG', null)
  subjectHelper.saveExamBasic('1:103:163:', '信息系统项目管理师', 69)
  Object.assign(profile, { oneTap: false, phone: '', network: 'wifi', wechat: true })
  await installStack({ pages, loadView: async () => ({ render: () => null }) })
  await reLaunch('/pages/main/main/index/index')
  await openPage(`/${asking}`)
})

const state = () => ({
  who: userCache.getUserInfo()?.nickName,
  pages: getCurrentPages()
    .slice(1)
    .map(({ route }) => route),
  says: messages.toast?.title,
})

/** A state that has lasted for three of these short seconds. */
async function settled() {
  const before = JSON.stringify(state())
  await new Promise((resolve) => setTimeout(resolve, 3000))
  return JSON.stringify(state()) === before && state()
}

async function byCode(phone: string, more: Partial<SmsLogin> = {}) {
  await request.post(api.Comm.SMS_SEND, { phone, pkey: 7 })
  return loginHelper.codeLogin({ phone, pkey: 7, _code_: SMS_CODE, ...more })
}

/** Answers what the phone shows over the pages. */
async function answerLayer(answer: (layer: Layer) => void) {
  await expect.poll(() => layers).not.toHaveLength(0)
  answer(layers.at(-1)!)
}

function byWechat(account: number) {
  void answerLayer((layer) => layer.close(wechat[account]))
  return loginHelper.appWxLogin()
}

function byNumber(phone: string) {
  Object.assign(profile, { oneTap: true, phone })
  loginHelper.initiatePageLogin()
  return answerLayer((layer) => (layer.props as { onLogin: () => void }).onLogin())
}

const { live, dead } = cast.tokens

/** A hotel's Wi-Fi answers every call with its own page. */
const noNetwork = { html: '<h1>Wi-Fi</h1>' }

describe('from the login page', () => {
  beforeEach(() => openPage(`/${loginPage}`))

  it.each<[string, () => Promise<unknown>, Partial<ReturnType<typeof state>>]>([
    ['a code', () => byCode(cast.free.phone), { who: '周予安', pages: [asking], says: '登录成功' }],
    [
      'a password',
      () => loginHelper.psdLogin({ loginName: 'linwanqing', password: cast.enrolled.password }),
      { who: '林晚晴', pages: [asking] },
    ],
    ['WeChat', () => byWechat(0), { who: '林晚晴', pages: [asking] }],
    [
      'a phone without WeChat',
      () => {
        profile.wechat = false
        return loginHelper.appWxLogin()
      },
      { who: undefined, pages: [asking, loginPage], says: '请先安装微信' },
    ],
    ['the number in the phone', () => byNumber(cast.free.phone), { who: '周予安', pages: [asking] }],
    [
      'a wrong password',
      () => loginHelper.psdLogin({ loginName: cast.free.phone, password: 'wrong1' }),
      { who: undefined, pages: [asking, loginPage], says: '账号或密码错误' },
    ],
    [
      'a cancelled number',
      () => byCode(cast.cancelled.phone),
      { who: undefined, pages: [asking, loginPage], says: '该账号已注销' },
    ],
    [
      'a cancelled number, registered again',
      () => byCode(cast.cancelled.phone, { continueReg: 'Y' }),
      { who: '学员0003', pages: [asking, loginPage] },
    ],
  ])('%s', async (_, logIn, outcome) => {
    await logIn()
    await expect.poll(settled).toMatchObject(outcome)
  })

  it('a WeChat account without a number, which is then bound', async () => {
    await byWechat(1)
    await expect
      .poll(settled)
      .toMatchObject({ who: undefined, pages: [asking, loginPage, 'sub/my_zh/main/bindPhone/bindPhone'] })
    const { openid, unionid } = getCurrentPages().at(-1)!.query
    await byCode(cast.free.phone, { wxOpenId: openid, unionId: unionid, wxReplace: 'Y' })
    await expect.poll(settled).toMatchObject({ who: '周予安', pages: [asking] })

    userCache.loginOut()
    await byWechat(1)
    await expect.poll(settled).toMatchObject({ who: '周予安' })
  })

  it.each([
    ['stays who they are', false, '林晚晴', [asking, loginPage]],
    ['becomes the other one, who begins at home', true, '周予安', []],
  ])("a learner whose new WeChat account is somebody else's is asked, and %s", async (_, confirm, who, pages) => {
    await loginHelper.adoptToken(live)
    const answer = { resultCode: 'SUCCESS', model: { data: cast.tokens.free } }
    await world.disturb(api.Login.APP_WX_LOGIN, { answer })
    await byWechat(0)
    await answerLayer((layer) => layer.close({ confirm }))
    await expect.poll(settled).toMatchObject({ who, pages })
  })

  it('leaves the newer page that binds a number together with the login page', async () => {
    await openPage('/subView/login/main/verification/verification')
    await byCode(cast.free.phone)
    await expect.poll(settled).toMatchObject({ who: '周予安', pages: [asking] })
  })

  it('greets a new learner, who leaves when the greeting is closed', async () => {
    const greeted = vi.fn<() => void>()
    const stop = on('showNewUserPop', greeted)
    await byCode(cast.stranger.phone)
    await expect.poll(settled).toMatchObject({ who: '学员0009', pages: [asking, loginPage] })
    expect(greeted).toHaveBeenCalledOnce()
    stop()
    loginHelper.quitLoginModule()
    await expect.poll(settled).toMatchObject({ pages: [asking] })
  })

  it('leaves a new learner on an older page, which greets nobody', async () => {
    await openPage(smsPage)
    await byCode(cast.stranger.phone)
    await expect.poll(settled).toMatchObject({ who: '学员0009', pages: [asking, loginPage, smsPage] })
  })

  it('opens the address that waited for the login', async () => {
    userCache.setPageData('Comm.BACK_URL', '/subView/my/main/info/info')
    await byCode(cast.free.phone)
    await expect.poll(settled).toMatchObject({ pages: [asking, 'subView/my/main/info/info'] })
  })

  it('lets the first of two logins win', async () => {
    await world.disturb(api.Login.DO_LOGIN, { delay: 300 })
    const slow = loginHelper.psdLogin({ loginName: cast.enrolled.phone, password: cast.enrolled.password })
    expect(await byCode(cast.free.phone)).toBeNull() // dropped while the first is on its way
    await loginHelper.adoptToken(live)
    expect(await slow).toBeNull()
    await expect.poll(settled).toMatchObject({ who: '林晚晴' })
  })
})

describe('with the number in the phone', () => {
  it('registers a cancelled number again after asking', async () => {
    await byNumber(cast.cancelled.phone)
    await expect.poll(() => layers).toHaveLength(2)
    await answerLayer((layer) => layer.close({ confirm: true }))
    await expect.poll(settled).toMatchObject({ pages: [asking, smsPage] })
    expect(userCache.getPageData('Login.CONTINUEREG')).toBe('Y')
    expect(layers).toHaveLength(0)
  })

  it('leads to the login page when the carrier refuses', async () => {
    await world.disturb(api.Login.ONE_TAP_LOGIN, noNetwork)
    await byNumber(cast.free.phone)
    await expect.poll(settled).toMatchObject({ who: undefined, pages: [asking, loginPage] })
  })
})

describe('an expired login', () => {
  const useExpired = () => Promise.all([1, 2, 3].map(() => request.post(api.User.LOAD_USER_INFO)))
  beforeEach(() => userCache.setUserInfo({ token: dead, id: 1001 }))

  it('opens one login page and comes back', async () => {
    await useExpired()
    await expect.poll(settled).toMatchObject({ who: undefined, pages: [asking, loginPage] })
    await useExpired()
    await expect.poll(settled).toMatchObject({ pages: [asking, loginPage] })
    await byCode(cast.free.phone)
    await expect.poll(settled).toMatchObject({ who: '周予安', pages: [asking] })
  })

  it.each([[asking], ['sub/my_zh/main/info/info']])(
    'leaves the learner on %s when the phone can log in',
    async (path) => {
      await redirectTo(`/${path}`)
      Object.assign(profile, { oneTap: true, phone: cast.free.phone })
      await useExpired()
      await byNumber(cast.free.phone)
      await expect.poll(settled).toMatchObject({ who: '周予安', pages: [path] })
      expect(layers).toHaveLength(0)
    },
  )

  it("leaves whoever has closed the carrier's page alone until the next tap", async () => {
    Object.assign(profile, { oneTap: true, phone: cast.free.phone })
    await useExpired()
    await answerLayer((layer) => layer.close())
    await expect.poll(settled).toMatchObject({ pages: [asking] })
    await useExpired() // as the page beneath does when it shows again
    await expect.poll(settled).toMatchObject({ pages: [asking] })
    expect(layers).toHaveLength(0)
    document.body.click()
    await useExpired()
    await expect.poll(() => layers).toHaveLength(1)
    layers[0]!.close()
  })

  it('shows nobody the pages of the former learner', async () => {
    userCache.setUserInfo({ token: dead, phone: cast.enrolled.phone })
    await useExpired()
    await byCode(cast.free.phone)
    await expect.poll(settled).toMatchObject({ who: '周予安', pages: [] })
  })
})

describe('the record of the learner', () => {
  const busy = { answer: { resultCode: 'BUSY', resultMsg: '稍后再试' } }

  it.each([
    ['stays without a network', noNetwork, { token: live, id: 1001, nickName: '林晚晴' }],
    ['stays when the service is busy', busy, { token: live, id: 1001, nickName: '林晚晴' }],
    ['goes when the service ends the login', { answer: { resultCode: 'SESSION_EXPIRED', resultMsg: '' } }, null],
  ])('%s', async (_, disturbance, left) => {
    userCache.setUserInfo({ token: live, id: 1001, nickName: '林晚晴' })
    await world.disturb(api.User.LOAD_USER_INFO, disturbance)
    expect(await loginHelper.getUserInfo()).toBeNull()
    expect(userCache.getUserInfo()).toEqual(left)
  })

  it('stays when a link brings a token and nobody can tell whose it is', async () => {
    const former = { token: live, id: 1001, nickName: '林晚晴' }
    userCache.setUserInfo(former)
    useUserStore().setUserAuth({ value: 'L2', name: '学员' })
    await world.disturb(api.User.LOAD_USER_INFO, noNetwork)
    expect(await loginHelper.adoptToken(cast.tokens.free)).toBeNull()
    expect(userCache.getUserInfo()).toEqual(former)
    expect(useUserStore().userAuth.value).toBe('L2')
  })

  it('never takes fields from a late answer for somebody else', async () => {
    userCache.setUserInfo({ token: live })
    await world.disturb(api.User.LOAD_USER_INFO, { delay: 200, times: 1 })
    const late = loginHelper.getUserInfo()
    userCache.setUserInfo({ token: 'another' })
    expect(await late).toBeNull()
    expect(userCache.getUserInfo()).toEqual({ token: 'another' })
  })

  it('keeps what the learner changes while an older answer is on its way', async () => {
    userCache.setUserInfo({ token: live })
    const answers = vi.spyOn(request, 'post')
    for (const sex of ['M', 'F'])
      answers.mockResolvedValueOnce({ resultCode: 'SUCCESS', resultMsg: '', model: { sex } as never })
    const late = loginHelper.getUserInfo()
    loginHelper.changeUserInfo({ sex: 'F' })
    expect(await late).toMatchObject({ sex: 'F' })
  })

  it('comes with the level for the chosen exam', async () => {
    await loginHelper.adoptToken(live)
    await expect.poll(() => useUserStore().userAuth).toEqual({ value: 'L2', name: '学员' })
  })
})

it.each([
  ['ios', 'Login.AUDIT_STATUS', '游客'],
  ['android', 'Login.ANDROID_AUDIT_STATUS', undefined],
] as const)(
  'lets the store review the app, on an iPhone as a guest who has accepted the terms: %s',
  async (platform, flag, who) => {
    const former = profile.platform
    onTestFinished(() => {
      profile.platform = former
      userCache.setPageData(flag, null)
    })
    profile.platform = platform
    userCache.initCache()
    await world.review()
    await loginHelper.getAuditStatus()
    expect(await world.received(api.User.GET_TOURIST_DATA)).toEqual([])
    userCache.agreePrivacy()
    await expect.poll(settled).toMatchObject({ who })

    await world.review(false)
    await loginHelper.getAuditStatus()
    expect(userCache.getPageData(flag)).toBe(false)
  },
)

it('leaves an exam that is practised by subject its subjects', async () => {
  const subject = {
    id: 1302,
    examClassifyId: '1:109:301:',
    classifyId: '1:109:301:303:',
    name: '个人理财',
    subjectCode: '',
  }
  subjectHelper.saveBankExam(subject, JSON.stringify([subject]))
  await loginHelper.adoptToken(live)
  await getThreeClassify()
  expect(userCache.getExamClass()?.tClassList).toEqual([subject])
})

it.each([
  ['TESSAROTIKU', apiExtra.UserSubject.SAVE_MY_SUBJECTS, { subjectSchoolIds: '518,511' }],
  ['NUVRA', api.Exam.SAVE_SUBJECTS, { resClassifyId: '2:405:518:,2:405:511:' }],
])('%s saves the subjects on the phone for who has none yet', async (code, path, params) => {
  const { appCode } = config.appInfo
  onTestFinished(() => void (config.appInfo.appCode = appCode))
  config.appInfo.appCode = code
  const exam = examsOf(new World('exams')).find(({ classifyId }) => classifyId === nuvraSchoolPrefix)!
  subjectHelper.setExamCache(exam, defaultSchoolSubjects)
  await loginHelper.adoptToken(live)
  expect(await world.received(path)).toMatchObject([{ params }])
  expect(userCache.getExamClass()?.tClassList).toEqual(defaultSchoolSubjects)
})

it('begins with the first class of the question bank after a login', async () => {
  const exam = examsOf(new World('exams')).find(({ classifyId }) => classifyId === '1:109:301:')!
  const classes = classesOf(exam.classifyId)
  subjectHelper.setExamCache(exam, classes)
  chosenExam.chooseClass(2)
  await loginHelper.adoptToken(live)
  expect(userCache.getExamClass()).toMatchObject({ cIndex: 0, tclassId: classes[0]!.classifyId })
})

it('tells whether a profile was saved', async () => {
  await loginHelper.adoptToken(live)
  expect(await loginHelper.saveUserInfo({ nickName: '小林' })).toBe(true)
  expect((await loginHelper.getUserInfo())?.nickName).toBe('小林')
  await world.disturb(api.User.SAVE_USER_INFO, { ...noNetwork, times: 1 })
  expect(await loginHelper.saveUserInfo({ nickName: '大林' })).toBe(false)
  expect(await loginHelper.saveUserInfo({ nickName: '大林' })).toBe(true)
})

it('sets a new password with the code of the old one', async () => {
  const [phone, pkey] = [cast.free.phone, '9']
  await request.post(api.Login.FINDPWD_SEND, { phone, pkey })
  await openPage(`/${loginPage}`)
  await loginHelper.findEdit({ phone, pkey, _code_: SMS_CODE })
  await expect.poll(settled).toMatchObject({ pages: [asking, 'sub/my_zh/main/pwdSet/pwdSet'] })
  const { secCode = '' } = getCurrentPages().at(-1)!.query
  expect(await loginHelper.resetPsd({ secCode, pkey, password: 'Neues123' })).toBe(true)
  expect(await loginHelper.resetPsd({ secCode, pkey, password: 'Again123' })).toBe(false)
  await loginHelper.psdLogin({ loginName: phone, password: 'Neues123' })
  await expect.poll(settled).toMatchObject({ who: '周予安' })
})

it('signs the web site in with the code that it shows', async () => {
  const site = (query = '') =>
    fetch(`${origin}/@w/login/www.quzo.example/login.html${query}`).then((page) => page.text())
  const code = /code=([\w-]+)/.exec(await site())![1]!
  await loginHelper.adoptToken(live)
  expect(await loginHelper.loginScan({ code: 'unknown' })).toBe(false)
  expect(await loginHelper.loginScan({ code })).toBe(true)
  expect(await loginHelper.loginScanEnter({ code, token: live })).toBe(true)
  expect(await loginHelper.loginScanEnter({ code, token: live }), 'the first answer was lost').toBe(true)
  expect(await site(`?code=${code}`)).toContain('林晚晴')
})

it('moves an account to another number once the old one is proved', async () => {
  await loginHelper.adoptToken(live)
  const proofOf = async (phone: string) => {
    await request.post(api.User.SEND, { phone, pkey: 3 })
    return { phone, pkey: 3, _code_: SMS_CODE }
  }
  const freed = cast.cancelled.phone
  const change = async (securityToken = '') =>
    request.post(api.User.CHANGE_PHONE, { ...(await proofOf(freed)), securityToken })
  expect((await change()).resultCode).toBe('TICKET_ERROR')
  const { model } = await request.post(api.User.VERIFY_OLD_PHONE, await proofOf(cast.enrolled.phone))
  expect((await change(model?.securityToken)).resultCode).toBe('SUCCESS')
  expect((await loginHelper.getUserInfo())?.phone).toBe(freed)
  expect((await byCode(freed))?.resultCode).toBe('SUCCESS')
})
