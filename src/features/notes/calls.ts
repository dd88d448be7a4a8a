import type { api } from '@/config/api'
import type { Id, YesNo } from '@/core/requests/calls'

/** What a note or a question is about: a question of the bank, a course, a book, or nothing in particular. */
export type RelatedType = 'Shiti' | 'Course' | 'EBook' | 'Authority'

interface Written {
  author: string
  /** HTML. */
  content: string
  /** Pictures, joined by ",". */
  imgUrl: string
}

interface Related {
  type: RelatedType
  typeDesc: string
  relatedId: number
  /** HTML. */
  relatedName: string
}

/** A question that a learner asked. */
export interface UserQuestion extends Written, Related {
  quesId: number
  questionHeadImg: string
  /** "Y" when the learner asked it. */
  me: YesNo
  datetime: string
  replyData: QuestionReply[]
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
  createTime: string
}

interface ListOfShiti {
  subjectPath: string
  dataId: Id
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

declare module '@/core/requests/calls' {
  interface Calls {
    [api.NewUser.MY_QUESTION_LIST]: Call<ListOfShiti & { type: RelatedType }, Paged<UserQuestion>>
    [api.NewUser.PUBLIC_QUESTION_LIST]: Call<ListOfShiti & { type: RelatedType }, Paged<UserQuestion>>
    /** "Y" when the learner may ask a teacher. */
    [api.NewExam.QUESTIONRACE]: Call<{ subjectPath: string }, YesNo>
    [api.NewUser.QUESTION_ADD]: Call<
      About & { paperLogId: Id; content: string; imgUrl: string; attachUrl?: string },
      null
    >
    [api.NewUser.QUESTION_DEL]: Call<{ questionId: Id }, null>
    /** `answerId` is the answer that is replied to. */
    [api.NewUser.QUESTION_ANSWER_ADD]: Call<{ quesId: Id; answerId: Id; content: string; imgUrl: string }, null>
    [api.NewUser.QUESTION_ANSWER_DEL]: Call<{ answerId: Id }, null>

    [api.NewCourse.SHITINOTELIST]: Call<ListOfShiti, Paged<UserNote>>
    [api.NewUser.NOTE_SAVE]: Call<About & { content: string; imgUrl: string }, null>
    [api.NewUser.NOTE_UPDNOTE]: Call<{ noteId: Id; content: string; imgUrl: string }, null>
    [api.NewCourse.DEL]: Call<{ id: Id }, null>

    [api.NewExam.ADDSC]: Call<{ stId: Id; subjectPath: string; paperLogId?: Id }, null>
    [api.NewExam.CANCNESC]: Call<{ stId: Id; subjectPath?: string }, null>
    [api.NewUser.ERRFIX_ADD]: Call<About & { content: string }, null>
  }
}
