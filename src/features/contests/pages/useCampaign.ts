import { computed, ref, shallowRef } from 'vue'
import { onShow, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { coverOf } from '@/core/loading/coverOf'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery, parseSceneParams } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import type { CampaignContest } from '../calls'

const tell = (message: string) => layer.info(message || '加载数据失败')

export const hoursOf = ({ examStartTime, examEndTime }: CampaignContest) => `${examStartTime} - ${examEndTime}`

/** A page that advertises contests, and takes bookings for them. */
export function useCampaign() {
  const { query } = usePage().page
  const pageId =
    readQuery<'/subView/exam/main/mockList/mockList'>(query).pageId ||
    parseSceneParams(query['scene'] ?? '')['pageId'] ||
    ''
  const { data, state, load, clear } = useAnswer(api.NewExam.MOCK_ACT_LIST, () => ({ pageId }), tell)
  const campaign = computed(() => data.value ?? {})

  // A contest can be booked on its own page, too.
  const loadIfNamed = () => pageId && load()
  onShow(loadIfNamed)
  refreshOnPull(loadIfNamed)

  const booked = shallowRef<CampaignContest>()
  const isBookedShown = ref(false)

  async function toggleBooking(contest: CampaignContest) {
    const call = request.post(api.NewExam.MOCK_ACT_RESERVE, { actId: contest.id })
    const { success, resultMsg } = await withLoading('加载中,请稍候', call)
    if (!success) {
      clear() // perhaps only the reply was lost: the next tap would undo the booking
      void load()
      return tell(resultMsg)
    }
    const relatedActs = campaign.value.relatedActs?.map((each) =>
      each.id === contest.id ? { ...each, reserved: !contest.reserved } : each,
    )
    data.value = { ...campaign.value, relatedActs }
    if (contest.reserved) return layer.info('已取消预约', 1)
    booked.value = contest
    isBookedShown.value = true
  }

  const cover = coverOf({ state })
  const shown = computed(() => (pageId ? cover.value : 'empty'))
  return { campaign, state: shown, load, booked, isBookedShown, toggleBooking }
}
