import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useAskTeacher } from './useAskTeacher'

it('sends a question once however often it is tapped, and again only after a failure', async () => {
  setActivePinia(createPinia())
  const post = vi
    .spyOn(request, 'post')
    .mockResolvedValueOnce({ resultCode: 'BUSY', resultMsg: '稍后再试', model: null })
    .mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: null })
  const { used: form, wrapper } = usedInPage(useAskTeacher, 'teacher?shitiId=7')
  form.content.value = '为什么？'

  await Promise.all([form.submit(), form.submit()])
  expect(post).toHaveBeenCalledTimes(1)
  await form.submit()
  await form.submit()
  expect(post).toHaveBeenCalledTimes(2)
  wrapper.unmount()
})
