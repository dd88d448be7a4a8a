import { getCurrentPages } from '@/kit/pages/stack'
import { getIDFA, getOAID, getNetworkType as askNetworkType, getVendor } from '@/kit/phone/device'
import { pageEventTable, type PageEvents } from '@/config/pageEvents'
import { userCache } from '@/core/storage/userCache'
import { randomText } from './randomText'

/** What every analytics event tells of the page it happened on. */
export interface PageParams {
  pt: string
  url: string
  pc: string
  en: string
  ec: string
  rurl: string
  [field: string]: unknown
}

/** The route of the n-th page from the top of the stack. */
export const getNextPage = (n = 1): string => getCurrentPages().at(-n)?.route ?? ''

export const getPageConfig = (route: string): PageEvents => pageEventTable[route] ?? {}

export function getPageParames(pageCode: string, fields: Record<string, unknown> = {}): PageParams {
  const page = getPageConfig(pageCode)
  const ec = String(fields['ec'] ?? '')
  return {
    pt: page.TITLE ?? '',
    url: getNextPage(1),
    pc: pageCode,
    en: page.clicks?.[ec] ?? '',
    ec,
    rurl: getNextPage(2),
    ...fields,
  }
}

export function getClientType(): 'IOSIpad' | 'IOS' | 'Android' {
  const { platform, deviceType } = userCache.getSystemInfo(false)
  if (platform !== 'ios') return 'Android'
  return deviceType === 'pad' ? 'IOSIpad' : 'IOS'
}

/** The promotion code of learners who came without one. */
export const getOwnFcode = () => (userCache.getSystemInfo().isIos ? '_h93' : '_h59')

export function getCid(): string {
  const known = userCache.getStorageSync('Act.ACT_CID')
  if (known) return known
  const id = Date.now() + randomText(6)
  userCache.setStorageSync('Act.ACT_CID', id)
  return id
}

/** These makers' phones never give the id, and asking them takes long. */
const silentVendors = ['HONOR', 'samsung']

export async function getOaid(): Promise<string> {
  const known = userCache.getStorageSync('Act.ACT_OAID')
  return known || (silentVendors.includes(getVendor()) ? '' : learn('Act.ACT_OAID', getOAID))
}

export async function getIdfa(): Promise<string> {
  return userCache.getStorageSync('Act.ACT_IDFA') || learn('Act.ACT_IDFA', getIDFA)
}

export const getOid = async (): Promise<string> => ''

/** Learned once per launch. */
export async function getNetworkType(): Promise<string> {
  const known = userCache.getPageData('Act.NETWORK_TYPE')
  if (known) return known
  const type = await askNetworkType().catch(() => '')
  if (type) userCache.setPageData('Act.NETWORK_TYPE', type)
  return type
}

async function learn(key: 'Act.ACT_OAID' | 'Act.ACT_IDFA', ask: () => Promise<string>): Promise<string> {
  const id = await ask().catch(() => '')
  if (id) userCache.setStorageSync(key, id)
  return id
}
