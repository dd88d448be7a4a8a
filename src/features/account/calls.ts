import type { api } from '@/config/api'

interface IsNew {
  isReg: 'Y' | 'N'
}

interface Token {
  data: string
}

/** `pkey` ties a code to the moment when it was requested. */
interface SmsCode {
  phone: string
  _code_: string
  pkey: string | number
}

declare module '@/core/calls' {
  interface Calls {
    [api.Comm.SMS_SEND]: Call<Omit<SmsCode, '_code_'>, null>
    [api.Login.DO_PHONE_LOGIN]: Call<
      SmsCode & {
        /** Registers a cancelled number again. */
        continueReg?: 'Y' | 'N'
        /** Binds the WeChat account that has just logged in. */
        wxOpenId?: string
        unionId?: string
        wxReplace?: 'Y'
      },
      Token,
      IsNew
    >
    [api.Login.DO_LOGIN]: Call<{ loginName: string; password: string }, Token, IsNew>
    [api.Login.APP_WX_LOGIN]: Call<{ code: string }, Token | { openid: string; unionid: string }, IsNew>
  }
}
