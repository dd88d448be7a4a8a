import { computed } from 'vue'
import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import { answerDelivery } from '@/features/answering/saving/answerDelivery'
import type { ReportGroup, ReportQuestion, ScorePoint } from '../calls'

/** A list that came as text; one that can't be read is empty. */
function listIn<Item>(text = ''): Item[] {
  try {
    return JSON.parse(text) ?? []
  } catch {
    return []
  }
}

/** What came of an attempt, and of the contest that it belongs to. */
export function useTestReport() {
  const { page, alive } = usePage()
  const { id: paperLogId = '', actId: contestId } = readQuery<'/subView/exam/main/testReport/testReport'>(page.query)
  const actId = Number(contestId) || 0

  const tell = (message: string) => alive.value && layer.info(message)
  const attempt = useAnswer(api.NewExam.PAPERLOGREPORT, () => ({ id: paperLogId }))
  const { data: report } = attempt
  const paperId = () => report.value?.dataId ?? ''
  const contest = useAnswer(api.NewMock.ACTREPORT, () => ({ actId, paperLogId }), tell)
  const rank = useAnswer(api.NewMock.MYRANK, () => ({ actId, paperId: paperId() }))
  const failure = computed(() => attempt.failure.value?.resultMsg || '报告没有加载出来')

  const groups = computed(() => listIn<ReportGroup>(report.value?.scantronInfo))
  const questions = computed(() => groups.value.flatMap(({ xiaotiList }) => xiaotiList))
  const scores = computed(() => listIn<ScorePoint>(report.value?.scoreChart))
  const trend = computed(() => (actId || report.value?.paperType === paperTypes.point ? [] : scores.value))

  /** The first failure fills the page; a later one leaves the report standing. */
  async function loadReport() {
    if (scores.value.length) return
    await attempt.load()
    if (attempt.isFailed.value && report.value) tell(failure.value)
    if (actId && report.value && alive.value) await rank.load()
  }

  /** An exam can end on the service while answers that were given in time still wait on the phone. */
  async function load() {
    await answerDelivery(paperLogId).restore()
    void loadReport()
    if (actId) void contest.load()
  }

  onLoad(load)
  refreshOnPull(load)

  const openAnalysis = (type: 'allAnaly' | 'errorAnaly', stId = 0) =>
    route.toUrl(link('/subView/exam/main/test/test', { type, paperLogId, stId }))

  function openErrors() {
    if (report.value?.showErrBtn !== 'Y') return layer.info('暂无错题哦')
    if (questions.value.every(({ right }) => right === 'Y')) return layer.info('恭喜全答对了，暂无错题哦')
    const isMissed = ({ right, worked }: ReportQuestion) => right === 'N' || worked !== 'Y'
    if (report.value.checkState === 'U' && !questions.value.some(isMissed))
      return layer.info('主观题还在批改，暂无错题哦')
    openAnalysis('errorAnaly')
  }

  const openRanking = () => route.toUrl(link('/subView/exam/main/ranking/ranking', { actId, paperId: paperId() }))

  const openExamModel = () => route.toUrl(link('/subView/exam/main/examModel/examModel'), { isLogin: true })

  return {
    isContest: actId > 0,
    report,
    groups,
    questions,
    trend,
    contest: contest.data,
    rank: rank.data,
    state: attempt.state,
    failure,
    load,
    openAnalysis,
    openErrors,
    openRanking,
    openExamModel,
  }
}
