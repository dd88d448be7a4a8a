// @vitest-environment node
import { createHash, randomUUID } from 'node:crypto'
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { api } from '@/config/api'
import type { Envelope } from '@/core/requests/calls'
import { contests } from '../world/contests/contests'
import { livePlans } from '../world/courses/courses'
import { cast, SMS_CODE } from '../world/people/people'
import { World } from '../world/world'
import { worldControl } from './control'
import { withWire } from './page'
import { isAnswered } from './router'
import { startService } from './testService'

/**
 * One service answers the whole file; tests are kept apart by worlds of their own, not by servers
 * of their own.
 */
const { origin, close } = await startService()
afterAll(close)

let world: ReturnType<typeof worldControl>
// Vitest runs the returned function after the test. It reads `world` only then, so a test that
// puts another world into the variable has that one reset.
beforeEach(() => {
  world = worldControl(origin, randomUUID())
  return () => world.reset()
})

const addressOf = (path: string) => `${origin}/@w/${world.name}/api.quzo.example/${path}`

/**
 * Posts to the test's world and returns the envelope with its message decoded, as `resultMsg`
 * travels percent-encoded. An answer that isn't JSON makes it throw, so tests of a bare status, a
 * page or a picture use `fetch` directly.
 */
async function call(path: string, params: Record<string, string> | string = {}, headers: Record<string, string> = {}) {
  // A string is sent as it stands, and `fetch` calls it plain text unless the headers name a type;
  // URLSearchParams bring the type of a form.
  const body = typeof params === 'string' ? params : new URLSearchParams(params)
  const answer = await fetch(addressOf(path), { method: 'POST', body, headers })
  const envelope = (await answer.json()) as Envelope<any>
  return { ...envelope, resultMsg: decodeURIComponent(envelope.resultMsg) }
}

const byPassword = { loginName: cast.enrolled.phone, password: cast.enrolled.password }

describe('every answer', () => {
  test('finds the parameters in a query, a form and JSON, and the call under any number of slashes', async () => {
    const { name } = (await call(api.User.CHTYPE_NAME, { type: 'gzh' })).model
    // Without this, three missing names would pass as equal below.
    expect(name).toBeTruthy()
    // The first way has its parameter in the query alone, behind an empty form, and doubles the
    // slashes both before and inside the path.
    const ways = await Promise.all([
      call(`/${api.User.CHTYPE_NAME.replace('/', '//')}?type=gzh`),
      call(api.User.CHTYPE_NAME, '{"type":"gzh"}', { 'content-type': 'application/json' }),
    ])
    expect(ways.map(({ model }) => model.name)).toEqual([name, name])
  })

  test('takes the token from the header or the parameters, and ends a dead login where one is needed', async () => {
    const { live: vqtk, dead } = cast.tokens
    expect((await call(api.User.LOAD_USER_INFO, {}, { vqtk })).model.phone).toBe(cast.enrolled.phone)
    expect((await call(api.User.LOAD_USER_INFO, { vqtk })).model.phone).toBe(cast.enrolled.phone)

    // An empty token stands for no login. The seat number matters to LOAD_CONTENT alone; the other
    // calls just receive it too.
    const codeOf = async (path: string, token = '') => (await call(path, { seatId: '1188', vqtk: token })).resultCode
    expect(await codeOf(api.User.LOAD_USER_INFO)).toBe('NOT_LOGIN')
    expect(await codeOf(api.ChooseTest.ALLTest)).toBe('SUCCESS')
    // This call works without a login, yet a dead token ends in SESSION_EXPIRED, while
    // LOAD_CONTENT below answers in spite of it.
    expect(await codeOf(api.ChooseTest.ALLTest, dead)).toBe('SESSION_EXPIRED')
    expect(await codeOf(api.Comm.LOAD_CONTENT, dead)).toBe('SUCCESS')
  })

  test('checks the digest of the parameter that `sk` names', async () => {
    // The digest covers the `sid` header followed by the value of the named parameter. The second
    // call sends the same digest with 's2', so it no longer fits.
    const sscc = createHash('md5').update(`s1${byPassword.password}`).digest('hex')
    const signed = { ...byPassword, sk: 'password' }
    expect((await call(api.Login.DO_LOGIN, signed, { sid: 's1', sscc })).resultCode).toBe('SUCCESS')
    expect((await call(api.Login.DO_LOGIN, signed, { sid: 's2', sscc })).resultCode).toBe('SIGN_ERROR')
  })

  test('refuses a path without a handler and names it in the log', async () => {
    // Catching the warning works because the service runs in the process of the test; it also
    // keeps the output quiet.
    const warn = vi.spyOn(console, 'warn').mockReturnValue()
    expect((await call('stuapi/not/there.do')).resultCode).toBe('NOT_BUILT')
    expect(warn).toHaveBeenCalledWith(expect.stringContaining('stuapi/not/there.do'))
    warn.mockRestore()
  })
})

describe('a call that cannot be read', () => {
  const vqtk = cast.tokens.live
  // Yields 40,000 different names: content, content1, content2 and so on up to content39999.
  const manyFields = Array.from({ length: 40_000 }, (_, index) => `content${index || ''}=1`).join('&')

  // The second body is valid JSON but a mere string, and the third names a boundary that never
  // occurs in it.
  test.each([
    ['broken JSON', '{"content":', 'application/json'],
    ['JSON that is no record', '"笔记"', 'application/json'],
    ['a broken upload', 'content', 'multipart/form-data; boundary=x'],
    ['a form without end', manyFields, 'application/x-www-form-urlencoded'],
  ])('is refused: %s', async (_what, body, type) => {
    expect((await call(api.NewUser.NOTE_SAVE, body, { vqtk, 'content-type': type })).resultCode).toBe('PARAM_ERROR')
  })

  // Each value is well-formed JSON, so the refusal has to come from a check of its content:
  // `__proto__` is found on any plain object, 1e308 is still a finite number, and '-1' parses,
  // though not to a list.
  test.each([
    ['a word that every table knows', api.User.LOAD_BY_DICT_TYPE, { dictType: '__proto__' }],
    ['a number beyond all counting', api.NewCourse.VIDEOLOG_ADD, { recordId: 1, duration: 1e308 }],
    ['a text without end', api.NewUser.QUESTION_ADD, { content: '?'.repeat(300_000) }],
    ['something else than a list', api.NewCourse.OFFLINE_VIDEOSAVE, { log: '-1' }],
  ])('is refused: %s', async (_what, path, params) => {
    // Each call refuses with a code of its own, so the pattern takes several; SUCCESS matches none
    // of them.
    expect((await call(path, JSON.stringify(params), { vqtk })).resultCode).toMatch(/_ERROR|TOO_LONG|BAD_LOG/)
  })

  test('stores a record or a list in place of a text as text', async () => {
    // A list becomes its items joined by commas, a record its JSON.
    await call(api.User.SAVE_USER_INFO, JSON.stringify({ qq: ['1', '2'], weixin: { a: 1 } }), { vqtk })
    expect((await call(api.User.LOAD_USER_INFO, {}, { vqtk })).model).toMatchObject({ qq: '1,2', weixin: '{"a":1}' })
  })

  // A lone percent sign can't be decoded, and is refused by the HTTP status instead of an
  // envelope.
  test('is refused: a broken address', async () => expect((await fetch(addressOf('%'))).status).toBe(400))

  test('no call sent empty breaks the service, and no empty note is kept', async () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue()
    // A set, so that a path listed under two names is called once.
    const paths = new Set(Object.values(api).flatMap((group) => Object.values<string>(group)))
    for (const path of [...paths].filter(isAnswered)) {
      await world.reset() // some of them end the login
      // Only the status counts here, and the stream's 204 has no body that `call` could parse.
      const { status } = await fetch(addressOf(path), { method: 'POST', headers: { vqtk } })
      // A soft expectation lets the loop go on, so one run names every path that fails.
      expect.soft(status, path).toBe(path === api.AI.AI_ANSWER_STREAM ? 204 : 200)
    }
    warn.mockRestore()
    // The last path of the loop may have ended the login too, and then the refusal below would
    // prove nothing about empty notes.
    await world.reset()
    expect((await call(api.NewUser.NOTE_SAVE, {}, { vqtk })).resultCode).not.toBe('SUCCESS')
  })
})

test('what learners do in the main world is on the disk soon after', async ({ onTestFinished }) => {
  const [before, folder] = [process.cwd(), mkdtempSync(join(tmpdir(), 'quzo-'))]
  // The service keeps its data in `.data` under the current folder, so the test moves to a
  // temporary one before the first call and leaves the real data alone.
  process.chdir(folder)
  // Goes back first: a system may refuse to remove the folder in which the process stands.
  onTestFinished(() => {
    process.chdir(before)
    rmSync(folder, { recursive: true })
  })
  world = worldControl(origin, 'main')
  await call(api.User.SAVE_USER_INFO, { nickName: '不会丢的名字' }, { vqtk: cast.tokens.live })
  const saved = () => readdirSync('.data').map((file) => readFileSync(join('.data', file), 'utf8'))
  // The file is written after the answer has gone out, so this asks again until exactly one file
  // holds the name.
  await expect.poll(saved).toEqual([expect.stringContaining('不会丢的名字')])
  // The cleanup resets whatever `world` holds; with a fresh world in it, the reset doesn't touch
  // 'main'.
  world = worldControl(origin, randomUUID())
})

test('a cancelled number logs in only when it is registered again, and then with a new account', async () => {
  const { phone } = cast.cancelled
  const code = { phone, pkey: '1' }
  const login = { ...code, _code_: SMS_CODE }
  // The code is the right one, but none was sent yet for this phone and `pkey`.
  expect((await call(api.Login.DO_PHONE_LOGIN, login)).resultCode).toBe('CODE_ERROR')
  await call(api.Comm.SMS_SEND, code)
  // This refusal doesn't use up the code: the registration below logs in with the same one.
  expect((await call(api.Login.DO_PHONE_LOGIN, login)).resultCode).toBe('CANCEL_ACCOUNT')

  const { model, extraDataMap } = await call(api.Login.DO_PHONE_LOGIN, { ...login, continueReg: 'Y' })
  expect(extraDataMap).toEqual({ isReg: 'Y' })
  // `model.data` is the token of the new login.
  expect((await call(api.User.LOAD_USER_INFO, {}, { vqtk: model.data })).model.phone).toBe(phone)
  expect((await call(api.Login.DO_PHONE_LOGIN, login)).resultCode, 'a code is good once').toBe('CODE_ERROR')

  const former = { loginName: phone, password: cast.cancelled.password }
  expect((await call(api.Login.DO_LOGIN, former)).resultCode, 'the password of the former account').toBe('LOGIN_ERROR')
})

describe('uploads', () => {
  // Sets no content type, because `fetch` has to add the boundary of the form itself.
  const upload = async (file: File) => {
    const body = new FormData()
    body.append('file', file)
    const answer = await fetch(addressOf(api.Upload.FILE), { method: 'POST', body })
    return (await answer.json()) as Envelope<{ url: string; name: string }>
  }
  // Takes only the path from the address in the answer and asks for it in this test's world.
  const fetched = (url: string) => fetch(addressOf(new URL(url).pathname))

  test('come back as they were sent, whatever their name', async () => {
    const { model } = await upload(new File(['笔记'], '../../我的 笔记.txt'))
    // Checks the end of the name alone, so the service is free in what it makes of the '../../'
    // before it.
    expect(model!.name).toContain('我的 笔记.txt')
    expect(await (await fetched(model!.url)).text()).toBe('笔记')
  })

  test('never run as a page, and have a limit', async () => {
    const { model } = await upload(new File(['<script>alert(1)</script>'], 'a.html'))
    // With this type a browser offers the file for saving instead of showing it as a page.
    expect((await fetched(model!.url)).headers.get('content-type')).toBe('application/octet-stream')
    // 12 << 20 is 12 × 1,048,576 = 12,582,912 bytes, which is over the limit.
    expect((await upload(new File([new Uint8Array(12 << 20)], 'a.png'))).resultCode).toBe('FILE_TOO_LARGE')
  })
})

describe('controls', () => {
  test('lose a reply after the handler ran, once', async () => {
    await world.disturb(api.Comm.SMS_SEND, { lost: true, times: 1 })
    const code = { phone: cast.free.phone, pkey: '7' }
    await expect(call(api.Comm.SMS_SEND, code)).rejects.toThrow('fetch failed')
    // The login accepts the code, so the handler had run although its reply was lost.
    expect((await call(api.Login.DO_PHONE_LOGIN, { ...code, _code_: SMS_CODE })).resultCode).toBe('SUCCESS')
    // `times: 1` is used up by now, so this reply arrives.
    expect((await call(api.Comm.SMS_SEND, code)).resultCode).toBe('SUCCESS')
  })

  test('lose a reply, and the call that its browser sends again has the first answer', async () => {
    // Builds a world of its own merely to find the id of a contest that hasn't begun; this relies
    // on the service's world having the same contests.
    const [contest] = contests(new World('contests')).filter(({ start }) => start > Date.now())
    // The id in the header tells a call sent again from a new one. The booking is a switch: a
    // second run would take it back.
    const book = (id: string) =>
      call(api.NewMock.ACTLIST_YUYUE, { actId: String(contest!.id) }, { vqtk: cast.tokens.free, 'x-request-id': id })
    const isBooked = async () =>
      (await call(api.NewMock.ACTLIST_DETAIL, { actId: String(contest!.id) }, { vqtk: cast.tokens.free })).model
        .reserved
    await world.disturb(api.NewMock.ACTLIST_YUYUE, { lost: true, times: 1 })
    await expect(book('1')).rejects.toThrow('fetch failed')
    // Same id '1': the first run booked, and this call gets its remembered answer. Had it run
    // again, the next line would find no booking.
    expect((await book('1')).resultCode).toBe('SUCCESS')
    expect(await isBooked()).toBe(true)
    await book('2')
    expect(await isBooked(), 'another tap takes the booking back').toBe(false)
  })

  test('answer another status, envelope or page, and tell what arrived', async () => {
    await world.disturb(api.ChooseTest.ALLTest, { status: 500 })
    expect((await fetch(addressOf(api.ChooseTest.ALLTest))).status).toBe(500)
    // Disturbances add up in a list, so each is cleared before the next one is set.
    await world.calm()
    await world.disturb(api.ChooseTest.ALLTest, { answer: { resultCode: 'BUSY', resultMsg: '稍后再试' } })
    expect(await call(api.ChooseTest.ALLTest)).toMatchObject({ resultCode: 'BUSY', resultMsg: '稍后再试' })
    await world.calm()
    await world.disturb(api.ChooseTest.ALLTest, { html: '<h1>Wi-Fi</h1>' })
    expect(await (await fetch(addressOf(api.ChooseTest.ALLTest))).text()).toBe('<h1>Wi-Fi</h1>')
    // Counts the calls answered with the status, the envelope and the page: disturbed ones are
    // recorded too.
    expect(await world.received(api.ChooseTest.ALLTest)).toHaveLength(3)
  })

  test('answer no web page, and exist only where they were asked for', async () => {
    // Plain `fetch`, since `worldControl` always posts and sends no origin.
    const ask = (server: string, how: RequestInit) => fetch(`${server}/@w/${world.name}/@control/received`, how)
    // Started with empty options, this service has no controls, hence the 404 in the last place
    // below.
    const plain = await startService({})
    const answers = await Promise.all([
      ask(origin, { method: 'GET' }),
      ask(origin, { method: 'OPTIONS' }),
      ask(origin, { method: 'POST', headers: { origin: 'https://shop.example' } }),
      ask(plain.origin, { method: 'POST' }),
    ])
    plain.close()
    // The order is that of the requests above. The method is checked before the origin, so the
    // OPTIONS request that a browser sends ahead already gets 405.
    expect(answers.map(({ status }) => status)).toEqual([405, 405, 403, 404])
    expect(answers.filter(({ headers }) => headers.has('access-control-allow-origin'))).toEqual([])
  })

  test('reach one world only', async () => {
    // Uses a token issued by a login, not one of the cast: those work again after a reset, as the
    // loop over all calls needs, while an issued one is forgotten.
    const { model } = await call(api.Login.DO_LOGIN, byPassword)
    const other = worldControl(origin, randomUUID())
    await other.reset()
    expect((await call(api.User.LOAD_USER_INFO, { vqtk: model.data })).resultCode).toBe('SUCCESS')
    await world.reset()
    expect((await call(api.User.LOAD_USER_INFO, { vqtk: model.data })).resultCode).toBe('SESSION_EXPIRED')
  })
})

test('pictures show what their address says as text, never as markup', async () => {
  // The title travels in the address, and an SVG can carry scripts, so the drawing has to escape
  // it.
  const answer = await fetch(addressOf(`drawn/banner.svg?title=${encodeURIComponent('<script>1</script>')}`))
  expect(answer.headers.get('content-type')).toContain('svg')
  expect(await answer.text()).not.toContain('<script')
})

test('the page reaches its services under the other name of this machine', () => {
  // Reads `base` out of the JSON that `withWire` puts before `</head>`; the sample page needs that
  // tag, or nothing would be inserted.
  const baseFor = (host: string) => /"base":"([^"]+)"/.exec(withWire('<head></head>', host))![1]
  expect(baseFor('localhost:8787')).toBe('http://127.0.0.1:8787/@w')
  expect(baseFor('127.0.0.1:8787')).toBe('http://localhost:8787/@w')
  // A host that isn't one of the two twins keeps its name, and the port stays in every case.
  expect(baseFor('192.168.1.5:8787')).toBe('http://192.168.1.5:8787/@w')
})

test('a link alone ends no account: only the button of its page does', async () => {
  const { free: vqtk } = cast.tokens
  // The link already carries both the token and `sure=Y`, so the first request differs from the
  // button's in its method and missing form.
  const address = addressOf(`dore/zhuxiao.html?sure=Y&vqtk=${vqtk}`)
  // Gives the result code, not a boolean: SUCCESS while the account lives, SESSION_EXPIRED once it
  // has ended.
  const isKnown = async () => (await call(api.User.LOAD_USER_INFO, { vqtk })).resultCode
  await fetch(address)
  expect(await isKnown()).toBe('SUCCESS')
  await fetch(address, { method: 'POST', body: new URLSearchParams({ sure: 'Y' }) })
  expect(await isKnown()).toBe('SESSION_EXPIRED')
})

test('the mobile site has a page for each class and each replay, for those who may see them', async () => {
  // Picked by name because its class is over and has two replays; the addresses below are put
  // together from its ids.
  const { courseId, id, playbackIds } = livePlans(new World('site')).find(
    ({ name }) => name === '工期怎么估：三点估算',
  )!
  // `replay` is either empty, for the class itself, or '-p' and the id of a replay.
  const read = async (replay: string, token: string) =>
    (await fetch(addressOf(`wangxiao2/stu/c${courseId}/zb${id}${replay}.html?vqtk=${token}`))).text()

  const films = await Promise.all(playbackIds.map((replay) => read(`-p${replay}`, cast.tokens.live)))
  // Takes the file's name between the last slash and '-540', so a source ending in
  // '/three-point-540…' gives 'three-point'. The order must follow `playbackIds`.
  expect(films.map((page) => /src=".*\/(.*?)-540/.exec(page)?.[1])).toEqual(['three-point', 'critical-path'])
  // An empty token gets the request to log in instead of the film.
  expect(await read(`-p${playbackIds[1]}`, '')).toContain('请先登录')
  expect(await read('', cast.tokens.live)).toContain('直播已结束')
})
