import { watch } from 'vue'
import { isOffline } from '@/kit/phone/device'
import { act } from '@/core/analytics/act'
import { time } from '@/core/formats/time'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { AnswerSubmission } from '../calls'
import { watchDoubleTaps } from '../sheet/doubleTap'
import { hasAnswer, isMultiple, isWritten, type PaperOption, type PaperQuestion } from '../sheet/sheet'
import type { Paper } from './usePaper'

interface AnswersOptions {
  /** When the learner came to the question, in milliseconds. */
  arrivedAt: () => number
  secondsThere: () => number
  /** An answer was given, and may still be on its way. In an exercise the learner may know already that it is wrong. */
  onGiven: (isWrong: boolean) => void
}

const checkedKeys = ({ questionList }: PaperQuestion) =>
  questionList
    .filter(({ ischeck }) => ischeck)
    .map(({ key }) => key)
    .join(',')

/** Takes the learner's answers and brings each to the service as soon as it is given. */
export function useAnswers(paper: Paper, { arrivedAt, secondsThere, onGiven }: AnswersOptions) {
  const { paperLogId, delivery, questions, index, shown, isExercise, isReview, isLocked, reading, isShown } = paper

  const written = ({ stId, content, introduction, imagNetList }: PaperQuestion): AnswerSubmission => ({
    paperLogId,
    stId,
    answer: content,
    imgUrl: imagNetList.join(','),
    introduction,
    errTip: 'Y',
  })

  const withTime = (answer: AnswerSubmission): AnswerSubmission => ({
    ...answer,
    uesdTime: secondsThere(),
    workStartTime: time.formatDateTime(new Date(arrivedAt())),
  })

  const taps = watchDoubleTaps()

  const canAnswer = (question: PaperQuestion) => !isReview.value && !isLocked.value && !isShown(question)

  async function chooseOption(question: PaperQuestion, option: PaperOption) {
    if (taps.isSecond()) return
    if (isOffline()) return layer.info('当前网络不佳请检查后重试')
    if (!canAnswer(question)) return
    delete question.excludeMap[option.key]
    if (isMultiple(question)) return toggle(question, option)
    for (const each of question.questionList) each.ischeck = each.key === option.key
    await give(question, { paperLogId, stId: question.stId, answer: option.key })
  }

  function toggle(question: PaperQuestion, option: PaperOption) {
    option.ischeck = !option.ischeck
    question.isRevised ||= hasAnswer(question)
  }

  /** Hands in the checked options of a question that may have several right ones. */
  async function submitChoice(question: PaperQuestion) {
    if (taps.isSecond()) return
    const answer = checkedKeys(question)
    if (!answer) return layer.info('选项不能为空')
    if (canAnswer(question)) await give(question, { paperLogId, stId: question.stId, answer })
  }

  async function saveText(question: PaperQuestion) {
    if (isOffline()) return layer.info('当前网络不佳请检查后重试')
    if (!canAnswer(question)) return
    question.againSub = true
    await give(question, written(question))
  }

  /** Without waiting for the text: the question may be left by now, or the time be up. */
  const sendPictures = (question: PaperQuestion) => void delivery.submit(written(question))

  async function give(question: PaperQuestion, given: AnswerSubmission) {
    taps.moves()
    const { answer } = given
    const isRight = Boolean(answer) && answer === question.answer
    const isJudged = isExercise.value && reading.value.isAutoShow && !isWritten(question)
    Object.assign(question, {
      success: 1,
      isRevised: false,
      myAnswer: isJudged && isRight ? '' : answer,
      falseAnswer: isJudged && isRight ? answer : '',
    })
    const isLast = index.value === questions.value.length - 1
    const sending = delivery.submit(withTime(given))
    onGiven(isJudged && !isRight)

    const envelope = await (isLast ? withLoading('正在提交答案', sending) : sending)
    if (!envelope) return // a newer answer has taken its place
    const isTaken = envelope.resultCode === 'SUCCESS'
    Object.assign(question, { success: isTaken ? 2 : 3, myAnswer: answer, falseAnswer: '' })
    if (isTaken) return
    act.pageClick({ ec: 'MF', dt: `测试记录id：${paperLogId}试题id：${question.stId}` })
    setTimeout(() => layer.info(envelope.resultMsg), 500)
  }

  /** What stands on the screen but was never handed in: a text that is being written, or a changed choice. */
  function openAnswer(question: PaperQuestion): AnswerSubmission | null {
    // An editor that was only opened has nothing to say: the text may have been written on another phone.
    if (!canAnswer(question) || !question.isRevised) return null
    return isWritten(question) ? written(question) : { paperLogId, stId: question.stId, answer: checkedKeys(question) }
  }

  /** Keeps it on the phone, from where it travels with the next answers or with the paper. */
  function keepOpenAnswers() {
    for (const answer of shown.value.map(openAnswer)) if (answer) delivery.keep(answer)
  }

  /** Sends it without a word. With `closes`, editors give way to the saved text. */
  function saveOpenAnswers({ closes = false } = {}) {
    for (const question of shown.value) {
      const answer = openAnswer(question)
      if (closes) question.againSub = true
      if (!answer) continue
      Object.assign(question, { myAnswer: answer.answer, isRevised: false })
      void delivery.submit(answer)
    }
  }

  watch(() => shown.value.map(openAnswer), keepOpenAnswers)

  async function clearAnswer(question: PaperQuestion): Promise<boolean> {
    for (const option of question.questionList) option.ischeck = false
    const nothing = { imgUrl: '', introduction: '' }
    Object.assign(question, { ...nothing, myAnswer: '', falseAnswer: '', content: '', imagNetList: [] })
    Object.assign(question, { canClick: true, againSub: true, isRevised: false })
    const envelope = await delivery.submit({ paperLogId, stId: question.stId, answer: '', ...nothing, errTip: 'Y' })
    const isCleared = envelope?.resultCode === 'SUCCESS'
    if (envelope) layer.info(isCleared ? '清除成功' : envelope.resultMsg)
    return isCleared
  }

  return { chooseOption, submitChoice, saveText, sendPictures, keepOpenAnswers, saveOpenAnswers, clearAnswer }
}
