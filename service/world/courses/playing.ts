import { refuse } from '../../protocol/answers'
import type { Learner } from '../people/people'
import type { World } from '../world'
import { chapterOf, courseOf, hasReplay, livePlanOf, openChapter, videoOf, videosOf } from './courses'
import { filmNames, isFilm } from './films'
import type { Video } from './outline'
import { playAuthOf, vidOf, type Platform } from './vod'

/** A video that the learner may see, with its chapter. Without an id, the chapter's first. */
export function openVideo(world: World, learner: Learner | null, chapterId: unknown, videoId?: unknown) {
  const chapter = openChapter(world, learner, chapterId)
  const video = videosOf(world, chapter.id).find(({ id }) => !Number(videoId) || id === Number(videoId))
  const plan = livePlanOf(world, chapter.id)
  if (plan && !hasReplay(world, plan)) throw refuse('NO_REPLAY', '直播结束后才能观看回放')
  return { chapter, video }
}

/** The same for calls that name only the video. */
export function openVideoById(world: World, learner: Learner | null, id: unknown): Video {
  const video = videoOf(world, id)
  if (!video) throw refuse('NO_VIDEO', '视频不存在')
  openVideo(world, learner, video.chapterId, video.id)
  return video
}

/** The partner school's videos lie with Polyv alone; the others with Tencent and Ali alike. */
export function platformOf(world: World, { chapterId }: Video, wanted?: string): Platform {
  if (courseOf(world, chapterOf(world, chapterId)?.courseId)?.outFrom === 'yk') return 'Polyv'
  return wanted === 'Ali' ? 'Ali' : 'Tencent'
}

export const vidIn = (platform: Platform, { id, film, fault }: Video) =>
  fault === 'noVid' ? '' : vidOf(platform, fault === 'lost' ? 'lost' : film, id)

export const authOf = (world: World, { fault }: Video, vid: string) =>
  fault === 'noAuth' || !vid ? '' : playAuthOf(world, vid)

/** The films that explain questions belong to no course, and go by their names. */
export const explanationVid = (name: string) => (isFilm(name) ? vidOf('Ali', name, 0) : '')

/** The film that explains a question, asked for by its name or by its vid. */
export const explanationOf = (id: string) => filmNames.find((name) => [name, explanationVid(name)].includes(id))

/** Authorises a vid for a learner who may see its video. */
export function authorise(world: World, learner: Learner | null, vid: string) {
  const [platform, film = '', id] = vid.split('_')
  if (vid === explanationVid(film) && vid) return playAuthOf(world, vid)

  const video = openVideoById(world, learner, id)
  if (vid !== vidIn(platformOf(world, video, platform), video)) throw refuse('NO_VIDEO', '视频不存在')
  return authOf(world, video, vid)
}
