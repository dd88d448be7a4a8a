import type { api } from '@/config/api'
import type { Id, YesNo } from '@/core/requests/calls'

/** What a note or a question is about: a question of the bank, a marked answer, a course or a lesson of it, a book, or nothing in particular. */
export type RelatedType = 'Shiti' | 'Correction' | 'Course' | 'Video' | 'EBook' | 'Authority'

interface Written {
  author: string
  /** HTML. */
  content: string
  /** Pictures, joined by ",". */
  imgUrl: string
}

export interface Related {
  type: RelatedType
  typeDesc: string
  /** The question, the course or the book. */
  relatedId: number
  /** The chapter within it. */
  relatedSrcId: number
  /** The question, the video or the chapter of a book. */
  dataId: number
  /** Of a lesson; "5" is the replay of a live class. */
  chapterType?: string
  /** HTML. */
  relatedName: string
}

/** A question that a learner asked. */
export interface UserQuestion extends Written, Related {
  quesId: number
  questionHeadImg: string
  /** "Y" when the learner asked it. */
  me: YesNo
  /** A file, or empty. */
  attachUrl: string
  datetime: string
  replyData?: QuestionReply[]
}

/** An answer within a question's thread. */
export interface QuestionReply extends Written {
  id: number
  quesId: number
  toAuthor: string
  replyHeadImg: string
  me: YesNo
  datetime: string
}

/** A note of the learner's own. */
export interface UserNote extends Written, Related {
  noteId: number
  questionHeadImg: string
  uname: string
  headImg: string
  /** The stem of its question, HTML. */
  tigan: string
  createTime: string
}

/** A note taken on a lesson. Its picture is what the film showed at that second. */
export interface CourseNote extends UserNote {
  /** The course, and the chapter of the lesson. */
  srcDataId: number
  srcDataItemId: number
  /** Seconds. */
  lastViewPoint: number
  totalDuration: number
}

/** A chapter of a course or a book, with the notes in it. */
export interface NoteChapter<Note> {
  id: number
  chapterTitle: string
  /** Its own notes and those of the chapters within. */
  count: number
  children?: NoteChapter<Note>[]
  noteDetailResponseList?: Note[]
}

export interface CourseNotes {
  title: string
  count: number
  /** The teacher. */
  author: string
  noteResponseList?: NoteChapter<CourseNote>[]
}

/** A course or a book that has notes. */
export interface NoteCountRow {
  id: number
  title: string
  count: number
}

interface ListAsked {
  subjectPath: string
  /** A question, a course or a book; empty for the whole subject. */
  dataId?: Id
  pageNum: number
  pageSize: number
}

/** What is written about: the question of the bank, the paper or course around it, the place within. */
interface About {
  subjectPath: string
  dataType: string
  dataId: Id
  srcDataId: Id
  srcDataItemId: Id
}

/** A note as the older pages list it. Like all that they write, it is plain text. */
export interface OlderNote {
  id: number
  dataId: number
  srcDataId: number
  srcDataItemId: number
  userName: string
  uname: string
  userImg: string
  /** What it was written about, HTML. */
  courseName: string
  classifyName: string
  content: string
  createTime: string
}

interface OlderWriting {
  classifyId: string
  dataType: string
  dataId: Id
  srcDataId: Id
  srcDataItemId: Id
  content: string
}

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewUser.MY_QUESTION_LIST]: Call<
      ListAsked & { type: RelatedType | ''; resolved?: YesNo | '' },
      Paged<UserQuestion>
    >
    [api.NewUser.PUBLIC_QUESTION_LIST]: Call<ListAsked & { type: RelatedType }, Paged<UserQuestion>>
    /** "Y" when the learner may ask a teacher. */
    [api.NewExam.QUESTIONRACE]: Call<{ subjectPath: string }, YesNo>
    [api.NewUser.QUESTION_ADD]: Call<
      About & {
        paperLogId?: Id
        classifyId?: string
        conversationId?: string
        content: string
        imgUrl?: string
        attachUrl?: string
      },
      null
    >
    [api.NewUser.QUESTION_DEL]: Call<{ questionId: Id }, null>
    /** `answerId` is the answer that is replied to. */
    [api.NewUser.QUESTION_ANSWER_ADD]: Call<{ quesId: Id; answerId: Id; content: string; imgUrl?: string }, null>
    [api.NewUser.QUESTION_ANSWER_DEL]: Call<{ answerId: Id }, null>

    [api.NewCourse.SHITINOTELIST]: Call<ListAsked, Paged<UserNote>>
    [api.NewCourse.COURSENOTECOUNTLIST]: Call<{ subjectPath: string; dataId: '' }, NoteCountRow[]>
    [api.NewCourse.EBOOKNOTECOUNTLIST]: Call<{ subjectPath: string; dataId: '' }, NoteCountRow[]>
    [api.NewCourse.COURSENOTELIST]: Call<{ id: Id }, CourseNotes>
    [api.NewCourse.EBOOKDETAILTREE]: Call<{ id: Id }, NoteChapter<UserNote>[]>
    [api.NewUser.NOTE_SAVE]: Call<
      About & { content: string; imgUrl?: string; lastViewPoint?: number; totalDuration?: number },
      null
    >
    [api.NewUser.NOTE_UPDNOTE]: Call<{ noteId: Id; content: string; imgUrl?: string }, null>
    [api.NewCourse.DEL]: Call<{ id: Id }, null>

    [api.NewExam.ADDSC]: Call<{ stId: Id; subjectPath: string; paperLogId?: Id }, null>
    [api.NewExam.CANCNESC]: Call<{ stId: Id; subjectPath?: string }, null>
    [api.NewUser.ERRFIX_ADD]: Call<About & { content: string }, null>

    /** Without `dataId`, all of the kind. */
    [api.Exam.STU_NOTE_DATALIST]: Call<
      {
        classifyId: string
        dataType: string
        dataId?: Id
        srcDataId?: Id
        srcDataItemId?: Id
        page: number
        limit: number
      },
      Paged<OlderNote>
    >
    [api.Course.STUNOTE_ADD]: Call<OlderWriting & { imgUrl?: '' }, null>
    [api.Course.STUNOTE_UPDATE]: Call<Partial<OlderWriting> & { id: Id; content: string }, null>
    /** `pks` names the notes, joined by ",". */
    [api.Exam.STU_NOTE_DELETE]: Call<{ pks: Id }, { data: boolean }>
    [api.Exam.STU_NOTE_DELETEALL]: Call<{ classifyId: string; dataType: string }, null>
    [api.Course.QUESTION_REPLY]: Call<{ quesId: Id; answerId: Id; content: string }, null>
    [api.Exam.ADD_ERRFIX]: Call<OlderWriting, null>
  }
}
