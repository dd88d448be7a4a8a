import { computed, shallowRef } from 'vue'
import { usePage } from '@/kit/pages/page'
import { config } from '@/config'
import { api } from '@/config/api'
import type { Generation } from '@/config/pages'
import { adHelper } from '@/core/ads/adHelper'
import type { AdItem } from '@/core/ads/adTrack'
import { adviserCode } from '@/core/ads/contact'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { ports, type OpenLiveCard } from '@/core/ports'
import { request } from '@/core/requests/request'

interface Options {
  generation: Generation
  seatId: string | number
  classifyId: string
}

/** What the pop-up was opened for. After an open class was booked, closing it leads on into the class. */
interface Opening {
  card: AdItem & OpenLiveCard
  seatId: string | number
  classifyId: string
}

/** An adviser to add on WeChat, with the benefits that an ad seat lists. `defaults` counts where a call leaves a value out. */
export function useWeChat(defaults: () => Options) {
  const { alive } = usePage()
  const isOpen = shallowRef(false)
  const opening = shallowRef<Opening>({ card: {}, seatId: 0, classifyId: '' })
  const items = shallowRef<AdItem[]>([])

  async function openQwMask(card: Opening['card'], seatId: string | number = '', classifyId = '') {
    adHelper.click(card)
    const asked = { card, seatId: seatId || defaults().seatId, classifyId: classifyId || defaults().classifyId }
    opening.value = asked
    const params = { seatId: asked.seatId, envId: asked.classifyId }
    const { resultCode, model } = await request.post(api.Comm.LOAD_CONTENT, params)
    if (asked !== opening.value || !alive.value) return
    const content = model?.content || []
    if (!content.length) {
      // Whoever has just booked a class goes on into it.
      if (!card.skuId) layer.info(resultCode === 'SUCCESS' ? '暂无数据' : '网络出错了，请重试')
      return handleClose()
    }
    items.value = content
    isOpen.value = true
    adHelper.popupShow(...tracked())
  }

  const closeQwMask = () => void (isOpen.value = false)

  const first = computed<AdItem>(() => items.value[0] ?? {})
  const tracked = () => [opening.value.seatId, first.value.adId ?? '', first.value._en ?? ''] as const

  function handleClose() {
    adHelper.btnClick(...tracked())
    closeQwMask()
    const { card } = opening.value
    if (!card.skuId) return
    if (card.liveStatus === 'LIVING') ports.goLivingPage(card)
    if (card.liveStatus === 'FINISHED') ports.goOpenLivePlay(card)
  }

  function toMiniPage() {
    adHelper.btnClick(...tracked())
    const { card, seatId, classifyId } = opening.value
    const exam = (card.skuId && card.classifyId) || classifyId
    const { id, path, appId } = benefitsPage(exam, defaults().generation)
    route.toUrl(`wxxcx://id:${id}|path:${path}?seatId=${seatId}&classifyId=${exam}|wxappId:${appId}`)
  }

  const texts = computed(() => {
    const [title, note] = first.value.popList ?? []
    return {
      title: title?.val || '现在，请添加小助理',
      note: note?.val || '开始您的1v1专属方案规划之旅',
    }
  })

  /** The first item is the headline; the last one is only for those who booked a class. */
  const benefits = computed(() => items.value.slice(1, opening.value.card.skuId ? undefined : -1))

  const liveCode = computed(() => adviserCode(opening.value.classifyId))

  return { isOpen, texts, benefits, liveCode, openQwMask, closeQwMask, handleClose, toMiniPage }
}

/** Some families of exams have a mini program of their own, which the older pages don't know. */
function benefitsPage(classifyId: string, generation: Generation) {
  const sibling = config.siblingMiniPrograms.findLast(({ exams }) => classifyId.includes(exams))
  if (sibling && generation === 'newer') return { ...sibling, path: 'subView/my/main/benefitsWx/benefitsWx' }
  const { mainMiniProgram, appInfo } = config
  return { id: mainMiniProgram.id, appId: appInfo.mainWxAppId, path: 'pagesC/benefitsWx/benefitsWx' }
}
