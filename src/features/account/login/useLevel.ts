import { computed } from 'vue'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { useSubjectStore } from '@/core/stores/subject'
import { useUserStore } from '@/core/stores/user'
import { loadUserAuth } from './userInfo'

/** The learner's level in the exam of what a page shows, which needn't be the chosen one. */
export function useLevel(exam: () => string) {
  const subject = useSubjectStore()
  const user = useUserStore()
  const isChosen = () => exam().startsWith(subject.subjectPath)
  const other = useAnswer(api.NewUser.USERROOT, () => ({ subjectPath: exam() }))
  const level = computed(() => (isChosen() ? user.userAuth.value : (other.data.value ?? undefined)))

  return { level, isChosen, load: () => (isChosen() ? loadUserAuth() : other.load()) }
}
