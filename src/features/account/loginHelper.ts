import { authorizeWechat, onOneTapButton } from '@/kit/phone/login'
import { appConfigService } from '@/core/edition/appConfigService'
import {
  getThreeClassify,
  hasEditTikuResClassify,
  isNuvraNewSubject,
  setExamCache,
  syncNuvraSubjects,
} from './login/bankClasses'
import { openLoginFor, quitLoginModule } from './login/loginPages'
import { appOneTapLogin, appPreLogin, initiatePageLogin, loginCallback } from './login/oneTap'
import { appWxLogin, codeLogin, psdLogin } from './login/signIn'
import { findEdit, getAuditStatus, loginScan, loginScanEnter, resetPsd, saveUserInfo } from './login/upkeep'
import { adoptToken, getUserInfo, loadUserAuth, refreshLearner } from './login/userInfo'

/** A phone can't ask WeChat for the number, as a mini program does: the learner types it. */
const wxGetPhoneNumber = () => openLoginFor('code')

/** The app's one login service: how learners log in, and what their account needs afterwards. */
export const loginHelper = {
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

  adoptToken,
  getUserInfo,
  loadUserAuth,
  refreshLearner,
  getThreeClassify,
  setExamCache,
  hasEditTikuResClassify,
  isNuvraNewSubject,
  syncNuvraSubjects,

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
