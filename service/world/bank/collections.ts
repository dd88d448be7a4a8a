import { random } from '../random'
import { records } from '../world'
import { areas, shitisIn } from './bank'

interface Collected {
  id: number
  learnerId: number
  stId: number
  time: string
}

/** The enrolled learner keeps the questions that a film explains, and a few others. */
export const collections = records<Collected>('collections', (world) => {
  const all = areas.flatMap(shitisIn)
  const others = all.filter(({ videoId }) => !videoId)
  return [...random('collections').draw(others, 10), ...all.filter(({ videoId }) => videoId)].map(
    ({ id: stId }, at) => ({ id: at + 1, learnerId: 1001, stId, time: world.day(at - 14, '20:30') }),
  )
})
