import { defineStore } from 'pinia'
import { can } from '@/core/edition/edition'
import type { ExamChoice, ExamNode, SeatConfig } from '@/core/exam/examChoice'

const newSystemPrefixes = [
  '1:103:163:',
  '1:103:164:',
  '1:103:71894:71895:',
  '1:103:111794:112137:',
  '1:101:129:',
  '1:101:132:',
  '1:101:130:',
  '1:103:165:',
  '1:103:112746:',
  '1:103:111794:111802:',
  '1:103:111794:111801:',
  '1:103:2541:2542:',
  '1:103:2541:2543:',
]

const lanyuePrefixes = [...newSystemPrefixes.filter((prefix) => !prefix.startsWith('1:101:')), '1:101:']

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
    subjectArr: newSystemPrefixes,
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
