import type { NoteChapter, NoteCountRow } from '@/features/notes/calls'
import { ebookOf } from '../ebooks'
import type { Learner } from '../people'
import type { World } from '../world'
import { notes, type Note } from './notes'
import { toNote } from './views'
import { homeOf, isListed, newestFirst } from './writing'

interface Chapter {
  id: number
  name: string
  children: Chapter[]
}

/** The chapters that hold notes, each with its own. */
function treeOver<View>(chapters: Chapter[], own: Note[], toView: (note: Note) => View): NoteChapter<View>[] {
  return chapters.flatMap(({ id, name, children: below }) => {
    const children = treeOver(below, own, toView)
    const here = own.filter(({ srcDataItemId }) => srcDataItemId === id).map(toView)
    const count = children.reduce((sum, child) => sum + child.count, here.length)
    return count ? { id, chapterTitle: name, count, children, noteDetailResponseList: here } : []
  })
}

const notesIn = (world: World, me: Learner, type: 'Video' | 'EBook', id: number) =>
  notes(world, me).filter((note) => note.dataType === type && homeOf(note) === id)

export const bookNotesOf = (world: World, me: Learner, id: number) =>
  treeOver(ebookOf(id)?.chapters ?? [], notesIn(world, me, 'EBook', id), (note) => toNote(note, me))

/** The courses or the books in which the learner has notes, the one last written in first. */
export function noteCountsOf(world: World, me: Learner, type: 'Video' | 'EBook', subjectPath: string): NoteCountRow[] {
  const own = newestFirst(notes(world, me)).filter((note) => isListed(note, { type, subjectPath }))
  return [...new Set(own.map(homeOf))].map((id) => ({
    id,
    title: ebookOf(id)?.name ?? '',
    count: notesIn(world, me, type, id).length,
  }))
}
