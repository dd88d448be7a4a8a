import { ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { afterNavigations } from '@/kit/pages/stack'
import { askForExam } from '@/core/exam/askForExam'

/** Home is about one exam. When the page that asks for it can't be opened, home has to say so. */
export function useExamQuestion() {
  const { visible } = usePage()
  const isLost = ref(false)

  async function ask() {
    askForExam()
    await afterNavigations()
    isLost.value = visible.value
  }

  return { isLost, ask }
}
