import { computed, ref, watch } from 'vue'
import { onHide, onLoad, onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { useLater } from '@/core/loading/useLater'
import { withLoading } from '@/core/loading/withLoading'
import { tellResult } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import type { CourseNote, NoteChapter } from '@/features/notes/calls'

type Chapter = NoteChapter<CourseNote>

const allOf = (chapters: Chapter[]): Chapter[] => chapters.flatMap((each) => [each, ...allOf(each.children ?? [])])

/** The learner's notes on a course, in its chapters. The first and its first section are open after each load. */
export function useCourseNotes(courseId: number) {
  const { data, state, load: getNotesDetails } = useAnswer(api.NewCourse.COURSENOTELIST, () => ({ id: courseId }))
  const chapters = computed(() => data.value?.noteResponseList ?? [])
  const total = computed(() => chapters.value.reduce((sum, { count }) => sum + count, 0))
  const opened = ref(new Set<number>())
  const reloadAfter = useLater(getNotesDetails)
  let wasHidden = false

  const toggle = ({ id }: Chapter) => opened.value.delete(id) || opened.value.add(id)
  const titleOf = (note: CourseNote) =>
    allOf(chapters.value).find((each) => each.noteDetailResponseList?.includes(note))?.chapterTitle ?? ''

  async function remove({ noteId: id }: CourseNote) {
    tellResult(await withLoading('玩命加载中...', request.post(api.NewCourse.DEL, { id })))
    reloadAfter(1000)
  }

  watch(chapters, ([first]) => (opened.value = new Set([first?.id ?? 0, first?.children?.[0]?.id ?? 0])))
  onLoad(() => getNotesDetails())
  onHide(() => (wasHidden = true))
  onShow(() => wasHidden && reloadAfter(3000))

  const treeState = computed(() => state.value ?? (chapters.value.length ? undefined : 'empty'))
  return { chapters, total, treeState, opened, toggle, titleOf, remove, getNotesDetails, reloadAfter }
}
