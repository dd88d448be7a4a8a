import { random } from '../random'
import { records } from '../world'
import { areas, shitisIn } from './bank'

interface Collected {
  id: number
  learnerId: number
  stId: number
  time: string
}

export const collections = records<Collected>('collections', (world) =>
  random('collections')
    .draw(areas.flatMap(shitisIn), 9)
    .map(({ id: stId }, at) => ({ id: at + 1, learnerId: 1001, stId, time: world.day(at - 12, '20:30') })),
)
