import { authorizeWechat, closeOneTapPage } from '@/kit/phone/login'
import { tellMissingApp } from '@/kit/phone/share'
import type { ActionKey } from '@/config/actionEvents'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { PasswordLogin, SmsLogin } from '../calls'
import { freeLogin, guarded, isLoginFree } from './busy'
import { onLoginResult, reportLogin, sendLogin, type LoginAnswer } from './loginAnswer'
import { buildLoginParams } from './loginParams'

const logIn = (key: ActionKey, send: () => Promise<LoginAnswer>) =>
  guarded(async () => {
    const answer = await sendLogin(send)
    if (!answer) return null
    void onLoginResult(answer)
    reportLogin(answer, key)
    return answer
  })

/** Logs in by SMS code. Gives the answer, or null when the login was dropped because another is on its way. */
export const codeLogin = (body: SmsLogin) =>
  logIn('MY_ZH_login_YZM', async () =>
    request.post(api.Login.DO_PHONE_LOGIN, await buildLoginParams({ ...body, sk: '_code_' })),
  )

export function psdLogin(body: PasswordLogin) {
  act.pageClick({ ec: 'MA', en: `登录流程1-#isLoad:${isLoginFree()}` })
  return logIn('MY_ZH_login_PWD', async () =>
    request.post(api.Login.DO_LOGIN, await buildLoginParams({ ...body, sk: 'password' })),
  )
}

/** WeChat may never answer; a second tap frees the service for the next one. */
export async function appWxLogin() {
  if (!isLoginFree()) return void setTimeout(freeLogin, 1000)
  await guarded(async () => {
    const { code } = (await authorizeWechat().catch(tellMissingApp)) ?? {}
    const answer = code && (await sendLogin(() => request.post(api.Login.APP_WX_LOGIN, { code })))
    if (answer) onWechatAnswer(answer)
  })
}

function onWechatAnswer(answer: LoginAnswer) {
  const { resultCode, resultMsg, model } = answer
  if (resultCode === 'SUCCESS' && model) {
    void onLoginResult(answer)
    reportLogin(answer, 'MY_ZH_login_WX')
  } else if (resultCode === 'TO_PHONE_LOGIN' && model) {
    const { openid = '', unionid } = model
    userCache.setPageData('Login.OPENID', openid)
    route.openAuto(link('/sub/my_zh/main/bindPhone/bindPhone', { openid, unionid }))
    closeOneTapPage()
  } else layer.info(resultMsg)
}

/** A guest's login, for the review of the app in the store. */
export async function touristLogin() {
  if (userCache.isLoginSync()) return
  const uuid = userCache.getDeviceId()
  const answer = await guarded(() => request.post(api.User.GET_TOURIST_DATA, { uuid }))
  if (answer && !userCache.isLoginSync()) await onLoginResult(answer)
}
