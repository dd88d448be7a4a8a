/*
 * Builds two course outlines for each exam out of its areas: one of recorded lessons that closes
 * with exercises, and one of live classes. Both take the exam's path and one shared teacher, and
 * their ids are reckoned from the exam's id, so an exam 52 has the courses 5201 and 5202.
 */
import { areasOf } from '../bank/papers/bank'
import { examRecords, type ExamRecord } from '../exams/examRecords'
import type { World } from '../world'
import type { Outline } from './outline'
import { teacherIdFor } from './teachers'
import { draftsOf, exercisesOn } from './teaching'
import { handoutTitle } from './ways'

/** An exam's course on all that it asks. */
export const recordedCourseOf = ({ id }: Pick<ExamRecord, 'id'>) => id * 100 + 1

/** The one whose classes go through it area by area. */
export const liveCourseOf = ({ id }: Pick<ExamRecord, 'id'>) => id * 100 + 2

export const examCourses = (world: World): Outline[] =>
  examRecords.flatMap((exam) => {
    // The closing question session has no handout: three areas make four classes but three
    // handouts.
    const { id, path: classifyId, title } = exam
    const areas = areasOf(classifyId)
    const common = { classifyId, outFrom: '' as const, teacherIds: [teacherIdFor(classifyId, id)] }
    const classes = [...areas.map(({ name }) => `${name} 直播串讲`), `${title} 集中答疑`]
    return [
      {
        ...common,
        id: recordedCourseOf(exam),
        name: `${title} 考点精讲`,
        courseType: 'Video',
        drafts: [...draftsOf(world, { areas, way: '考点精讲' }), exercisesOn(world, classifyId)],
      },
      {
        ...common,
        id: liveCourseOf(exam),
        name: `${title} 直播串讲`,
        courseType: 'Live',
        drafts: draftsOf(world, { classes, handouts: areas.map((area) => handoutTitle(area, '考前速记')) }),
      },
    ]
  })
