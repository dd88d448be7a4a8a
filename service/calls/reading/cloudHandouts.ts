/*
 * Serves cloud handouts: the list, the tree of contents, single items, terms, notes and bookmarks.
 * A handout is a tree of items, and calls that name just an item find their handout by searching
 * the trees with wayDown. Reading progress and bookmarks live in the traces module under the
 * handout's id; opening an item with content adds to the progress that the catalogue later shows.
 */
import { api } from '@/config/api'
import type { Handout, HandoutNode } from '@/features/reading/calls'
import { handlers, refuse } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { suits } from '../../world/exams/families'
import { cloudHandoutOf, cloudHandouts, type CloudHandout, type HandoutItem } from '../../world/reading/cloudHandouts'
import { terms } from '../../world/reading/terms'
import {
  addBookmark,
  bookmarkOn,
  bookmarksIn,
  chaptersRead,
  checkRight,
  mayRead,
  noteReading,
  removeBookmark,
  wayDown,
} from '../../world/reading/traces'
import { newestFirst } from '../../world/time'
import { notes } from '../../world/writings/notes'
import { toText } from '../../world/writings/older'

/**
 * Throws its refusal, so callers get a handout for certain and need no check of their own.
 */
function askedHandout(id: unknown) {
  const handout = cloudHandoutOf(id)
  if (!handout) throw refuse('NO_EBOOK', '讲义不存在')
  return handout
}

/**
 * Finds an item from its id alone. wayDown gives the path from the top level to the item: the
 * first entry is the chapter, the last the item itself, and for a top-level item both are the
 * same. The assertions hold because find accepts a handout only when that path isn't empty.
 */
function askedItem(id: unknown) {
  const handout = cloudHandouts.find(({ items }) => wayDown(items, id).length)
  if (!handout) throw refuse('NO_CHAPTER', '章节不存在')
  const way = wayDown(handout.items, id)
  return { handout, chapter: way[0]!, item: way.at(-1)! }
}

/**
 * Picks the fields that go out, so the item tree and the family stay behind.
 */
const toHandout = ({ id, name, author, presser }: CloudHandout): Handout => ({ id, name, author, presser })

/**
 * Ids of the items with content, in reading order. An item with content isn't searched further;
 * one without gives way to its children. A heading 1 over item 2 with content and item 3 with just
 * a url yields [2].
 */
const sectionIds = (items: HandoutItem[]): number[] =>
  items.flatMap(({ id, content, children }) => (content ? [id] : sectionIds(children)))

/**
 * Builds the nodes depth first, handing each item's id down as parentId; the top level gets 0.
 * ordNum starts again at 1 among each set of siblings. Content decides the type before url does,
 * so an item with both is an Ebook.
 */
const toNodes = (items: HandoutItem[], parentId: number, read: number[]): HandoutNode[] =>
  items.map(({ id, title, content, url, children }, at) => ({
    id,
    parentId,
    ordNum: at + 1,
    title,
    itemResType: content ? 'Ebook' : url ? 'StudyDataDoc' : 'Catalog',
    study: read.includes(id) ? 'Y' : 'N',
    children: toNodes(children, id, read),
  }))

export default handlers({
  [api.Course.CLOUDREAD_LIST]: ({ world, me, params: { classifyId } }) =>
    cloudHandouts.filter((each) => suits(each.family, classifyId) && mayRead(world, me, each)).map(toHandout),

  [api.Course.EBOOK_CHAPTER_CATALOGUE]: ({ world, learner, params: { courseId } }) => {
    const handout = askedHandout(courseId)
    // The last entry serves as the current item below, so the order of this list matters; 0 stands
    // for nothing read yet.
    const read = chaptersRead(world, learner, handout.id)
    return {
      course: toHandout(handout),
      courseItems: toNodes(handout.items, 0, read),
      leafIds: sectionIds(handout.items),
      currCourseItemId: read.at(-1) ?? 0,
    }
  },

  [api.Course.EBOOK_XIAOJIEDETAIL]: ({ world, me, params: { courseItemId } }) => {
    const { handout, item } = askedItem(courseItemId)
    // The right is checked before anything is answered or noted. The result isn't used, so a
    // refusal has to come as a throw.
    checkRight(world, me, handout)
    const { id, title, content, url, paperId, film } = item
    // An item without content is answered with its url alone and leaves no trace of reading, which
    // is why this comes before noteReading.
    if (!content) return { url }
    noteReading(world, me, handout.id, id)
    return {
      courseItem: { id, title, content, relatePaperIdInfo: { after: paperId }, relateVideoIdInfo: { after: film } },
      bookmarkId: bookmarkOn(world, me, id)?.id,
    }
  },

  [api.Course.EBOOK_TERMINFO]: ({ params: { id } }) => {
    const term = terms.find((each) => each.id === num(id))
    if (!term) return refuse('NO_TERM', '术语不存在')
    return { fullName: `${term.name}（${term.english}）`, myInfo: { termExp: term.explanation } }
  },

  [api.Course.EBOOK_NOTELIST]: ({ world, me, params: { courseId } }) =>
    newestFirst(notes(world, me))
      .filter(({ dataType, srcDataId }) => dataType === 'Ebook' && srcDataId === num(courseId))
      .map(({ id, content, time }) => ({ id, content: toText(content), createTime: time })),

  [api.Course.LOADBOOKMARK_LIST]: ({ world, me, params: { courseId } }) =>
    bookmarksIn(world, me, askedHandout(courseId).id).map(({ id, chapterId, time }) => {
      // A bookmark keeps ids, not titles, so both titles are looked up at each call. A bookmarked
      // item must therefore stay in the handouts, or askedItem throws.
      const { chapter, item } = askedItem(chapterId)
      return { id, chapterId, name: item.title, zhangName: chapter.title, createTime: time }
    }),

  [api.Course.ADD_BOOKMARK]: ({ world, me, params: { chapterId } }) => {
    const { handout, item } = askedItem(chapterId)
    return { data: addBookmark(world, me, handout.id, item.id).id }
  },

  [api.Course.DEL_BOOKMARK]: ({ world, me, params: { id } }) => removeBookmark(world, me, id),
})
