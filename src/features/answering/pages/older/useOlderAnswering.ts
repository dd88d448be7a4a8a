import { inject, provide, ref, type InjectionKey } from 'vue'
import { can } from '@/core/edition/edition'
import { useTclass } from '@/core/exam/useTclass'
import { goBack } from '@/core/navigation/goBack'
import { userCache } from '@/core/storage/userCache'
import { ANALYSIS, EXAM } from '../../older/paperTypes'
import { useBackPastPlayer } from '../../older/useBackPastPlayer'
import { useTestSettings } from '../../older/useTestSettings'
import { useAnswerForm } from './useAnswerForm'
import { useOlderAnswers } from './useOlderAnswers'
import { useOlderPaper } from './useOlderPaper'
import { useTestLog } from './useTestLog'
import { useWritingForm } from './useWritingForm'

function assemble() {
  const settings = useTestSettings()
  const paper = useOlderPaper(settings)
  const answers = useOlderAnswers(paper, settings)
  const answerForm = useAnswerForm(paper, answers)
  const writingForm = useWritingForm(paper)
  const testLog = useTestLog(paper, answers, answerForm.saveOpen)
  const { delivery } = answers
  const isAnswering = paper.mode !== ANALYSIS && !paper.isSingleView
  const state = ref<'loading' | 'empty' | 'failed' | undefined>('loading')

  async function load() {
    state.value = 'loading'
    const waiting = isAnswering ? await delivery.restore() : []
    const sheet = await paper.loadSheet()
    if (!sheet) return void (state.value = 'failed')
    if (!paper.list.askList.value.length) return void (state.value = 'empty')
    if (isAnswering) {
      delivery.countFrom(sheet.sequence)
      waiting.forEach(answers.showWaiting)
      void delivery.flush()
    }
    await paper.list.updateDatas(paper.opensAt ?? sheet.currStId)
    state.value = undefined
    if (isAnswering) testLog.begin(paper.mode === EXAM ? sheet.restTime : 0)
  }

  useTclass({ loadData: () => void (state.value && load()) })

  const leave = () => (isAnswering && !state.value ? testLog.askToLeave() : goBack())
  useBackPastPlayer(leave)

  const offersQuestions = can('askQuestions') && !userCache.getPageData('Login.ANDROID_AUDIT_STATUS')

  return { settings, paper, answers, answerForm, writingForm, testLog, state, offersQuestions, load, leave }
}

const pageKey: InjectionKey<ReturnType<typeof assemble>> = Symbol('older answering page')

/** The logic of the older answering page. Its parts get the same from `useOlderAnsweringPage`. */
export function useOlderAnswering() {
  const page = assemble()
  provide(pageKey, page)
  return page
}

export const useOlderAnsweringPage = () => inject(pageKey)!
