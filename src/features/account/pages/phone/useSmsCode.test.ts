import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { messages } from '@/kit/ui/dialogs'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useSmsCode } from './useSmsCode'

const phone = '13800000001'
const send = vi.spyOn(request, 'post')

const answer = (resultCode: string, resultMsg = '') =>
  send.mockResolvedValueOnce({ resultCode, resultMsg, model: null, extraDataMap: {} })

const open = ({ runsOn = false } = {}) => usedInPage(() => useSmsCode({ path: api.Comm.SMS_SEND, sk: 'phone', runsOn }))

beforeEach(() => {
  vi.useFakeTimers()
  send.mockReset()
})

it('counts down from 60, and then sends another code', async () => {
  const { used: sms } = open()
  answer('SUCCESS')
  await sms.send(phone)
  const { pkey } = sms
  const first = pkey.value
  expect(sms.label.value).toBe('60s后重发')

  vi.advanceTimersByTime(59_000)
  expect(sms.label.value).toBe('1s后重发')
  await sms.send(phone)
  expect(send).toHaveBeenCalledOnce()

  vi.advanceTimersByTime(1000)
  expect(sms.label.value).toBe('重新发送')
  answer('SUCCESS')
  await sms.send(phone)
  expect(pkey.value).toBeGreaterThan(Number(first))
  expect(sms.label.value).toBe('60s后重发')
})

it('goes on with the former code, which may come late, when another one is refused', async () => {
  const { used: sms } = open()
  answer('SUCCESS')
  await sms.send(phone)
  const former = sms.pkey.value
  vi.advanceTimersByTime(60_000)
  answer('BUSY')
  await sms.send(phone)
  expect(sms.pkey.value).toBe(former)
})

it('sends nothing to a wrong number, and can be tapped again after a refusal', async () => {
  const { used: sms } = open()
  await sms.send('10800000001')
  expect(send).not.toHaveBeenCalled()
  expect(messages.toast?.title).toBe('手机号格式不正确')

  answer('fails', '当前网络不可用，请检查网络设置')
  await sms.send(phone)
  expect(messages).toMatchObject({ loading: null, toast: { title: '当前网络不可用，请检查网络设置' } })
  expect(sms.label.value).toBe('获取验证码')
})

it.each([
  ['waits for a hidden page', { runsOn: false, hiddenAt: 45, after: '44s后重发' }],
  ['is over when the page was hidden in its last second', { runsOn: false, hiddenAt: 1, after: '重新发送' }],
  ['runs on where the page wants it to', { runsOn: true, hiddenAt: 45, after: '35s后重发' }],
])('%s', async (_, { runsOn, hiddenAt, after }) => {
  const { used: sms, turn } = open({ runsOn })
  answer('SUCCESS')
  await sms.send(phone)
  vi.advanceTimersByTime((60 - hiddenAt) * 1000)
  turn(false)
  vi.advanceTimersByTime(10_000)
  turn(true)
  await flushPromises()
  expect(sms.label.value).toBe(after)
})
