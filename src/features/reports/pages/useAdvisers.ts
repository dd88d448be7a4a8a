import { computed, ref } from 'vue'
import { sleep } from '@/kit/base/clock'
import { onReady, usePage } from '@/kit/pages/page'
import { adHelper } from '@/core/ads/adHelper'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { adCommonClick, type AddWechatPopup } from '@/core/ads/contact'
import { can } from '@/core/edition/edition'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { useAdSeat } from '@/components/ads/useAdSeat'

interface Popups {
  weChat: AddWechatPopup
  invitation: { open(): void }
}

/** Offers of a study group and of a course planner. Who is enrolled has an adviser and sees none. */
export function useAdvisers(popups: () => Popups) {
  const { alive } = usePage()
  const envId = () => useSubjectStore().subjectPath
  const level = () => useUserStore().userAuth.value

  const groupSeat = adviserSeat('studyGroup')
  const group = useAdSeat({ seatId: groupSeat, envId })
  const planner = useAdSeat({ seatId: adviserSeat('planner'), envId })

  const groupOffer = computed(() => (level() === 'L2' ? undefined : group.items.value[0]))
  const plannerOffer = computed(() => (level() === 'L2' ? undefined : planner.items.value[0]))
  const plannerShown = ref(false)

  onReady(async () => {
    if (level() !== 'L2') void group.load()
    await planner.load()
    if (!plannerOffer.value || level() !== 'L0') return
    await sleep(500)
    plannerShown.value = alive.value
  })

  const joinGroup = () => adCommonClick(group.seat.value, popups().weChat, () => popups().invitation.open())
  const addPlanner = () => adCommonClick(planner.seat.value, popups().weChat, contactPlanner)

  function contactPlanner() {
    const offer = plannerOffer.value ?? {}
    if (!adHelper.hasLoginFor(offer)) return
    if (can('addAdviserByCode')) popups().weChat.openQwMask({}, adviserSeat('planner'), envId())
    else adHelper.go(offer, { qiwei: true })
  }

  return { groupSeat, groupOffer, plannerShown, joinGroup, addPlanner }
}
