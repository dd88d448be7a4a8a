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

/** Whether the phone lets the app do it, without asking the learner. */
export async function getPermissionState({ kind, android, ios }: PermissionEntry): Promise<GrantState> {
  const { isIos, platform } = userCache.getSystemInfo(false)
  if (platform === 'android') return [android].flat().some(checkPermission) ? 'granted' : 'denied'
  const answer = getAuthorizations()[`${ios}Authorized`]
  if (isIos) return answer ? grants[answer] : 'unknown'
  const isSettled = answer === 'authorized' || answer === 'denied'
  return kind === 'notification' && isSettled ? grants[answer] : 'unknown'
}

/** Opens the phone's settings for this app, and tells whether that worked. */
export const openAppPermissionSettings = () =>
  openAppSettings().then(
    () => true,
    () => false,
  )
