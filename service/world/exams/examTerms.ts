import { dayText, daysBetween } from '../time'
import type { World } from '../world'
import { recordAt, type Family } from './examRecords'

/** Exams are held on the third Saturday of these months, counted from 0. */
const quarterly = [2, 5, 8, 11]

/** The school exams are held once a year, that of the banks twice. */
const seldom: Partial<Record<Family, number[]>> = { degree: [4], joint: [11], banking: [5, 9] }

const monthsOf = (path: string) => seldom[recordAt(path)?.family ?? 'projects'] ?? quarterly

export const isYearly = (path: string) => monthsOf(path).length === 1

/** What keeps the certificate of the main exam valid. */
export const renewalTerms = '证书每三年续一次，每个周期需要六十个专业发展学时。'

function thirdSaturday(year: number, month: number) {
  const first = new Date(year, month, 1)
  return new Date(year, month, 1 + ((6 - first.getDay() + 7) % 7) + 14)
}

/** The first day on which the exam is held, from this one on. */
export function examDay(path: string, from: string): string {
  const year = Number(from.slice(0, 4))
  const days = [year, year + 1].flatMap((each) => monthsOf(path).map((month) => thirdSaturday(each, month)))
  return days.map(dayText).find((day) => day >= from)!
}

/** 0 on the day itself: nobody sits an exam and reads that it is months away. */
export const daysToExam = (world: World, path: string) => daysBetween(world.today, examDay(path, world.today))
