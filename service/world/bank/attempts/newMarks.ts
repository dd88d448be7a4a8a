import type { Learner } from '../../people/people'
import { records, type World } from '../../world'
import { shitisOf } from './attempt'
import { markOf } from './marking'
import { logsOf } from './paperLogs'

/** When a learner last opened the list of marked papers. */
const looks = records<{ id: number; learnerId: number; time: string }>('markingLooks')

export function noteLook(world: World, { id: learnerId }: Learner) {
  looks(world).remove((look) => look.learnerId === learnerId)
  looks(world).add({ learnerId, time: world.now })
}

/** Papers that a teacher has marked since then; at first, those of the last days. */
export function newlyMarked(world: World, learner: Learner | null) {
  const since = looks(world, learner)[0]?.time ?? world.day(-3)
  return logsOf(world, learner).filter((log) => shitisOf(log).some((shiti) => markOf(world, log, shiti).time > since))
}
