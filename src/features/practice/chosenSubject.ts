import { computed, type Ref } from 'vue'
import { useSubjectStore } from '@/core/stores/subject'
import type { SectionTreeNode } from './calls'

/** The parameters of a call about the chosen subject. */
export const ofSubject = () => ({ subjectPath: useSubjectStore().subjectPath })

/** The subject's knowledge points. An answer without any leaves those on the screen. */
export const pointsIn = (answer: Ref<{ sectionTreeResponseList?: SectionTreeNode[] } | null>) =>
  computed<SectionTreeNode[]>((shown = []) => {
    const points = answer.value?.sectionTreeResponseList
    return points?.length ? points : shown
  })
