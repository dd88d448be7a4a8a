import { bankingExam, mainExam } from '../exams/examRecords'

const kinds = ['round', 'sprint', 'joint', 'five', 'monthly', 'class'] as const
export type Kind = (typeof kinds)[number]

/** Ids begin with the exam's own, but for the two that held contests first. */
export const OF_EXAM = 1e10
const first = [mainExam, bankingExam]

/** An id comes from the date, so that it stays the same from day to day: a sign-up lasts. */
export const actIdOf = (kind: Kind, day: string, exam = mainExam) =>
  (first.includes(exam) ? 0 : exam.id * OF_EXAM) +
  Number(day.slice(0, 10).replaceAll('-', '')) * 100 +
  kinds.indexOf(kind) +
  50
