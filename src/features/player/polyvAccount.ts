import { polyvVod } from '@/kit/video/players'
import { config } from '@/config'
import { aesDecrypt } from '@/core/requests/crypto'

/** Nothing for a group that the edition lacks. */
function deciphered<Group extends Record<string, string>>(group: Group) {
  if (!config.polyvSetKey || !Object.values(group).every(Boolean)) return
  const entries = Object.entries(group).map(([name, cipher]) => [name, aesDecrypt(cipher, config.polyvSetKey)])
  return Object.fromEntries(entries) as Group
}

/** The partner school's courses play under its sub-account, all others under the main one. */
export function setPolyvAccount(outFrom: string) {
  if (outFrom === 'yk') {
    const account = deciphered(config.polyvSubSet)
    if (account) polyvVod.setSubAccountConfig(account)
  } else {
    const account = deciphered(config.polyvSet)
    if (account) polyvVod.setToken(account)
  }
}
