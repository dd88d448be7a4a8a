import { ref } from 'vue'
import { api } from '@/config/api'
import { saving } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { afterChoosing, isAnswered, isMultiple, isSingle, type AskItem } from '../../older/askItem'
import { olderDelivery, type OlderAnswer } from '../../older/olderDelivery'
import { ANALYSIS, EXERCISE } from '../../older/paperTypes'
import type { TestSettings } from '../../older/useTestSettings'
import { watchDoubleTaps } from '../../sheet/doubleTap'
import type { OlderPaper } from './useOlderPaper'

const picturesOf = (joined = '') => joined.split(',').filter(Boolean)

const answerOf = ({ stId }: AskItem, letters: string[][]): OlderAnswer => ({ stId, answer: JSON.stringify(letters) })
const lettersIn = ({ answer }: OlderAnswer) => JSON.parse(answer) as string[][]

/** Nothing was written, or a sub-question is still open. */
const isOpen = (given: OlderAnswer) =>
  given.written
    ? !given.answer && !Object.values(given.written).some(Boolean)
    : lettersIn(given).some((letters) => !letters.length)

/** What a question shows of an answer. */
function toRecord(given: OlderAnswer): AskItem['analysis'] {
  const { answer, written } = given
  if (!written) return { myAnswerArray: lettersIn(given) }
  return {
    subjectiveAnswer: answer,
    subjectiveAnswerImgList: picturesOf(written.subjectiveAnswerImg),
    introduction: written.introduction ?? '',
    introductionImgList: picturesOf(written.introductionImg),
  }
}

export type OlderAnswers = ReturnType<typeof useOlderAnswers>

/** Giving answers, and what follows one: its analysis, the next question, or the answer card. */
export function useOlderAnswers({ keys, mode, list, details }: OlderPaper, { userSet }: TestSettings) {
  const { askList, cAsk, moveBy } = list
  const { testLogId } = keys
  const isCardOpen = ref(false)
  const taps = watchDoubleTaps()

  const askOf = ({ stId }: OlderAnswer) => askList.value.find((ask) => ask.stId === Number(stId))

  const delivery = olderDelivery(testLogId, (answer, isRight) => {
    Object.assign(askOf(answer) ?? {}, { worked: isOpen(answer) ? 'N' : 'Y', isRight, isWaiting: false })
  })

  /** Shows an answer that the service hasn't got yet. */
  function showWaiting(answer: OlderAnswer) {
    const ask = askOf(answer)
    if (!ask) return
    Object.assign(ask.analysis, toRecord(answer))
    ask.isWaiting = !isOpen(answer)
  }

  function save(answer: OlderAnswer) {
    showWaiting(answer)
    return delivery.submit(answer)
  }

  async function submit(ask: AskItem, answer: OlderAnswer) {
    const envelope = await save(answer)
    if (!envelope) return
    if (envelope.resultCode !== 'SUCCESS') return layer.info(envelope.resultMsg)
    const isWrong = !answer.written && ask.isRight !== 'Y'
    if (mode === EXERCISE && userSet.isAutoShowAnalysis && isWrong) showAnalysis(ask)
    // A late reply takes nobody away from the question that they have gone to.
    else if (userSet.isAutoNext && ask === cAsk.value) goOn()
  }

  function goOn() {
    taps.moves()
    if (!moveBy(1)) isCardOpen.value = true
  }

  async function chooseItem(ask: AskItem, sub: number, letter: string) {
    if (taps.isSecond()) return
    if (isMultiple(ask.info) && !(await details.loadAnswer(ask))) return
    const lists = (ask.analysis.myAnswerArray = afterChoosing(ask, sub, letter))
    if (isSingle(ask.info) && lists.every((letters) => letters.length)) chooseSubmit(ask)
    // A changed answer counts as it stands there.
    else if (isAnswered(ask)) delivery.keep(answerOf(ask, lists))
  }

  function chooseSubmit(ask: AskItem) {
    const lists = ask.analysis.myAnswerArray ?? []
    const open = lists.findIndex((letters) => !letters.length)
    if (!lists.flat().length) layer.info('请选择选项')
    else if (open >= 0) layer.info(`第${open + 1}小题未选择答案，请选择合适的选项`)
    else void submit(ask, answerOf(ask, lists))
  }

  function showAnalysis(ask: AskItem) {
    ask.mode = ANALYSIS
    details.load(ask)
  }

  async function toggleMark(ask: AskItem) {
    const type = ask.marked === 'Y' ? 'N' : 'Y'
    const marking = request.post(api.Exam.ZUOTI_FLAYSHITI, { testLogId, stId: ask.stId, type, isErrorAlert: true })
    if ((await marking).resultCode === 'SUCCESS') ask.marked = type
  }

  async function toggleCollection(ask: AskItem) {
    const isCollected = ask.analysis.isCollection === 'Y'
    const call = request.post(isCollected ? api.Exam.CANCEL_SHITI_COLLECT : api.Exam.ADD_SHIT_COLLECT, {
      stId: ask.stId,
      url: userCache.getSystemInfo().isIos ? 'IOS' : 'Android',
      stuClassifyId: userCache.getExamClass()?.tclassId ?? '',
    })
    const { resultCode, resultMsg } = await saving(call)
    if (resultCode === 'SUCCESS') ask.analysis.isCollection = isCollected ? 'N' : 'Y'
    else layer.info(resultMsg)
  }

  return {
    delivery,
    isCardOpen,
    showWaiting,
    save,
    submit,
    chooseItem,
    chooseSubmit,
    showAnalysis,
    toggleMark,
    toggleCollection,
  }
}
