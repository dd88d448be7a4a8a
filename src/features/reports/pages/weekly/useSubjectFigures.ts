import { ref, shallowRef, watch } from 'vue'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { useSubjectStore } from '@/core/stores/subject'
import type { SectionTreeNode } from '@/features/practice/calls'

export const ofSubject = () => ({ subjectPath: useSubjectStore().subjectPath })

/** What both weekly reports tell of the chosen subject. */
export function useSubjectFigures() {
  const statistics = useAnswer(api.NewExam.REPORT_TIKU, ofSubject)
  const estimate = useAnswer(api.NewExam.ESTIMATE_CHART, ofSubject)
  const sections = useAnswer(api.NewExam.USERSECTIONLIST, ofSubject)

  const tree = shallowRef<SectionTreeNode[]>([])
  /** Changes with the tree, which then shows closed again. */
  const treeKey = ref(0)
  watch(sections.data, (answer) => {
    if (!answer?.sectionTreeResponseList?.length) return
    tree.value = answer.sectionTreeResponseList.map(withChildren)
    treeKey.value++
  })

  return { statistics, estimate, sections, tree, treeKey }
}

const withChildren = (node: SectionTreeNode): SectionTreeNode => ({
  ...node,
  children: node.children?.map(withChildren) ?? [],
})
