/*
 * Supplies the heading and the team of teachers for the current subject path, two requests that
 * neither wait for each other nor share a result. Each page that arrives asks for the next while
 * more remain, so the list fills up without any scrolling.
 */
import { computed } from 'vue'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { usePageList } from '@/core/loading/usePageList'
import { useSubjectStore } from '@/core/stores/subject'

export function useTeachers() {
  // A function, so that the subject path is read when it is called and not once at setup.
  const ofExam = () => ({ classifyId: useSubjectStore().subjectPath })
  const heading = useAnswer(api.NewFind.EXPERIENCE, ofExam)
  const cards = usePageList({
    url: api.NewFind.TEACHER_LIST,
    pageKey: 'page',
    param: ofExam,
    endRule: 'emptyPage',
    keyOf: ({ teacherId }) => teacherId,
    onSuccess: readOn,
    onFail() {},
  })

  /** The carousel shows the whole team. */
  function readOn(): void {
    if (cards.hasMore.value) void cards.nextPage()
  }

  /** A heading without a team may stand alone. */
  const state = computed(() => (heading.data.value && cards.state.value === 'empty' ? undefined : cards.state.value))

  function load() {
    void heading.load()
    void cards.getList()
  }

  function clear() {
    heading.clear()
    cards.clearList()
  }

  return { heading: heading.data, cards: cards.list, state, load, clear }
}
