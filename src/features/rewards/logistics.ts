import { link } from '@/config/link'
import { route } from '@/core/navigation/route'

/** Follows a parcel that belongs to no order of the shop. */
export const openLogistics = (emailNo: string) =>
  route.toUrl(link('/sub/my/main/logisticsInformation/logisticsInformation', { emailNo }))
