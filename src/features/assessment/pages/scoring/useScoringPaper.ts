import { ref } from 'vue'
import { api, apiExtra } from '@/config/api'
import { useTclass } from '@/core/exam/useTclass'
import type { ModelOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { AskItem } from '@/features/answering/older/askItem'
import { ANALYSIS } from '@/features/answering/older/paperTypes'
import { useAskList } from '@/features/answering/older/useAskList'
import type { EstimateLog } from '../../calls'
import { askConfDetail, withWxCode, type Assessment } from '../assessment'

export type AnalysisFilm = ModelOf<typeof api.Exam.VIDEO_LOADINFO>

export interface ScoredAsk extends AskItem, Omit<EstimateLog, 'worked'> {
  film?: AnalysisFilm
  /** Its analysis or its film is on the way. */
  isLoading?: boolean
}

const toAsk = (log: EstimateLog): ScoredAsk => ({
  worked: 'N',
  ...log,
  isRight: '',
  marked: 'N',
  mode: ANALYSIS,
  analysis: {},
})

export const isUnscored = ({ dataState }: ScoredAsk) => dataState === 'Non'

async function loadAnalysis(ask: ScoredAsk) {
  const shiti = (await request.model(api.Exam.LOAD_SHITI_IFNO, { stId: ask.stId }))?.shiti
  // What the learner once chose in the app says nothing about the exam.
  if (shiti) ask.analysis = { ...shiti, myAnswerArray: [], isAjax: true }
}

async function getVideoInfo(ask: ScoredAsk, videoId: string) {
  const asked = { videoId, platform: 'Ali', dataType: 'shitiJiexi2Video', classifyId: '' } as const
  ask.film = (await request.model(api.Exam.VIDEO_LOADINFO, { ...asked })) ?? undefined
}

/** What failed is asked for when the question comes near again. */
export async function loadDetails(ask: ScoredAsk) {
  if (ask.isLoading) return
  ask.isLoading = true
  if (!ask.analysis.isAjax) await loadAnalysis(ask)
  if (ask.analysis.videoId && !ask.film) await getVideoInfo(ask, ask.analysis.videoId)
  ask.isLoading = false
}

export type ScoringPaper = ReturnType<typeof useScoringPaper>

/** The learner's estimate of one paper, opened at the first question without a score. */
export function useScoringPaper({ query, offerShare }: Assessment) {
  const actConfId = query.actConfId ?? ''
  const title = ref(query.title ?? '')
  const state = ref<'loading' | 'empty' | 'failed' | undefined>('loading')
  const estimateId = ref(0)
  const list = useAskList(loadDetails)
  let sharePicture: string | undefined

  async function loadConfDetail() {
    const paper = await askConfDetail(actConfId)
    title.value = paper?.actTitle ?? title.value
    sharePicture = paper?.actSmalImg
  }

  async function load() {
    state.value = 'loading'
    void loadConfDetail()
    const sheet = await request.model(apiExtra.User.ESTIMATE_START, await withWxCode({ actConfId }))
    const asks = sheet?.actEstimateLogs?.map(toAsk) ?? []
    if (!sheet || !asks.length) return void (state.value = sheet ? 'empty' : 'failed')
    estimateId.value = sheet.id
    list.askList.value = asks
    await list.updateDatas((asks.find(isUnscored) ?? asks.at(-1)!).stId)
    state.value = undefined
  }

  /** Whoever has come back from the login without logging in isn't sent there again. */
  function loadData() {
    if (state.value === 'loading' || (state.value && userCache.isLoginSync())) void load()
  }

  useTclass({ loadData })
  offerShare(() => sharePicture)

  return { actConfId, estimateId, title, state, list, load }
}
