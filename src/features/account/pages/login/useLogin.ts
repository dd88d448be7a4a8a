import { ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '../../loginHelper'
import { accountRules, passwordRules, useFormCheck } from '../../useFormCheck'
import { usePhoneForm } from '../phone/usePhoneForm'
import { useAgreement } from './useAgreement'

/** By SMS code, which also registers, by password, or with this phone's own number. */
export type Way = 'register' | 'cipher' | 'local'

/** The logic of all login pages. */
export function useLogin(first: Way) {
  const way = ref(first)
  const { phone, code, sms, rules, body } = usePhoneForm(api.Comm.SMS_SEND, 'phone')
  const password = ref('')
  const { isAgreed, isAsking, rule, ifAgreed } = useAgreement()
  /** Asks whether to register a cancelled number again. */
  const isCancelled = ref(false)

  const { isComplete, check } = useFormCheck(() => [
    rule(),
    ...(way.value === 'cipher' ? [...accountRules(phone.value), ...passwordRules(password.value)] : rules()),
  ])

  // After a restart between the login and the way back.
  onLoad(() => {
    if (userCache.isLoginSync()) loginHelper.quitLoginModule(0)
  })

  function logIn() {
    if (!check()) return
    if (way.value === 'cipher') void loginHelper.psdLogin({ loginName: phone.value, password: password.value })
    else void logInByCode()
  }

  async function logInByCode() {
    const isAgain = userCache.getPageData('Login.CONTINUEREG') === 'Y'
    const answer = await loginHelper.codeLogin({ ...body(), ...(isAgain && { continueReg: 'Y' }) })
    if (!answer) return
    isCancelled.value = answer.resultCode === 'CANCEL_ACCOUNT'
    userCache.setPageData('Login.CONTINUEREG', isCancelled.value ? 'Y' : '')
  }

  return {
    way,
    phone,
    password,
    code,
    sms,
    isAgreed,
    isAsking,
    isCancelled,
    isComplete,
    logIn,
    logInByNumber: () => ifAgreed(loginHelper.wxGetPhoneNumber),
    logInByWechat: () => ifAgreed(() => void loginHelper.appWxLogin()),
  }
}
