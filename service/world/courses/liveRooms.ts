import { createHash } from 'node:crypto'
import type { Broadcast } from '@/kit/video/liveRooms'
import { refuse } from '../../protocol/answers'
import type { Learner } from '../people/people'
import { msOf } from '../time'
import type { World } from '../world'
import { courseOf, hasReplay, livePlanOf, livePlans, openChapter, statusOf, videosOf } from './courses'
import { filmAddress, films, subtitleAddress } from './films'
import { filmFor } from './lessonFilms'
import type { LivePlan } from './outline'
import { teachers } from './teachers'
import { addSpan, beginViewing, keepRecord } from './watching'

export const teacherOfPlan = ({ teacherId }: LivePlan) => teachers.find(({ id }) => id === teacherId)!

/** What a room is entered with names the viewer, since the room tells how long they stay. */
export const polyvSecret = ({ name }: World, viewer: unknown) =>
  createHash('md5').update(`polyv ${name} ${viewer}`).digest('hex')

export const seatOf = (room: unknown, viewer: unknown) => `${room} ${viewer}`

export function onAir(world: World, id: unknown) {
  const plan = livePlanOf(world, id)
  if (!plan) throw refuse('NO_LIVE', '直播不存在')
  const status = statusOf(world, plan)
  if (status !== 'Living') throw refuse('NOT_LIVING', status === 'Expect' ? '直播还未开始' : '直播已结束')
  return plan
}

/** The class that left this replay, on its platform or as a video. */
export function recorded(world: World, playbackId: unknown) {
  const plan = livePlans(world).find((each) => [...each.playbackIds, ...each.videoIds].includes(Number(playbackId)))
  if (!plan || !hasReplay(world, plan)) throw refuse('NO_REPLAY', '回放不存在')
  return plan
}

/** Whether a class is in its last minute. Outside its hours, its replay is what is watched. */
const isAtEnd = (world: World, plan: LivePlan) =>
  statusOf(world, plan) !== 'Living' || world.now.slice(11, 16) === plan.to

/** A learner who has the course may be there, which is noted. */
function attend(world: World, learner: Learner, plan: LivePlan) {
  const chapter = openChapter(world, learner, plan.id)
  const record = keepRecord(world, learner, chapter, 0)
  record.isAttended ||= isAtEnd(world, plan)
  return { chapter, record }
}

/** Lets in a learner, and gives the ids of the visit. */
export const admit = (world: World, learner: Learner, plan: LivePlan) =>
  beginViewing(world, learner, attend(world, learner, plan).chapter)

/** A visit is told again and again while it lasts, and counts once, at its greatest length. */
export function countStay(world: World, learner: Learner, plan: LivePlan, visit: string, seconds: number) {
  const { record } = attend(world, learner, plan)
  addSpan(world, record, { endedAt: world.ms, seconds, point: 0, viewing: 0, begunAt: visit }, [])
}

/** Each replay on a class's platform is a film of its own. */
function filmOf(world: World, plan: LivePlan, playbackId?: unknown) {
  const [video] = [plan.id, ...plan.lessonIds].flatMap((id) => videosOf(world, id))
  const replayed = plan.playbackFilms[plan.playbackIds.indexOf(Number(playbackId))]
  return replayed ?? video?.film ?? filmFor(courseOf(world, plan.courseId)!.classifyId, plan.name)
}

/** What a class speaks of, in its order. */
export const outlineOf = (world: World, plan: LivePlan) =>
  films[filmOf(world, plan)].scenes.map(({ heading }) => heading)

/** A live class shows its film round and round from its start on. */
export function broadcastOf(world: World, plan: LivePlan, isLive: boolean, playbackId?: unknown): Broadcast {
  const film = filmOf(world, plan, playbackId)
  const elapsed = Math.floor((world.ms - msOf(`${plan.day} ${plan.from}:00`)) / 1000)
  return {
    title: plan.name,
    teacher: teacherOfPlan(plan).name,
    isLive,
    url: filmAddress(film),
    subtitles: subtitleAddress(film),
    position: isLive ? elapsed % films[film].seconds : 0,
    secondsLeft: isLive ? Math.ceil((msOf(`${plan.day} ${plan.to}:59`) - world.ms) / 1000) + 1 : 0,
  }
}
