/** The login record. Right after a login it holds the token alone. */
export interface UserInfo {
  token: string
  id?: number
  nickName?: string
  /** The name in live classes. */
  chatName?: string
  showName?: string
  phone?: string
  headImg?: string
  anonymousId?: string
  sex?: 'M' | 'F' | 'U'
  sexName?: string
  parentAreaName?: string
  areaName?: string
  qq?: string
  weixin?: string
  email?: string
  /** The balance of the maker's coins, in hundredths and as it is shown. */
  lanYueBi?: number
  lanYueBiYuanStr?: string
}

export type UserLevel = 'L0' | 'L1' | 'L2'

export interface UserAuth {
  value: UserLevel
  name: string
}

/** The coin account and the member level. */
export interface VipInfo {
  uid: number
  showName: string
  headImg: string
  /** How far the learner has come towards the next level. */
  currentAmount: number
  nextLevelAmount: number
  nextLevelTip: string
  orderCount: number
  balanceCoin: number
  balanceCoinDisplay: string
  expiringSoonCoin: number
  expiringSoonCoinDisplay: string
  levelName: string
  levelCode: 'VIP0' | 'VIP1' | 'VIP2' | 'VIP3' | 'VIP4' | 'VIP5'
}
