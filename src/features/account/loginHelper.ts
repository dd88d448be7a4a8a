import { authorizeWechat, onOneTapButton } from '@/kit/login'
import { appConfigService } from '@/core/appConfigService'
import * as bankClasses from './login/bankClasses'
import { openLoginFor, quitLoginModule } from './login/loginPages'
import { appOneTapLogin, appPreLogin, initiatePageLogin, loginCallback } from './login/oneTap'
import { appWxLogin, codeLogin, psdLogin } from './login/signIn'
import * as upkeep from './login/upkeep'
import { adoptToken, getUserInfo, loadUserAuth } from './login/userInfo'

/** A phone can't ask WeChat for the number, as a mini program does: the learner types it. */
const wxGetPhoneNumber = () => openLoginFor('code')

/** The app's one login service: how learners log in, and what their account needs afterwards. */
export const loginHelper = {
  // Logging in
  initiatePageLogin,
  codeLogin,
  psdLogin,
  appPreLogin,
  appOneTapLogin,
  appWxLogin,
  appWxLoginAuth: authorizeWechat,
  wxGetPhoneNumber,
  wxGetPhoneNumberNew: wxGetPhoneNumber,
  loginCallback,
  quitLoginModule,

  // The learner
  adoptToken,
  getUserInfo,
  loadUserAuth,
  ...bankClasses,

  // The account
  ...upkeep,
  /** The learner applies for it on a page of the services. */
  cancleAccount: () => void appConfigService.toProtocol('LOGOUT'),
}

onOneTapButton(loginCallback)
