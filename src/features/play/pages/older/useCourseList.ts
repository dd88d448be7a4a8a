import { computed } from 'vue'
import type { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import type { Id, ModelOf } from '@/core/requests/calls'

type ListPath = typeof api.Course.COURSE_STUDYZILIAO | typeof api.Course.COURSE_PAPERLIST

/** The handouts or the papers of a course. Without a course there are none. */
export function useCourseList<Path extends ListPath>(path: Path, courseId: Id) {
  const { data, state, ...answer } = useAnswer<ListPath>(path, () => ({ courseId }))
  const load = () => (courseId ? answer.load() : undefined)
  void load()

  return {
    rows: computed(() => (data.value ?? []) as ModelOf<Path>),
    state: computed(() => (courseId ? state.value : 'empty')),
    load,
  }
}
