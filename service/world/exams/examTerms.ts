import { DAY, dayText } from '../time'
import type { World } from '../world'
import { recordAt, type Family } from './examRecords'

/** Exams are held on the third Saturday of these months, counted from 0. */
const quarterly = [2, 5, 8, 11]

/** The school exams are held once a year. */
const yearly: Partial<Record<Family, number[]>> = { degree: [4], joint: [11] }

const monthsOf = (path: string) => yearly[recordAt(path)?.family ?? 'projects'] ?? quarterly

export const isYearly = (path: string) => monthsOf(path).length === 1

function thirdSaturday(year: number, month: number) {
  const first = new Date(year, month, 1)
  return new Date(year, month, 1 + ((6 - first.getDay() + 7) % 7) + 14)
}

/** Today's counts, too: nobody sits an exam and reads that it is months away. */
function nextExam(world: World, path: string): Date {
  const year = world.clock.getFullYear()
  const days = [year, year + 1].flatMap((each) => monthsOf(path).map((month) => thirdSaturday(each, month)))
  return days.find((day) => dayText(day) >= world.today)!
}

/** 0 on the day itself. */
export const daysToExam = (world: World, path: string) =>
  Math.round((nextExam(world, path).getTime() - new Date(`${world.today}T00:00:00`).getTime()) / DAY)
