import { route } from '@/core/navigation/route'

/** Follows a parcel that belongs to no order of the shop. */
export const openLogistics = (emailNo: string) =>
  route.toUrl('/sub/my/main/logisticsInformation/logisticsInformation', { param: { emailNo } })
