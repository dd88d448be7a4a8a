import { reactive, watch } from 'vue'
import { fitting } from '@/kit/data/shape'
import { setItem } from '@/kit/data/storage'
import { isDirect } from '@/kit/network/wire'
import { onNetworkChange, ownPhone } from './ownPhone'

const platforms = ['android', 'ios', 'harmonyos'] as const

export type Platform = (typeof platforms)[number]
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

const profileKey = 'kit:device'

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

function readProfile(): unknown {
  try {
    return JSON.parse(localStorage.getItem(profileKey) ?? '{}')
  } catch {
    return {}
  }
}

function loadProfile(): DeviceProfile {
  const fresh: DeviceProfile = {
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
    permissions: permissionStates('not determined'),
  }
  const kept = fitting<DeviceProfile>(readProfile(), fresh)
  return {
    ...fresh,
    ...kept,
    platform: platforms.find((platform) => platform === kept.platform) ?? fresh.platform,
    deviceType: (['phone', 'pad'] as const).find((type) => type === kept.deviceType) ?? fresh.deviceType,
    permissions: { ...fresh.permissions, ...kept.permissions },
    ...(isDirect() && { ...ownPhone(), appVersion: '', permissions: permissionStates('authorized') }),
  }
}

export const profile = reactive(loadProfile())
if (isDirect()) onNetworkChange((network) => (profile.network = network))

watch(profile, () => setItem(profileKey, JSON.stringify(profile)), { immediate: true, flush: 'sync' })
