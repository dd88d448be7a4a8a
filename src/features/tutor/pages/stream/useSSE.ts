import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { nativeSse, type SseOptions } from '@/kit/network/nativeSse'
import { config } from '@/config'
import { request } from '@/core/requests/request'

interface Options extends Omit<SseOptions, 'headers'> {
  /** What the check value of the usual headers covers. */
  data?: Record<string, unknown>
  appId?: string
  token?: string
  headers?: Record<string, string>
}

const nonceOf = (length: number) => Array.from({ length }, () => Math.floor(Math.random() * 36).toString(36)).join('')

function signed(appId: string) {
  const timestamp = String(Date.now())
  const nonce = nonceOf(8)
  const signature = hmac(sha256, utf8ToBytes(config.stream.signKey), utf8ToBytes(appId + timestamp + nonce))
  return { 'X-Timestamp': timestamp, 'X-Nonce': nonce, 'X-Signature': bytesToHex(signature) }
}

/** Opens a signed stream on HarmonyOS. */
export function useSSE(options: Options) {
  const { data = {}, appId = '', token } = options
  const headers = {
    ...request.getHeader('application/json;charset=UTF-8', data),
    ...(token && { token }),
    ...signed(appId),
    ...options.headers,
  }
  const pairs = Object.entries(headers).map(([name, value]) => `${name}=${value}`)
  return nativeSse.create({ ...options, headers: pairs.join('|') })
}
