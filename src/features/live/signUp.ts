import { openWxUrl } from '@/core/ads/contact'
import { isSelectPackName } from '@/core/edition/edition'
import { layer } from '@/core/messages/layer'

export async function confirmsSignUp() {
  const notice = { title: '温馨提示', content: '请先报名课程，获取课程权限', confirmText: '立即报名' }
  return (await layer.showModal(notice)).confirm
}

/** What the school editions do after a booking or a sign-up. */
export function leadToAdviser(isBooking: boolean) {
  const [forBooking, forSignUp] = isSelectPackName(['ZEPT', 'ZEPTXCX']) ? ['1077', '1078'] : ['1068', '1067']
  const midPage = isBooking
    ? { midPageSeat: forBooking, midPageType: 'yy' }
    : { midPageSeat: forSignUp, midPageType: 'bm' }
  openWxUrl({ needMidPage: true, ...midPage })
}
