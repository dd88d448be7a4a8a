import type { api } from '@/config/api'
import type { VipInfo } from '@/core/storage/learner'

export interface CoinConfig {
  /** The mall is open. */
  coinSystemSwitch: boolean
  marketName: string
  coinName: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewCoin.CONFIGINFO]: Call<Nothing, CoinConfig>
    [api.NewCoin.ACCOUNTINFO]: Call<Nothing, VipInfo>
  }
}
