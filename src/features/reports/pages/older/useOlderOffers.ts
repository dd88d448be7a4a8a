import { computed, ref } from 'vue'
import { onReady } from '@/kit/pages/page'
import { api } from '@/config/api'
import { adHelper } from '@/core/ads/adHelper'
import { adCommonTap, consultAdviser, type AddWechatPopup } from '@/core/ads/contact'
import { act } from '@/core/analytics/act'
import { can, own } from '@/core/edition/edition'
import { isReview } from '@/core/edition/review'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useAdSeat } from '@/components/ads/useAdSeat'
import { useAdviserCode } from '@/features/advisers/useAdviserCode'

interface Popups {
  weChat: AddWechatPopup
  teacher: { open(): unknown }
}

const classifyId = () => userCache.getExamClass()?.classifyId ?? ''

/** The ways from the older report to an adviser; which of them there are depends on the edition. */
export function useOlderOffers(isJustHandedIn: boolean, popups: () => Popups) {
  const hasBanner = can('seeAdviserOffer')
  const seatId = own('reportAdviser') ?? 1072
  const bannerSeat = useAdSeat({ seatId, envId: classifyId })
  const invitationSeat = useAdSeat({ seatId: 1178, envId: classifyId })
  const plannerCode = useAdviserCode(1281)
  const invitation = computed(() => invitationSeat.items.value[0])
  const isInviting = ref(false)

  const banner = computed(() => {
    const [item] = bannerSeat.items.value
    const text = item?.text || item?.title
    return hasBanner && text ? { ...item, text, needMidPage: false, midPageSeat: '' } : undefined
  })

  onReady(() => {
    void bannerSeat.load()
    if (can('consultInMiniProgram') && isJustHandedIn) void invite()
  })

  async function invite() {
    await invitationSeat.load()
    if (!invitation.value) return
    isInviting.value = (await request.model(api.Exam.HAS_ADD_SSJ, { classifyId: classifyId() }))?.data === 'N'
  }

  function tapBanner() {
    const item = banner.value!
    if (can('followAdviserLink')) adHelper.go(item)
    else if (can('openAdviserCard')) adHelper.go(item, { wxUrl: { needMidPage: false, midPageSeat: '' } })
    else if (item.url) adCommonTap(bannerSeat.seat.value, popups().weChat)
    else layer.info('暂无数据')
  }

  function addPlanner() {
    act.pageClick({ ec: 'MA', en: '试卷测试报告页，添加学习规划师' })
    if (plannerCode.isOffered()) void plannerCode.open()
    else if (can('consultInMiniProgram') && !isReview()) consultAdviser()
    else popups().teacher.open()
  }

  const hasPlanner = can('addPlanner')
  return { seatId, banner, invitation, isInviting, hasPlanner, tapBanner, addPlanner }
}
