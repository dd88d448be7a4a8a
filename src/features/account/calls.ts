import type { api, apiExtra } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'
import type { UserInfo } from '@/core/storage/learner'

interface IsNew {
  /** "Y" when the login has made the account. */
  isReg: YesNo
}

interface Token {
  data: string
}

interface SmsRequest {
  phone: string
  /** When the code was requested, in milliseconds; it ties all that follows to this code. */
  pkey: string | number
}

interface SmsCode extends SmsRequest {
  _code_: string
}

interface ReRegistration {
  /** Registers a cancelled number again. */
  continueReg?: 'Y'
}

export interface SmsLogin extends SmsCode, ReRegistration {
  /** These three bind the WeChat account that has no number yet. */
  wxOpenId?: string
  unionId?: string
  wxReplace?: 'Y'
}

export interface PasswordLogin {
  /** The phone number or the name of the account. */
  loginName: string
  password: string
}

export interface OneTapLogin extends ReRegistration {
  pkey: number
  openId: string
  accessToken: string
  appId: string
}

/** WeChat's names for a learner. */
export interface WechatIdentity {
  openid: string
  unionid: string
}

/** What a learner may change of the own profile. */
export type Profile = Partial<Pick<UserInfo, 'nickName' | 'sex' | 'headImg' | 'qq' | 'weixin' | 'email'>>

export interface PasswordRecovery extends SmsCode {
  password?: string
}

export interface NewPassword {
  secCode: string
  pkey: string
  password: string
}

/** One entry of a dictionary, such as a degree. */
export interface DictEntry {
  id: number
  name: string
}

/** Provinces have codes of two digits, their cities of four, the districts of six. */
export interface Area {
  code: string
  name: string
}

export interface SchoolSubjectRecord {
  id: number | string
  name?: string
  subjectPath?: string
  isSchool?: boolean | string
  initial?: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** Whether the account has a WeChat account. */
    [api.Login.USER_HAS_BIND]: Call<Nothing, YesNo>
    // Logging in. The groups Login and NewLogin name the same services.
    [api.Comm.SMS_SEND]: Call<SmsRequest, null>
    [api.Login.DO_PHONE_LOGIN]: Call<SmsLogin, Token, IsNew>
    [api.Login.DO_LOGIN]: Call<PasswordLogin, Token, IsNew>
    [api.Login.ONE_TAP_LOGIN]: Call<OneTapLogin, Token, IsNew>
    /** With "TO_PHONE_LOGIN" the model names the WeChat account, which has no number yet. */
    [api.Login.APP_WX_LOGIN]: Call<{ code: string }, Token | WechatIdentity, IsNew>
    [api.User.GET_TOURIST_DATA]: Call<{ uuid: string }, Token, IsNew>
    [api.User.ADDSTYDUDAY]: Call<Nothing, null>

    // A forgotten password: the code earns a security code, which is good for one new password.
    [api.Login.FINDPWD_SEND]: Call<SmsRequest, null>
    [api.Login.FINDPWD_EDIT]: Call<PasswordRecovery, { data: string }>
    [api.Login.RESET_PWD]: Call<NewPassword, null>

    // Another phone number: the old one earns a token, which is good for one change.
    [api.User.SEND]: Call<SmsRequest, null>
    [api.User.VERIFY_OLD_PHONE]: Call<SmsCode, { securityToken: string }>
    [api.User.CHANGE_PHONE]: Call<SmsCode & { securityToken: string }, null>

    // Signing in to the web site with the code that it shows.
    [api.User.LOGIN_SCAN]: Call<{ code: string }, null>
    [api.User.LOGIN_ENTER]: Call<{ code: string; token: string }, null>

    // The profile
    [api.User.SAVE_USER_INFO]: Call<Profile, { data: boolean }>
    [api.User.HEAD_IMG_LIST]: Call<Nothing, string[]>
    [api.User.LOAD_BY_DICT_TYPE]: Call<{ includeAll: 0; dictType: string }, DictEntry[]>
    /** "0" is the parent of the provinces. */
    [api.User.LOAD_BY_PARENT_CODE]: Call<{ includeAll: 0; parentCode: string }, Area[]>
    /** Without a phone the stored one stays. */
    [api.User.SAVE_RECV_ADDR]: Call<
      { areaCode: string; receiver: string; phone?: string; addr: string },
      { data: boolean }
    >

    // What new learners get
    /** "Y" while there is a gift for the exam. */
    [api.User.NEWACT]: Call<{ classifyId: string }, { data: YesNo }>
    /** The picture of an adviser's QR code. */
    [api.NewCourse.LINK_ME]: Call<{ classifyId: string }, { data: string }>

    // The subjects that a learner studies of an exam with schools
    [apiExtra.UserSubject.MY_SUBJECTS]: Call<{ examSubjectPath: string }, (number | string)[]>
    [apiExtra.UserSubject.CHILDREN]: Call<{ examSubjectPath: string }, SchoolSubjectRecord[]>
    [apiExtra.UserSubject.SAVE_MY_SUBJECTS]: Call<{ examSubjectPath: string; subjectSchoolIds: string }, null>
  }
}
