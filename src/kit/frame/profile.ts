import { reactive, watch } from 'vue'

export type Platform = 'android' | 'ios' | 'harmonyos'
export type NetworkType = 'wifi' | 'ethernet' | '5g' | '4g' | '3g' | '2g' | 'none'
export type Permission = 'camera' | 'album' | 'storage' | 'notification' | 'microphone' | 'location'
export type PermissionState = 'authorized' | 'limited' | 'denied' | 'not determined'

/** What a phone can be or lack. Pages follow it while they run. */
export interface DeviceProfile {
  platform: Platform
  deviceType: 'phone' | 'pad'
  /** The maker's name as an Android phone reports it; the other systems have one maker each. */
  vendor: string
  network: NetworkType
  /** Whether the carrier vouches for the number in this phone. */
  oneTap: boolean
  /** That number; empty for the first one there is. */
  phone: string
  wechat: boolean
  permissions: Record<Permission, PermissionState>
  /** The edition to start the app as; empty for the one it was built for. */
  edition: string
  /** The version of the app that packages brought onto the phone; empty for the one it came with. */
  appVersion: string
  /** Made once for each phone. */
  deviceId: string
}

export const profileKey = 'kit:device'

const randomId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('')

const isTablet = () => matchMedia('(pointer: coarse)').matches && Math.min(innerWidth, innerHeight) >= 600

export const permissionStates = (state: PermissionState): DeviceProfile['permissions'] => ({
  camera: state,
  album: state,
  storage: state,
  notification: state,
  microphone: state,
  location: state,
})

function readProfile(): Partial<DeviceProfile> {
  try {
    return JSON.parse(localStorage.getItem(profileKey) ?? '{}')
  } catch {
    return {}
  }
}

function loadProfile(): DeviceProfile {
  const kept = readProfile()
  return {
    platform: 'android',
    deviceType: isTablet() ? 'pad' : 'phone',
    vendor: 'HUAWEI',
    network: 'wifi',
    oneTap: true,
    phone: '',
    wechat: true,
    edition: '',
    appVersion: '',
    deviceId: randomId(),
    ...kept,
    permissions: { ...permissionStates('not determined'), ...kept.permissions },
  }
}

export const profile = reactive(loadProfile())

watch(profile, () => localStorage.setItem(profileKey, JSON.stringify(profile)), { immediate: true, flush: 'sync' })
