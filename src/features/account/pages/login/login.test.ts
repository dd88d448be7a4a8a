import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { mountPage, usedInPage } from '@/kit/pages/mountPage'
import { messages } from '@/kit/ui/dialogs'
import * as navigation from '@/core/navigation/goBack'
import { loginHelper } from '../../loginHelper'
import { passwordFormat } from '../../useFormCheck'
import BindPhone from '../BindPhone.vue'
import SetPassword from '../SetPassword.vue'
import { useLogin, type Way } from './useLogin'

const newer = 'subView/login/main/login/login'
const older = 'sub/my_zh/main/loginSms/loginSms'

const codeLogin = vi.spyOn(loginHelper, 'codeLogin')
const goBack = vi.spyOn(navigation, 'goBack')

beforeEach(() => {
  setActivePinia(createPinia())
  codeLogin.mockReset().mockResolvedValue(null)
  goBack.mockReset()
})

function open(path: string, way: Way = 'register') {
  const { used: login } = usedInPage(() => useLogin(way), path)
  login.isAgreed.value = true
  return login
}

describe('what a login page says is missing', () => {
  const phone = '13800000001'
  it.each([
    [newer, 'register', { phone: '' }, '请输入账号'],
    [newer, 'register', { phone: '12' }, '账号格式错误'],
    [newer, 'register', { phone: '123' }, '请输入验证码'],
    [older, 'register', { phone: '' }, '请输入手机号码'],
    [older, 'register', { phone: '10800000001' }, '手机号格式不正确'],
    [older, 'register', { phone }, '请填写短信验证码'],
    [older, 'register', { phone, code: '12345' }, '验证码格式不正确'],
    [newer, 'cipher', { phone: 'wanqing' }, '请输入密码'],
    [newer, 'cipher', { phone: 'wanqing', password: 'abcde' }, passwordFormat],
  ] as const)('%s, %s: %o', (path, way, typed, message) => {
    const login = open(path, way)
    for (const [field, text] of Object.entries(typed)) login[field as 'phone' | 'code' | 'password'].value = text
    login.logIn()
    expect(messages.toast?.title).toBe(message)
    expect(login.isComplete.value).toBe(false)
    expect(codeLogin).not.toHaveBeenCalled()
  })
})

it('registers a cancelled number again only right after the question', async () => {
  const login = open(newer)
  Object.assign(login.phone, { value: '13800000003' })
  login.code.value = '246810'
  const refusals = ['CANCEL_ACCOUNT', 'fails', 'fails']
  for (const resultCode of refusals) {
    codeLogin.mockResolvedValueOnce({ resultCode, resultMsg: '', model: null })
    login.logIn()
    await flushPromises()
    expect(login.isCancelled.value).toBe(resultCode === 'CANCEL_ACCOUNT')
  }
  expect(codeLogin.mock.calls.map(([body]) => body.continueReg)).toEqual([undefined, 'Y', undefined])
})

it.each<[string, Component, string]>([
  ['a WeChat account', BindPhone, 'sub/my_zh/main/bindPhone/bindPhone?unionid=u1'],
  ['a security code', SetPassword, 'sub/my_zh/main/pwdSet/pwdSet?pkey=1'],
])('goes back at once without %s', (_, page, path) => {
  mountPage(page, path)
  expect(goBack).toHaveBeenCalledOnce()
})
