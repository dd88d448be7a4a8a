import { refuse } from '../../protocol/answers'
import type { Learner } from '../people/people'
import { published, type World } from '../world'
import { outlines } from './content'
import { unfold, type Chapter, type Course, type LivePlan, type Video } from './outline'
import { isValid, rightToCourse } from './rights'

const unfolded = published((world) => outlines(world).map(unfold))

export const courses = published<Course[]>((world) => unfolded(world).map(({ course }) => course))
/** In the order of their catalogues, each before those below it. */
export const chapters = published<Chapter[]>((world) => unfolded(world).flatMap((each) => each.chapters))
export const videos = published<Video[]>((world) => unfolded(world).flatMap((each) => each.videos))
export const livePlans = published<LivePlan[]>((world) => unfolded(world).flatMap((each) => each.plans))

function finder<Kind extends { id: number }>(all: (world: World) => Kind[]) {
  const byId = published((world) => new Map(all(world).map((each) => [each.id, each])))
  return (world: World, id: unknown) => byId(world).get(Number(id))
}

export const courseOf = finder(courses)
export const chapterOf = finder(chapters)
export const videoOf = finder(videos)
export const livePlanOf = finder(livePlans)

/** What belongs to the thing with an id, in its order. */
function grouper<Kind>(all: (world: World) => Kind[], ownerOf: (each: Kind) => number) {
  const byOwner = published((world) => {
    const groups = new Map<number, Kind[]>()
    for (const each of all(world)) groups.set(ownerOf(each), [...(groups.get(ownerOf(each)) ?? []), each])
    return groups
  })
  return (world: World, id: number) => byOwner(world).get(id) ?? []
}

export const chaptersOf = grouper(chapters, ({ courseId }) => courseId)
export const videosOf = grouper(videos, ({ chapterId }) => chapterId)
export const plansOf = grouper(livePlans, ({ courseId }) => courseId)

/** The courses that a learner has or once had, in an exam or in all. */
export const ownCourses = (world: World, learner: Learner | null, subjectPath?: string) =>
  courses(world).filter(
    ({ id, classifyId }) => (subjectPath?.startsWith(classifyId) ?? true) && rightToCourse(world, learner, id),
  )

/** The live classes of a learner's courses, in an exam or in all, by their hours: none after the day on which a course ends. */
export const ownLives = (world: World, learner: Learner | null, subjectPath?: string) =>
  ownCourses(world, learner, subjectPath)
    .flatMap(({ id }) => {
      const { until } = rightToCourse(world, learner, id)!
      return plansOf(world, id).filter(({ day }) => day <= until)
    })
    .sort((one, other) => scheduleText(one).localeCompare(scheduleText(other)))

export function statusOf(world: World, { day, from, to }: Pick<LivePlan, 'day' | 'from' | 'to'>) {
  const now = world.now.slice(0, 16)
  if (now < `${day} ${from}`) return 'Expect'
  return now <= `${day} ${to}` ? 'Living' : 'Completed'
}

export const isOver = (world: World, plan: Parameters<typeof statusOf>[1]) => statusOf(world, plan) === 'Completed'

/** From its first time on, also while it is to be held again. */
export const hasReplay = (world: World, plan: LivePlan) => isOver(world, { ...plan, day: plan.firstDay })

/** As its row says it: until a class is held again, it is its replay. */
export function rowStatusOf(world: World, plan: LivePlan) {
  const status = statusOf(world, plan)
  return status === 'Expect' && hasReplay(world, plan) ? 'Completed' : status
}

/** "2025-01-31 20:00-21:30". */
export const scheduleText = ({ day, from, to }: LivePlan) => `${day} ${from}-${to}`

/** The course that a call names; refuses one that isn't there. */
export function askedCourse(world: World, id: unknown): Course {
  const course = courseOf(world, id)
  if (!course) throw refuse('NO_COURSE', '课程不存在或已下架')
  return course
}

/** The chapter that a call names, if the learner may open it. Everything that hands out content comes through here. */
export function openChapter(world: World, learner: Learner | null, id: unknown): Chapter {
  const chapter = chapterOf(world, id)
  if (!chapter) throw refuse('NO_CHAPTER', '章节不存在或已下架')
  if (chapter.isLocked) throw refuse('LOCKED', '本节课程暂未开放')
  if (chapter.isTrial) return chapter

  const right = rightToCourse(world, learner, chapter.courseId)
  if (!right) throw refuse('NO_RIGHT', '您还没有购买该课程')
  if (!isValid(world, right)) throw refuse('EXPIRED', '课程已到期')
  return chapter
}

/** The same for a live class. */
export function openPlan(world: World, learner: Learner | null, chapterId: unknown): LivePlan {
  const plan = livePlanOf(world, openChapter(world, learner, chapterId).id)
  if (!plan) throw refuse('NO_PLAN', '直播不存在')
  return plan
}
