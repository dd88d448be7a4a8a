import { computed, ref, watch } from 'vue'
import { api } from '@/config/api'
import { time } from '@/core/formats/time'
import { useAnswer } from '@/core/loading/useAnswer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'

/** The marks of the days in view, and what is set for the selected one. */
export function usePlan() {
  const { subjectPath } = useSubjectStore()
  const selectedDay = ref(time.getToday())
  let weekRange = { startTime: '', endTime: '' }

  const marks = useAnswer(api.NewCourse.GET_TASKDATA_LIST, () => ({ subjectPath, ...weekRange }))
  const classes = useAnswer(api.NewCourse.SCHEDULE_LIST, () => ({ subjectPath, Date: selectedDay.value }))
  const lives = useAnswer(api.NewCourse.SCHEDULE_COURSE_LIVE, () => ({ subjectPath, date: selectedDay.value }))

  const dates = computed(() => {
    const days = marks.data.value ?? []
    return {
      checkedDates: days.flatMap(({ date, isFinished }) => (isFinished === 'Y' ? date : [])),
      uncheckedDates: days.flatMap(({ date, isFinished }) => (isFinished === 'Y' ? [] : date)),
      isLiveDates: days.flatMap(({ date, isLive }) => (isLive === 'Y' ? date : [])),
    }
  })
  const areDatesLost = computed(() => marks.state.value === 'failed')
  const dayClasses = computed(() => classes.data.value ?? [])
  const dayCourseLives = computed(() => lives.data.value ?? [])
  /** A day is empty only once neither tasks nor live classes are found. */
  const state = computed(() => (classes.state.value === 'empty' ? lives.state.value : classes.state.value))

  function loadWeekMarks() {
    if (userCache.isLoginSync()) void marks.load()
  }

  function loadDaySchedule() {
    if (userCache.isLoginSync()) void Promise.all([classes.load(), lives.load()])
  }

  /** The first period is loaded with the view. */
  function setPeriod(startTime: string, endTime: string) {
    const isFirst = !weekRange.startTime
    weekRange = { startTime, endTime }
    if (!isFirst) loadWeekMarks()
  }

  watch(selectedDay, loadDaySchedule)

  function load() {
    loadWeekMarks()
    loadDaySchedule()
  }

  return { selectedDay, dates, areDatesLost, dayClasses, dayCourseLives, state, setPeriod, load }
}
