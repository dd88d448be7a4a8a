/*
 * Holds the ratings that learners give to lessons, starting from one row, and looks one up by
 * chapter.
 */
import { cast, type Learner } from '../people/people'
import { records, type World } from '../world'

/** What a learner thinks of a lesson: one rating each. */
export interface LessonGrade {
  id: number
  learnerId: number
  chapterId: number
  score: number
  remark: string
}

export const grades = records<LessonGrade>('grades', () => [
  { id: 1, learnerId: cast.enrolled.id, chapterId: 700204, score: 5, remark: '两份文件放在一起比，一下就分清了。' },
])

/**
 * Compares only the chapter, so the learner must be passed on to `grades`. Undefined without a
 * match.
 */
export const gradeOf = (world: World, learner: Learner, chapter: number) =>
  grades(world, learner).find(({ chapterId }) => chapterId === chapter)
