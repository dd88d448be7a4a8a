import { computed, ref } from 'vue'
import { onPullDownRefresh, onShow, stopPullDownRefresh } from '@/kit/pages/page'
import { api } from '@/config/api'
import { examFamilies } from '@/config/kinds'
import { can, own } from '@/core/edition/edition'
import { useIsNewerPage } from '@/core/edition/generations'
import { askForExam } from '@/core/exam/askForExam'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useMaterialActivity } from '../materialActivityFlow'

const allTabs = [
  { name: '推荐', part: 'recomm' },
  { name: '文档', part: 'doc' },
  { name: '题库', part: 'tiku' },
  { name: '精选视频', part: 'videoCourse' },
] as const

function chosenSubject() {
  const { subjectPath, subjectExam } = useSubjectStore()
  const isByExam = can('getFinanceMaterialsByExam') && subjectPath.includes(examFamilies.finance)
  return { name: subjectExam.name, classifyId: isByExam ? String(subjectExam.examClassifyId) : subjectPath }
}

/** The free materials of the chosen exam, and the days until that exam. */
export function useMaterials() {
  const isNewer = useIsNewerPage()
  const generation = isNewer ? 'newer' : 'older'
  const getUserExam = isNewer ? chosenSubject : () => userCache.getExamClass()
  const classifyId = () => getUserExam()?.classifyId ?? ''
  const classifyName = ref('')
  const listTabs = allTabs.filter(({ part }) => !isNewer || part === 'doc')
  const index = ref(0)

  const lists = useAnswer(api.NewDoc.CONFLIST, () => ({ classifyId: classifyId() }), layer.info)
  const rows = computed(() => lists.data.value?.[listTabs[index.value]!.part] ?? [])
  const state = computed(() => lists.state.value ?? (rows.value.length ? undefined : 'empty'))
  const getList = lists.load

  const examInfo = isNewer
    ? useAnswer(api.NewDoc.GET_EXAMINFO_NEW, () => ({ subjectPath: useSubjectStore().subjectPath }), layer.info)
    : useAnswer(api.Doc.GET_EXAMINFO, () => ({ classifyId: classifyId() }), layer.info)
  const downTime = computed(() => {
    const { model, value } = examInfo.data.value ?? {}
    if (model === 'Text' || !value || value === '0') return ''
    return `${(!isNewer && own('countdown')) || '倒计时'}：${value}天`
  })

  function load() {
    const exam = getUserExam()
    if (!exam) return askForExam()
    classifyName.value = exam.name ?? ''
    if (isNewer || can('countDaysToExam')) void examInfo.load()
    void getList()
  }

  onShow(load)
  onPullDownRefresh(() => getList().then(stopPullDownRefresh))

  const flow = useMaterialActivity({
    generation,
    reload: getList,
    masked: isNewer ? ['directReceive', 'shareLink', 'joinShare'] : undefined,
  })

  return { generation, classifyName, downTime, listTabs, index, rows, state, load, ...flow } as const
}
