import { computed, ref, type Ref } from 'vue'
import { sleep } from '@/kit/base/clock'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import type { AdContent } from '@/core/ads/adTrack'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { adCommonClick, needsAdviser, type AddWechatPopup } from '@/core/ads/contact'
import { can } from '@/core/edition/edition'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import type { ShownProduct } from '../useProduct'

interface Page {
  freeReceived: Ref<boolean>
  weChat: Readonly<Ref<AddWechatPopup | null>>
  buy: () => unknown
  reload: () => unknown
}

/** Getting the right to a product, and getting advice on it. */
export function useProductAccess({ query, productSku, isFree, isBought }: ShownProduct, page: Page) {
  const { isOnTop, alive } = usePage()
  const subject = useSubjectStore()
  const asksFirst = can('confirmFreeCourses')

  const isNoticeOpen = ref(false)
  const rightsNotice = computed(() =>
    isFree.value
      ? { content: '请先报名课程，获取课程权限', rightBtn: '立即报名' }
      : { content: '请先购买课程，获取课程权限', rightBtn: '立即购买' },
  )

  /** Who may not study is told how to get the right. */
  function checkRight() {
    if (!userCache.isLoginSync(true)) return false
    isNoticeOpen.value = !(isFree.value ? page.freeReceived.value : isBought.value)
    return !isNoticeOpen.value
  }

  const loadSeat = (seatId: string) => request.post(api.NewComm.LOAD_CONTENT, { seatId, envId: subject.subjectPath })

  function openAdviserPopup(seatId: string) {
    if (userCache.isLoginSync(true)) page.weChat.value?.openQwMask({}, seatId, subject.subjectPath)
  }

  function runSeatAction(content: AdContent, seatId: string) {
    if (isOnTop()) adCommonClick({ seatId, ...content }, page.weChat.value ?? undefined, () => openAdviserPopup(seatId))
  }

  async function consultAdviser() {
    const isLive = productSku.value?.skuType === 'ZhiboOpen'
    const seatId = adviserSeat(isLive ? 'liveCourse' : isFree.value ? 'freeCourse' : 'boughtCourse')
    const { resultCode, model } = await loadSeat(seatId)
    if (model?.content?.length) runSeatAction(model, seatId)
    else layer.info(resultCode === 'SUCCESS' ? '暂无数据' : '网络出错了，请重试')
  }

  /** The adviser who belongs to what was just signed up for. */
  async function loadSeatContent() {
    const places = { ZhiboOpen: 'liveCourse', Zhibo: 'liveCourse', Video: 'freeCourse' } as const
    const place = productSku.value && places[productSku.value.skuType]
    if (asksFirst || !place) return
    const seatId = adviserSeat(place)
    const { model } = await loadSeat(seatId)
    if (needsAdviser() && model?.content?.length) setTimeout(runSeatAction, 500, model, seatId)
  }

  const receiveFreeProduct = oneAtATime()(async () => {
    isNoticeOpen.value = false
    if (!isFree.value && !isBought.value) return page.buy()
    const params = { skuId: query.skuId, subjectPath: subject.subjectPath }
    const { resultCode, resultMsg } = await withLoading('', request.post(api.NewUser.FREEPRO, params))
    if (resultCode !== 'SUCCESS') {
      return layer.info(isLost(resultCode) ? '请求失败，请检查网络后重试' : resultMsg)
    }
    await loadSeatContent()
    await sleep(1000)
    if (alive.value) await page.reload()
  })

  function applyFreeProduct() {
    if (!userCache.isLoginSync(true)) layer.info('请先登录')
    else if (asksFirst) isNoticeOpen.value = true
    else void receiveFreeProduct()
  }

  return { isNoticeOpen, rightsNotice, checkRight, consultAdviser, applyFreeProduct, receiveFreeProduct }
}
