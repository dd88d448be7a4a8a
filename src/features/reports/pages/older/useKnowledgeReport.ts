import { computed, reactive, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { useTclass } from '@/core/exam/useTclass'
import { request } from '@/core/requests/request'
import type { KnowReportSummary, SectionRow } from '@/features/practice/olderCalls'
import { selectTypeDatas } from './mastery'

export const tabs = [
  { name: '已掌握', state: 'Y' },
  { name: '待加强', state: 'U' },
  { name: '未学习', state: 'N' },
] as const

/** How far the learner has mastered the knowledge points of the chosen class. */
export function useKnowledgeReport() {
  const knowReportList = shallowRef<SectionRow[]>([])
  const info = shallowRef<Partial<KnowReportSummary>>({})
  const tabIndex = ref(0)
  const state = ref<'loading' | 'failed' | undefined>('loading')
  let newest = 0

  const shown = computed(() => {
    const { nodes, opened } = selectTypeDatas(knowReportList.value, tabs[tabIndex.value]!.state)
    return { nodes, opened: reactive(opened) }
  })

  async function getKnowReport() {
    const mine = ++newest
    const answer = await request.post(api.Exam.SECTION_DATALIST, { classifyId: '', type: 'Y' })
    if (mine !== newest) return
    if (answer.model?.length) knowReportList.value = answer.model
    info.value = answer.extraDataMap ?? info.value
    state.value = answer.resultCode === 'SUCCESS' || knowReportList.value.length ? undefined : 'failed'
  }

  /** The figures of another class would mislead. */
  function loadAnew() {
    knowReportList.value = []
    info.value = {}
    state.value = 'loading'
    void getKnowReport()
  }

  const classes = useTclass({
    loadData: loadAnew,
    loadPageShow: () => void (knowReportList.value.length && getKnowReport()),
  })

  return { classes, info, tabIndex, shown, state, getKnowReport, loadAnew }
}
