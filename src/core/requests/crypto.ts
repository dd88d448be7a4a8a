import { ecb } from '@noble/ciphers/aes.js'
import { md5 as digest } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'

const utf8 = (text: string) => new TextEncoder().encode(text)

const toBase64 = (bytes: Uint8Array) => btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))

/** `Uint8Array.from` would take ten times as long, which shows with the sheet of a long error book. */
function fromBase64(text: string) {
  const letters = atob(text)
  return new Uint8Array(letters.length).map((_, at) => letters.charCodeAt(at))
}

/** The services' way to encipher text. The key is 16, 24 or 32 letters long. */
export const aesEncrypt = (text: string, key: string) => toBase64(ecb(utf8(key)).encrypt(utf8(text)))

/** Throws when the key is wrong or the text damaged. */
export const aesDecrypt = (cipher: string, key: string) =>
  new TextDecoder('utf-8', { fatal: true }).decode(ecb(utf8(key)).decrypt(fromBase64(cipher)))

export const md5 = (text: string) => bytesToHex(digest(utf8(text)))
