import type { ChapterType } from '@/features/course/calls'
import { films, type FilmName } from './films'

export interface Course {
  id: number
  name: string
  classifyId: string
  courseType: 'Video' | 'Live'
  /** "yk" for a course of the partner school, whose videos lie with Polyv. */
  outFrom: '' | 'yk'
  teacherIds: number[]
}

/** A row of a course's catalogue: a heading, or what `resourceId` names. */
export interface Chapter {
  id: number
  courseId: number
  /** 0 at the top. */
  parentId: number
  title: string
  type: ChapterType
  /** Its video, paper, material, live plan or contest; 0 for none. */
  resourceId: number
  isRequired: boolean
  /** Anybody may try it. */
  isTrial: boolean
  /** Not even those who have the course may open it yet. */
  isLocked: boolean
  /** The titles of the handouts that are its courseware. */
  wares: string[]
}

/** A lesson or the replay of a live class. */
export interface Video {
  id: number
  chapterId: number
  film: FilmName
  seconds: number
  isReplay: boolean
  /** What went wrong with it in the video cloud. */
  fault?: 'lost' | 'noVid' | 'noAuth'
}

/** When and where a live class is held. It has the id of its chapter. */
export interface LivePlan {
  id: number
  courseId: number
  name: string
  teacherId: number
  /** "2025-01-31", "20:00". */
  day: string
  from: string
  to: string
  platform: 'Tencent' | 'Polyv' | 'Gensee'
  /** What stays of it afterwards: videos of its own, lessons of a course that cover it, or the platform's replays. */
  videoIds: number[]
  lessonIds: number[]
  playbackIds: number[]
}

type Footage = Pick<Video, 'film'> & Partial<Pick<Video, 'seconds' | 'fault'>>

type Schedule = Pick<LivePlan, 'day'> & Partial<Pick<LivePlan, 'from' | 'to' | 'platform' | 'lessonIds'>>

/** A chapter as its author writes it down, before it has its ids. */
export interface Draft extends Partial<Omit<Chapter, 'id' | 'courseId' | 'parentId'>> {
  title: string
  type: ChapterType
  children?: Draft[]
  footage?: Footage[]
  schedule?: Schedule & { playbacks?: number }
}

export interface Outline extends Course {
  drafts: Draft[]
}

export const heading = (title: string, children: Draft[]): Draft => ({ title, type: '1', children })

export const lesson = (title: string, film: FilmName, more: Partial<Draft> = {}): Draft => ({
  title,
  type: '2',
  footage: [{ film }],
  ...more,
})

export const live = (title: string, schedule: Draft['schedule'], replays: FilmName[] = []): Draft => ({
  title,
  type: '5',
  schedule,
  footage: replays.map((film) => ({ film })),
})

/** Numbers the chapters of a course from its id on, in the order of reading: 700201, 700202 … */
export function unfold({ drafts, ...course }: Outline) {
  const chapters: Chapter[] = []
  const videos: Video[] = []
  const plans: LivePlan[] = []

  function enter({ children = [], footage = [], schedule, ...draft }: Draft, parentId: number) {
    const id = course.id * 100 + chapters.length + 1
    const own = footage.map((each, at) => ({
      id: id * 10 + at,
      chapterId: id,
      seconds: films[each.film].seconds,
      isReplay: !!schedule,
      ...each,
    }))
    const resourceId = schedule ? id : (own[0]?.id ?? 0)
    const plain = { isRequired: false, isTrial: false, isLocked: false, wares: [] }
    chapters.push({ id, courseId: course.id, parentId, resourceId, ...plain, ...draft })
    videos.push(...own)
    if (schedule) plans.push(planOf(course, id, draft.title, schedule, own))
    for (const child of children) enter(child, id)
  }

  for (const draft of drafts) enter(draft, 0)
  return { course, chapters, videos, plans }
}

const planOf = (
  { id: courseId, teacherIds }: Course,
  id: number,
  name: string,
  { playbacks = 0, ...schedule }: NonNullable<Draft['schedule']>,
  videos: Video[],
): LivePlan => ({
  id,
  courseId,
  name,
  teacherId: teacherIds[id % teacherIds.length]!,
  from: '20:00',
  to: '21:30',
  platform: 'Tencent',
  videoIds: videos.map((video) => video.id),
  lessonIds: [],
  playbackIds: Array.from({ length: playbacks }, (_, at) => id * 10 + 5 + at),
  ...schedule,
})
