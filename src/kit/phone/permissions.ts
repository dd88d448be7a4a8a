import { defineAsyncComponent } from 'vue'
import { KitError } from '@/kit/base/error'
import { taskQueue } from '@/kit/base/queue'
import { openOtherApp } from '@/kit/frame/apps/otherApp'
import { profile, type Permission, type PermissionState } from '@/kit/frame/profile'
import { levels, openLayer } from '@/kit/ui/layers'

export type { Permission, PermissionState } from '@/kit/frame/profile'

const androidNames: Record<string, Permission> = {
  'android.permission.CAMERA': 'camera',
  'android.permission.READ_MEDIA_IMAGES': 'album',
  'android.permission.READ_MEDIA_VIDEO': 'album',
  'android.permission.READ_MEDIA_VISUAL_USER_SELECTED': 'album',
  'android.permission.READ_EXTERNAL_STORAGE': 'storage',
  'android.permission.WRITE_EXTERNAL_STORAGE': 'storage',
  'android.permission.POST_NOTIFICATIONS': 'notification',
  'android.permission.RECORD_AUDIO': 'microphone',
  'android.permission.ACCESS_COARSE_LOCATION': 'location',
  'android.permission.ACCESS_FINE_LOCATION': 'location',
}

/** Only Android asks for pictures and for files apart. */
const permissionOf = (name: string) =>
  androidNames[name] === 'storage' && profile.platform !== 'android' ? 'album' : androidNames[name]

const isGranted = (state: PermissionState) => state === 'authorized' || state === 'limited'

const PermissionDialog = defineAsyncComponent(() => import('@/kit/frame/sheets/PermissionDialog.vue'))
const PhoneSettings = defineAsyncComponent(() => import('@/kit/frame/apps/PhoneSettings.vue'))
const inTurn = taskQueue()

/** The phone asks the learner once; afterwards only its settings change the answer. */
export const askPermission = (permission: Permission) =>
  inTurn(async () => {
    if (profile.permissions[permission] === 'not determined') {
      const dialog = openLayer<PermissionState>(PermissionDialog, { permission }, { z: levels.phone, ofPage: false })
      profile.permissions[permission] = (await dialog.answer) ?? 'not determined'
    }
    return profile.permissions[permission]
  })

/** Asks for a permission by its Android name: 1 is granted, 0 refused for now, -1 refused for good. */
export async function requestPermission(name: string): Promise<1 | 0 | -1> {
  const permission = permissionOf(name)
  if (!permission) return 1 // others come with the installation
  const state = await askPermission(permission)
  if (isGranted(state)) return 1
  return state === 'denied' ? -1 : 0
}

/** Whether the app holds a permission, by its Android name. Only Android can tell; elsewhere this throws. */
export function checkPermission(name: string) {
  if (profile.platform !== 'android') throw new KitError('this phone has no Android permissions')
  const permission = androidNames[name]
  return !permission || isGranted(profile.permissions[permission])
}

/** The answers under the names that iOS gives them: `cameraAuthorized`, `albumAuthorized` and so on. */
export const getAuthorizations = (): Record<string, PermissionState> =>
  Object.fromEntries(Object.entries(profile.permissions).map(([name, state]) => [`${name}Authorized`, state]))

/** Opens the phone's settings for this app. The app gets its show event when the learner comes back. */
export async function openAppSettings() {
  void openOtherApp(PhoneSettings)
}
