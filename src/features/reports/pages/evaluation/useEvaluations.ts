import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectHere } from '@/core/loading/withLoading'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { ofSubject } from '@/features/practice/chosenSubject'
import type { ExamTest } from '../../calls'
import { startEvaluation } from './startEvaluation'

/** The evaluations of the chosen exam. While a tap waits for its answers, their mask takes every other. */
export function useEvaluations() {
  const { data: groups, state, load } = useAnswer(api.NewExam.EXAMTESTLIST, ofSubject)
  onShow(load)
  refreshOnPull(load)

  async function detailOf({ id, subjectPath }: ExamTest) {
    if (!userCache.isLoginSync(true)) return null
    const answer = await expectHere('玩命加载中...', request.post(api.NewExam.EXAMTESTDETAIL, { id, subjectPath }))
    return answer?.model
  }

  async function begin(test: ExamTest) {
    if (!(await detailOf(test))) return
    const query = { id: test.id, subjectPath: test.subjectPath, paperName: test.title }
    route.openAuto(link('/subView/exam/main/evaluationDetails/evaluationDetails', query))
  }

  async function answer(test: ExamTest) {
    const detail = await detailOf(test)
    const { id: actId, subjectPath, title: paperName } = test
    if (detail) await startEvaluation({ actId, paperId: detail.paperId, subjectPath, paperName })
  }

  async function openReport(test: ExamTest) {
    const detail = await detailOf(test)
    if (detail)
      route.openAuto(link('/subView/land/main/evaReport/evaReport', { paperLogId: detail.paperLogId, actId: test.id }))
  }

  return { groups, state, load, begin, answer, openReport }
}
