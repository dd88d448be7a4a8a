import { ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { config } from '@/config'
import { api } from '@/config/api'
import { can } from '@/core/edition/edition'
import { useIsNewerPage } from '@/core/edition/generations'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'

/** The gift that new learners of the chosen exam get, where there is one. The older pages mostly only tell of it. */
export function useGift() {
  const isNewer = useIsNewerPage()
  const subjectPath = isNewer ? useSubjectStore().subjectPath : ''
  const hasGift = ref(false)

  onLoad(async () => {
    const gift = await request.model(api.User.NEWACT, { classifyId: subjectPath })
    hasGift.value = gift?.data === 'Y'
  })

  const canOpen = isNewer || can('openNewcomerGift')

  function openGift() {
    const classifyId = isNewer ? subjectPath : (userCache.getExamClass()?.classifyId ?? '')
    route.toUrlNew(`${config.hosts.wxH5Url}/act2/xrlb.html?classifyId=${classifyId}`)
  }

  return { hasGift, openGift: canOpen ? openGift : undefined }
}
