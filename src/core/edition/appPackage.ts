import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { readFile } from '@/kit/data/files'
import { download, type DownloadProgress } from '@/kit/network/http'
import { restart } from '@/kit/phone/app'
import { install } from '@/kit/phone/install'
import { hideLoading, showLoading } from '@/kit/ui/dialogs'
import { isOwnAddress } from '@/core/navigation/address'
import { userCache } from '@/core/storage/userCache'
import type { NewestPatch } from './appConfigService'

/**
 * Fetches a package of the app and gives its file. Rejects unless it comes from a host of ours and is, byte for byte,
 * the one whose digest the configuration service named: what is installed runs with all rights of the app.
 */
export async function fetchPackage(url: string, digest = '', onProgress?: (progress: DownloadProgress) => void) {
  if (!isOwnAddress(url)) throw new Error('The package lies on a host that is not ours')
  const { statusCode, tempFilePath } = await download({ url }, onProgress)
  if (statusCode !== 200) throw new Error(`The package answered ${statusCode}`)
  const file = await readFile(tempFilePath)
  const found = bytesToHex(sha256(new Uint8Array(await file.arrayBuffer())))
  if (found !== digest.toLowerCase()) throw new Error('The package is not the one that was announced')
  return tempFilePath
}

/**
 * Brings the app's own files up to date, without a word when that fails: the app goes on as it is. A forced patch takes
 * effect at once, any other when the learner next comes back to a tab of the app.
 */
export async function installPatch({ newPatchUrl, newPatchForcedUpdate, digest }: NewestPatch) {
  const force = newPatchForcedUpdate === 'Y'
  if (force) showLoading({ title: '加载中,请稍候', mask: true })
  try {
    await install(await fetchPackage(newPatchUrl, digest), { force })
    if (force) await restart()
    else userCache.setHotCache(false)
  } catch (error) {
    console.warn('The patch was not installed', error)
  } finally {
    if (force) hideLoading()
  }
}
