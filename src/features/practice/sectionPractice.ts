import { paperTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useBrushStore } from '@/core/stores/brush'
import type ExamPopup from '@/features/answering/start/ExamPopup.vue'
import { askToRedo } from '@/features/answering/start/startDialogs'
import type { PaperEntry, SectionTreeNode } from './calls'

export type Starter = Pick<InstanceType<typeof ExamPopup>, 'continuePractice' | 'redoPractice'>

/** How a knowledge point can be gone on with. */
export function sectionAction({ stNum, kgStCnt }: Pick<SectionTreeNode, 'stNum' | 'kgStCnt'>) {
  if (!stNum) return 'start'
  if (stNum > kgStCnt) return 'none'
  return stNum < kgStCnt ? 'continue' : 'redo'
}

/** A run of as many questions as the learner has set. */
function toEntry({ id }: SectionTreeNode): PaperEntry {
  const num = useBrushStore().brushInfo.name
  return { id, ...(num && { num }) }
}

/** What a learner can do with a knowledge point, through the page's paper-start pop-up. */
export function useSectionPractice(starter: () => Starter) {
  return {
    practise: (node: SectionTreeNode) => starter().continuePractice(toEntry(node), paperTypes.point),

    async practiseAgain(node: SectionTreeNode) {
      if (!userCache.isLoginSync(true) || !(await askToRedo())) return
      await starter().redoPractice({ ...toEntry(node), isRedo: 'Y' }, paperTypes.point)
    },

    practiseErrors: (node: SectionTreeNode) => starter().redoPractice(toEntry(node), paperTypes.pointErrors),
  }
}

/** All answered questions of the point, with their answers. */
export const openAnalysis = ({ id }: SectionTreeNode) =>
  route.toUrl(
    link('/subView/exam/main/test/test', { type: 'allAnaly', paperType: paperTypes.point, stId: 0, sectionPath: id }),
  )
