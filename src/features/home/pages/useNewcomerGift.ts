import { ref, type Ref } from 'vue'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { oncePerDay } from '@/core/storage/oncePerDay'
import { userCache } from '@/core/storage/userCache'

/** Whether the learner may be offered the gift that an exam has for newcomers. Who waves it away has peace for a day. */
export function useNewcomerGift(path: Ref<string>) {
  const hasGift = ref(false)
  const reminder = () => oncePerDay('Comm.NEW_USER_AD_', path.value)
  let checkedFor = ''

  async function check() {
    const exam = path.value
    if (exam !== checkedFor || reminder().isSeen()) hasGift.value = false
    checkedFor = exam
    if (reminder().isSeen()) return
    const gift = await request.model(api.NewLogin.NEWACT, { classifyId: exam })
    if (gift?.data !== 'Y') return
    const draw = userCache.isLoginSync() ? await request.model(api.NewUser.XRLB_CANDRAW) : gift
    if (draw && exam === path.value && !reminder().isSeen()) hasGift.value = draw.data === 'Y'
  }

  function dismiss() {
    hasGift.value = false
    reminder().markSeen()
  }

  return { hasGift, check, dismiss }
}
