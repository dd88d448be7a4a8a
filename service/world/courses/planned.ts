import type { Learner } from '../people/people'
import type { World } from '../world'
import { isOver, ownLives } from './courses'
import { isDoneBefore } from './watching'

/** The live classes that a learner's plan has, in an exam or in all: none that was attended on an earlier date. */
export const plannedLives = (world: World, learner: Learner | null, subjectPath?: string) =>
  ownLives(world, learner, subjectPath).filter((plan) => !isDoneBefore(world, learner, plan))

/** Those of one day. What is over comes last, so that the one on air is in sight. */
export const livesOn = (world: World, learner: Learner | null, date: string, subjectPath?: string) =>
  plannedLives(world, learner, subjectPath)
    .filter(({ day }) => day === date)
    .sort((one, other) => Number(isOver(world, one)) - Number(isOver(world, other)))
