import { profile } from './profile'

export interface SimCard {
  phone: string
  /** What the carrier tells an app's service about the number. */
  openid: string
  accessToken: string
}

export interface WechatAccount {
  name: string
  note?: string
  /** The one-time code that stands for the account at the app's service. */
  code: string
}

/** Who could hold this phone. */
export interface Owners {
  sims: SimCard[]
  wechat: WechatAccount[]
}

let owners: Owners | undefined

/** The local server writes them into the page it serves; a build alone knows nobody. */
function readOwners(): Owners {
  const text = document.getElementById('kit-owners')?.textContent
  return text ? JSON.parse(text) : { sims: [], wechat: [] }
}

export const getOwners = () => (owners ??= readOwners())

/** Sets them where no server has written any, as in tests. */
export function useOwners(next: Owners) {
  owners = next
}

/** The card in the phone: the one that its profile names, else the first. */
export function getSim() {
  const { sims } = getOwners()
  return sims.find(({ phone }) => phone === profile.phone) ?? sims[0]
}
