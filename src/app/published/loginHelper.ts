/*
 * Merges the login helper with one-tap login and the functions for question-bank classes.
 * `wxGetPhoneNumberNew` is a second name for the helper's `wxGetPhoneNumber`, read once when the
 * module loads.
 */
import { authorizeWechat } from '@/kit/phone/login'
import {
  getThreeClassify,
  hasEditTikuResClassify,
  isNuvraNewSubject,
  setExamCache,
  syncNuvraSubjects,
} from '@/features/account/login/bankClasses'
import { appOneTapLogin, loginCallback } from '@/features/account/login/oneTap'
import { loginHelper as ours } from '@/features/account/loginHelper'

export const loginHelper = {
  ...ours,
  appOneTapLogin,
  appWxLoginAuth: authorizeWechat,
  wxGetPhoneNumberNew: ours.wxGetPhoneNumber,
  loginCallback,
  getThreeClassify,
  setExamCache,
  hasEditTikuResClassify,
  isNuvraNewSubject,
  syncNuvraSubjects,
}
