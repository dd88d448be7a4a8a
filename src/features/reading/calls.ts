import type { api } from '@/config/api'
import type { YesNo } from '@/core/requests/calls'

export interface EbookDetail {
  name: string
  author: string
  subjectName: string
}

export interface BookNode {
  id: number
  ebookId: number
  name: string
  children?: BookNode[]
  /** "Y" on the chapter read last and on all above it. */
  isNewly: YesNo
  isReaded: YesNo
  /** "1" is a mere heading. */
  chapterType: string
}

export interface BookChapter {
  chapterName: string
  /** HTML. */
  content: string
  /** 0 where the book begins or ends. */
  lastId: number
  nextId: number
}

interface Signed {
  userImg: string
  userName: string
  createTime: string
}

export interface BookMark extends Signed {
  id: number
  ebookId: number
  chapterId: number
  /** HTML. */
  name: string
}

export interface BookNote extends Signed {
  noteId: number
  /** HTML. */
  content: string
}

export interface Handout {
  id: number
  name: string
  author: string
  /** The publisher. */
  presser: string
}

export interface HandoutNode {
  id: number
  parentId: number
  ordNum: number
  title: string
  /** "Catalog" only groups, "StudyDataDoc" is a file; anything else is read. */
  itemResType: string
  study: YesNo | ''
  children?: HandoutNode[]
  /** Set by the app: the branch is open. */
  isShow?: boolean
}

export interface HandoutCatalogue {
  course: Handout
  courseItems?: HandoutNode[]
  /** The sections in reading order. */
  leafIds: number[]
  /** The section read last, or 0. */
  currCourseItemId?: number
}

export interface HandoutSection {
  id: number
  title: string
  /** HTML with `<term d-id>` elements. */
  content?: string
  relatePaperIdInfo?: { after?: number }
  relateVideoIdInfo?: { after?: number | string }
}

export interface HandoutMark {
  id: number
  chapterId: number
  name: string
  /** The name of the chapter around the section. */
  zhangName: string
  createTime: string
}

export interface TermInfo {
  fullName: string
  myInfo?: { termExp: string }
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewCourse.EBOOK_DETAIL]: Call<{ id: Id }, EbookDetail>
    [api.NewCourse.EBOOK_CATALOG]: Call<{ id: Id }, BookNode[]>
    /** Also tells the service that the chapter is read. */
    [api.NewCourse.EBOOK_CHAPTER_DETAIL]: Call<{ chapterId: Id }, BookChapter>
    [api.NewCourse.EBOOK_MARK_LIST]: Call<{ ebookId: Id }, BookMark[]>
    [api.NewCourse.EBOOK_ADD_MARK]: Call<{ ebookId: Id; chapterId: Id }, null>
    [api.NewCourse.EBOOK_DEL_MARK]: Call<{ markId: Id }, null>
    [api.NewCourse.EBOOK_NOTE_LIST]: Call<{ id: Id; pageNum: number; pageSize: number }, Paged<BookNote>>

    [api.Course.CLOUDREAD_LIST]: Call<{ classifyId: string; classifyAppId: Id; type: 'ebook' }, Handout[]>
    [api.Course.EBOOK_CHAPTER_CATALOGUE]: Call<{ courseId: Id }, HandoutCatalogue>
    /** A section, which then counts as read, or the address of a document. */
    [api.Course.EBOOK_XIAOJIEDETAIL]: Call<
      { courseItemId: Id },
      { courseItem?: HandoutSection; bookmarkId?: number; url?: string }
    >
    [api.Course.EBOOK_TERMINFO]: Call<{ id: Id }, TermInfo>
    [api.Course.EBOOK_NOTELIST]: Call<{ courseId: Id }, { id: number; content: string; createTime: string }[]>
    [api.Course.LOADBOOKMARK_LIST]: Call<{ courseId: Id }, HandoutMark[]>
    /** `data` is the bookmark's id. */
    [api.Course.ADD_BOOKMARK]: Call<{ courseId: Id; chapterId: Id }, { data: number }>
    [api.Course.DEL_BOOKMARK]: Call<{ id: Id }, null>
  }
}
