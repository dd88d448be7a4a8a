import { onOtherTab } from '@/kit/data/storage'
import { can } from '@/core/edition/edition'
import { ports } from '@/core/ports'
import { userCache } from '@/core/storage/userCache'
import { takeOver } from '@/core/stores/persistence'
import { useSubjectStore } from '@/core/stores/subject'
import type { BankClass, ExamChoice, ExamClass } from './examChoice'
import { isNuvraExam, keepSchoolSubjects } from './school'

/** Counts the choices: what completes an earlier one comes too late. */
let choices = 0

/**
 * The exam that the learner has chosen. It lies in the cache, where calls and pages read it, and in the `subject` store,
 * for pages that bind to it. Both are written here alone, and always together.
 */
export const chosenExam = {
  /** For a choice that has yet to be loaded: tells whether it is still the latest. */
  beginChoice() {
    const choice = ++choices
    return () => choice === choices
  },

  choose(exam: ExamChoice) {
    choices++
    userCache.setPageData('Comm.ALL_SUBJECT_LIST', null)
    chosenExam.change(exam, 0, true)
    ports.loadLevel()
  },

  /** The class of its question bank for the whole app. */
  chooseClass: (index: number) => chosenExam.change(null, index),

  /** Which classes the learner sees of it. Pages that show them load again. */
  setClasses: (tClassList: BankClass[], index = 0) => chosenExam.change({ tClassList }, index, true),

  forget() {
    choices++
    userCache.setCache('EXAM_CLASS', null)
    show(null)
  },

  /**
   * Lays the record over the chosen exam and picks the class at `index`. With `stamp`, pages that key on the exam load
   * again.
   */
  change(record: Partial<ExamChoice> | null, index = 0, stamp = false) {
    const former = userCache.getExamClass()
    const isOther = record?.classifyId !== undefined && record.classifyId !== former?.classifyId
    // What is left of another exam would name it in every later call.
    const exam = { ...(isOther ? null : former), ...record } as ExamClass
    const classes = readClasses(exam.tClassList)
    exam.tClassList = classes
    const subject = typeof record?.tClassList === 'string' && classes.find((each) => isSame(each, record))
    const chosen = subject || (classes[Math.max(index, 0)] ?? classes[0])
    exam.cIndex = chosen ? classes.indexOf(chosen) : 0
    exam.cTClass = chosen ?? []
    exam.tclassId = chosen?.classifyId ?? exam.classifyId
    if (stamp) exam.isLoadFlg = Date.now()
    userCache.setCache('EXAM_CLASS', exam)
    if (can('chooseSchools') || isNuvraExam(exam)) keepSchoolSubjects(classes, exam.classifyId)
    show(exam)
  },

  restore() {
    settle()
    onOtherTab(() => takeOver(settle))
  },
}

/** Its path; empty while none is chosen. */
export function chosenPath() {
  const { classifyId, subjectPath } = useSubjectStore().subjectExam
  return classifyId || subjectPath || ''
}

/** The record decides. A full or damaged storage may have kept the store's copy only. */
function settle() {
  const { subjectExam } = useSubjectStore()
  const exam = userCache.getExamClass()
  if (!exam?.subjectPath && subjectExam.subjectPath) chosenExam.change(subjectExam)
  else show(exam)
}

function show(exam: ExamClass | null) {
  const store = useSubjectStore()
  const choice = exam ? choiceOf(exam) : {}
  if (JSON.stringify(choice) !== JSON.stringify(store.subjectExam)) store.setSubjectExam(choice)
}

/** What the store shows: the exam without the class that is chosen in it. */
function choiceOf({
  cIndex: _index,
  cTClass: _class,
  tclassId: _id,
  isLoadFlg: _stamp,
  ...exam
}: ExamClass): ExamChoice {
  const { isBankExam, tClassList = [] } = exam
  const classes = isBankExam ? JSON.stringify(tClassList) : tClassList
  return { ...exam, tClassList: tClassList.length ? classes : undefined }
}

const isSame = (one: { classifyId: string }, other: { classifyId?: string }) => one.classifyId === other.classifyId

function readClasses(list: BankClass[] | string = []): BankClass[] {
  if (typeof list !== 'string') return list
  try {
    return JSON.parse(list || '[]')
  } catch {
    return [] // any text may lie in the phone's storage
  }
}
