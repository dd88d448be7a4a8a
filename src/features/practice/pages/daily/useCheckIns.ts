import { computed, ref, shallowRef, watch } from 'vue'
import { api } from '@/config/api'
import { time } from '@/core/formats/time'
import { coverOf } from '@/core/loading/coverOf'
import { useAnswer } from '@/core/loading/useAnswer'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import type { DailyClockLog } from '../../calls'

const YEARS_BACK = 3

/** The days on which the learner practised, and the figures of the chosen one. */
export function useCheckIns() {
  const { subjectPath, subjectExam } = useSubjectStore()
  const date = ref(time.getToday())
  /** The day whose figures are there. The calendar goes back to it when another's can't be had. */
  let shown = date.value

  const clock = useAnswer(
    api.NewExam.USERCLOCKLOG,
    () => ({ subjectPath, today: date.value }),
    (message) => {
      layer.info(message)
      date.value = shown
    },
  )
  /** They stay on purpose while another day's are on their way. */
  const known = shallowRef<DailyClockLog>()
  watch(
    clock.data,
    (fresh) => {
      if (!fresh) return
      known.value = fresh
      shown = date.value
    },
    { flush: 'sync' },
  )
  const marks = useAnswer(api.NewExam.DAILYCALENDAR, () => ({
    subjectPath,
    startDate: `${new Date().getFullYear() - YEARS_BACK}-01-01`,
    endDate: time.getToday(),
  }))

  const figures = computed(() => {
    const { clockDayNum = 0, clockShitiNum = 0, rightNum = 0 } = known.value ?? {}
    return [
      { value: clockDayNum, unit: '天', name: '累计打卡' },
      { value: clockShitiNum, unit: '题', name: '打卡题数' },
      { value: rightNum, unit: '题', name: '正确题数' },
    ]
  })

  function load() {
    void clock.load()
    if (userCache.isLoginSync()) void marks.load()
  }

  watch(date, clock.load)
  load()

  const cover = coverOf(clock)
  return {
    examName: subjectExam.name,
    state: computed(() => (known.value ? undefined : cover.value)),
    date,
    figures,
    marks: marks.data,
    load,
  }
}
