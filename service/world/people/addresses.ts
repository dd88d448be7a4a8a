/*
 * Seeds two stores of records kept per learner: one address for the enrolled learner, and two
 * waiting parcels for the camper.
 */
import { records } from '../world'
import { cast } from './people'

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
    learnerId: cast.enrolled.id,
    areaCode: '310104',
    addr: '漕溪北路 88 号 1203 室',
    receiver: '林晚晴',
    phone: '13800000001',
  },
])

/** What waits to be posted. */
interface Parcel {
  id: number
  learnerId: number
  resName: string
  num: number
}

/**
 * The camper starts with no address, so these parcels wait for someone who has yet to give one.
 */
export const parcels = records<Parcel>('parcels', () => [
  { id: 1, learnerId: cast.camper.id, resName: '体验营讲义', num: 1 },
  { id: 2, learnerId: cast.camper.id, resName: '公式速记卡', num: 2 },
])
