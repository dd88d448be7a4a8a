import { expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { StudentStory } from '../../calls'
import { useStories } from './useStories'

it('sends one like for a double tap, and shows it in both lists', async () => {
  vi.spyOn(userCache, 'isLoginSync').mockReturnValue(true)
  const call = vi.spyOn(request, 'model').mockResolvedValue({ like: 'Y', likeNum: 44 })
  const story = { id: 9, myLike: 'N', like: 43 } as StudentStory
  const { latest, own, like } = usedInPage(useStories).used
  latest.list.value = [story]
  own.list.value = [story]

  await Promise.all([like(story), like(story)])

  expect(call).toHaveBeenCalledExactlyOnceWith(expect.any(String), expect.objectContaining({ id: 9 }))
  expect([...latest.list.value, ...own.list.value]).toEqual([1, 2].map(() => ({ id: 9, myLike: 'Y', like: 44 })))
})
