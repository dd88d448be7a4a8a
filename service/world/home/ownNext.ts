import { link } from '@/config/link'
import type { Generation } from '@/config/pages'
import { banner } from '../../pictures/pictures'
import { courseOf, isOver, ownLives, statusOf } from '../courses/courses'
import type { LivePlan } from '../courses/outline'
import { mayStudy } from '../courses/rights'
import { lessonToGoOn } from '../courses/watching'
import type { Learner } from '../people/people'
import type { World } from '../world'

/** Of the posters on top of home, and of the one that it opens with, in both generations. */
const posterSize = { width: 390, height: 271 }
const popupSize = { width: 272, height: 418 }

const courseLink = (courseId: number, generation: Generation) =>
  generation === 'newer'
    ? link('/subView/course/main/detail/detail', { courseId })
    : link('/sub/course/main/info/info', { courseId })

const lessonLink = (courseId: number, courseItemId: number, generation: Generation) =>
  generation === 'newer'
    ? link('/subView/course/main/play/play', { courseId, courseItemId })
    : link('/sub/course/main/play/playtx', { courseId, courseItemId })

/** Some open classes last all day, and would hide what else the day brings. */
const isShort = ({ from }: LivePlan) => from !== '00:00'

/** The live class that is on in a learner's courses, or begins next, in the place of an advertisement. */
export function nextClass(world: World, learner: Learner | null, path: string, generation: Generation = 'newer') {
  const next = ownLives(world, learner, path).find((plan) => isShort(plan) && !isOver(world, plan))
  if (!next) return null
  const over = statusOf(world, next) === 'Living' ? '正在直播' : '您的下一场直播'
  const { name, day, from, courseId } = next
  const title = name.split('：')[0]!
  const when = day === world.today ? '今天' : day.slice(5)
  return {
    title,
    url: courseLink(courseId, generation),
    imgUrl: banner({ over, title, note: `${when} ${from} 开播`, motif: 'screen', ...posterSize }),
  }
}

/** The lesson at which a learner goes on. */
export function nextLesson(world: World, learner: Learner | null, path: string, generation: Generation = 'newer') {
  const lesson = lessonToGoOn(
    world,
    learner,
    (courseId) => path.startsWith(courseOf(world, courseId)!.classifyId) && mayStudy(world, learner, courseId),
  )
  if (!lesson) return null
  const { id, courseId } = lesson
  const title = lesson.title.split('：')[0]!
  const { name } = courseOf(world, courseId)!
  const note = name === title ? '' : name
  return {
    title,
    url: lessonLink(courseId, id, generation),
    imgUrl: banner({ over: '接着上次学', title, note, motif: 'headphones', ...popupSize }),
  }
}
