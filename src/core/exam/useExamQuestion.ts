import { ref } from 'vue'
import { usePage } from '@/kit/pages/page'
import { afterNavigations } from '@/kit/pages/stack'
import { askForExam } from './askForExam'

/** For a tab that is about one exam. When the page that asks for it can't be opened, `isLost` lets the tab say so. */
export function useExamQuestion() {
  const { visible } = usePage()
  const isLost = ref(false)

  async function ask() {
    askForExam()
    await afterNavigations()
    isLost.value = visible.value
  }

  /** The tab shows first. Who leaves it at once, or has an exam by then, isn't asked. */
  function askUnless(isChosen: () => unknown) {
    if (!isChosen()) setTimeout(() => visible.value && !isChosen() && ask(), 500)
  }

  return { isLost, ask, askUnless }
}
