/*
 * Keeps the learner's two notice choices in step with the service. They are loaded when the page
 * is shown, and a change sends both and then reads them back. `known` stays undefined until the
 * service has answered, and `choices` shows both as off meanwhile.
 */
import { computed, ref } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { ownerChange } from '@/core/exam/ownerChange'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { NoticeChoice } from '../../calls'

const yesNo = (flag: boolean) => (flag ? 'Y' : 'N')

/** The two choices that the service keeps. A switch shows what the service has accepted, and nothing else. */
export function useNoticeChoices() {
  const isOtherLearner = ownerChange(() => '')
  const known = ref<Record<NoticeChoice, boolean>>()
  // Numbers the requests, so that a slow early answer can't overwrite a later one.
  let newest = 0

  async function getMarketing() {
    const mine = ++newest
    const answer = await request.post(api.Comm.MARKETINGSTATE, { date: Date.now() })
    // A choice that the answer doesn't list counts as off.
    const isOn = (choice: NoticeChoice) =>
      (answer.model ?? []).some(({ key, value }) => key === choice && value === 'Y')
    if (answer.resultCode === 'SUCCESS' && mine === newest)
      known.value = { marketing: isOn('marketing'), service: isOn('service') }
    return answer
  }

  /** Both choices go out together, so the other one must be known first. */
  async function send(choice: NoticeChoice, isOn: boolean) {
    const loaded = known.value ? undefined : await getMarketing()
    // Without the other choice nothing is sent, as a guess would overwrite what the service holds.
    if (!known.value) return layer.info(loaded?.resultMsg ?? '')
    // With marketing on and service off, switching service on sends Y for both.
    const wanted = { ...known.value, [choice]: isOn }
    const params = { service: yesNo(wanted.service), marketing: yesNo(wanted.marketing) } as const
    const { resultCode, resultMsg } = await request.post(api.Comm.MARKETINGSETTING, params)
    if (resultCode === 'SUCCESS') known.value = wanted
    else layer.info(resultMsg)
    // Runs after a refusal too, and isn't awaited, so the loading sign doesn't wait for it.
    void getMarketing()
  }

  onShow(() => {
    // Has to come before the next line, which loads only when nothing is known.
    if (isOtherLearner()) known.value = undefined
    if (userCache.isLoginSync() && !known.value) void getMarketing()
  })

  return {
    choices: computed(() => known.value ?? { marketing: false, service: false }),
    setMarketing: (choice: NoticeChoice, isOn: boolean) => withLoading('', send(choice, isOn)),
  }
}
