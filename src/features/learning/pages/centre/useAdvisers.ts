import { computed, type Ref } from 'vue'
import { api } from '@/config/api'
import { adHelper } from '@/core/ads/adHelper'
import { adviserSeat } from '@/core/ads/adviserSeats'
import { openAdviserCard, adCommonClick, type AddWechatPopup } from '@/core/ads/contact'
import { can } from '@/core/edition/edition'
import { useAnswer } from '@/core/loading/useAnswer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { useAdSeat } from '@/components/ads/useAdSeat'

/** The two ways to an adviser, a floating button and the offer under an empty plan. Taught learners have theirs. */
export function useAdvisers(weChat: Readonly<Ref<AddWechatPopup | null>>) {
  const subject = useSubjectStore()
  const user = useUserStore()
  const opensCode = can('addAdviserByCode')
  const offer = (seatId: string) => useAdSeat({ seatId, envId: () => subject.subjectPath })
  const [button, plan] = [offer(adviserSeat('studyCentre')), offer(adviserSeat('studyPlan'))]
  /** The level that is known of the learner stands in for it. */
  const role = useAnswer(api.NewUser.USERROOT, () => ({ subjectPath: subject.subjectPath }))
  const isTaught = computed(() => (role.data.value ?? user.userAuth.value) === 'L2')

  const hasButton = computed(() => !isTaught.value && button.items.value.length > 0)
  const planOffer = computed(() => {
    const [item] = plan.items.value
    return item && role.data.value === 'L0' ? item.text || '添加老师，制定学习计划' : ''
  })

  async function load() {
    await role.load()
    if (!isTaught.value) await Promise.all([button.load(), plan.load()])
  }

  const openCode = () => weChat.value?.openQwMask({}, adviserSeat('studyCentre'), subject.subjectPath)

  function openButton() {
    adCommonClick(button.seat.value, weChat.value ?? undefined, () => {
      if (!userCache.isLoginSync(true)) return
      if (opensCode) openCode()
      else openAdviserCard(button.items.value[0]!.url!)
    })
  }

  function openPlanOffer() {
    if (!opensCode) adHelper.go(plan.seat.value, { isNew: true })
    else if (adHelper.hasLoginFor(plan.items.value[0]!)) openCode()
  }

  return { hasButton, planOffer, load, openButton, openPlanOffer }
}
