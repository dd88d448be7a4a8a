import { ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { goBack } from '@/core/navigation/goBack'
import { route, routeModes } from '@/core/navigation/route'
import type { Envelope } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import { markLearner } from '@/core/storage/markLearner'
import { useLastHandIn } from '../saving/useLastHandIn'
import type { Paper } from './usePaper'

/** What to tell the learner when an operation failed. */
const failureText = ({ resultCode, resultMsg }: Envelope) =>
  isLost(resultCode) ? '操作失败，请检查下网络环境' : resultMsg

/** Hands the paper in. It counts as handed in when the service has said so, not before. */
export function useHandIn(paper: Paper, { keepOpenAnswers }: { keepOpenAnswers: () => void }) {
  const { paperLogId, delivery, questions, sheet, query, isLocked } = paper
  const { isOnTop } = usePage()
  const isSameLearner = markLearner()
  /** Numbers of the questions without an answer, while the learner is asked about them. */
  const openNumbers = ref<number[]>([])
  /** Asks whether to go on with the second paper of a joint contest. */
  const hasNextPaper = ref(false)
  let isTimeUp = false
  let isOver = false

  const hasEnded = async () => (await request.model(api.NewExam.EXAMTIME, { paperLogId }))?.workState === 'End'
  const tryToHandIn = async () =>
    isSameLearner() && ((await delivery.handIn('Y')).resultCode === 'SUCCESS' || (await hasEnded()))
  const { isStranded, handInAtLast } = useLastHandIn(tryToHandIn)

  async function verifyBeforeSubmit() {
    keepOpenAnswers()
    const { model } = await withLoading('正在提交中', delivery.check())
    const open = model?.type === 'Y' ? model.notWorkedStIs.split(',') : []
    openNumbers.value = questions.value.flatMap(({ stId }, index) => (open.includes(String(stId)) ? index + 1 : []))
    if (!openNumbers.value.length) return submitPaper()
    reportOpen()
  }

  function reportOpen() {
    const all = questions.value
    const taken = all.filter(({ myAnswer, success }) => myAnswer || success === 2)
    const lost = all.filter((question) => !taken.includes(question) && question.success)
    const counts = `提交成功数${taken.length}未提交成功数${lost.length}总数${all.length}`
    act.pageClick({ ec: 'MG', dt: `${counts}测试记录id：${paperLogId}` })
  }

  async function submitPaper({ isLeaving = false } = {}) {
    if (isLocked.value) return
    openNumbers.value = []
    keepOpenAnswers()
    isLocked.value = true
    const envelope = await withLoading('正在交卷中', delivery.handIn('N'))
    if (envelope.resultCode === 'SUCCESS') return finish(isLeaving)
    isLocked.value = isTimeUp
    await tellFailure(envelope, isLeaving)
  }

  /** After a refusal: the paper may have been handed in on another phone. */
  async function tellFailure(envelope: Envelope, isLeaving = false) {
    layer.info(failureText(envelope))
    if (!isLost(envelope.resultCode) && (await hasEnded())) handOver(isLeaving)
  }

  /** Nothing can be changed any more. */
  async function submitAutomatically() {
    if (isTimeUp) return
    keepOpenAnswers()
    isTimeUp = isLocked.value = true
    await handInAtLast(withLoading('正在交卷中', tryToHandIn()))
    finish()
  }

  function finish(isLeaving = false) {
    layer.info('交卷成功')
    handOver(isLeaving)
  }

  /** After the paper comes the next one, the page before, or the report. */
  function handOver(isLeaving = false) {
    if (isOver || !isOnTop()) return
    isOver = true
    isLocked.value = true
    const { fromEvaluation, actId = 0 } = query
    if (sheet.value?.lkPaperId) hasNextPaper.value = true
    else if (isLeaving) goBack()
    else
      route.openAuto(
        fromEvaluation
          ? link('/subView/land/main/evaReport/evaReport', { paperLogId, actId })
          : link('/subView/exam/main/testReport/testReport', { id: paperLogId, actId }),
        { gtype: routeModes.inPlace },
      )
  }

  return {
    openNumbers,
    isStranded,
    hasNextPaper,
    verifyBeforeSubmit,
    submitPaper,
    submitAutomatically,
    tellFailure,
    handOver,
  }
}
