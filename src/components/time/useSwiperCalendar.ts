import { computed, ref, shallowRef } from 'vue'
import { time, type CalendarCell } from '@/core/formats/time'
import { addMonths, cellOf, monthWeeks, type Month } from './monthWeeks'

export interface CalendarReach {
  /** A year back and a year ahead; else from the January three years ago up to now. */
  isMoreType: boolean
  /** The calendar of signing in: last month, this one and the next. */
  rkcenter?: boolean
}

const countOf = ({ year, month }: Month) => year * 12 + month

/** What a calendar of weeks from Sunday shows, and which of its days is selected. */
export function useSwiperCalendar({ isMoreType, rkcenter }: CalendarReach, onSelect: (day: CalendarCell) => void) {
  const today = () => cellOf(new Date())
  const [back, ahead] = rkcenter ? [1, 1] : isMoreType ? [12, 12] : [35 + today().month, 0]
  const isInReach = (month: Month) =>
    countOf(month) >= countOf(today()) - back && countOf(month) <= countOf(today()) + ahead

  const isWeek = ref(true)
  const selected = shallowRef(today())
  /** A day of the month that is shown, and of its week. */
  const shown = shallowRef(today())
  const weeks = computed(() =>
    monthWeeks(shown.value).filter((week) => !isWeek.value || week.some((day) => day.dateStr === shown.value.dateStr)),
  )
  const title = computed(() => {
    const { year, month, day, date } = selected.value
    return `${year}年${month}月${day}日，周${'末一二三四五六'[date.getDay()]}`
  })

  function select(day: CalendarCell) {
    selected.value = day
    if (isInReach(day) && (isWeek.value || day.month === shown.value.month)) shown.value = day
    onSelect(day)
  }

  function goTo(day: CalendarCell) {
    shown.value = day
    select(day)
  }

  /** Another month opens on its first day, or on today; another week keeps the selection. */
  function turn(step: 1 | -1) {
    if (isWeek.value) return turnWeek(step)
    const next = addMonths(shown.value, step)
    if (!isInReach(next)) return
    goTo(countOf(next) === countOf(today()) ? today() : cellOf(new Date(next.year, next.month - 1, 1)))
  }

  function turnWeek(step: 1 | -1) {
    const { year, month, day } = step > 0 ? weeks.value[0]!.at(-1)! : weeks.value[0]![0]!
    const next = cellOf(new Date(year, month - 1, day + step))
    if (isInReach(next)) shown.value = next
  }

  /** Keeps the chosen day in view, which may be one of the next month's in the last row. */
  function switchView() {
    const isInView = weeks.value.flat().some(({ dateStr }) => dateStr === selected.value.dateStr)
    if (isInView && isInReach(selected.value)) shown.value = selected.value
    isWeek.value = !isWeek.value
  }

  /** The month that is shown, as the services name periods: without leading zeros. */
  const period = computed(() => {
    const { year, month } = shown.value
    const lastDay = time.dateConvert(year, month, 0).getDate()
    return { startDate: `${year}-${month}-1`, endDate: `${year}-${month}-${lastDay}` }
  })

  return { isWeek, selected, shown, weeks, title, period, select, turn, switchView, setToday: () => goTo(today()) }
}
