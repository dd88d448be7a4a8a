import { createHash } from 'node:crypto'
import type { World } from '../world'
import { isFilm, type FilmName } from './films'

/** Whose video cloud holds a video. */
export type Platform = 'Tencent' | 'Ali' | 'Polyv'

/** A video's name in its cloud. One that names no film stands for a video that the cloud has lost. */
export const vidOf = (platform: Platform, film: FilmName | 'lost', videoId: number) => `${platform}_${film}_${videoId}`

export function filmOfVid(vid: string): FilmName | undefined {
  const [, film = ''] = vid.split('_')
  return isFilm(film) ? film : undefined
}

const seal = (world: World, vid: string, until: string) =>
  createHash('sha256').update([world.name, vid, until].join()).digest('hex').slice(0, 24)

/** Lets its holder play or download one video for so many seconds. */
export function playAuthOf(world: World, vid: string, seconds = 3000) {
  const until = String(world.ms + seconds * 1000)
  return `${until}.${seal(world, vid, until)}`
}

/** Polyv's player brings no authorisation of its own: there the vid is what a learner has to be given. */
export function mayPlay(world: World, vid: string, playAuth: string) {
  const [until = '', given] = playAuth.split('.')
  return vid.startsWith('Polyv_') || (Number(until) > world.ms && given === seal(world, vid, until))
}
