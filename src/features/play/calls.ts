import type { api } from '@/config/api'
import type { Id } from '@/core/requests/calls'
import type { ChapterNode } from '@/features/course/calls'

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

declare module '@/core/requests/calls' {
  interface Calls {
    /** In the order of `watchPoint`. */
    [api.NewCourse.ZHIBO_PLAN_CHAT_LIST]: Call<{ chapterId: Id; videoId: Id }, ChatMessage[]>
    [api.NewExam.COURSE_PAPERLIST]: Call<{ courseId: Id }, CoursePaperNode[]>

    [api.NewCourse.GRADE_LOADGRADE]: Call<Graded, Grade | null>
    [api.NewCourse.GRADE_ADD]: Call<Graded & Grade, null>
    [api.Course.COURSEGRADE]: Call<Graded, Grade | null>
    [api.Course.COURSEGRADE_ADD]: Call<Graded & Grade, null>
  }
}
