import { onScopeDispose } from 'vue'
import { on } from '@/kit/base/bus'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useIsNewerPage } from '@/core/edition/generations'
import { readQuery } from '@/core/navigation/address'
import { goBack } from '@/core/navigation/goBack'
import { userCache } from '@/core/storage/userCache'
import { loginHelper } from '../../loginHelper'
import { useFormCheck } from '../../useFormCheck'
import { useAgreement } from '../login/useAgreement'
import { usePhoneForm } from './usePhoneForm'

/** Gives a WeChat account its phone number, which logs its learner in. */
export function useBindPhone() {
  const isNewer = useIsNewerPage()
  const { phone, code, sms, rules, body } = usePhoneForm(api.Comm.SMS_SEND, 'pkey')
  const { isAgreed, isAsking, rule } = useAgreement()
  const { isComplete, check } = useFormCheck(() => (isNewer ? rules() : [rule(), ...rules()]))
  const account = { wxOpenId: '', unionId: '', wxReplace: 'Y' as const }

  onLoad((query) => {
    const { openid = '', unionid = '' } = readQuery<'/subView/login/main/verification/verification'>(query)
    // A stranger's link would bind the stranger's account.
    if (!openid || openid !== userCache.getPageData('Login.OPENID')) return goBack()
    Object.assign(account, { wxOpenId: openid, unionId: unionid })
  })

  // A new learner is greeted on the login page below.
  onScopeDispose(on('showNewUserPop', goBack))

  function bind() {
    if (check()) void loginHelper.codeLogin({ ...body(), ...account })
  }

  return { isNewer, phone, code, sms, isAgreed, isAsking, isComplete, bind }
}
