import { ref } from 'vue'
import { onBackPress, onHide, onShow, onUnload, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { goBack } from '@/core/navigation/goBack'
import { request } from '@/core/requests/request'
import { pausePaper, takeUp } from '../saving/leftAttempts'
import { useTimeReports } from '../saving/useTimeReports'
import { useAttemptClock } from '../sheet/useAttemptClock'
import { failureText, type useHandIn } from './useHandIn'
import type { Paper } from './usePaper'

interface AttemptOptions {
  handIn: ReturnType<typeof useHandIn>
  saveOpenAnswers: () => void
  /** The answer sheet lies over the page: nobody leaves from there. */
  isSheetOpen: () => boolean
}

/** The time of an attempt, its pauses, and what leaving the page means for it. */
export function useAttempt(paper: Paper, { handIn, saveOpenAnswers, isSheetOpen }: AttemptOptions) {
  const { paperLogId, hasAttempt, delivery, sheet, current, isExam, isReview, isLocked } = paper
  const { alive } = usePage()
  const isPaused = ref(false)
  /** The pop-up that a pause puts over the questions. */
  const showsPause = ref(false)
  const isAskingToLeave = ref(false)

  const clock = useAttemptClock({
    isCountdown: () => isExam.value,
    async loadTimeLeft() {
      const model = await request.model(api.NewExam.EXAMTIME, { paperLogId })
      return model?.workState === 'End' ? 0 : model?.restTime
    },
    onTimeUp: () => void handIn.submitAutomatically(),
  })

  const reportTime = useTimeReports(paperLogId)

  /** Called once the sheet is there. Who has left by then couldn't put the attempt aside. */
  function begin() {
    if (isReview.value) return
    if (!alive.value) return putAside()
    clock.start(sheet.value!.restTime)
    takeUp(paperLogId)
    // The app may have been closed during a pause, and the service would still not count the time.
    if (canPause()) void request.post(api.NewExam.KEEP, { paperLogId })
    // It may have been handed in already: on another phone, or before a reload.
    if (isExam.value) void loadState()
    if (hasAttempt) reportTime()
  }

  const canPause = () => sheet.value?.hasSuspend === 'Y'

  async function togglePause() {
    if (!canPause()) return layer.info('该模式不允许暂停')
    const pauses = !isPaused.value
    const envelope = await request.post(pauses ? api.NewExam.STOPDO : api.NewExam.KEEP, { paperLogId })
    // The clock tells what the service counts: without a yes it neither stops nor goes on.
    if (envelope.resultCode !== 'SUCCESS') {
      layer.info(failureText(envelope))
      return (await handIn.hasEnded()) ? handIn.handOver() : undefined
    }
    isPaused.value = showsPause.value = pauses
    if (pauses) return clock.stop()
    clock.start()
    // Another phone may have gone on with it meanwhile.
    if (isExam.value) void loadState()
  }

  /** An exam's time runs on while the page is away, and may have run out. Any paper may end on another phone. */
  async function loadState() {
    const model = await request.model(api.NewExam.EXAMTIME, { paperLogId })
    if (!model) return
    if (model.workState === 'End') {
      clock.stop()
      await delivery.resend()
      handIn.handOver()
    } else if (alive.value && !isPaused.value && !isLocked.value) {
      // Who has put it aside on another phone goes on here.
      if (model.workState === 'Suspend') void request.post(api.NewExam.KEEP, { paperLogId })
      if (isExam.value) clock.start(model.restTime)
    }
  }

  /** Another phone may have gone on with the paper. */
  async function catchUp() {
    if (!sheet.value || !hasAttempt || isReview.value) return
    await loadState()
    if (!isLocked.value) await paper.renew()
  }

  async function leave() {
    if (isSheetOpen() || handIn.hasNextPaper.value) return
    if (current.value?.isFree !== 'Y' || isReview.value) return goBack()
    if (isPaused.value) await togglePause()
    showsPause.value = false
    isAskingToLeave.value = true
  }

  /** For whoever leaves and means to come back. */
  function putAside() {
    if (canPause() && !isReview.value) void pausePaper(paperLogId)
  }

  function confirmLeave() {
    isAskingToLeave.value = false
    if (isLocked.value) return goBack()
    if (!canPause()) return void handIn.submitPaper({ isLeaving: true })
    putAside()
    goBack()
  }

  onShow(catchUp)
  onHide(saveOpenAnswers)
  onUnload(saveOpenAnswers)
  onBackPress(({ from }) => {
    if (from === 'system') void leave()
    return from === 'system'
  })

  return { ...clock, begin, canPause, togglePause, showsPause, isAskingToLeave, leave, putAside, confirmLeave }
}
