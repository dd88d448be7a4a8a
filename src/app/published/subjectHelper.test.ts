/*
 * Checks that choosing an exam without getting its classes still leaves the choice in both the
 * cache and the store, with no toast shown.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { messages } from '@/kit/ui/dialogs'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import { subjectHelper } from './subjectHelper'

it('reports no failure for a choice that stands without its classes', async () => {
  // A store used outside a component needs an active Pinia first.
  setActivePinia(createPinia())
  userCache.initCache()
  const catalogue = [{ id: 3, classifyId: '2:405:' }]
  // Only the catalogue gets an answer; null for other paths stands for classes that cannot be had.
  vi.spyOn(request, 'model').mockImplementation(async (path) => (path === api.ChooseTest.ALLTest ? catalogue : null))
  await subjectHelper.chooseExam('2:405:', '峦试英语', 3)
  const chosen = [userCache.getExamClass()?.classifyId, useSubjectStore().subjectExam.classifyId]
  expect(chosen).toEqual(['2:405:', '2:405:'])
  expect(messages.toast).toBeNull()
})
