import { computed, ref, watch, type Ref } from 'vue'
import { time } from '@/core/formats/time'
import type { TutoringSlot } from '../../calls'
import { monthDayText } from '../plan/tasks'

const dayOf = ({ startTime }: TutoringSlot) => startTime.slice(0, 10)

/** First a date, then a tutor, then a time: another choice takes back those after it. */
export function useSlotChoice(slots: Readonly<Ref<TutoringSlot[]>>) {
  const date = ref<string>()
  const teacherId = ref<number>()
  const slotId = ref<number>()
  watch(date, () => (teacherId.value = undefined), { flush: 'sync' })
  watch(teacherId, () => (slotId.value = undefined), { flush: 'sync' })

  const dates = computed(() =>
    [...new Set(slots.value.map(dayOf))].sort().map((value) => ({
      value,
      name: monthDayText(value),
      note: `周${'日一二三四五六'[time.readDate(value).getDay()]}`,
    })),
  )
  const ofDate = computed(() => slots.value.filter((slot) => dayOf(slot) === date.value))
  const tutors = computed(() => [...new Map(ofDate.value.map((slot) => [slot.teacherId, slot])).values()])
  const times = computed(() =>
    ofDate.value
      .filter((slot) => slot.teacherId === teacherId.value)
      .sort((one, other) => one.startTime.localeCompare(other.startTime))
      .map(({ id, startTime, endTime }) => ({
        value: id,
        name: `${startTime.slice(11, 16)}-${endTime.slice(11, 16)}`,
      })),
  )

  return { date, teacherId, slotId, dates, tutors, times }
}
