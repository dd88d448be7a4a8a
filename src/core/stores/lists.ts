import { defineStore } from 'pinia'
import { layer } from '@/core/layer'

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

export interface School {
  id: number | string
  [field: string]: unknown
}

/** Schools chosen for the school assessment. */
export const useSchoolStore = defineStore('school', {
  persist: true,
  state: () => ({ schools: [] as School[] }),
  actions: {
    addSchools(school: School) {
      if (this.schools.some(({ id }) => id === school.id)) return layer.info('已经添加当前院校，请勿重复添加')
      if (this.schools.length >= 3) return layer.info('已经添加3个院校，请移除再重新添加')
      this.schools.push(school)
      layer.info('添加成功')
    },
    removeSchool(id: number | string) {
      this.schools = this.schools.filter((school) => String(school.id) !== String(id))
    },
  },
})
