import { defineStore } from 'pinia'

/** The ad configuration of the chosen subject. */
export const useAdvertisementStore = defineStore('advertisement', {
  persist: true,
  state: () => ({ advertisement: { sub: '语文' } as Record<string, unknown> }),
  actions: {
    setSubjectExam(record: Record<string, unknown>) {
      this.advertisement = record
    },
  },
})
