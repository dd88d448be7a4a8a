import { ref } from 'vue'
import { onShow, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { goBack } from '@/core/navigation/goBack'
import { route, routeModes } from '@/core/navigation/route'
import type { YesNo } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'
import type { OlderPaperType } from '../../older/calls'
import { reportPath, type ReportQuery } from '../../older/olderPages'
import { EXAM, soldTypes } from '../../older/paperTypes'
import { keptForNow, notKept } from '../../saving/answerQueue'
import { pauseLeft, takeUp } from '../../saving/leftAttempts'
import { ownLogin } from '../../saving/ownLogin'
import { useLastHandIn } from '../../saving/useLastHandIn'
import { useTimeReports } from '../../saving/useTimeReports'
import { useAttemptClock } from '../../sheet/useAttemptClock'
import type { OlderAnswers } from './useOlderAnswers'
import type { OlderPaper } from './useOlderPaper'

type Dialog = '' | 'paused' | 'timeUp' | 'leavePaper' | 'leavePractice'

/** A contest has none: it is left by its answer card, which opens instead. */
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
  const { alive, isOnTop } = usePage()
  const isOwnLogin = ownLogin()
  const dialog = ref<Dialog>('')
  let isHandedIn = false
  let pausing: Promise<unknown> | undefined

  const { isStranded, handInAtLast } = useLastHandIn(async () => {
    return isHandedIn || (isOwnLogin() && !isLost((await tryToHandIn('Y')).resultCode))
  })

  const loadTimeLeft = async () => (await request.model(api.Exam.ZUOTI_LOADSCANTRON, source))?.restTime
  const clock = useAttemptClock({ isCountdown: () => mode === EXAM, loadTimeLeft, onTimeUp: timeUp })
  const reportTime = useTimeReports(testLogId)

  /** Called once the sheet is there. Who has left by then couldn't put the attempt aside. */
  function begin(seconds: number) {
    if (!alive.value) return void pauseLeft(testLogId, delivery.suspend)
    clock.start(seconds)
    takeUp(testLogId)
    reportTime()
    // The app may have been closed during a pause, and the service would still not count the time.
    void request.post(api.Exam.ZUOTI_KEEP, { testLogId })
  }

  // It may have been put aside on another phone.
  onShow(() => {
    if (!clock.isTicking.value) return
    void request.post(api.Exam.ZUOTI_KEEP, { testLogId })
    void showTimeLeft()
  })

  /** Another phone may have gone on with an exam that rested here, or let it rest. */
  async function showTimeLeft() {
    const left = mode === EXAM ? await loadTimeLeft() : undefined
    if (left && clock.isTicking.value) clock.start(left)
  }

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
    if (envelope.resultCode === 'SUCCESS') {
      clock.start()
      return showTimeLeft()
    }
    layer.info(envelope.resultMsg)
    if (isLost(envelope.resultCode)) dialog.value = 'paused'
  }

  async function saveForLater() {
    isCardOpen.value = false
    saveOpen()
    const envelope = await withLoading('', delivery.suspend())
    if (envelope.resultCode === 'SUCCESS') return leave()
    if (!isLost(envelope.resultCode)) return layer.info(envelope.resultMsg)
    if (!(await delivery.isKept())) return layer.info(notKept)
    layer.info(keptForNow)
    putAside()
  }

  /** Nobody has to wait here for the end of a tunnel. */
  function putAside() {
    void pauseLeft(testLogId, delivery.suspend)
    leave()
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
    if (!dialog.value) isCardOpen.value = true
  }

  function leave() {
    dialog.value = ''
    goBack()
  }

  return { clock, dialog, isStranded, begin, pause, resume, saveForLater, putAside, handIn, askToLeave, leave }
}
