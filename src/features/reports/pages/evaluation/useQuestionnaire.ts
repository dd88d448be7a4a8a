import { ref, watch } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectHere } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { startEvaluation } from './startEvaluation'

/** What a learner is asked before an evaluation, and its start. */
export function useQuestionnaire() {
  const {
    id = '',
    subjectPath = '',
    paperName = '',
  } = usePageQuery<'/subView/exam/main/evaluationDetails/evaluationDetails'>()
  const questionnaire = useAnswer(api.NewExam.EXAMTESTDETAIL, () => ({ id, subjectPath }))
  const { data: detail, state, load } = questionnaire
  const summary = useAnswer(api.NewExam.EXAMDETAIL, () => detail.value !== null && { id: detail.value.paperId })
  onLoad(load)
  refreshOnPull(load)

  /** The chosen texts of each question. */
  const chosen = ref<string[][]>([])
  const isLocked = ref(false)
  watch(detail, (arrived) => {
    // What was handed in can't be chosen again.
    if (!isLocked.value) chosen.value = arrived?.content?.map(() => []) ?? []
    void summary.load()
  })

  async function start() {
    const { content = [], userWenjuanLogId, wenjuanId, paperId, subjectPath } = detail.value!
    const answers = content.map((item, at) => ({ ...item, selection: chosen.value[at]!.map((text) => ({ text })) }))
    const missing = answers.find(({ isMustTodo, selection }) => isMustTodo === 'Y' && !selection.length)
    if (missing) return layer.info(`【${missing.title}】未填写`)

    const filledIn = { id: userWenjuanLogId, subjectPath, wenjuanId, content: JSON.stringify(answers) }
    if (!(await expectHere('玩命加载中...', request.post(api.NewExam.WENJUANSAVE, filledIn)))) return
    if (await startEvaluation({ actId: id, paperId, subjectPath, paperName })) isLocked.value = true
  }

  return { detail, paper: summary.data, state, chosen, isLocked, load, start }
}
