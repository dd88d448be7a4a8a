import { defineStore } from 'pinia'
import { examFamilies, newerExams } from '@/config/kinds'
import { can } from '@/core/edition/edition'
import type { ExamChoice, ExamNode, SeatConfig } from '@/core/exam/examChoice'

const lanyuePrefixes = [
  ...newerExams.filter((prefix) => !prefix.startsWith(examFamilies.systems)),
  examFamilies.systems,
]

/** The chosen exam and what the app knows of the exam catalogue. */
export const useSubjectStore = defineStore('subject', {
  persist: true,
  state: () => ({
    /** The catalogue, or one branch of it, as last loaded. */
    subjectList: [] as ExamNode[],
    /** "Y" once the exam choice has reloaded the list in this run. */
    isSubjectListUpdate: 'N' as 'Y' | 'N',
    subjectExam: {} as Partial<ExamChoice>,
    /** Exams below these paths are served by the newer services. */
    subjectArr: newerExams,
    seatConfigArr: [] as SeatConfig[] | null,
    isNewSystem: true,
  }),
  getters: {
    /** Empty while no exam is chosen. */
    subjectPath: ({ subjectExam }) => subjectExam.subjectPath ?? '',
  },
  actions: {
    setSubjectList(list: ExamNode[]) {
      this.subjectList = list
    },
    setIsSubjectListUpdate(flag: 'Y' | 'N') {
      this.isSubjectListUpdate = flag
    },
    /** For `chosenExam` alone, which keeps the cache's record alike. */
    setSubjectExam(exam: Partial<ExamChoice>) {
      this.subjectExam = exam
      this.setIsNewSystem()
    },
    setSubjectArr(prefixes: string[]) {
      this.subjectArr = prefixes
      this.setIsNewSystem()
    },
    setSeatConfig(list: SeatConfig[] | null) {
      this.seatConfigArr = list
    },
    /** Tells whether a path belongs to the newer services; without one, keeps the answer for the chosen exam. */
    setIsNewSystem(path = ''): boolean | undefined {
      if (can('studyMoreByNewerServices')) {
        const missing = lanyuePrefixes.filter((prefix) => !this.subjectArr.includes(prefix))
        if (missing.length) this.subjectArr = [...this.subjectArr, ...missing]
      }
      const candidate = path || this.subjectExam.classifyId || this.subjectExam.subjectPath || ''
      const isNew = can('seeNewerTabs') || this.subjectArr.some((prefix) => candidate.startsWith(prefix))
      if (path) return isNew
      this.isNewSystem = isNew
    },
  },
})
