import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { userCache } from '@/core/storage/userCache'
import { usePhotoEditor } from './usePhotoEditor'

function openNote(dataId: number, lastViewPoint: number) {
  const params = encodeURIComponent(JSON.stringify({ dataType: 'Video', dataId, srcDataItemId: 1, lastViewPoint }))
  return usedInPage(usePhotoEditor, `photoEditor?params=${params}`).used.content
}

it('finds an unsaved note of a lesson again where its film goes on, but not beside a later picture', async () => {
  setActivePinia(createPinia())
  userCache.setUserInfo({ id: 1, token: 'valid' })
  openNote(7, 40).value = '先走一小步'
  await flushPromises()
  expect([openNote(7, 30).value, openNote(8, 40).value, openNote(7, 900).value]).toEqual(['先走一小步', '', ''])
  await flushPromises()
  expect(openNote(7, 65).value).toBe('先走一小步')
})
