import { getNetworkType } from '@/kit/phone/device'

export const getIsNet = () =>
  getNetworkType().then(
    (type) => type !== 'none',
    () => false,
  )

export async function getNetWorkType(): Promise<'wifi' | 'none' | 'move'> {
  const type = await getNetworkType().catch(() => 'wifi')
  if (type === 'none') return 'none'
  return ['wifi', 'ethernet'].includes(type) ? 'wifi' : 'move'
}
