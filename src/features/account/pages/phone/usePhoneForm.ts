import { ref } from 'vue'
import type { api } from '@/config/api'
import { useIsNewerPage } from '@/core/edition/generations'
import { accountRules, codeRules, phoneRules, type Rule } from '../../useFormCheck'
import { useSmsCode } from './useSmsCode'

/**
 * A phone number and the SMS code that proves it, as all pages ask for them on which a learner logs in. The newer ones
 * leave the finer checks to the service.
 */
export function usePhoneForm(path: typeof api.Comm.SMS_SEND | typeof api.Login.FINDPWD_SEND, sk: 'phone' | 'pkey') {
  const isNewer = useIsNewerPage()
  const phone = ref('')
  const code = ref('')
  const sms = useSmsCode({ path, sk })

  const rules = (): Rule[] =>
    isNewer
      ? [...accountRules(phone.value), [code.value !== '', '请输入验证码']]
      : [...phoneRules(phone.value, '请输入手机号码'), ...codeRules(code.value)]

  return { phone, code, sms, rules, body: () => ({ phone: phone.value, _code_: code.value, pkey: sms.pkey.value }) }
}
