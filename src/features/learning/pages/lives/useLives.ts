import { computed } from 'vue'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import type { BookedLive, TodayLive } from '../../calls'

const asTodayLive = (booked: BookedLive): TodayLive => ({
  courseId: booked.courseId,
  chapterId: booked.courseItemId,
  courseName: booked.courseName || booked.productName,
  teacherName: booked.teacherName,
  liveTime: booked.startTime,
  liveState: booked.liveStatus === 'LIVING' ? 'Living' : 'Expect',
  zhiboPlatform: booked.zhiboPlatform,
  subjectName: booked.classifyName,
})

/** Today's live classes, each course once though it may also be booked, and the bookings of other days. */
export function useLives() {
  const lives = useAnswer(api.NewCourse.SCHEDULE_LIVE_TODAY, () => ({}))
  const booked = useAnswer(api.NewCourse.MY_APPOINT_OPEN_LIVE, () => ({}))

  const todayLives = computed(() => {
    const own = (!lives.isFailed.value && lives.data.value) || []
    const others = booked.data.value?.filter(
      ({ today, courseId }) => today && own.every((live) => live.courseId !== courseId),
    )
    return [...own, ...(others ?? []).map(asTodayLive)]
  })
  const bookedLives = computed(() => booked.data.value?.filter(({ today }) => !today) ?? [])

  return { todayLives, bookedLives, load: () => Promise.all([lives.load(), booked.load()]) }
}
