import { defineStore } from 'pinia'

/** How many questions a quick practice takes. */
export const useBrushStore = defineStore('brush', {
  persist: true,
  state: () => ({ brushInfo: { index: 0, name: 0 } }),
  actions: {
    setBrushInfo(info: { index: number; name: number }) {
      this.brushInfo = info
    },
  },
})
