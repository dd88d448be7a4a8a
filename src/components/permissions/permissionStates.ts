import { checkPermission, getAuthorizations, openAppSettings, type PermissionState } from '@/kit/phone/permissions'
import { userCache } from '@/core/storage/userCache'

/** A permission under the names that the systems give it. One of several Android names is enough. */
export interface PermissionEntry {
  kind?: 'notification'
  android: string | string[]
  ios?: string
}

export type GrantState = 'granted' | 'denied' | 'limited' | 'unknown'

const grants: Record<PermissionState, GrantState> = {
  authorized: 'granted',
  limited: 'limited',
  denied: 'denied',
  'not determined': 'denied',
}

/** Whether the app holds a permission. Throws on a phone that isn't an Android. */
export const checkAndroidPermission = (name: string) => checkPermission(name)

export function getAndroidPermissionState({ kind, android }: PermissionEntry): GrantState {
  const answer = kind === 'notification' && getAuthorizations()['notificationAuthorized']
  if (answer === 'authorized' || answer === 'denied') return grants[answer]
  try {
    return [android].flat().some(checkAndroidPermission) ? 'granted' : 'denied'
  } catch {
    return 'unknown'
  }
}

/** Whether the phone lets the app do it, without asking the learner. */
export async function getPermissionState(entry: PermissionEntry): Promise<GrantState> {
  if (!userCache.getSystemInfo(false).isIos) return getAndroidPermissionState(entry)
  const answer = getAuthorizations()[`${entry.ios}Authorized`]
  return answer ? grants[answer] : 'unknown'
}

/** Opens the app's page in the phone's settings, and tells whether that worked. */
export const openAppSettingsPage = () =>
  openAppSettings().then(
    () => true,
    () => false,
  )

/** The permissions stand on that same page. */
export const openAppPermissionSettings = () => openAppSettingsPage()
