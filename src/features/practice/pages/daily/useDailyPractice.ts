import { computed, ref, shallowRef } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { time } from '@/core/formats/time'
import { coverOf } from '@/core/loading/coverOf'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { useAnswer } from '@/core/loading/useAnswer'
import { userCache } from '@/core/storage/userCache'
import { ofSubject } from '../../chosenSubject'

/** A week of days, the paper of the chosen one, and the papers before. */
export function useDailyPractice() {
  let anchor = new Date()
  const week = shallowRef<string[]>([])
  /** A swipe moves the highlight alone: the figures stay with their date until a day is tapped, and then name it. */
  const highlighted = ref('')
  const date = ref('')
  const dayWord = computed(() => {
    const [, month, day] = date.value.split('-').map(Number)
    return date.value === highlighted.value ? time.dayWord(date.value) : `${month}月${day}日`
  })

  const marks = useAnswer(
    api.NewExam.DAILYCALENDAR,
    () => userCache.isLoginSync() && { ...ofSubject(), startDate: week.value[0]!, endDate: week.value.at(-1)! },
  )
  const past = useAnswer(api.NewExam.OLDDAILYLIST, () => ({
    ...ofSubject(),
    paperType: paperTypes.daily,
    pageNum: 1,
    pageSize: 3,
  }))
  const paper = useAnswer(api.NewExam.ISHAVEDAILYPAPER, () => ({ ...ofSubject(), date: date.value }))
  const clock = useAnswer(
    api.NewExam.USERCLOCKLOG,
    () => userCache.isLoginSync() && { ...ofSubject(), today: date.value },
  )
  const estimate = useAnswer(api.NewExam.ESTIMATE_CHART, ofSubject)

  /** Either of the two kinds of paper is reason enough to show the page. */
  const cover = coverOf(past)
  const state = computed(() => (cover.value === 'failed' ? paper.state.value : cover.value))

  const accuracy = computed(() => {
    const { stTotal = 0, todayRightNum = 0 } = clock.data.value ?? {}
    return stTotal ? ((100 * todayRightNum) / stTotal).toFixed(2) : '0'
  })

  /** A guest has none; of a learner it must be known. */
  const isMissed = computed(() => (clock.data.value ? !clock.data.value.todayClock : !userCache.isLoginSync()))

  function turnWeek(step: number) {
    const { selectDay, calendar } = time.getWeekDays(step, anchor)
    const today = time.getToday()
    anchor = selectDay
    week.value = calendar.map((day) => day.date)
    highlighted.value = week.value.includes(today) ? today : week.value[0]!
    void marks.load()
  }

  function loadDay() {
    void paper.load()
    void clock.load()
  }

  function select(day: string) {
    highlighted.value = date.value = day
    loadDay()
  }

  function load() {
    anchor = new Date()
    turnWeek(0)
    void past.load()
    select(time.getToday())
    void estimate.load()
  }

  onShow(load)
  refreshOnPull(load)

  const figures = { marks: marks.data, clock: clock.data, estimate: estimate.data, accuracy, isMissed, dayWord }
  return { state, week, highlighted, paper, past, ...figures, turnWeek, select, loadDay, load }
}
