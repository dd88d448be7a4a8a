import type { api } from '@/config/api'
import type { Id } from '@/core/requests/calls'
import type { OlderPaperType } from '@/features/answering/older/calls'
import type { ChapterNode, OlderChapter } from '@/features/course/calls'

/** What was said in a live class, at a second of its replay. */
export interface ChatMessage {
  sender: string
  sendId: number
  sendTime: string
  msg: string
  watchPoint: number
}

/** A learner's rating of a lesson, from one star to five. */
export interface Grade {
  score: number
  remark: string
}

interface Graded {
  courseId: Id
  courseItemId: Id
  resType: 'Video'
  resId?: Id
}

export interface CoursePaperNode extends ChapterNode {
  shitiNum?: number
  children?: CoursePaperNode[]
}

/** A replay of the live class that a recorded lesson belongs to. */
export interface PlaybackEntry {
  resName: string
  resId: number
  courseId: Id
  courseItemId: Id
}

type CatalogKey = 'skuId' | 'courseId' | 'courseItemId' | 'relateCourseId' | 'relateCourseItemId' | 'planId'

/** A file of a course, or a heading over some. */
export interface CourseHandout {
  id: number
  title: string
  children?: CourseHandout[]
  /** Set by the page: what lies in it is shown. */
  isShow?: boolean
}

/** A paper of a course, with the learner's last attempt at it. */
export interface HomeworkPaper {
  id: number
  name: string
  type: OlderPaperType
  testLogId: number | ''
  workState: string
  classifyChain: string
  children?: HomeworkPaper[]
}

declare module '@/core/requests/calls' {
  interface Calls {
    /** In the order of `watchPoint`. */
    [api.NewCourse.ZHIBO_PLAN_CHAT_LIST]: Call<{ chapterId: Id; videoId: Id }, ChatMessage[]>
    [api.NewExam.COURSE_PAPERLIST]: Call<{ courseId: Id }, CoursePaperNode[]>

    [api.Course.SHIPIN_CATALOG]: Call<
      Partial<Record<CatalogKey, Id>>,
      { name: string; courseItemList: OlderChapter[] },
      { playbackData?: PlaybackEntry[] }
    >
    [api.Course.COURSE_STUDYZILIAO]: Call<{ courseId: Id }, CourseHandout[]>
    [api.Course.COURSE_PAPERLIST]: Call<{ courseId: Id }, HomeworkPaper[]>

    [api.NewCourse.GRADE_LOADGRADE]: Call<Graded, Grade | null>
    [api.NewCourse.GRADE_ADD]: Call<Graded & Grade, null>
    [api.Course.COURSEGRADE]: Call<Graded, Grade | null>
    [api.Course.COURSEGRADE_ADD]: Call<Graded & Grade, null>
  }
}
