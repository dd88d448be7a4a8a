import { openWxUrl } from '@/core/ads/contact'
import { own } from '@/core/edition/edition'
import { layer } from '@/core/messages/layer'

export async function confirmsSignUp() {
  const notice = { title: '温馨提示', content: '请先报名课程，获取课程权限', confirmText: '立即报名' }
  return (await layer.showModal(notice)).confirm
}

/** What the school editions do after a booking or a sign-up. */
export function leadToAdviser(isBooking: boolean) {
  const midPage = isBooking
    ? { midPageSeat: own('bookingAdviser') ?? '1068', midPageType: 'yy' }
    : { midPageSeat: own('signUpAdviser') ?? '1067', midPageType: 'bm' }
  openWxUrl({ needMidPage: true, ...midPage })
}
