import { computed, reactive, ref } from 'vue'
import { api } from '@/config/api'
import { useTclass } from '@/core/exam/useTclass'
import { coverOf } from '@/core/loading/coverOf'
import { useAnswer } from '@/core/loading/useAnswer'
import type { KnowReportSummary, SectionRow } from '@/features/practice/olderCalls'
import { selectTypeDatas } from './mastery'

export const tabs = [
  { name: '已掌握', state: 'Y' },
  { name: '待加强', state: 'U' },
  { name: '未学习', state: 'N' },
] as const

/** How far the learner has mastered the knowledge points of the chosen class. */
export function useKnowledgeReport() {
  const points = useAnswer(api.Exam.SECTION_DATALIST, () => ({ classifyId: '', type: 'Y' as const }))
  const { data, extra, load } = points
  const info = computed((): Partial<KnowReportSummary> => extra.value ?? {})
  /** An empty answer leaves the tree that was there. */
  const tree = computed((before: SectionRow[] = []) => (data.value?.length === 0 ? before : (data.value ?? [])))
  const tabIndex = ref(0)

  const shown = computed(() => {
    const { nodes, opened } = selectTypeDatas(tree.value, tabs[tabIndex.value]!.state)
    return { nodes, opened: reactive(opened) }
  })

  const classes = useTclass({
    loadData: () => void load(),
    loadPageShow: () => void (tree.value.length && load()),
  })

  /** A class without points has its figures, too. */
  const state = coverOf(points)

  return { classes, info, tabIndex, shown, state, load }
}
