import type { api } from '@/config/api'
import type { Call } from './calls'

type Comm = typeof api.Comm

declare module './calls' {
  interface Calls {
    [api.Comm.SET_ANONYMOUS_USER]: Call<{ deviceId: string; market: string; isAddHead: boolean }, { data: string }>
  }
}
