import { ref } from 'vue'
import { api } from '@/config/api'
import { useIsNewerPage } from '@/core/edition/generations'
import { test } from '@/core/formats/inputChecks'
import { loginHelper } from '../../loginHelper'
import { passwordFormat, useFormCheck, type Rule } from '../../useFormCheck'
import { usePhoneForm } from './usePhoneForm'

/** A code sent to the phone leads to the page that sets a new password. The newer page asks for that one already. */
export function useFindPassword() {
  const isNewer = useIsNewerPage()
  const { phone, code, sms, rules, body } = usePhoneForm(api.Login.FINDPWD_SEND, 'pkey')
  const password = ref('')

  const passwordRules = (): Rule[] => [
    [password.value !== '', '请输入密码'],
    [test.isPassword(password.value), passwordFormat],
  ]
  const { isComplete, check } = useFormCheck(() => (isNewer ? [...rules(), ...passwordRules()] : rules()))

  function goOn() {
    if (check()) void loginHelper.findEdit({ ...body(), ...(isNewer && { password: password.value }) })
  }

  return { isNewer, phone, code, sms, password, isComplete, goOn }
}
