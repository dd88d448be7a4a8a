import { computed } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { config } from '@/config'
import { api } from '@/config/api'
import { withQuery } from '@/config/link'
import { useIsNewerPage } from '@/core/edition/generations'
import { askForExam } from '@/core/exam/askForExam'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useMaterialActivity } from '../materialActivityFlow'

/** The introduction of one free material, and the way to get it. */
export function useMaterialDetails() {
  const isNewer = useIsNewerPage()
  let query: Record<string, string | undefined> = {}
  const classifyId = () => userCache.getExamClass()?.classifyId ?? ''

  const record = useAnswer(api.NewDoc.CONFDETAIL, () => ({ actConfId: query['actConfId'] ?? '' }), layer.info)
  const seat = useAnswer(api.Other.TMPL_CIRCULAR, () => ({ classifyId: classifyId(), seatId: '427' }))
  const likes = computed(() => seat.data.value?.[0])

  const { sharePop, getShareLink, ...flow } = useMaterialActivity({
    generation: isNewer ? 'newer' : 'older',
    examOf: () => record.data.value?.classifyId,
    masked: isNewer ? ['receive'] : ['receive', 'start', 'shareLink', 'joinShare'],
  })

  async function load() {
    await record.load()
    if (!isNewer && record.data.value?.actType === 'GoodsCollect') await seat.load()
  }

  onLoad((given) => {
    query = readQuery<'/subView/doc/main/info/info'>(given)
    void load()
    if (!(isNewer ? useSubjectStore().subjectPath : classifyId())) askForExam()
  })

  const confirm = () => record.data.value && flow.confirm(record.data.value)

  function openLikes() {
    const path = withQuery('pagesC/qwCode/qwCode', { img: likes.value!.qrCode, classifyId: classifyId() })
    route.toUrl(`wxxcx://id:${config.mainMiniProgram.id}|path:${path}|wxappId:${config.appInfo.mainWxAppId}`)
  }

  return { isNewer, record: record.data, state: record.state, likes, sharePop, load, confirm, getShareLink, openLikes }
}
