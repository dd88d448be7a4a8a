import { link } from '@/config/link'
import { banner } from '../../pictures/pictures'
import { courseOf, ownLives, statusOf } from '../courses/courses'
import { mayStudy } from '../courses/rights'
import { lessonToGoOn } from '../courses/watching'
import type { Learner } from '../people/people'
import type { World } from '../world'

type Size = { width: number; height: number }

/** The live class that begins next in a learner's courses, in the place of an advertisement. */
export function nextClass(world: World, learner: Learner | null, path: string, size: Size) {
  const next = ownLives(world, learner, path).find((plan) => statusOf(world, plan) === 'Expect')
  if (!next) return null
  const { name, day, from, courseId } = next
  const title = name.split('：')[0]!
  const when = day === world.today ? '今天' : day.slice(5)
  return {
    title,
    url: link('/subView/course/main/detail/detail', { courseId }),
    imgUrl: banner({ over: '您的下一场直播', title, note: `${when} ${from} 开播`, motif: 'screen', ...size }),
  }
}

/** The lesson at which a learner goes on. */
export function nextLesson(world: World, learner: Learner | null, path: string, size: Size) {
  const lesson = lessonToGoOn(
    world,
    learner,
    (courseId) => path.startsWith(courseOf(world, courseId)!.classifyId) && mayStudy(world, learner, courseId),
  )
  if (!lesson) return null
  const { id, courseId } = lesson
  const title = lesson.title.split('：')[0]!
  return {
    title,
    url: link('/subView/course/main/play/play', { courseId, courseItemId: id }),
    imgUrl: banner({ over: '接着上次学', title, note: courseOf(world, courseId)!.name, motif: 'headphones', ...size }),
  }
}
