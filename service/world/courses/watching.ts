import { chapterTypes } from '@/config/kinds'
import { cast, type Learner } from '../people/people'
import { msOf } from '../time'
import { records, type World } from '../world'
import { chapterOf, chaptersOf, hasReplay, livePlanOf, videoOf, videosOf } from './courses'
import type { Chapter, Course, Video } from './outline'

/** A stretch of watching, as one log reported it. */
export interface Span {
  /** Milliseconds. */
  endedAt: number
  /** Those that count. */
  seconds: number
  /** The second of the video at which it ended. */
  point: number
  /** The opening of the video that it belongs to; 0 for a downloaded one and for a visit to a class. */
  viewing: number
  /** When an offline stretch or a visit to a class began, as the phone wrote it. */
  begunAt?: string
  /** It came by the older service. */
  isOlder?: boolean
}

/** All that a learner has watched of one video. Every figure of progress comes from these. */
export interface WatchRecord {
  id: number
  learnerId: number
  courseId: number
  chapterId: number
  /** 0 for a class that was watched live or on its platform. */
  videoId: number
  /** When it was opened each time, in milliseconds. Players know the present opening as `recordDetailId`, from 1 on. */
  openedAt: number[]
  /** The ten-second marks that logs have named. */
  marks: number[]
  /** The oldest first. */
  spans: Span[]
  /** A class to its end, or its replay on the platform. */
  isAttended?: boolean
}

const MARK = 10
const DONE = 0.9
const TOP_SPEED = 3
/** The most of the players that log by the clock, not at each mark. */
const CLOCKED_SPEED = 2

export const watchRecords = records<WatchRecord>('watchRecords', (world) => {
  const watched = (id: number, chapterId: number, seconds: number, daysAgo: number): WatchRecord => ({
    id,
    learnerId: cast.enrolled.id,
    courseId: Math.floor(chapterId / 100),
    chapterId,
    videoId: chapterId * 10,
    openedAt: [msOf(world.day(-daysAgo, `21:${30 + id}`))],
    marks: Array.from({ length: seconds / MARK }, (_, at) => (at + 1) * MARK),
    spans: [{ endedAt: msOf(world.day(-daysAgo, `21:${40 + id}`)), seconds, point: seconds, viewing: 1 }],
  })
  return [
    watched(1, 700402, 100, 40),
    watched(2, 700302, 80, 9),
    watched(3, 700203, 80, 5),
    watched(4, 700204, 80, 4),
    watched(5, 700106, 100, 2),
    watched(6, 700107, 30, 1),
    watched(7, 700209, 40, 1),
    { ...watched(8, 704101, 60, 2), learnerId: cast.banker.id },
    { ...watched(9, 704402, 40, 1), learnerId: cast.banker.id },
  ]
})

export const watchRecordOf = (world: World, learner: Learner | null, chapterId: number, videoId: number) =>
  watchRecords(world, learner).find((each) => each.chapterId === chapterId && each.videoId === videoId)

/** The learner's record of a video, made if there is none. */
export function keepRecord(world: World, learner: Learner, { id: chapterId, courseId }: Chapter, videoId: number) {
  const fresh = { learnerId: learner.id, courseId, chapterId, videoId, openedAt: [], marks: [], spans: [] }
  return watchRecordOf(world, learner, chapterId, videoId) ?? watchRecords(world).add(fresh)
}

export const secondsOf = (record?: WatchRecord) => record?.spans.reduce((sum, { seconds }) => sum + seconds, 0) ?? 0

/** When it was last watched, in milliseconds; 0 if it was only opened. */
const watchedAt = ({ spans }: WatchRecord) => spans.at(-1)?.endedAt ?? 0

/** Opens a video once more: the ids for its logs, and where it goes on. One that was left at its end starts anew. */
export function beginViewing(world: World, learner: Learner, chapter: Chapter, video?: Video) {
  const record = keepRecord(world, learner, chapter, video?.id ?? 0)
  const point = record.spans.at(-1)?.point ?? 0
  const isAtEnd = !!video && point >= video.seconds - 2
  const recordDetailId = record.openedAt.push(world.ms)
  return { recordId: record.id, recordDetailId, lastViewPoint: isAtEnd ? 0 : point }
}

/**
 * A log whose answer was lost comes again. Two true logs of the same stretch lie at least its length apart, give or
 * take the rounding.
 */
const isRepeat = (known: Span, span: Span) =>
  known.point === span.point &&
  known.seconds === span.seconds &&
  !!known.isOlder === !!span.isOlder &&
  Math.abs(known.endedAt - span.endedAt) < span.seconds * 1000 - 500

/** An offline stretch whose answer was lost may have grown before it comes again. */
const beginAlike = (known: Span, span: Span) => !!span.begunAt && known.begunAt === span.begunAt

/**
 * Counts a stretch, once. Where a page reports one viewing to both services, the newer one counts. The phone's clock may
 * be ahead.
 */
export function addSpan(world: World, record: WatchRecord, sent: Span, marks: number[]) {
  const span = { ...sent, endedAt: Math.min(sent.endedAt, world.ms) }
  const isTwin = (known: Span) => !!span.viewing && known.viewing === span.viewing && !known.isOlder !== !span.isOlder
  if (span.seconds <= 0 || record.spans.some((known) => isRepeat(known, span))) return
  if (record.spans.some((known) => beginAlike(known, span) && known.seconds >= span.seconds)) return
  if (span.isOlder && record.spans.some(isTwin)) return

  const others = record.spans.filter((known) => !isTwin(known) && !beginAlike(known, span))
  record.spans = [...others, span].sort((one, other) => one.endedAt - other.endedAt)
  record.marks = [...new Set([...record.marks, ...marks])].filter((mark) => mark > 0)
}

export const markOf = (point: number) => Math.round(point / MARK) * MARK

/**
 * The marks between two logs: none if the film was dragged on, which the seconds tell. Offline stretches name theirs, but
 * not to the older service.
 */
function marksBetween(before: Span | undefined, { point, seconds, begunAt, isOlder }: Span) {
  const from = before && before.point < point ? before.point : 0
  if ((begunAt && !isOlder) || point - from > (seconds + 1) * CLOCKED_SPEED) return []
  return Array.from({ length: Math.floor(point / MARK) }, (_, at) => (at + 1) * MARK).filter((mark) => mark > from)
}

/** The marks that were passed. Logs may come late and in any order, so what lies between them is worked out only now. */
export const marksPassed = ({ marks, spans }: WatchRecord) =>
  [...new Set([...marks, ...spans.flatMap((span, at) => marksBetween(spans[at - 1], span))])].sort(
    (one, other) => one - other,
  )

export interface Progress {
  /** Seconds of video, and how many of them count as studied. */
  length: number
  studied: number
  isFinished: boolean
}

/** The seconds of film up to the furthest one, without those whose marks were dragged over. */
function filmPassed(record: WatchRecord) {
  const furthest = Math.max(0, ...record.spans.map(({ point }) => point))
  // Players round to the nearest mark, which may still lie ahead.
  const marks = marksPassed(record).filter((mark) => mark <= furthest)
  return marks.length * MARK + (furthest % MARK)
}

/** Nine tenths finish a video: of its length, or of the film that passed for who watches faster. To drag over it doesn't. */
export function videoProgress(world: World, learner: Learner | null, video: Video): Progress {
  const { chapterId, id, seconds: length } = video
  const record = watchRecordOf(world, learner, chapterId, id)
  const seconds = secondsOf(record)
  const passed = Math.min(record ? filmPassed(record) : 0, seconds * TOP_SPEED)
  const isFinished = Math.max(seconds, passed) >= length * DONE
  return { length, studied: isFinished ? length : seconds, isFinished }
}

/** What counts as watched to its end, however much of it was. */
export const inFull = ({ length }: Progress): Progress => ({ length, studied: length, isFinished: true })

export const shareOf = ({ length, studied, isFinished }: Progress) => (isFinished ? 1 : studied / (length || 1))

/**
 * Over all videos of a lesson or a live class, and the lessons that stand in for a class once it was held. Who attended a
 * class has finished it without them.
 */
export function chapterProgress(world: World, learner: Learner | null, { id }: Pick<Chapter, 'id'>): Progress {
  const plan = livePlanOf(world, id)
  const videos = [id, ...(plan && hasReplay(world, plan) ? plan.lessonIds : [])].flatMap((each) =>
    videosOf(world, each),
  )
  const parts = videos.map((video) => videoProgress(world, learner, video))
  const progress = {
    length: parts.reduce((sum, { length }) => sum + length, 0),
    studied: parts.reduce((sum, { studied }) => sum + studied, 0),
    isFinished: parts.length > 0 && parts.every(({ isFinished }) => isFinished),
  }
  return watchRecordOf(world, learner, id, 0)?.isAttended ? inFull(progress) : progress
}

export type LessonType = (typeof chapterTypes)['video' | 'live']

/** What a course is studied by. */
export const lessonTypeOf = ({ courseType }: Pick<Course, 'courseType'>): LessonType =>
  courseType === 'Live' ? chapterTypes.live : chapterTypes.video

/** The lessons of a recorded course, or the classes of a live one. */
export const lessonsOf = (world: World, courseId: number, type: LessonType) =>
  chaptersOf(world, courseId).filter((chapter) => chapter.type === type)

export function courseProgress(world: World, learner: Learner | null, courseId: number, type: LessonType) {
  const parts = lessonsOf(world, courseId, type).map((chapter) => chapterProgress(world, learner, chapter))
  const shares = parts.reduce((sum, part) => sum + shareOf(part), 0)
  return {
    count: parts.length,
    finished: parts.filter(({ isFinished }) => isFinished).length,
    percent: parts.length ? Math.round((shares / parts.length) * 100) : 0,
  }
}

/** What a learner has watched, the latest first. */
export const latelyWatched = (world: World, learner: Learner | null) =>
  watchRecords(world, learner)
    .filter(watchedAt)
    .sort((one, other) => watchedAt(other) - watchedAt(one))
    .flatMap((record) => {
      const chapter = chapterOf(world, record.chapterId)
      return chapter ? { record, chapter, video: videoOf(world, record.videoId) } : []
    })

/** The recorded lesson that was watched last in each course, the latest first. */
export const lastLessons = (world: World, learner: Learner | null) =>
  latelyWatched(world, learner)
    .map(({ chapter }) => chapter)
    .filter(({ type }) => type === chapterTypes.video)
    .filter((lesson, at, all) => at === all.findIndex(({ courseId }) => courseId === lesson.courseId))

/** The chapter of a course that was watched last, of one kind or of any. */
export const lastChapterOf = (world: World, learner: Learner | null, courseId: number, type?: LessonType) =>
  latelyWatched(world, learner).find(({ chapter }) => chapter.courseId === courseId && (!type || chapter.type === type))
    ?.chapter

/**
 * Where a learner goes on in these courses: at the lesson that was watched last or, once it is finished, at the next one
 * that isn't.
 */
export function lessonToGoOn(world: World, learner: Learner | null, isWanted: (courseId: number) => boolean) {
  const lessonsFrom = ({ id, courseId }: Chapter) => {
    const lessons = lessonsOf(world, courseId, chapterTypes.video)
    return lessons.slice(lessons.findIndex((lesson) => lesson.id === id))
  }
  return latelyWatched(world, learner)
    .filter(({ chapter: { type, courseId } }) => type === chapterTypes.video && isWanted(courseId))
    .flatMap(({ chapter }) => lessonsFrom(chapter))
    .find((lesson) => !chapterProgress(world, learner, lesson).isFinished)
}
