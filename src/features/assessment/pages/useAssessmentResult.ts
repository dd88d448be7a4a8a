import { computed, ref, shallowRef } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { apiExtra } from '@/config/api'
import { link } from '@/config/link'
import { expectSuccess } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'
import type { EstimateDetail } from '../calls'
import { sumOf, useAssessment, withWxCode } from './assessment'
import { useSchoolChoice } from './useSchoolChoice'

const askDetail = async (actConfId: string) =>
  (await request.get(apiExtra.User.ESTIMATE_DETAIL, await withWxCode({ actConfId }))).model

export function useAssessmentResult() {
  const { query, compositeId, englisId, actConfIds, open, openTest } = useAssessment()
  const choice = useSchoolChoice()
  const composite = shallowRef<EstimateDetail | null>(null)
  const english = shallowRef<EstimateDetail | null>(null)
  const state = ref<'loading' | 'failed'>()
  const compareMode = ref(Boolean(query.compareMode))

  /** Without one of the papers the total would be wrong, and the comparison with it. */
  async function getData() {
    state.value = 'loading'
    const [first, second] = await Promise.all([askDetail(compositeId), askDetail(englisId), choice.load()])
    composite.value = first
    english.value = second
    state.value = first && second ? undefined : 'failed'
  }
  onLoad(getData)

  const scores = computed(() => ({
    zhScore: composite.value?.totalScore ?? 0,
    foreignScore: english.value?.totalScore ?? 0,
  }))

  function changeCompare() {
    if (choice.form.school) open(link('/sub/assessScore/main/compare/compare', scores.value))
    else compareMode.value = true
  }

  async function toComparePage() {
    if (await choice.save()) open(link('/sub/assessScore/main/compare/compare', scores.value))
  }

  async function scoreAgain() {
    const cleared = request.post(apiExtra.User.ESTIMATE_RETRY, await withWxCode({ actConfId: actConfIds }))
    if (await expectSuccess('', cleared)) openTest(compositeId, composite.value?.actName)
  }

  return {
    state,
    compareMode,
    choice,
    papers: computed(() => [composite.value, english.value].filter((paper) => paper !== null)),
    total: computed(() => sumOf(Object.values(scores.value))),
    fullMarks: computed(() => composite.value?.ravelinTotalScore || 300),
    getData,
    changeCompare,
    toComparePage,
    scoreAgain,
  }
}
