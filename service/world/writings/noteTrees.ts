/*
 * Arranges a learner's notes under the chapters of a book or the lessons of a course, and counts
 * them by source. Both trees go through `treeOver`, which wants nested chapters: a book has them
 * already, while a course's flat list is nested first. Notes are read through the learner's own
 * view, so those of others never enter a tree or a count.
 */
import type { CourseNotes, NoteChapter, NoteCountRow } from '@/features/notes/calls'
import { chaptersOf, courseOf } from '../courses/courses'
import { teacherOf } from '../courses/teachers'
import type { Learner } from '../people/people'
import { ebookOf } from '../reading/ebooks'
import { newestFirst } from '../time'
import type { World } from '../world'
import { notes, type Note } from './notes'
import { toCourseNote, toNote } from './views'
import { homeOf, isListed } from './writing'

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
    // Counts the notes here and in everything below. A chapter with one note of its own and a
    // child with two gets 3; a child with none is dropped, but a parent stays when a deeper
    // chapter holds notes.
    const count = children.reduce((sum, child) => sum + child.count, here.length)
    return count ? { id, chapterTitle: name, count, children, noteDetailResponseList: here } : []
  })
}

const notesIn = (world: World, me: Learner, type: 'Video' | 'EBook', id: number) =>
  notes(world, me).filter((note) => note.dataType === type && homeOf(note) === id)

/**
 * An unknown book has no chapters and gives an empty list.
 */
export const bookNotesOf = (world: World, me: Learner, id: number) =>
  treeOver(ebookOf(id)?.chapters ?? [], notesIn(world, me, 'EBook', id), (note) => toNote(world, note, me))

export function courseNotesOf(world: World, me: Learner, courseId: unknown): CourseNotes {
  const course = courseOf(world, courseId)
  if (!course) return { title: '', author: '', count: 0, noteResponseList: [] }
  const { id, name: title, teacherIds } = course
  const all = chaptersOf(world, id)
  // Nests the flat list by following `parentId` down from 0, which marks the top level. A chapter
  // whose parent isn't in the list is never reached.
  const under = (parent: number): Chapter[] =>
    all.filter(({ parentId }) => parentId === parent).map(({ id, title: name }) => ({ id, name, children: under(id) }))
  const written = notesIn(world, me, 'Video', id)
  const noteResponseList = treeOver(under(0), written, (note) => toCourseNote(world, note, me))
  const author = teacherIds.map((each) => teacherOf(each)?.name).join('、')
  // With no notes the spread is of 0, which adds nothing, so the list is absent rather than empty.
  return { title, author, count: written.length, ...(written.length && { noteResponseList }) }
}

/** The courses or the books in which the learner has notes, the one last written in first. */
export function noteCountsOf(world: World, me: Learner, type: 'Video' | 'EBook', subjectPath: string): NoteCountRow[] {
  const own = newestFirst(notes(world, me)).filter((note) => isListed(note, { type, subjectPath }))
  // A set keeps the order in which ids first came, and the notes are newest first: homes 801, 701,
  // 801 give 801, 701. A source that can't be found is left out.
  return [...new Set(own.map(homeOf))].flatMap((id) => {
    const source = type === 'Video' ? courseOf(world, id) : ebookOf(id)
    return source ? { id, title: source.name, count: notesIn(world, me, type, id).length } : []
  })
}
