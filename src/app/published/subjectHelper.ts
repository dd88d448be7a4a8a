import type { ExamChoice, ExamNode } from '@/core/exam/examChoice'
import { fetchCatalogue, subjectHelper as ours, writeWithClasses } from '@/core/exam/subjectHelper'
import { useSubjectStore } from '@/core/stores/subject'

export const subjectHelper = {
  ...ours,

  /** The exam catalogue: what is stored, at once, while a fresh one is fetched; null when there is none to be had. */
  async getAllClassList(): Promise<ExamNode[] | null> {
    const stored = useSubjectStore().subjectList
    const fresh = fetchCatalogue()
    return stored.length ? stored : fresh
  },

  /** Writes the choice at once, then completes it with its question-bank classes. It stands without them, too. */
  async chooseExam(classifyId: string, name: string, id: number | string = ''): Promise<ExamChoice | null> {
    ours.saveExamBasic(classifyId, name, id)
    return (await writeWithClasses(classifyId)) || null
  },
}
