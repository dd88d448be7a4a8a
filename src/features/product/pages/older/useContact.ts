/*
 * Gives the bottom bar its consult control, a text together with what a tap on it runs, or null
 * for none. Depending on the product, the face and the edition, a tap leads to the adviser's code,
 * to the ad seat's item or to the teacher pop-up. The pop-ups belong to the page and are passed in
 * as refs, which are read only at the tap. The seat comes from the product's adviser line, so the
 * control changes once that has loaded.
 */
import { computed, type Ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { adHelper } from '@/core/ads/adHelper'
import { adviserSeats } from '@/core/ads/adviserSeats'
import { adCommonTap, consultAdviser, type AddWechatPopup } from '@/core/ads/contact'
import { act } from '@/core/analytics/act'
import { can } from '@/core/edition/edition'
import { isReview } from '@/core/edition/review'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useAdviserCode } from '@/features/advisers/useAdviserCode'
import type { OlderProductPage } from './useOlderProduct'

interface Popups {
  /**
   * Null until the component is mounted, hence the optional calls on both.
   */
  teacher: Readonly<Ref<{ open(): unknown } | null>>
  weChat: Readonly<Ref<AddWechatPopup | null>>
}

const serviceClicks: Record<string, { ec: string; en: string } | undefined> = {
  Video: { ec: 'ME', en: '视频课详情页，点击咨询客服' },
  Zhibo: { ec: 'MD', en: '直播课详情页，点击咨询客服' },
  Study: { ec: 'MF', en: '学习包详情页，点击咨询客服' },
}

/** The ways to an adviser. */
export function useContact(product: OlderProductPage, { teacher, weChat }: Popups) {
  const { face, productDetail, productSku, isOpenClass } = product
  const { seat, addwxObj } = product.adviserLine
  const { isOnTop } = usePage()
  const adviserCode = useAdviserCode(1282)
  const openTeacher = () => void teacher.value?.open()

  function loadOpenClassSeat() {
    const envId = productDetail.value?.product?.classifyId
    return request.model(api.NewComm.LOAD_CONTENT, { seatId: adviserSeats.liveCourse.usual, envId })
  }

  async function popTeacher() {
    act.pageClick({ ec: 'MC', en: '公开课详情页，销售微信' })
    if (!userCache.isLoginSync(true)) return
    // Ends here for editions that consult in a mini program; during a review they go on to the
    // pop-ups below.
    if (can('consultInMiniProgram') && !isReview()) return consultAdviser()
    const content = isOpenClass.value && !face.isWeb ? await loadOpenClassSeat() : undefined
    // The seat may have taken a while to load, and a pop-up must not open once another page is on
    // top.
    if (!isOnTop()) return
    if (content?.content?.length) adCommonTap(content, weChat.value ?? undefined, openTeacher)
    else openTeacher()
  }

  function toAddWx() {
    // Cannot be missing: the control offers this function only when the item has a text.
    const item = addwxObj.value!
    if (can('followAdviserLink') && !face.isWeb) return adHelper.go(item, { isLogin: 1 })
    // Editions that follow the adviser's link get past this on the web face, without the login
    // check.
    if (!can('followAdviserLink') && !userCache.isLoginSync(true))
      return adHelper.track('ForceLogin', item._ec, item._en)
    if (face.isWeb) adHelper.go(item, { wxUrl: { needMidPage: false, midPageSeat: '' } })
    else if (item.url) adCommonTap(seat.value, weChat.value ?? undefined)
    else layer.info('暂无数据')
  }

  function openMeiQiaChatView() {
    const click = serviceClicks[productSku.value?.productType ?? '']
    // A product type without an entry is not counted, but the adviser still opens.
    if (click) act.pageClick(click)
    if (adviserCode.isOffered()) void adviserCode.open()
    else openTeacher()
  }

  /** The consult control of the bottom bar. */
  return computed(() => {
    // The order decides: this case comes before the review check and the ad's offer, so neither
    // touches the standard bar.
    if (!isOpenClass.value && !face.hasSignUps) return { text: '咨询客服', run: openMeiQiaChatView }
    // Stands before the offer, so that during a review the control is gone even when the seat has
    // a text.
    if (!isOpenClass.value && !face.isWeb && isReview()) return null
    if (can('seeAdviserOffer') && addwxObj.value?.text) return { text: addwxObj.value.text, run: toAddWx }
    const asksAboutCourses = can(face.isWeb ? 'askAboutWebCourses' : 'askAboutCourses')
    return { text: asksAboutCourses ? '课程咨询' : isOpenClass.value ? '咨询客服' : '销售微信', run: popTeacher }
  })
}
