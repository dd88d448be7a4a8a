import { shallowRef } from 'vue'
import { onShow } from '@/kit/pages/page'
import { askForExam } from '@/core/exam/askForExam'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'

/** The exam whose classes a list shows. Changing it leaves the app's own exam as it is. */
export function useListExam() {
  const subject = useSubjectStore()
  const exam = shallowRef({ classifyId: subject.subjectPath, name: subject.subjectExam.name ?? '' })
  let goChoose = false

  function switchExam() {
    goChoose = true
    userCache.setStorageSync('tempExam', '')
    askForExam({ forList: true })
  }

  onShow(() => {
    const chosen = goChoose && userCache.getStorageSync('tempExam')
    goChoose = false
    if (!chosen) return
    exam.value = { classifyId: chosen.classifyId, name: chosen.name }
    userCache.setStorageSync('tempExam', '')
  })

  return { exam, switchExam }
}
