import { fixedDate } from '../../cycles'
import type { Learner } from '../../people/people'
import { records, type World } from '../../world'
import { isFiledUnder } from '../papers/bank'
import { shitisOf } from './attempt'
import { markOf } from './marking'
import { logsOf } from './ownLogs'

/** When a learner last opened the list of an exam's marked papers. */
const looks = records<{ id: number; learnerId: number; subjectPath: string; time: string }>('markingLooks')

export function noteLook(world: World, { id: learnerId }: Learner, subjectPath: string) {
  looks(world).remove((look) => look.learnerId === learnerId && look.subjectPath === subjectPath)
  looks(world).add({ learnerId, subjectPath, time: world.now })
}

/**
 * Papers of the exam that a teacher has marked since then. Who never looked finds all but those of long ago. For a class,
 * what belongs to the whole exam counts as well: its marks, and a look at its list.
 */
export function newlyMarked(world: World, learner: Learner | null, path: string) {
  const ofExam = ({ subjectPath }: { subjectPath: string }) => isFiledUnder(path, subjectPath)
  const times = looks(world, learner)
    .filter(ofExam)
    .map(({ time }) => time)
  const since = times.sort().at(-1) ?? fixedDate(world, -3)
  return logsOf(world, learner)
    .filter((log) => ofExam(log) || isFiledUnder(log.subjectPath, path))
    .filter((log) => shitisOf(log).some((shiti) => markOf(world, log, shiti).time > since))
}
