import { levelOf } from '../courses/rights'
import type { Learner } from '../people/people'
import { records, type World } from '../world'

export const FREE_SEARCHES = 10

const searches = records<{ id: number; learnerId: number; day: string; keyword: string }>('searches')

/** Whoever has bought nothing gets a few keywords a day; further pages and repeats cost none. Gives whether it is allowed. */
export function spendSearch(world: World, learner: Learner, subjectPath: string, keyword: string) {
  if (levelOf(world, learner, subjectPath) !== 'L0') return true
  searches(world).remove(({ day }) => day !== world.today)
  const spent = searches(world, learner)
  if (spent.some((search) => search.keyword === keyword)) return true
  if (spent.length >= FREE_SEARCHES) return false
  searches(world).add({ learnerId: learner.id, day: world.today, keyword })
  return true
}
