import { records } from '../world'

interface Collected {
  id: number
  learnerId: number
  stId: number
  time: string
}

export const collections = records<Collected>('collections')
