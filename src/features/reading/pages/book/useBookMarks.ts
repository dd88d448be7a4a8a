import { computed, type Ref } from 'vue'
import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'

const waitText = '玩命加载中...'

/** A new mark may take the service this long to list. */
const SETTLING = 3000

export function useBookMarks(ebookId: number, chapterId: Ref<number>) {
  const { alive } = usePage()
  const answer = useAnswer(api.NewCourse.EBOOK_MARK_LIST, () => ({ ebookId }))
  const marks = computed(() => answer.data.value?.filter((mark) => mark.ebookId === ebookId) ?? [])
  /** For `StateView`. */
  const state = computed(() => (marks.value.length ? undefined : (answer.state.value ?? 'empty')))
  const current = computed(() => marks.value.find((mark) => mark.chapterId === chapterId.value))

  const load = () => withLoading(waitText, answer.load())

  async function add() {
    const call = request.post(api.NewCourse.EBOOK_ADD_MARK, { ebookId, chapterId: chapterId.value })
    if (!(await expectSuccess(waitText, call))) return
    await withLoading(waitText, new Promise((resolve) => setTimeout(resolve, SETTLING)))
    if (alive.value) await load()
  }

  async function remove(markId: number) {
    if (!(await expectSuccess(waitText, request.post(api.NewCourse.EBOOK_DEL_MARK, { markId })))) return
    answer.data.value = marks.value.filter(({ id }) => id !== markId)
  }

  const toggle = () => (current.value ? remove(current.value.id) : add())

  onLoad(load)

  return { marks, state, load, current, toggle, remove }
}
