import { defineStore } from 'pinia'
import { layer } from '@/core/messages/layer'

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
