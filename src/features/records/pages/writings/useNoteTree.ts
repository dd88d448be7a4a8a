import { computed, onScopeDispose, ref, watch } from 'vue'
import { on } from '@/kit/base/bus'
import { onReturn } from '@/core/loading/onReturn'
import type { AnswerState } from '@/core/loading/useAnswer'
import { useLater } from '@/core/loading/useLater'
import type { NoteChapter, UserNote } from '@/features/notes/calls'
import { deleteNote } from './ownNotes'

type Chapter = NoteChapter<UserNote>

interface Options {
  state: () => AnswerState
  load: () => Promise<void>
  /** Closing a chapter closes those within it, too. */
  closesWithin?: boolean
}

const idsIn = (chapter: Chapter): number[] => [chapter.id, ...(chapter.children ?? []).flatMap(idsIn)]

/** The notes of a course or a book in its chapters. The first is open after each load. */
export function useNoteTree(chapters: () => Chapter[] | undefined, { state, load, closesWithin }: Options) {
  const opened = ref(new Set<number>())
  watch(chapters, (loaded) => (opened.value = new Set(loaded?.slice(0, 1).flatMap(idsIn))))

  function toggle(chapter: Chapter) {
    if (!opened.value.delete(chapter.id)) opened.value.add(chapter.id)
    else if (closesWithin) for (const id of idsIn(chapter)) opened.value.delete(id)
  }

  const reloadAfter = useLater(load)
  // Notes can be rewritten and removed in the lesson or the book, too.
  onReturn(load)
  // The editor of a lesson's note is a page of its own.
  onScopeDispose(on('refreshList', () => reloadAfter(1000)))

  async function remove(note: UserNote, reloadDelay: number) {
    if (await deleteNote(note)) reloadAfter(reloadDelay)
  }

  const treeState = computed(() => state() ?? (chapters()?.length ? undefined : 'empty'))
  return { treeState, opened, toggle, reloadAfter, remove }
}
