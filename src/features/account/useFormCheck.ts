import { computed } from 'vue'
import { test } from '@/core/formats/inputChecks'
import { layer } from '@/core/messages/layer'

/** What must hold, and what follows when it doesn't: a message to the learner, or something else to show. */
export type Rule = readonly [holds: boolean, otherwise: string | (() => void)]

/** Checks a form while the learner types, for the look of its button, and again with messages when that is tapped. */
export function useFormCheck(rules: () => Rule[]) {
  const broken = computed(() => rules().find(([holds]) => !holds))
  const isComplete = computed(() => !broken.value)

  /** Tells the learner of the first fault. */
  function check() {
    const otherwise = broken.value?.[1]
    if (typeof otherwise === 'string') layer.info(otherwise)
    else otherwise?.()
    return isComplete.value
  }

  return { isComplete, check }
}

export const passwordFormat = '密码格式错误，密码必须是6-16位，并且包含大写字母、小写字母、数字'

export const accountRules = (account: string): Rule[] => [
  [account !== '', '请输入账号'],
  [test.isAccount(account), '账号格式错误'],
]

/** A password that exists is only measured: older ones follow other rules. */
export const passwordRules = (password: string): Rule[] => [
  [password !== '', '请输入密码'],
  [test.isPsd(password), passwordFormat],
]

export const phoneRules = (phone: string, missing = '请输入手机号'): Rule[] => [
  [phone !== '', missing],
  [test.isMobile(phone), '手机号格式不正确'],
]

export const recipientRules = ({ addr, receiver }: { addr: string; receiver: string }): Rule[] => [
  [addr !== '', '请输入详细地址'],
  [receiver !== '', '请输入联系人'],
]

export const codeRules = (code: string): Rule[] => [
  [code !== '', '请填写短信验证码'],
  [test.isSmsCode(code), '验证码格式不正确'],
]
