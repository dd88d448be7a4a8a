import { onOneTapButton } from '@/kit/phone/login'
import { appConfigService } from '@/core/edition/appConfigService'
import { userCache } from '@/core/storage/userCache'
import { takeToken } from './login/loginAnswer'
import { openLoginFor, quitLoginModule } from './login/loginPages'
import { appPreLogin, initiatePageLogin, loginCallback } from './login/oneTap'
import { appWxLogin, codeLogin, psdLogin } from './login/signIn'
import { findEdit, getAuditStatus, loginScan, loginScanEnter, resetPsd, saveUserInfo } from './login/upkeep'
import { changeUserInfo, getUserInfo, loadUserAuth, refreshLearner } from './login/userInfo'
import { getHasBind, getWxCode } from './login/wechat'

/**
 * A phone can't ask WeChat for the number, as a mini program does: the learner types it. Who is logged in already has
 * come to bind WeChat, which its login does.
 */
const wxGetPhoneNumber = () => (userCache.isLoginSync() ? appWxLogin() : openLoginFor('code'))

/** The app's one login service: how learners log in, and what their account needs afterwards. */
export const loginHelper = {
  initiatePageLogin,
  codeLogin,
  psdLogin,
  appPreLogin,
  appWxLogin,
  wxGetPhoneNumber,
  getWxCode,
  getHasBind,
  quitLoginModule,

  adoptToken: takeToken,
  changeUserInfo,
  getUserInfo,
  loadUserAuth,
  refreshLearner,

  getAuditStatus,
  findEdit,
  resetPsd,
  saveUserInfo,
  loginScan,
  loginScanEnter,
  /** The learner applies for it on a page of the services. */
  cancleAccount: () => void appConfigService.toProtocol('LOGOUT'),
}

onOneTapButton(loginCallback)
