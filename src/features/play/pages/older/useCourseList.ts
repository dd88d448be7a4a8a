import { computed, watch } from 'vue'
import { usePage } from '@/kit/pages/page'
import type { api } from '@/config/api'
import { onRefusal } from '@/core/loading/refusals'
import { useAnswer } from '@/core/loading/useAnswer'
import type { Id, ModelOf } from '@/core/requests/calls'

type ListPath = typeof api.Course.COURSE_STUDYZILIAO | typeof api.Course.COURSE_PAPERLIST

/** The handouts or the papers of a course, asked for again whenever the page shows. Without a course there are none. */
export function useCourseList<Path extends ListPath>(path: Path, courseId: Id) {
  const { data, state, load } = useAnswer<ListPath>(path, () => ({ courseId }))
  watch(usePage().visible, (isShown) => isShown && courseId && load(), { immediate: true })
  if (courseId) onRefusal(load)

  return {
    rows: computed(() => (data.value ?? []) as ModelOf<Path>),
    state: computed(() => (courseId ? state.value : 'empty')),
    load,
  }
}
