import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { ofSubject, pointsIn } from '@/features/practice/chosenSubject'

/** What both weekly reports tell of the chosen subject. */
export function useSubjectFigures() {
  /** It tells of today and of this week. */
  const statistics = useAnswer(api.NewExam.REPORT_TIKU, ofSubject)
  const estimate = useAnswer(api.NewExam.ESTIMATE_CHART, ofSubject)
  const sections = useAnswer(api.NewExam.USERSECTIONLIST, ofSubject)

  return { statistics, estimate, sections, tree: pointsIn(sections.data) }
}
