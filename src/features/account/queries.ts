import type { Id } from '@/core/requests/calls'

declare module '@/config/link' {
  interface PageQueries {
    '/sub/my_zh/main/bindPhone/bindPhone': { openid?: string; unionid?: string }
    '/sub/my_zh/main/pwdSet/pwdSet': { secCode?: string; pkey?: Id }
    '/subView/login/main/login/login': { loginStatus?: 'register' | 'cipher' }
    '/subView/login/main/verification/verification': { openid?: string; unionid?: string }
  }
}
