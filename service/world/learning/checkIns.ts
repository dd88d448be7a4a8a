import { isRunningExam, isWorked } from '../bank/attempts/attempt'
import { allLogsOf } from '../bank/attempts/ownLogs'
import { watchRecords } from '../courses/watching'
import { fixedDate } from '../cycles'
import type { Learner } from '../people/people'
import { dayAfter, timeText } from '../time'
import type { World } from '../world'

const dayOf = (time: string) => time.slice(0, 10)

const isFirstOfDay = (time: string, at: number, times: string[]) => !at || dayOf(time) !== dayOf(times[at - 1]!)

/** When a learner checked in: with the first answer of each day. */
export const checkInsOf = (world: World, learner: Learner) =>
  allLogsOf(world, learner)
    .filter((log) => !isRunningExam(log))
    .flatMap(({ answers }) => Object.values(answers).filter(isWorked))
    .map(({ time }) => timeText(new Date(time)))
    .sort()
    .filter(isFirstOfDay)

/** The check-ins that completed so many days in a row. */
export function fullRuns(checkIns: string[], length: number) {
  let run = 0
  return checkIns.filter((time, at) => {
    const goesOn = at > 0 && dayOf(time) === dayAfter(dayOf(checkIns[at - 1]!), 1)
    run = goesOn ? run + 1 : 1
    return run % length === 0
  })
}

/** The days on which a learner answered or watched something. Those before the beginning are only a number. */
export function studyDaysOf(world: World, learner: Learner) {
  const watched = watchRecords(world, learner).flatMap(({ spans }) => spans.map(({ endedAt }) => endedAt))
  const days = [...checkInsOf(world, learner), ...watched.map((ms) => timeText(new Date(ms)))].map(dayOf)
  return learner.studyDays + [...new Set(days)].filter((day) => day >= fixedDate(world, 0)).length
}
