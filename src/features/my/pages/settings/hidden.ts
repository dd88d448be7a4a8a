import { getAppProperties } from '@/kit/phone/app'
import { config } from '@/config'
import { sqlHelper } from '@/core/database/sqlHelper'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'

const requiredClicks = 10

/** Gives what a row calls on each tap: every tenth runs the action. A pause longer than the interval starts anew. */
export function everyTenthTap(action: () => void, clickInterval = Infinity) {
  let clickCount = 0
  let lastClickTime = 0
  return () => {
    const now = performance.now()
    if (now - lastClickTime > clickInterval) clickCount = 0
    lastClickTime = now
    if (++clickCount < requiredClicks) return
    clickCount = 0
    action()
  }
}

const shownHeaders = ['anonymousId', 'clientType', 'equip_id', 'market', 'mobileAppId', 'pkg', 'v', 'wxAPPId']
const versionFields = ['appId', 'applicationId', 'channel', 'marketId', 'platformId', 'version'] as const

async function hasDownloads() {
  if (!userCache.isLoginSync()) return false
  const rows = await sqlHelper.getAllDownVideos(userCache.getUserInfo()?.id ?? 0).catch(() => null)
  return Boolean(rows?.length)
}

/** What the maker's support asks a learner to read out. The login token is not among it. */
export async function readDiagnostics(): Promise<Record<string, unknown>> {
  const headers = request.getHeader()
  const { appName, appId, version } = userCache.getAppInfo()
  const installed = await getAppProperties()
  return {
    ...Object.fromEntries(shownHeaders.map((name) => [name, headers[name]])),
    env: config.env,
    appName,
    appId,
    ...Object.fromEntries(versionFields.map((name) => [`version_${name}`, version[name]])),
    appinfo_name: installed.name,
    appinfo_version: installed.version,
    appinfo_versionCode: installed.versionCode,
    dbName: sqlHelper.getDbName(),
    dbPath: sqlHelper.getDbPath(),
    dbSize: (await hasDownloads()) ? '是' : '否',
  }
}
