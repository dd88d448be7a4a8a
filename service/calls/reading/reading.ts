/*
 * Serves e-books: details, the catalogue with reading marks, chapters with their neighbours,
 * bookmarks and notes. Books are trees of chapters, and a chapter id alone is enough to find its
 * book through wayDown. Opening a leaf chapter is noted as reading, and the catalogue draws on
 * those notes to mark chapters as read and to show the way to the latest one. Both asked functions
 * throw refusals, so the handlers go straight on.
 */
import { api } from '@/config/api'
import type { BookNode } from '@/features/reading/calls'
import { handlers, refuse } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { subjectOf } from '../../world/exams/families'
import type { Learner } from '../../world/people/people'
import { chaptersIn, ebookOf, ebooks, type BookChapter } from '../../world/reading/ebooks'
import {
  addBookmark,
  bookmarksIn,
  chaptersRead,
  checkRight,
  noteReading,
  removeBookmark,
  wayDown,
} from '../../world/reading/traces'
import { newestFirst } from '../../world/time'
import { notes } from '../../world/writings/notes'

function askedBook(id: unknown) {
  const book = ebookOf(id)
  if (!book) throw refuse('NO_EBOOK', '电子书不存在')
  return book
}

/**
 * Searches every book for the chapter. The last entry of the path is the chapter itself, and the
 * find condition guarantees that there is one.
 */
function askedChapter(id: unknown) {
  const book = ebooks.find(({ chapters }) => wayDown(chapters, id).length)
  if (!book) throw refuse('NO_CHAPTER', '章节不存在')
  return { book, chapter: wayDown(book.chapters, id).at(-1)! }
}

/**
 * A chapter without children. Leaves are what counts as reading and what the next and previous
 * links run through.
 */
const isLeaf = ({ children }: BookChapter) => !children.length

/**
 * The author fields that bookmark and note rows share. The lists hold the learner's own entries,
 * so the caller passes me.
 */
const signed = ({ headImg, nickName }: Learner, createTime: string) => ({
  userImg: headImg,
  userName: nickName,
  createTime,
})

export default handlers({
  [api.NewCourse.EBOOK_DETAIL]: ({ params: { id } }) => {
    const { name, author, family } = askedBook(id)
    return { name, author, subjectName: subjectOf(family) }
  },

  [api.NewCourse.EBOOK_CATALOG]: ({ world, learner, params: { id } }) => {
    const book = askedBook(id)
    const read = chaptersRead(world, learner, book.id)
    // The path to the chapter read last, with its headings. Each chapter on it is marked isNewly,
    // so the tree can be followed from the top down to that place.
    const wayToLast = wayDown(book.chapters, read.at(-1))
    // The includes test on wayToLast compares objects, not ids, so it relies on wayDown handing
    // back the very chapters of this tree.
    const toNode = (chapter: BookChapter): BookNode => ({
      id: chapter.id,
      ebookId: book.id,
      name: chapter.name,
      children: chapter.children.map(toNode),
      isNewly: wayToLast.includes(chapter) ? 'Y' : 'N',
      isReaded: read.includes(chapter.id) ? 'Y' : 'N',
      chapterType: isLeaf(chapter) ? '2' : '1',
    })
    return book.chapters.map(toNode)
  },

  /** A note may lead to a heading. It has a few words of its own, but nobody goes on reading there. */
  [api.NewCourse.EBOOK_CHAPTER_DETAIL]: ({ world, me, params: { chapterId } }) => {
    const { book, chapter } = askedChapter(chapterId)
    // Comes before noteReading, so that a refused learner leaves no trace of reading.
    checkRight(world, me, book)
    if (isLeaf(chapter)) noteReading(world, me, book.id, chapter.id)
    // Neighbours are sought among the leaves, plus the asked chapter if it is a heading, since
    // indexOf has to find it. If chaptersIn yields heading 1 and then leaves 2 and 3, asking for 1
    // gives nextId 2, while asking for 2 gives lastId 0 and nextId 3.
    const order = chaptersIn(book.chapters).filter((each) => isLeaf(each) || each === chapter)
    const at = order.indexOf(chapter)
    return {
      chapterName: chapter.name,
      content: chapter.content,
      lastId: order[at - 1]?.id ?? 0,
      nextId: order[at + 1]?.id ?? 0,
    }
  },

  [api.NewCourse.EBOOK_MARK_LIST]: ({ world, me, params: { ebookId } }) =>
    bookmarksIn(world, me, askedBook(ebookId).id).map(({ id, bookId, chapterId, time }) => ({
      id,
      ebookId: bookId,
      chapterId,
      name: askedChapter(chapterId).chapter.name,
      ...signed(me, time),
    })),

  // The caller gives just the chapter; the book it is filed under comes from the search, not from
  // the call.
  [api.NewCourse.EBOOK_ADD_MARK]: ({ world, me, params: { chapterId } }) => {
    const { book, chapter } = askedChapter(chapterId)
    addBookmark(world, me, book.id, chapter.id)
  },

  [api.NewCourse.EBOOK_DEL_MARK]: ({ world, me, params: { markId } }) => removeBookmark(world, me, markId),

  [api.NewCourse.EBOOK_NOTE_LIST]: ({ world, me, params }) => {
    // Sorted and filtered before paging, so a page holds notes on this book alone, newest first.
    const rows = newestFirst(notes(world, me))
      .filter(({ dataType, srcDataId }) => dataType === 'EBook' && srcDataId === num(params.id))
      .map(({ id, content, time }) => ({ noteId: id, content, ...signed(me, time) }))
    return paged(rows, params)
  },
})
