/*
 * Loads the paper named by the page's query and holds the state that the other composables of the
 * page share. load restores the kept answers, asks the service for the sheet, and open turns the
 * reply into questions and a starting index. From these and the reading mode follow the current
 * question and the questions on its screen. Whoever calls load finds state undefined when the
 * paper is ready.
 */
import { computed, ref, shallowRef, type Ref } from 'vue'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { usePageQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import type { ScantronInfo } from '../calls'
import { analysisShown, isExam, isExercise, isReview, type Reading, type ViewType } from '../question/questionOptions'
import { answerDelivery } from '../saving/answerDelivery'
import { fillQuestionList, readSheet, type PaperQuestion } from '../sheet/sheet'

export type Paper = ReturnType<typeof usePaper>

/** What is read without an attempt. */
const withoutAttempt = [paperTypes.collection, paperTypes.errorBook, paperTypes.point]

/** The paper that the page was opened with, and the question that the learner is at. */
export function usePaper(isAutoShow: Ref<boolean>) {
  const query = usePageQuery<'/subView/exam/main/test/test'>()
  const viewType = (query.type ?? '') as ViewType
  // Without a paperType, Number gives NaN, which matches no listed type, so the paper counts as an
  // attempt.
  const hasAttempt = !withoutAttempt.includes(Number(query.paperType))
  const paperLogId = hasAttempt ? Number(query.paperLogId ?? 0) : 0
  const delivery = answerDelivery(paperLogId)

  const state = ref<'loading' | 'empty' | 'failed'>()
  const failure = ref('')
  // Shallow, so watchers notice a new sheet but not a change inside it.
  const sheet = shallowRef<ScantronInfo>()
  const questions = ref<PaperQuestion[]>([])
  const index = ref(0)
  const current = computed(() => questions.value[index.value])

  /** Takes no answer any more: it is being handed in, or its time is up. */
  const isLocked = ref(false)

  /** The exam that its questions belong to: a course of any exam may lead here. */
  const subjectPath = () => sheet.value?.subjectPath || useSubjectStore().subjectPath

  // Until the sheet is there the mode counts as 'Exercise'. Any view type turns isAutoShow on,
  // whatever the learner's setting.
  const reading = computed<Reading>(() => ({
    testModel: sheet.value?.testModel ?? 'Exercise',
    viewType,
    isAutoShow: isAutoShow.value || Boolean(viewType),
  }))

  /** In an exam the questions about one material stand on one screen. */
  const isInGroup = (question: PaperQuestion) => isExam(reading.value) && Number(question.cid) > 0
  const isGrouped = computed(() => Boolean(current.value && isInGroup(current.value)))
  // In an exam with the cids 0, 7, 7, the first question stands alone and either of the others
  // brings both.
  const screenOf = (question: PaperQuestion) =>
    isInGroup(question) ? questions.value.filter(({ cid }) => cid === question.cid) : [question]
  const shown = computed(() => (current.value ? screenOf(current.value) : []))

  function ask() {
    const { subjectPath } = useSubjectStore()
    const { paperType = '', sectionPath = 0, stId = 0 } = query
    return hasAttempt
      ? request.post(api.NewExam.DATIKA, { paperLogId, subjectPath, err: viewType === 'errorAnaly' ? 'Y' : '' })
      : request.post(api.NewExam.TEMPORARYSHEET, { paperType, subjectPath, dataId: sectionPath, stId })
  }

  async function load() {
    state.value = 'loading'
    // Comes before open, which reads the waiting answers from delivery.
    await delivery.restore()
    const { resultCode, resultMsg, model } = await ask()
    // Set before open runs, because open replaces it with its own text when the sheet cannot be
    // read.
    failure.value = resultMsg
    state.value = resultCode === 'SUCCESS' && model ? open(model) : 'failed'
  }

  function open(info: ScantronInfo) {
    // Answers still waiting are merged only where the learner is answering, not when viewing or in
    // 'Learn'.
    const isAnswering = !viewType && info.testModel !== 'Learn'
    try {
      const waiting = isAnswering ? delivery.waiting() : []
      questions.value = fillQuestionList(readSheet(info), { isAnswering, waiting })
    } catch (error) {
      console.error('The answer sheet could not be read', error)
      failure.value = '试卷加载失败，请重试'
      return 'failed'
    }
    // Reached only after the questions were read, so a sheet that cannot be read never gets here.
    sheet.value = info
    delivery.countFrom(info.sequence)
    // A missing stId gives NaN and falls back to currStId. If no question has that number,
    // findIndex returns -1 and the paper starts at index 0.
    const start = Number(query.stId) || info.currStId
    index.value = Math.max(
      0,
      questions.value.findIndex(({ stId }) => stId === start),
    )
    return questions.value.length ? undefined : 'empty'
  }

  return {
    query,
    viewType,
    hasAttempt,
    paperLogId,
    delivery,
    state,
    failure,
    load,
    sheet,
    subjectPath,
    questions,
    index,
    current,
    isInGroup,
    isGrouped,
    screenOf,
    shown,
    isLocked,
    reading,
    isExam: computed(() => isExam(reading.value)),
    isExercise: computed(() => isExercise(reading.value)),
    isReview: computed(() => isReview(reading.value)),
    isShown: (question: PaperQuestion) => analysisShown(question, reading.value),
  }
}
