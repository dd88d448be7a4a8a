import { parseUrl } from '@/kit/base/url'
import { usePage } from '@/kit/pages/page'
import { decodeText, withoutKeys } from '@/kit/pages/query'
import { config, ownHosts } from '@/config'
import type { PageQueries } from '@/config/link'

const ownOrigins = new Set(ownHosts.map((host) => new URL(host).origin))

/** What proves who the learner is, under the names that links give it. */
export const secretKeys = [config.token, 'vqtkdev', 'token', 'secCode', 'openid', 'unionid']

/** Puts the host in for its key: "-host/nlive/class" begins with the key "host". Other paths come back unchanged. */
export function getHost(path: string): string {
  if (!path?.startsWith('-')) return path
  const [segment = ''] = path.split('/', 1)
  const hosts: Record<string, string> = config.hosts
  return (hosts[segment.slice(1)] ?? '') + path.slice(segment.length)
}

/** Writes values as they are, unlike `withQuery`: these are encoded already. */
export function setUrlParam(address: string, params: object) {
  const pairs = Object.entries(params).map(([key, value]) => `${key}=${value}`)
  return `${address}${address.includes('?') ? '&' : '?'}${pairs.join('&')}`
}

export const decodeQuery = (query: Record<string, string>): Record<string, string> =>
  Object.fromEntries(Object.entries(query).map(([key, value]) => [key, decodeText(value)]))

/** What the page at this path was opened with. All of it is text, and outside links may leave out anything. */
export const readQuery = <Path extends keyof PageQueries>(query: Record<string, string>) =>
  decodeQuery(query) as { [Key in keyof PageQueries[Path]]?: string }

/** For a page that reads it as it is set up. */
export const usePageQuery = <Path extends keyof PageQueries>() => readQuery<Path>(usePage().page.query)

/** A query that came as one encoded text, as outside links carry it. */
export function parseSceneParams(text: string): Record<string, string> {
  const pairs = decodeText(text)
    .split('&')
    .map((pair) => pair.split('='))
  return Object.fromEntries(pairs.flatMap(([key, value]) => (key && value ? [[key, value]] : [])))
}

/** The address without the login token and its like, also where it carries another address as a value. */
export const withoutToken = (address: string) => withoutKeys(address, secretKeys)

const ourKeys = secretKeys.filter((key) => key !== 'token')

/** For links that lead elsewhere, where a `token` is their own. */
export const withoutLogin = (address: string) => withoutKeys(address, ourKeys)

/** Whether an address lies on one of our hosts. Only those may learn the login token. */
export const isOwnAddress = (address: string) => ownOrigins.has(parseUrl(address)?.origin ?? '')

const ownMiniPrograms = [config.mainMiniProgram, ...config.siblingMiniPrograms].map(({ id }) => id)

export const isOwnMiniProgram = (id = '') => ownMiniPrograms.includes(id)
