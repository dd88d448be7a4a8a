import { computed, ref, shallowRef } from 'vue'
import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { readQuery } from '@/core/navigation/address'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { route } from '@/core/navigation/route'
import type { ContestReport, PaperLogReport, ReportGroup, ScorePoint } from '../calls'

const KNOWLEDGE_PRACTICE = 125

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
  const { id: paperLogId = '', actId: contestId } = readQuery(page.query)
  const actId = Number(contestId) || 0

  const report = shallowRef<PaperLogReport>()
  /** Why there is no report. */
  const failure = ref('')
  const contest = shallowRef<ContestReport>()
  const place = ref<number>()

  const groups = computed(() => listIn<ReportGroup>(report.value?.scantronInfo))
  const questions = computed(() => groups.value.flatMap(({ xiaotiList }) => xiaotiList))
  const scores = computed(() => listIn<ScorePoint>(report.value?.scoreChart))
  const trend = computed(() => (actId || report.value?.paperType === KNOWLEDGE_PRACTICE ? [] : scores.value))
  const state = computed(() => (report.value ? undefined : failure.value ? 'failed' : 'loading'))

  async function loadReport() {
    if (scores.value.length) return
    failure.value = ''
    const { resultCode, resultMsg, model } = await request.post(api.NewExam.PAPERLOGREPORT, { id: paperLogId })
    if (!alive.value) return
    if (resultCode === 'SUCCESS' && model) report.value = model
    else if (report.value) layer.info(resultMsg)
    else failure.value = resultMsg || '报告没有加载出来'
    if (actId) await loadPlace()
  }

  async function loadPlace() {
    const params = { actId, paperId: report.value?.dataId ?? '' }
    const { resultCode, model } = await request.post(api.NewMock.MYRANK, params)
    if (resultCode === 'SUCCESS') place.value = model?.level
  }

  async function loadContest() {
    const { resultCode, resultMsg, model } = await request.post(api.NewMock.ACTREPORT, { actId, paperLogId })
    if (resultCode === 'SUCCESS') contest.value = model ?? undefined
    else if (alive.value) layer.info(resultMsg)
  }

  function load() {
    void loadReport()
    if (actId) void loadContest()
  }

  onLoad(load)
  refreshOnPull(load)

  const openAnalysis = (type: 'allAnaly' | 'errorAnaly', stId = 0) =>
    route.toUrlNew(`/sub/exam/main/test/test?type=${type}&paperLogId=${paperLogId}&stId=${stId}`)

  function openErrors() {
    if (report.value?.showErrBtn !== 'Y') return layer.info('暂无错题哦')
    if (questions.value.every(({ right }) => right === 'Y')) return layer.info('恭喜全答对了，暂无错题哦')
    openAnalysis('errorAnaly')
  }

  const openRanking = () =>
    route.toUrlNew(`/sub/exam/main/ranking/ranking?actId=${actId}&paperId=${report.value?.dataId ?? ''}`)

  const openExamModel = () => route.toUrlNew('/sub/exam/main/examModel/examModel', { isLogin: true })

  return {
    isContest: actId > 0,
    report,
    groups,
    questions,
    trend,
    contest,
    place,
    state,
    failure,
    load,
    openAnalysis,
    openErrors,
    openRanking,
    openExamModel,
  }
}
