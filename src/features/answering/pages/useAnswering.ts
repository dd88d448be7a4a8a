/*
 * Builds the answering page out of its composables and provides the result, so that components
 * below it inject the same object. The paper holds the shared state, which the others read and
 * change. A given answer travels from answers to goOn, which moves the walk on or opens the sheet,
 * and each move first has answers save what is still open. load has to run before there is a
 * question to show.
 */
import { inject, provide, ref, type InjectionKey } from 'vue'
import { act } from '@/core/analytics/act'
import { useUserStore } from '@/core/stores/user'
import { loginHelper } from '@/features/account/loginHelper'
import { useQuestionHelp } from '../analysis/useQuestionHelp'
import { useReadingSettings } from '../question/useReadingSettings'
import type { PaperQuestion } from '../sheet/sheet'
import { useAnalysis } from './useAnalysis'
import { useAnswers } from './useAnswers'
import { useAttempt } from './useAttempt'
import { useEssayTip } from './useEssayTip'
import { useHandIn } from './useHandIn'
import { usePaper } from './usePaper'
import { useQuestionActions } from './useQuestionActions'
import { useWalk } from './useWalk'

type AnsweringPage = ReturnType<typeof useAnswering>

const answeringKey: InjectionKey<AnsweringPage> = Symbol('answering')

/** The page, for its parts. */
export const useAnsweringPage = () => inject(answeringKey)!

/** The answering page: a paper, the way through it, the answers, and how they are handed in. */
export function useAnswering() {
  const settings = useReadingSettings()
  const paper = usePaper(settings.isAutoShow)
  // answers and attempt are declared further down, so the walk reaches them through functions that
  // run later. Reading either one directly here would throw, because a const cannot be used before
  // its declaration has run.
  const walk = useWalk(paper, {
    onLeave: () => answers.saveOpenAnswers({ closes: true }),
    clockSeconds: () => attempt.clockSeconds,
  })
  const answers = useAnswers(paper, {
    arrivedAt: walk.arrivedAt,
    secondsThere: walk.secondsThere,
    onGiven: goOn,
  })
  const analysis = useAnalysis(paper, { onAsk: () => answers.saveOpenAnswers({ closes: true }) })
  const handIn = useHandIn(paper, answers)
  const attempt = useAttempt(paper, {
    handIn,
    saveOpenAnswers: answers.saveOpenAnswers,
    isSheetOpen: () => sheetOpen.value,
  })
  const actions = useQuestionActions(paper)
  const help = useQuestionHelp({
    question: () => (paper.current.value && paper.isShown(paper.current.value) ? paper.current.value : undefined),
    subjectPath: paper.subjectPath,
    paperLogId: paper.paperLogId,
    paperId: () => paper.sheet.value?.paperId,
  })
  const { tip } = useEssayTip(paper)

  /** The bars give way to the answer sheet and to the draft pad. */
  const barsShown = ref(true)
  const sheetOpen = ref(false)
  /** The optional question whose answer the learner is about to clear. */
  const clearing = ref<PaperQuestion>()

  // Who was a free learner may have enrolled meanwhile.
  if ((useUserStore().userAuth.value ?? 'L0') === 'L0') void loginHelper.loadUserAuth()

  async function load() {
    await paper.load()
    // A state that remains after loading means an empty or failed paper, so neither the clock nor
    // the walk starts.
    if (paper.state.value) return
    // Has to precede arrive, which notes the clock's reading as the base for secondsThere.
    attempt.begin()
    walk.arrive()
  }

  // A wrong answer keeps the learner at the question. Of 10 questions, index 8 leads on to 9,
  // while index 9 gives 10, which is past the end, so the sheet opens.
  function goOn(isWrong: boolean) {
    if (!settings.isAutoNext.value || isWrong) return
    const next = paper.index.value + 1
    if (next < paper.questions.value.length) walk.moveTo(next)
    else openSheet()
  }

  function openSheet() {
    act.pageClick({ ec: 'MD' })
    sheetOpen.value = true
    barsShown.value = false
  }

  function closeSheet() {
    sheetOpen.value = false
    barsShown.value = true
  }

  const page = {
    settings,
    paper,
    walk,
    answers,
    analysis,
    handIn,
    attempt,
    actions,
    help,
    tip,
    clearing,
    barsShown,
    sheetOpen,
    load,
    openSheet,
    closeSheet,
  }
  provide(answeringKey, page)
  return page
}
