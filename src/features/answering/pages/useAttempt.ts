import { onScopeDispose, ref } from 'vue'
import { onBackPress, onHide, onShow, onUnload, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { goBack } from '@/core/navigation/goBack'
import { request } from '@/core/requests/request'
import { useAttemptClock } from '../sheet/useAttemptClock'
import type { useHandIn } from './useHandIn'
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
  const isAskingToLeave = ref(false)

  const clock = useAttemptClock({
    isCountdown: () => isExam.value,
    onTimeUp: () => void handIn.submitAutomatically(),
  })

  let reports: ReturnType<typeof setInterval> | undefined
  onScopeDispose(() => clearInterval(reports))

  /** Called once the sheet is there. */
  function begin() {
    if (isReview.value || !alive.value) return
    clock.start(sheet.value!.restTime)
    // The app may have been closed during a pause, and the service would still not count the time.
    if (canPause()) void request.post(api.NewExam.KEEP, { paperLogId })
    if (hasAttempt) reports = setInterval(() => void request.post(api.NewExam.CALTIME, { paperLogId }), 60_000)
  }

  const canPause = () => sheet.value?.hasSuspend === 'Y'

  async function togglePause() {
    if (!canPause()) return layer.info('该模式不允许暂停')
    const pauses = !isPaused.value
    const envelope = await request.post(pauses ? api.NewExam.STOPDO : api.NewExam.KEEP, { paperLogId })
    if (envelope.resultCode !== 'SUCCESS') return handIn.tellFailure(envelope)
    isPaused.value = pauses
    if (pauses) return clock.stop()
    clock.start()
    if (isExam.value) void loadExamTime()
  }

  /** An exam's time runs on while the page is away, and may have run out. A late answer ends no newer pause. */
  async function loadExamTime() {
    const wasPaused = isPaused.value
    const model = await request.model(api.NewExam.EXAMTIME, { paperLogId })
    if (model?.workState === 'End') {
      clock.stop()
      await delivery.resend()
      handIn.handOver()
    } else if (model?.workState === 'Testing' && !isLocked.value && isPaused.value === wasPaused) {
      isPaused.value = false
      clock.start(model.restTime)
    }
  }

  async function leave() {
    if (isSheetOpen() || handIn.hasNextPaper.value) return
    if (current.value?.isFree !== 'Y' || isReview.value) return goBack()
    if (isPaused.value) await togglePause()
    isAskingToLeave.value = true
  }

  /** For whoever leaves and means to come back. */
  function putAside() {
    if (canPause() && !isReview.value) void request.post(api.NewExam.STOPDO, { paperLogId })
  }

  function confirmLeave() {
    isAskingToLeave.value = false
    if (isLocked.value) return goBack()
    if (!canPause()) return void handIn.submitPaper({ isLeaving: true })
    putAside()
    goBack()
  }

  onShow(() => void (sheet.value && isExam.value && loadExamTime()))
  onHide(saveOpenAnswers)
  onUnload(saveOpenAnswers)
  onBackPress(({ from }) => {
    if (from === 'system') void leave()
    return from === 'system'
  })

  return { ...clock, begin, canPause, isPaused, togglePause, isAskingToLeave, leave, putAside, confirmLeave }
}
