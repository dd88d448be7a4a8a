import { chosenExam } from '@/core/exam/chosenExam'
import { userCache as ours } from '@/core/storage/userCache'

/** Also for others it is the one cache, not a copy. */
export const userCache = Object.assign(ours, {
  setExamClass: chosenExam.change,
  isLogin: (tell: (isLogin: boolean) => void, prompt = false) => tell(ours.isLoginSync(prompt)),
})
