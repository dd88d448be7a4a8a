import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { DictEntry } from './calls'

declare module '@/core/storage/userCache' {
  interface PageData {
    'Comm.EDUCATION_LIST': DictEntry[]
  }
}

/** The degrees that a learner can have. They are asked for once, or again after that failed. */
export async function loadEducations(): Promise<DictEntry[]> {
  const known = userCache.getPageData('Comm.EDUCATION_LIST')
  if (known) return known
  const educations = await request.model(api.User.LOAD_BY_DICT_TYPE, { includeAll: 0, dictType: 'xueli' })
  userCache.setPageData('Comm.EDUCATION_LIST', educations)
  return educations ?? []
}
