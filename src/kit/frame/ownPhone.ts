import type { DeviceProfile, NetworkType } from './profile'

/** As their phones write them. */
export const vendors = ['HUAWEI', 'HONOR', 'Xiaomi', 'oppo', 'samsung', 'vivo']

interface Connection extends EventTarget {
  type?: string
  effectiveType?: string
}

const { userAgent, maxTouchPoints, connection } = navigator as Navigator & { connection?: Connection }

function findPlatform() {
  if (/iPhone|iPad|iPod/.test(userAgent) || (userAgent.includes('Macintosh') && maxTouchPoints > 1)) return 'ios'
  return userAgent.includes('OpenHarmony') ? 'harmonyos' : 'android'
}

function findNetwork(): NetworkType {
  if (connection?.type !== 'cellular') return 'wifi'
  return (['2g', '3g'] as const).find((type) => connection.effectiveType?.endsWith(type)) ?? '4g'
}

/**
 * The phone that the browser runs on, for learners of a build without the local service. Nothing drawn stands for other
 * apps or a carrier there, and the browser itself asks for the permissions.
 */
export const ownPhone = (): Partial<DeviceProfile> => ({
  platform: findPlatform(),
  vendor: vendors.find((vendor) => userAgent.toLowerCase().includes(vendor.toLowerCase())) ?? '',
  network: findNetwork(),
  oneTap: false,
  wechat: false,
})

export const onNetworkChange = (listener: (network: NetworkType) => void) =>
  connection?.addEventListener('change', () => listener(findNetwork()))
