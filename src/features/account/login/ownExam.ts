import { chosenExam } from '@/core/exam/chosenExam'
import { userCache } from '@/core/storage/userCache'
import { isAskedByTab } from './loginPages'

/**
 * On a shared phone, whoever comes back finds the exam that they prepare for instead of the one that somebody else has
 * left there. What they chose before the login stays.
 */
export function takeUpOwnExam() {
  const own = userCache.getStorageSync('Exam.OWN_EXAM', { isUser: true })
  const left = userCache.getStorageSync('Exam.LEFT_EXAM')
  if (!own || !left || left.learnerId === userCache.getUserInfo()?.id || !isAskedByTab()) return
  const present = userCache.getExamClass()?.classifyId
  if (present !== left.classifyId || present === own.classifyId) return
  chosenExam.choose(own)
  chosenExam.chooseClass(own.cIndex)
}
