import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { usedInPage } from '@/kit/pages/mountPage'
import { messages } from '@/kit/ui/dialogs'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { useSections } from './useSections'

const post = vi.spyOn(request, 'post')
let fetched: number[]

function answer(path: string, { courseItemId: id = 0 }: { courseItemId?: number }) {
  if (path === api.Course.EBOOK_CHAPTER_CATALOGUE) return { leafIds: [1, 2, 3] }
  fetched.push(id)
  return { courseItem: { id, content: '<term d-id="7">WBS</term>' } }
}

beforeEach(() => {
  setActivePinia(createPinia())
  fetched = []
  post.mockReset().mockImplementation(async (path, params) => ({
    resultCode: 'SUCCESS',
    resultMsg: '',
    model: answer(path, params as object),
  }))
})

async function openReader() {
  const { used } = usedInPage(useSections, 'read?courseId=9&id=1')
  await flushPromises()
  return used
}

it('keeps a section with its bookmark, and fetches it once', async () => {
  const reader = await openReader()
  await reader.selChapter(2)
  reader.setBookmark(1, 5)
  await reader.selChapter(1)
  expect(reader.section.value).toMatchObject({ bookmarkId: 5, content: '<a d-id="7">WBS</a>' })
  expect(fetched).toEqual([1, 2])
})

it('shows the section that was chosen last, whichever comes last', async () => {
  const reader = await openReader()
  await Promise.all([reader.selChapter(3), reader.selChapter(1)])
  expect(reader.section.value?.id).toBe(1)
})

it('stays on its section when the next one fails, and turns on from there', async () => {
  const reader = await openReader()
  post.mockResolvedValueOnce({ resultCode: 'fails', resultMsg: '系统繁忙', model: null })
  await reader.selChapter(2)
  expect(JSON.stringify(messages)).toContain('系统繁忙')
  reader.changeChapter(1)
  await flushPromises()
  expect(reader.section.value?.id).toBe(2)
})
