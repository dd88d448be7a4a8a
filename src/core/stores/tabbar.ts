import { defineStore } from 'pinia'

/** Which tabs have something new. */
export const useTabbarStore = defineStore('tabbar', {
  state: () => ({ isNewCourse: false, isNewExam: false }),
  actions: {
    setCourseState(isNew: boolean) {
      this.isNewCourse = isNew
    },
    setExamState(isNew: boolean) {
      this.isNewExam = isNew
    },
    /** Type 1 is the learning tab, any other the question bank. */
    updateTabbarTip({ tType, state }: { tType: number; state: boolean }) {
      if (tType === 1) this.setCourseState(state)
      else this.setExamState(state)
    },
  },
})
