import { records } from './world'

/** Where a learner's parcels go; everybody has one address. */
interface Address {
  id: number
  learnerId: number
  areaCode: string
  addr: string
  receiver: string
  phone: string
}

export const addresses = records<Address>('addresses', () => [
  {
    id: 1,
    learnerId: 1001,
    areaCode: '310104',
    addr: '漕溪北路 88 号 1203 室',
    receiver: '林晚晴',
    phone: '13800000001',
  },
])
