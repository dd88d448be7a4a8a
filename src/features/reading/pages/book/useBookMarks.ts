import { computed, shallowRef, type Ref } from 'vue'
import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'
import type { BookMark } from '../../calls'

const waitText = '玩命加载中...'

/** A new mark may take the service this long to list. */
const SETTLING = 3000

export function useBookMarks(ebookId: number, chapterId: Ref<number>) {
  const { alive } = usePage()
  const marks = shallowRef<BookMark[]>([])
  const current = computed(() => marks.value.find((mark) => mark.chapterId === chapterId.value))

  async function load() {
    const all = await withLoading(waitText, request.model(api.NewCourse.EBOOK_MARK_LIST, { ebookId }))
    marks.value = all?.filter((mark) => mark.ebookId === ebookId) ?? marks.value
  }

  async function add() {
    const call = request.post(api.NewCourse.EBOOK_ADD_MARK, { ebookId, chapterId: chapterId.value })
    if (!(await expectSuccess(waitText, call))) return
    await withLoading(waitText, new Promise((resolve) => setTimeout(resolve, SETTLING)))
    if (alive.value) await load()
  }

  async function remove(markId: number) {
    if (!(await expectSuccess(waitText, request.post(api.NewCourse.EBOOK_DEL_MARK, { markId })))) return
    marks.value = marks.value.filter(({ id }) => id !== markId)
  }

  const toggle = () => (current.value ? remove(current.value.id) : add())

  onLoad(load)

  return { marks, current, toggle, remove }
}
