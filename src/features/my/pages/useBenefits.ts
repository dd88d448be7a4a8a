import { computed, ref, watch } from 'vue'
import { onLoad, onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import type { AdItem } from '@/core/ads/adTrack'
import { adviserCode } from '@/core/ads/contact'
import { useIsNewerPage } from '@/core/edition/generations'
import { useAnswer } from '@/core/loading/useAnswer'
import { readQuery } from '@/core/navigation/address'
import { userCache } from '@/core/storage/userCache'
import { useUserStore } from '@/core/stores/user'

/** The last item of the seat describes the teacher. In the app, the first is the advertisement that led here. */
export function benefitsOf(content: AdItem[], isWxapp: boolean) {
  if (content.length < 2) return { rows: [], stars: [] }
  const items = isWxapp ? content.slice(0, -1).filter(({ jumpType }) => jumpType === 'Popup') : content.slice(1, -1)
  const rows = items.map(({ imgUrl, popList = [] }) => {
    const text = (kind: string) => popList.find(({ type }) => type === kind)?.val
    return { imgUrl, title: text('title'), subtitle: text('subtitle'), label: text('btn') ?? '添加后解锁' }
  })
  return { rows, stars: (content.at(-1)?.popList ?? []).map(({ val }) => val) }
}

export function useBenefits() {
  const query = ref<Record<string, string | undefined>>({})
  const seat = useAnswer(api.Comm.LOAD_CONTENT, () => ({
    seatId: query.value['seatId'] ?? '',
    envId: query.value['classifyId'] ?? '',
  }))
  const codeUrl = ref('')
  const asksLogin = ref(false)

  const isWxapp = computed(() => {
    const { fcode, from, isShift } = query.value
    return (!fcode || fcode === '_h94') && from !== 'app' && isShift !== 'Y'
  })

  async function init() {
    if (!userCache.isLoginSync()) codeUrl.value = ''
    await seat.load()
    if (!seat.data.value) return
    asksLogin.value = !userCache.isLoginSync()
    if (asksLogin.value) return
    codeUrl.value = adviserCode(userCache.getExamClass()?.classifyId ?? '', seat.data.value.seatName)
  }

  onLoad((given) => (query.value = readQuery<'/subView/my/main/benefitsWx/benefitsWx'>(given)))
  onShow(init)
  if (useIsNewerPage())
    watch(
      () => useUserStore().userInfo.token,
      (token) => token && init(),
    )

  const benefits = computed(() => benefitsOf(seat.data.value?.content || [], isWxapp.value))
  return { state: seat.state, codeUrl, asksLogin, benefits, init }
}
