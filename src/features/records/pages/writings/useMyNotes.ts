import { computed, ref } from 'vue'
import { onLoad, onReachBottom } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { onReturn } from '@/core/loading/onReturn'
import { useLater } from '@/core/loading/useLater'
import { usePageList } from '@/core/loading/usePageList'
import type { Id } from '@/core/requests/calls'
import { useSubjectStore } from '@/core/stores/subject'
import type { UserNote } from '@/features/notes/calls'
import { deleteNote } from './ownNotes'

/** Notes on lessons and in books are counted by their course or book, and read on a page of its own. */
export const tabs = [
  {
    name: '课程',
    counted: {
      url: api.NewCourse.COURSENOTECOUNTLIST,
      pathOf: (id: Id) => link('/subView/exam/main/myNotes/myNotesDetails', { id }),
    },
  },
  { name: '试题', counted: undefined },
  {
    name: '云阅读',
    counted: {
      url: api.NewCourse.EBOOKNOTECOUNTLIST,
      pathOf: (id: Id) => link('/subView/exam/main/myNotes/eBookNoteDetails', { id }),
    },
  },
] as const

export function useMyNotes() {
  const subject = useSubjectStore()
  const tabIndex = ref(0)
  const counted = computed(() => tabs[tabIndex.value]!.counted)

  const counts = usePageList({
    url: () => counted.value!.url,
    param: () => ({ subjectPath: subject.subjectPath, dataId: '' as const }),
  })
  const notes = usePageList({
    url: api.NewCourse.SHITINOTELIST,
    pageSize: 10,
    param: { subjectPath: subject.subjectPath, dataId: '' },
    keyOf: ({ noteId }) => noteId,
  })

  function switchNoteTab(index: number) {
    tabIndex.value = index in tabs ? index : 0
    return counted.value ? counts.resetList() : notes.getList()
  }

  async function deleteQuestionNote(note: UserNote) {
    if (await deleteNote(note)) notes.removeRow(note)
  }

  const reloadAfter = useLater(notes.getList)

  onLoad(({ idx }) => switchNoteTab(Number(idx)))
  // Notes can be rewritten and removed where they were made.
  onReturn(() => (counted.value ? counts.getList() : notes.getList()))
  onReachBottom(() => counted.value ?? notes.nextPage())

  return { tabIndex, counted, counts, notes, switchNoteTab, deleteQuestionNote, onEdited: () => reloadAfter(1000) }
}
