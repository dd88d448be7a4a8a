import { ref } from 'vue'
import { onShow, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { goBack } from '@/core/navigation/goBack'
import { route, routeModes } from '@/core/navigation/route'
import type { YesNo } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import { markLearner } from '@/core/storage/markLearner'
import type { OlderPaperType } from '../../older/calls'
import { reportPath, type ReportQuery } from '../../older/olderPages'
import { EXAM, soldTypes } from '../../older/paperTypes'
import { useLastHandIn } from '../../saving/useLastHandIn'
import { useAttemptClock } from '../../sheet/useAttemptClock'
import type { OlderAnswers } from './useOlderAnswers'
import type { OlderPaper } from './useOlderPaper'

type Dialog = '' | 'paused' | 'timeUp' | 'leavePaper' | 'leavePractice'

/** A contest has none: it is left by its answer card. */
function leaveDialogOf(type?: OlderPaperType): Dialog {
  if (!type || type === 'MockExam') return ''
  return [...soldTypes, 'DailyPractice', 'InClassPractice'].includes(type) ? 'leavePaper' : 'leavePractice'
}

/** The time of an attempt, its pauses and its end. The report opens when the service has the paper, not before. */
export function useTestLog(
  { keys, mode, source }: OlderPaper,
  { delivery, isCardOpen }: OlderAnswers,
  saveOpen: () => void,
) {
  const { testLogId } = keys
  const { isOnTop } = usePage()
  const isSameLearner = markLearner()
  const dialog = ref<Dialog>('')
  let isHandedIn = false
  let pausing: Promise<unknown> | undefined

  /** A call that ended the login has handed nothing in. */
  const { isStranded, handInAtLast } = useLastHandIn(async () => {
    return isHandedIn || (isSameLearner() && !isLost((await tryToHandIn('Y')).resultCode) && isSameLearner())
  })

  const clock = useAttemptClock({ isCountdown: () => mode === EXAM, onTimeUp: timeUp })

  /** Called once the sheet is there. */
  function begin(seconds: number) {
    clock.start(seconds)
    // The app may have been closed during a pause, and the service would still not count the time.
    void request.post(api.Exam.ZUOTI_KEEP, { testLogId })
  }

  // The stopwatch may stand still while the phone sleeps; the time of an exam doesn't.
  onShow(async () => {
    if (mode !== EXAM || !clock.isTicking.value) return
    const sheet = await request.model(api.Exam.ZUOTI_LOADSCANTRON, source)
    if (sheet && clock.isTicking.value) clock.start(sheet.restTime)
  })

  /** An exam that says "paused" while its time runs on would cost the learner that time. */
  function pause() {
    dialog.value = 'paused'
    pausing = request.post(api.Exam.ZUOTI_SUSPEND, { testLogId }).then((envelope) => {
      if (envelope.resultCode === 'SUCCESS') return clock.stop()
      if (dialog.value === 'paused') dialog.value = ''
      layer.info(envelope.resultMsg)
    })
  }

  /** It waits for the pause, or that could arrive last and leave the attempt paused. */
  async function resume() {
    dialog.value = ''
    await pausing
    const envelope = await request.post(api.Exam.ZUOTI_KEEP, { testLogId })
    if (clock.isTicking.value || dialog.value) return
    if (envelope.resultCode === 'SUCCESS') return clock.start()
    layer.info(envelope.resultMsg)
    if (isLost(envelope.resultCode)) dialog.value = 'paused'
  }

  async function saveForLater() {
    isCardOpen.value = false
    saveOpen()
    if (await expectSuccess('', delivery.suspend())) leave()
  }

  async function tryToHandIn(auto: YesNo) {
    const envelope = await delivery.handIn(auto)
    isHandedIn ||= envelope.resultCode === 'SUCCESS'
    return envelope
  }

  /** A refusal keeps only those on the page who handed in from the card. */
  async function handIn(auto: YesNo, fromType?: ReportQuery['fromType']) {
    isCardOpen.value = false
    saveOpen()
    const failure = isHandedIn ? undefined : await withLoading('正在交卷中', tryToHandIn(auto))
    if (failure && !isHandedIn) {
      layer.info(failure.resultMsg || '提交失败，请重试')
      if (fromType || isLost(failure.resultCode)) return
    }
    if (isOnTop()) route.openAuto(reportPath({ ...keys, fromType }), { gtype: routeModes.inPlace })
  }

  function timeUp() {
    dialog.value = 'timeUp'
    isCardOpen.value = false
    saveOpen()
    void handInAtLast()
  }

  function askToLeave() {
    dialog.value ||= leaveDialogOf(keys.paperType)
  }

  function leave() {
    dialog.value = ''
    goBack()
  }

  return { clock, dialog, isStranded, begin, pause, resume, saveForLater, handIn, askToLeave, leave }
}
