import { getNetworkType } from '@/kit/phone/device'

export async function connectionKind(): Promise<'wifi' | 'none' | 'move'> {
  const type = await getNetworkType()
  if (type === 'none') return 'none'
  return ['wifi', 'ethernet'].includes(type) ? 'wifi' : 'move'
}
