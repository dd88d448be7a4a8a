import type { api, apiExtra } from '@/config/api'
import type { appointStates, stageTypes, taskTypes } from '@/config/kinds'
import type { Call, Id, YesNo } from '@/core/requests/calls'
import type { CourseTeacher, LiveStatus } from '@/features/course/calls'
import type { Countdown } from '@/features/home/calls'

export type TaskType = (typeof taskTypes)[keyof typeof taskTypes]

export interface TaskResource {
  id: number
  /** A dated plan may name it by a word instead. */
  type: TaskType | 'zhibo' | 'video' | 'paper' | 'act' | 'study_material'
  name: string
  title?: string
  courseId?: number
  chapterId?: number
  isFinished?: YesNo
  zhiboStatus?: LiveStatus
  zhiboPlatform?: string
  time?: string
  teacherName?: string
  /** Seconds. The total of a paper is the number of its questions. */
  watchedTime?: number
  totalDuration?: number
  /** Minutes. */
  examDuration?: number
  startDate?: string
  endDate?: string
  appointState?: (typeof appointStates)[keyof typeof appointStates]
  appointStateDesc?: string
  appointRemark?: string
}

export interface Task {
  taskId: number
  userScheduleId?: number
  taskName: string
  taskType: TaskType
  stageType?: (typeof stageTypes)[keyof typeof stageTypes]
  requiredType: YesNo
  /** Percent. */
  progress: number
  plannedStartDate?: string
  plannedEndDate?: string
  resourceResponseList?: TaskResource[]
}

/** What a class has set for a day: by its adviser, in the main course, as a preview. */
export interface DayClass {
  classId: number
  className: string
  qwResponseList?: Task[]
  normalResponseList?: Task[]
  yukeResponseList?: Task[]
}

export interface PlanDay {
  date: string
  isHomework?: boolean | YesNo
  detailResponseList?: Task[]
}

export interface TaskFilter {
  /** Done, to do. */
  statusType: string
  /** This week, this month. */
  type: string
  isRequired: string
  /** "Y" preview, "Z" main course. */
  stageType: string
}

export interface TodayLive {
  courseId: number
  chapterId: number
  courseName: string
  teacherName: string
  liveTime: string
  liveState: LiveStatus
  zhiboPlatform?: string
  subjectName: string
}

/** An open class that the learner has booked. */
export interface BookedLive {
  today: boolean
  courseId: number
  courseItemId: number
  courseName: string
  productName: string
  teacherName: string
  teacherImg: string
  startTime: string
  liveStatus: 'NOT_STARTED' | 'LIVING'
  zhiboPlatform?: string
  classifyName: string
  classifyId: string
  skuId: number
  /** One of `openClassTypes`. */
  skuType: Id
}

export interface MyCourse {
  courseId: number
  name: string
  courseType: 'Video' | 'Live'
  isTop: YesNo
  expireTime?: string
  teacherDTOList: CourseTeacher[]
  lastChapterId?: number
  lastChapterName?: string
  classHours?: number
  finishCount: number
  finishClassHours: number
  /** Percent. */
  classHoursProgress: number
}

export interface HiddenCourse {
  id: number
  name: string
  top: YesNo
}

export interface OlderCourse {
  courseId: number
  courseName: string
  courseNum: number
  studyCourseNum: number
  top: YesNo
  currentStatus?: LiveStatus
}

/** A course that has materials, or with the id -1 files that stand by themselves. */
export interface MaterialGroup {
  groupId: number
  groupName: string
  courseType?: string
  items?: { id: number; title: string; fileTypeName?: string }[]
}

/** A file that the learner was given, or a heading over some. */
export interface StudyNode {
  id: number
  name?: string
  title?: string
  /** "yunying" for what came through an activity. */
  kword?: string
  children?: StudyNode[]
}

export interface TutoringSlot {
  id: number
  /** "2025-01-31 19:00". */
  startTime: string
  endTime: string
  teacherId: number
  teacherName: string
  subjectPathName?: string
}

export interface Homework {
  id: number
  name: string
  /** One of `homeworkTypes`. */
  resourceType: number
  resourceId?: number
  paperLogId?: number
  remark?: string
  isFinished: YesNo
  content?: string
}

export interface ScheduledTask {
  classId: Id
  userScheduleId: Id
}

interface OfSubject {
  subjectPath: string
}

type Pinning = Call<{ courseId: Id; resType?: 'Video' | 'Live' }, null>
type OlderCourses = Call<{ classifyId: string; sort: 'recentStudy' }, OlderCourse[]>
type FileAddress = Call<{ studyId: Id; courseId?: Id }, { data: string }>

declare module '@/core/requests/calls' {
  interface Calls {
    /** For who has no course in this exam: another one in which they have. */
    [api.User.AUTH_SUBJECT]: Call<OfSubject, { subjectPath: string; subjectName: string }>

    // The plan
    [api.NewCourse.GET_TASKDATA_LIST]: Call<
      OfSubject & { startTime: string; endTime: string },
      { date: string; isFinished: YesNo; isLive: YesNo }[]
    >
    [api.NewCourse.SCHEDULE_LIST]: Call<OfSubject & { Date: string }, DayClass[]>
    /** The live classes of a day that are no task of a class. */
    [api.NewCourse.SCHEDULE_COURSE_LIVE]: Call<
      OfSubject & { date: string },
      { courseId: number; name: string; time: string }[]
    >
    [api.NewCourse.SCHEDULE_ALL]: Call<OfSubject & TaskFilter & { classId: Id }, { dateScheduleList?: PlanDay[] }>
    [api.NewCourse.SCHEDULE_LIVE_TODAY]: Call<Nothing, TodayLive[]>
    [api.NewCourse.MY_APPOINT_OPEN_LIVE]: Call<Nothing, BookedLive[]>

    // The dated plan
    [apiExtra.UserV2.COURSE_SCHEDULE]: Call<
      { examSubjectPath: string },
      { classId?: number; dateScheduleList?: PlanDay[] }
    >
    [apiExtra.TrainAppoint.LOAD_PLANS]: Call<ScheduledTask, TutoringSlot[]>
    [apiExtra.TrainAppoint.SAVE]: Call<ScheduledTask & { planId: Id }, null>
    [apiExtra.Homework.LIST]: Call<ScheduledTask, Homework[]>
    [apiExtra.Homework.SAVE]: Call<ScheduledTask & { userHomeworkId: Id; content: string }, null>

    // Courses
    /** The tags to filter by come as `extraData.tagOptions`. */
    [api.NewUser.LIST]: Call<OfSubject & { tagId?: string }, MyCourse[]>
    [api.NewUser.LATELY_RECORD]: Call<OfSubject, { courseId: number; courseItemId: number; chapterTitle: string }>
    [api.NewCourse.NEWLYUSERCOURSE]: Call<
      OfSubject,
      { courseId: number; courseName?: string; courseChapterId: number; courseChapterName: string }[]
    >
    [api.NewUser.SET_TOP]: Pinning
    [api.NewUser.CANCEL_TOP]: Pinning
    [api.Course.SHIPIN_LIST]: OlderCourses
    [api.Course.ZHIBO_LIST]: OlderCourses
    [apiExtra.Course.USER_HIDE_COURSE_LIST]: Call<{ stuClassifyId: string }, HiddenCourse[]>
    [apiExtra.Course.USER_CANCEL_HIDE_COURSE]: Call<{ stuClassifyId: string; courseId: Id }, null>
    [api.Course.RES_TOP]: Pinning
    [api.Course.RES_UNTOP]: Pinning
    [api.Doc.GET_EXAMINFO]: Call<{ classifyId: string; seatId?: number }, Countdown>

    // Materials
    [api.UserV2.RESOURCE_MATERIAL_TABS]: Call<Nothing, { tabs?: { name: string; code: string }[] }>
    [api.UserV2.RESOURCE_MATERIAL_TAB_LIST]: Call<OfSubject & { tabCode: string }, { groups?: MaterialGroup[] }>
    [api.NewCourse.EBOOK_LIST]: Call<OfSubject, { id: number; name: string; author: string }[]>
    [api.NewCourse.USERSTUDY_LIST]: Call<
      { classifyId: string; resType: 'Live' | 'Video' | 'Sku'; yunying?: 'Y' },
      StudyNode[]
    >
    [api.NewCourse.USERSTUDY_SINGLEDOWN]: FileAddress
    [api.NewCourse.YUNYING_USERSTUDY_SINGLEDOWN]: FileAddress
  }
}
