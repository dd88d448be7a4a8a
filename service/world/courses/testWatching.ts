import type { Learner } from '../people/people'
import type { World } from '../world'
import { openVideo } from './playing'
import { addSpan, beginViewing, watchRecords } from './watching'

/** For tests: does something so many seconds ago. */
export function earlier<Result>(world: World, seconds: number, act: () => Result) {
  world.clockShift -= seconds * 1000
  const result = act()
  world.clockShift += seconds * 1000
  return result
}

/** For tests: the learner has just watched a lesson for so many seconds. */
export function watchLesson(world: World, learner: Learner, chapterId: number, seconds: number) {
  const { chapter, video } = openVideo(world, learner, chapterId)
  const { recordId, recordDetailId } = earlier(world, seconds, () => beginViewing(world, learner, chapter, video))
  const span = { endedAt: world.ms, seconds, point: seconds, viewing: recordDetailId }
  addSpan(world, watchRecords(world).byId(recordId)!, span, [])
}
