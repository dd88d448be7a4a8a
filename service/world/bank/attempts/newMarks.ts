import { fixedDate } from '../../cycles'
import type { Learner } from '../../people/people'
import { records, type World } from '../../world'
import { shitisOf } from './attempt'
import { markOf } from './marking'
import { logsIn } from './paperLogs'

/** When a learner last opened the list of an exam's marked papers. */
const looks = records<{ id: number; learnerId: number; subjectPath: string; time: string }>('markingLooks')

export function noteLook(world: World, { id: learnerId }: Learner, subjectPath: string) {
  looks(world).remove((look) => look.learnerId === learnerId && look.subjectPath === subjectPath)
  looks(world).add({ learnerId, subjectPath, time: world.now })
}

/** Papers of the exam that a teacher has marked since then. Who never looked finds all but those of long ago. */
export function newlyMarked(world: World, learner: Learner | null, path: string) {
  const since = looks(world, learner).find(({ subjectPath }) => subjectPath === path)?.time ?? fixedDate(world, -3)
  return logsIn(world, learner, path).filter((log) =>
    shitisOf(log).some((shiti) => markOf(world, log, shiti).time > since),
  )
}
