import { computed, ref, watch } from 'vue'
import { sleep } from '@/kit/base/clock'
import { api } from '@/config/api'
import { ownerChange } from '@/core/exam/ownerChange'
import { time } from '@/core/formats/time'
import { holdTap, useKeptAnswer } from '@/core/loading/useAnswer'
import { isLost } from '@/core/requests/isLost'
import { useToday } from '@/components/time/useToday'
import { clockText } from '@/features/live/openLive'
import { useClassStart } from '@/features/live/useClassStart'
import type { BookedLive, TodayLive } from '../../calls'

const asTodayLive = (booked: BookedLive): TodayLive => ({
  courseId: booked.courseId,
  chapterId: booked.courseItemId,
  courseName: booked.courseName || booked.productName,
  teacherName: booked.teacherName,
  liveTime: clockText(booked.startTime),
  liveState: booked.liveStatus === 'LIVING' ? 'Living' : 'Expect',
  zhiboPlatform: booked.zhiboPlatform,
  subjectName: booked.classifyName,
})

const PATIENCE = 5000

/** Today's live classes, each course once though it may also be booked, and the bookings of other days. */
export function useLives(onClassStart: () => void) {
  /** The service needs no date, but yesterday's classes mustn't stand in for today's. */
  const ofToday = () => ({ date: time.getToday() })
  const isOther = ownerChange(time.getToday)
  const lives = useKeptAnswer(api.NewCourse.SCHEDULE_LIVE_TODAY, ofToday)
  const booked = useKeptAnswer(api.NewCourse.MY_APPOINT_OPEN_LIVE, ofToday)

  /** What was known stays through a busy moment, but not when the learner has no classes any more. */
  const saysNone = computed(() => Boolean(lives.failure.value) && !isLost(lives.failure.value!.resultCode))
  const todayLives = computed(() => {
    const own = (!saysNone.value && lives.data.value) || []
    const others = booked.data.value?.filter(
      ({ today, courseId }) => today && own.every((live) => live.courseId !== courseId),
    )
    return [...own, ...(others ?? []).map(asTodayLive)]
  })
  const bookedLives = computed(() => booked.data.value?.filter(({ today }) => !today) ?? [])

  const startOf = ({ liveTime }: TodayLive) => `${time.getToday()} ${/\d+:\d+/.exec(liveTime)}`
  useClassStart(() => todayLives.value.map(startOf), onClassStart)
  watch(useToday(), onClassStart)

  const hold = (tap: Event) => holdTap(tap, lives, booked)

  /** Until then these blocks wait for each other, and what stands below for them: nothing moves away under the finger. */
  const isKnown = computed(() => isHeard.value || Boolean(lives.data.value && booked.data.value))
  const isHeard = ref(false)

  async function load() {
    if (isOther()) for (const answer of [lives, booked]) answer.clear()
    await Promise.race([Promise.all([lives.load(), booked.load()]), sleep(PATIENCE)])
    isHeard.value = true
  }

  return { todayLives, bookedLives, isKnown, hold, load }
}
