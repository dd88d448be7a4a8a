/*
 * Checks, with the request stubbed to succeed, which of several saves of a filled-in story are
 * really posted.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { useWriteStory } from './useWriteStory'

it('hands in a story whose draft was kept a moment ago, and each of them once', async () => {
  setActivePinia(createPinia())
  const post = vi.spyOn(request, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model: null })
  const { form, save } = usedInPage(useWriteStory).used
  Object.assign(form, { title: '周日', content: '<p>三套卷</p>' })

  // The second 'Non' and the second 'Checking' repeat what is saved, and a 'Non' after handing in
  // is ignored: five calls, two posts.
  for (const checkState of ['Non', 'Non', 'Checking', 'Checking', 'Non'] as const) await save(checkState)

  expect(post.mock.calls.map(([, story]) => (story as { checkState: string }).checkState)).toEqual(['Non', 'Checking'])
})
