import { computed, ref } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageQuery } from '@/core/navigation/address'
import { useSubjectStore } from '@/core/stores/subject'
import { shelvesOf } from './shelves'

/** A knowledge area with its points to practise, its lessons and its files: one answer for each tab. */
export function useKnowledgeArea() {
  const { sectionId = '0' } = usePageQuery<'/subView/exam/main/eModelKnowledge/eModelKnowledge'>()
  const inSubject = () => ({ sectionId, subjectPath: useSubjectStore().subjectPath })
  const detail = useAnswer(api.NewExam.EXAM_MODEL_DETAIL, () => ({ sectionId }))
  const courses = useAnswer(api.NewExam.SECTION_VIDEO_COURSE, inSubject)
  const materials = useAnswer(api.NewExam.SECTION_MATERIAL, inSubject)

  const points = computed(() => detail.data.value?.sectionList ?? [])
  const videos = computed(() => shelvesOf(courses.data.value, (node) => node.videoList))
  const files = computed(() => shelvesOf(materials.data.value, (node) => node.materialList))

  const tabs = [
    { name: '刷题', answer: detail, rows: points },
    { name: '听课', answer: courses, rows: videos },
    { name: '资料', answer: materials, rows: files },
  ]
  const tab = ref(0)
  const current = computed(() => tabs[tab.value]!)

  const state = computed(() => (tabs.every(({ answer }) => answer.state.value === 'loading') ? 'loading' : undefined))
  const tabState = computed(() => {
    const { answer, rows } = current.value
    return answer.state.value ?? (rows.value.length ? undefined : 'empty')
  })

  const loadTab = () => current.value.answer.load()
  onShow(() => Promise.all([detail.load(), materials.load(), courses.load()]))
  refreshOnPull(loadTab)

  return { area: detail.data, points, videos, files, tabs, tab, state, tabState, loadTab }
}
