import { defineStore } from 'pinia'

/** The last ten keywords of the question search, newest first. */
export const useSearchHistoryStore = defineStore('searchHistory', {
  persist: true,
  state: () => ({ history: [] as string[] }),
  actions: {
    addHistory(keyword: string) {
      if (!this.history.includes(keyword)) this.history = [keyword, ...this.history].slice(0, 10)
    },
    clearHistory() {
      this.history = []
    },
  },
})
