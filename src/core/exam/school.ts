import { own } from '@/core/edition/edition'
import { userCache } from '@/core/storage/userCache'
import type { BankClass } from './examChoice'

/** The exams that are organised by schools: a class of their question bank may stand for a school. */
export const nuvraSchoolPrefix = '2:405:'
export const nuvraDefaultExamId = 201
export const nuvraDefaultExamName = '峦试英语'
export const nuvraDefaultSubjectCode = '10251001'

/** A class as these exams keep it. */
export interface SchoolSubject {
  id: string
  name: string
  subjectPath: string
  isSchool: boolean
  initial: string
  classifyId: string
}

type Entry = { [Field in keyof SchoolSubject]?: unknown }

interface ExamRecord {
  examClassifyId?: string
  classifyId?: string
  cTClass?: object
}

const isSchool = (entry?: Entry) => String(entry?.isSchool) === 'true'

const text = (value: unknown) => String(value || '')

export const isNuvraExam = (exam?: ExamRecord | null) =>
  text(exam?.examClassifyId || exam?.classifyId).startsWith(nuvraSchoolPrefix)

export function toSchoolSubject(entry: Entry = {}): SchoolSubject {
  const id = String(entry.id)
  const subjectPath = text(entry.subjectPath)
  return {
    id,
    name: text(entry.name),
    subjectPath,
    isSchool: isSchool(entry),
    initial: text(entry.initial),
    classifyId: isSchool(entry) ? id : subjectPath,
  }
}

/** What such an exam is divided into for who hasn't chosen yet. */
export const defaultSchoolSubjects = [
  { id: '518', name: '通用峦试英语', subjectPath: '2:405:518:', isSchool: false },
  { id: '511', name: '全国医学统考', subjectPath: '2:405:511:', isSchool: false },
].map(toSchoolSubject)

/** What a learner prepares for, of all that such an exam divides into: what they chose, or else its subjects. */
export function pickSchoolSubjects(all: Entry[], chosen: (number | string)[] = []): SchoolSubject[] {
  const subjects = all.map((entry) => toSchoolSubject(entry))
  if (!chosen.length) return subjects.filter((subject) => !subject.isSchool)
  const known = new Map(subjects.map((subject) => [subject.id, subject]))
  return chosen.flatMap((id) => known.get(String(id)) ?? [])
}

/** Keeps what the learner prepares for, at most twelve, for the course pages. There a school stands for the whole exam. */
export function keepSchoolSubjects(subjects: BankClass[], examPath: string) {
  const asExam = subjects.map((subject) => (subject.isSchool ? { ...subject, classifyId: examPath } : subject))
  userCache.setStorageSync('Course.MAIN_SCHOOL_SELECT', asExam.slice(0, 12))
}

/** The school that question-bank lists are asked for; 0 when the current class is none. Its id may read "S123". */
export function getSchoolId(exam?: ExamRecord | null): number {
  const current: Entry | undefined = exam?.cTClass
  return isSchool(current) ? Number(text(current?.id).replace(/^S/, '')) || 0 : 0
}

export function getTclassSubjectPath(exam?: ExamRecord | null): string {
  const current: Entry | undefined = exam?.cTClass
  return (!isSchool(current) && text(current?.subjectPath)) || text(exam?.classifyId)
}

/** Where the school editions choose an exam and a school; other editions have no such pages. */
export const schoolPagePaths = () => ({
  chooseExam: own('examChooser') ?? '',
  chooseSchool: own('schoolChooser') ?? '',
  searchSchool: own('schoolSearch') ?? '',
})
