import type { DeliveryAddress } from './calls'

/** Where a parcel goes, in one line. A city that is its own province is named once. */
export const placeOf = ({ parentAreaName, midParentAreaName, areaName, addr }: DeliveryAddress) =>
  [...new Set([parentAreaName, midParentAreaName]), areaName, addr].join('')
