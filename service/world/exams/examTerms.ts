import { dayText } from '../time'
import type { World } from '../world'

/** Exams are held on the third Saturday of these months, counted from 0. */
const months = [2, 5, 8, 11]

const dayMs = 86_400_000

function thirdSaturday(year: number, month: number) {
  const first = new Date(year, month, 1)
  return new Date(year, month, 1 + ((6 - first.getDay() + 7) % 7) + 14)
}

function nextExam(world: World): Date {
  const year = world.clock.getFullYear()
  const days = [year, year + 1].flatMap((each) => months.map((month) => thirdSaturday(each, month)))
  return days.find((day) => dayText(day) > world.today)!
}

export const daysToExam = (world: World) =>
  Math.round((nextExam(world).getTime() - new Date(`${world.today}T00:00:00`).getTime()) / dayMs)
