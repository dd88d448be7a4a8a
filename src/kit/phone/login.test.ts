/*
 * Plays the part of the login pages: the functions under test open a layer, and the tests call the
 * handlers in its props or close it with an answer. The tick, the button listener and the way to
 * close the page are kept at module level in the login module, so they outlive a test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { useOwners } from '@/kit/frame/owner'
import { profile } from '@/kit/frame/profile'
import { layers } from '@/kit/ui/layers'
import { authorizeWechat, closeOneTapPage, isAgreementTicked, onOneTapButton, openOneTapPage, preLogin } from './login'

const sim = { phone: '13800000001', openid: 'sim-1', accessToken: 'carrier-1' }
const account = { name: '林晚晴', code: 'once' }

/** What the open page tells: the events of its component. */
const page = () => layers.at(-1)!.props as Record<'onLogin' | 'onTick' | 'onButton', (value?: unknown) => void>

beforeEach(() => {
  // Closes what the test before left open, so that each one starts without the carrier's page.
  closeOneTapPage()
  Object.assign(profile, { network: 'wifi', oneTap: true, wechat: true })
  useOwners({ sims: [sim], wechat: [account] })
})

it('logs in with the number of the phone, and leaves the page to its opener', async () => {
  const login = openOneTapPage()
  page().onTick(true)
  expect(isAgreementTicked()).toBe(true)
  page().onLogin()
  expect(await login).toEqual({ result: 'login:ok', openid: sim.openid, accessToken: sim.accessToken })
  // A login settles the promise but leaves the layer open; closing is up to the caller, and doing
  // it twice does no harm.
  expect(layers).toHaveLength(1)
  closeOneTapPage()
  closeOneTapPage()
  expect(layers).toHaveLength(0)
})

it('logs in with the number that the page shows, whatever has changed since', async () => {
  useOwners({ sims: [sim, { ...sim, phone: '13800000002', openid: 'sim-2' }], wechat: [] })
  const login = openOneTapPage()
  // The SIM is read once, when the page opens, so the tap still logs in with the first one.
  profile.phone = '13800000002'
  page().onLogin()
  expect(await login).toMatchObject({ openid: sim.openid })
  // The setup before each test doesn't reset this field.
  profile.phone = ''
})

it('reports a login that the carrier could not confirm', async () => {
  const login = openOneTapPage()
  // The network is checked at the tap, and a failure there resolves with a result instead of
  // rejecting.
  profile.network = 'none'
  page().onLogin()
  expect(await login).toMatchObject({ result: 'login:fail' })
})

it('rejects when the page is closed, and starts the next one unticked', async () => {
  const login = openOneTapPage()
  page().onTick(true)
  // Opening a second page closes the first, which rejects its promise, and sets the tick back to
  // its default.
  const next = openOneTapPage()
  await expect(login).rejects.toMatchObject({ code: 'cancel' })
  expect(isAgreementTicked()).toBe(false)
  closeOneTapPage()
  await expect(next).rejects.toMatchObject({ code: 'cancel' })
})

it('tells only the latest listener of a button', () => {
  const [before, now] = [vi.fn(), vi.fn()]
  onOneTapButton(before)
  // This page is closed without a login later on; uncaught, that rejection would surface outside
  // the test.
  openOneTapPage().catch(() => {})
  // The listener is looked up at the tap, so one set after the opening still counts.
  onOneTapButton(now)
  page().onButton({ code: '30008', provider: 'weixin' })
  expect(before).not.toHaveBeenCalled()
  expect(now).toHaveBeenCalledExactlyOnceWith({ code: '30008', provider: 'weixin' })
})

it.each([
  ['is switched off', () => (profile.oneTap = false)],
  ['has no network', () => (profile.network = 'none')],
  ['has no SIM card', () => useOwners({ sims: [], wechat: [] })],
])('offers no one-tap login when the phone %s', async (_, change) => {
  // Succeeds first, so the refusal below can only come from the change.
  await expect(preLogin()).resolves.toBeUndefined()
  change()
  await expect(preLogin()).rejects.toThrow('no one-tap login')
})

it('gives the code of the WeChat account that the learner allows', async () => {
  const allowed = authorizeWechat()
  layers[0]!.close(account)
  expect(await allowed).toEqual({ code: 'once' })
  const refused = authorizeWechat()
  // Closing without an account counts as a refusal.
  layers[0]!.close()
  await expect(refused).rejects.toMatchObject({ code: 'cancel' })
  profile.wechat = false
  await expect(authorizeWechat()).rejects.toMatchObject({ code: 'missing' })
})
