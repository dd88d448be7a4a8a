import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import type { ActivityTask } from '../../calls'
import { useNoteShare } from './useNoteShare'

it('says why a note can’t be published', async () => {
  setActivePinia(createPinia())
  vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: null })
  vi.spyOn(request, 'get').mockResolvedValue({ resultCode: 'fails', resultMsg: '系统繁忙', model: null })
  const info = vi.spyOn(layer, 'info')
  const { used: share, wrapper } = usedInPage(() => useNoteShare('1'), 'detail?id=1')

  await share({ id: 1 } as ActivityTask)
  expect(info).toHaveBeenCalledWith('系统繁忙')
  wrapper.unmount()
})
