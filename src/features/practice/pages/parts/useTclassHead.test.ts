import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { nuvraSchoolPrefix } from '@/core/exam/school'
import { subjectHelper } from '@/core/exam/subjectHelper'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { useTclassHead } from './useTclassHead'

it('keeps all subjects of an exam whose record does not tell them from schools', () => {
  setActivePinia(createPinia())
  useSubjectStore().subjectArr = [nuvraSchoolPrefix]
  userCache.initCache()
  const entry = (id: number, name: string, classifyId: string) => {
    return { id, name, classifyId, examClassifyId: nuvraSchoolPrefix, subjectCode: '', children: [] }
  }
  const classes = [entry(1183, '通用峦试英语', '2:405:518:'), entry(521, '工商管理', '2:405:521:')]
  subjectHelper.setExamCache(entry(201, '同等学力申硕', nuvraSchoolPrefix), classes)
  const head = useTclassHead(() => {})
  expect(head.classes.value.map(({ name, isSchool }) => [name, isSchool])).toEqual([
    ['通用峦试英语', false],
    ['工商管理', false],
  ])
})
