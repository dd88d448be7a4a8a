import { link } from '@/config/link'
import { route } from '@/core/navigation/route'

/**
 * Sends the learner to the edition's page of exams, unless it is open already. For a list that shows one exam at a time
 * that page only names the exam, and the learner's own stays.
 */
export function askForExam({ forList = false } = {}) {
  if (route.getPageRoute().endsWith('/chooseExam')) return
  route.openAuto(link('/pages/-/main/chooseExam/chooseExam', { noChange: forList ? 'Y' : undefined }))
}
