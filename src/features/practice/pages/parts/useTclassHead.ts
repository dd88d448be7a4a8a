import { computed, shallowRef } from 'vue'
import { isServedByNewer } from '@/core/edition/generations'
import { chosenExam } from '@/core/exam/chosenExam'
import type { BankClass, ExamClass } from '@/core/exam/examChoice'
import {
  defaultSchoolSubjects,
  isNuvraExam,
  nuvraDefaultExamId,
  nuvraDefaultExamName,
  nuvraDefaultSubjectCode,
  nuvraSchoolPrefix,
  toSchoolSubject,
} from '@/core/exam/school'
import { userCache } from '@/core/storage/userCache'

const readExam = (): Partial<ExamClass> => userCache.getExamClass(true) ?? {}

/** A class of such an exam says whether it is a school; older records don't. */
const saysSchool = ({ isSchool }: BankClass) => typeof isSchool === 'boolean'

/** Exams of schools need classes to choose from, each marked as a school or not: a record without them is completed. */
function completed(exam: Partial<ExamClass>): Partial<ExamClass> {
  const classes = exam.tClassList ?? []
  const isComplete = classes.length > 0 && classes.every(saysSchool)
  if (isComplete || !isNuvraExam(exam) || !isServedByNewer(nuvraSchoolPrefix)) return exam
  const known = classes.map((each) => toSchoolSubject({ subjectPath: each.classifyId, ...each }))
  const choice = {
    id: exam.id || nuvraDefaultExamId,
    examClassifyId: nuvraSchoolPrefix,
    classifyId: nuvraSchoolPrefix,
    subjectPath: nuvraSchoolPrefix,
    name: exam.name || nuvraDefaultExamName,
    subjectCode: exam.subjectCode || nuvraDefaultSubjectCode,
    tClassList: known.length ? known : defaultSchoolSubjects,
  }
  const index = known.findIndex(({ classifyId }) => classifyId === exam.tclassId)
  chosenExam.change(choice, index, true)
  return readExam()
}

/** The classes of the chosen exam, where it is one of schools. `onChange` runs whenever another class or exam counts. */
export function useTclassHead(onChange: () => void) {
  const stored = readExam()
  const exam = shallowRef(completed(stored))
  if (exam.value !== stored) onChange()

  const classes = computed(() => (isNuvraExam(exam.value) ? (exam.value.tClassList ?? []) : []))

  function select(index: number) {
    if (classes.value[index]?.classifyId === exam.value.tclassId) return
    chosenExam.chooseClass(index)
    exam.value = readExam()
    onChange()
  }

  /** For the page to call at every show: the choice may have changed elsewhere. */
  function update() {
    const current = readExam()
    const keys = ['classifyId', 'tclassId', 'isLoadFlg'] as const
    if (keys.every((key) => current[key] === exam.value[key])) return
    exam.value = current
    onChange()
  }

  return { exam, classes, select, update }
}
