import { chapterTypes } from '@/config/kinds'
import type { ChapterType } from '@/features/course/calls'
import { films, type FilmName } from './films'
import { filmFor } from './lessonFilms'

export interface Course {
  id: number
  name: string
  classifyId: string
  courseType: 'Video' | 'Live'
  /** "yk" for a course of the partner school, whose videos lie with Polyv. */
  outFrom: '' | 'yk'
  teacherIds: number[]
  /** What its certificate counts; an hour for each lesson or class unless it is named. */
  hours?: number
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

/** When and where a live class is held. It has the id of its chapter, and keeps it when it is held again. */
export interface LivePlan {
  id: number
  courseId: number
  name: string
  teacherId: number
  /** "2025-01-31", "20:00". */
  day: string
  /** From when on there are replays. */
  firstDay: string
  from: string
  to: string
  platform: 'Tencent' | 'Polyv' | 'Gensee'
  /** What stays of it afterwards: videos of its own, lessons of a course that cover it, or the platform's replays. */
  videoIds: number[]
  lessonIds: number[]
  playbackIds: number[]
  /** What each of these shows. */
  playbackFilms: FilmName[]
}

/** Where no film is named, it is the one that suits the title. */
type Footage = Partial<Pick<Video, 'film' | 'seconds' | 'fault'>>

type Hours = Pick<LivePlan, 'day' | 'firstDay'> &
  Partial<Pick<LivePlan, 'from' | 'to' | 'platform' | 'lessonIds'>> & { playbacks?: FilmName[] }

/** A chapter as its author writes it down, before it has its ids. */
export interface Draft extends Partial<Omit<Chapter, 'id' | 'courseId' | 'parentId'>> {
  /** Needed only where its place among the others changes. */
  id?: number
  title: string
  type: ChapterType
  children?: Draft[]
  footage?: Footage[]
  /** When a class is held. */
  hours?: Hours
}

export interface Outline extends Course {
  drafts: Draft[]
}

export const heading = (title: string, children: Draft[]): Draft => ({ title, type: chapterTypes.heading, children })

export const lesson = (title: string, film: FilmName, more: Partial<Draft> = {}): Draft => ({
  title,
  type: chapterTypes.video,
  footage: [{ film }],
  ...more,
})

/** A class for which nothing else is named leaves the film that it showed. */
export const live = (title: string, hours: Hours, replays?: FilmName[]): Draft => ({
  title,
  type: chapterTypes.live,
  hours,
  footage: replays?.map((film) => ({ film })) ?? (hours.playbacks || hours.lessonIds ? [] : [{}]),
})

/** Numbers the chapters of a course from its id on, in the order of reading: 700201, 700202 … */
export function unfold({ drafts, ...course }: Outline) {
  const chapters: Chapter[] = []
  const videos: Video[] = []
  const plans: LivePlan[] = []
  let count = 0

  function enter(written: Draft, parentId: number) {
    const { id = course.id * 100 + ++count, children = [], footage = [], hours, ...draft } = written
    const own = footage.map(({ film = filmFor(course.classifyId, draft.title), ...more }, at) => ({
      id: id * 10 + at,
      chapterId: id,
      film,
      seconds: films[film].seconds,
      isReplay: !!hours,
      ...more,
    }))
    const resourceId = hours ? id : (own[0]?.id ?? 0)
    const plain = { isRequired: false, isTrial: false, isLocked: false, wares: [] }
    chapters.push({ resourceId, ...plain, ...draft, id, courseId: course.id, parentId })
    videos.push(...own)
    if (hours) plans.push(planOf(course, { id, name: draft.title, ...hours }, own))
    for (const child of children) enter(child, id)
  }

  for (const draft of drafts) enter(draft, 0)
  return { course, chapters, videos, plans }
}

const planOf = (
  { id: courseId, teacherIds }: Course,
  { playbacks = [], ...held }: Hours & Pick<LivePlan, 'id' | 'name'>,
  videos: Video[],
): LivePlan => ({
  courseId,
  teacherId: teacherIds[held.id % teacherIds.length]!,
  from: '20:00',
  to: '21:30',
  platform: 'Tencent',
  videoIds: videos.map(({ id }) => id),
  lessonIds: [],
  playbackIds: playbacks.map((_, at) => held.id * 10 + 5 + at),
  playbackFilms: playbacks,
  ...held,
})
