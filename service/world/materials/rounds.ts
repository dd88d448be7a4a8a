import type { MaterialAct } from '@/features/materials/calls'
import { portrait } from '../../pictures/pictures'
import { refuse } from '../../protocol/answers'
import { underExam } from '../exams/examRecords'
import { sendMessage } from '../people/messages'
import type { Learner } from '../people/people'
import { doneTime, STAFF_DELAY } from '../staff'
import { DAY } from '../time'
import { records, type World } from '../world'
import { askedActivity, type Activity } from './activities'
import { give, hasReceived } from './receipts'

interface Member {
  /** 0 for a friend who has no account. */
  learnerId: number
  userName: string
  userImg: string
  /** In milliseconds. A friend's coming is settled at the start, and shows once its time is there. */
  joinsAt: number
}

/** An activity as somebody started it. It has a day to fill, and then a week in which its members may receive. */
interface Round {
  id: number
  learnerId: number
  actConfId: number
  startedAt: number
  members: Member[]
}

const friendNames = ['陈一鸣', '苏晓棠', '何以舟', '唐小满', '顾远山']

const friend = (at: number, joinsAt: number): Member => ({
  learnerId: 0,
  userName: friendNames[at % friendNames.length]!,
  userImg: portrait(at + 1),
  joinsAt,
})

const asMember = (world: World, { id, nickName, headImg }: Learner): Member => ({
  learnerId: id,
  userName: nickName,
  userImg: headImg,
  joinsAt: world.ms,
})

/** Groups of strangers: one with a seat left, one that is full, one that ran out. */
export const rounds = records<Round>('materialRounds', (world) =>
  [
    { id: 501, actConfId: 2, startedAt: world.ms - DAY / 8, count: 2 },
    { id: 502, actConfId: 7, startedAt: world.ms - DAY / 2, count: 4 },
    { id: 503, actConfId: 7, startedAt: world.ms - DAY * 3, count: 2 },
  ].map(({ count, ...round }) => ({
    ...round,
    learnerId: 0,
    members: Array.from({ length: count }, (_, at) => friend(at, round.startedAt + at)),
  })),
)

const needOf = (world: World, { actConfId }: Round) => askedActivity(world, actConfId).needNum

const membersOf = (world: World, round: Round) =>
  round.members
    .filter(({ joinsAt }) => joinsAt <= world.ms)
    .sort((one, other) => one.joinsAt - other.joinsAt)
    .slice(0, needOf(world, round))

const timeLeft = (world: World, { startedAt }: Round) => Math.max(0, startedAt + DAY - world.ms)

export function stateOf(world: World, round: Round): MaterialAct['actState'] {
  if (membersOf(world, round).length >= needOf(world, round)) return 'Finished'
  return timeLeft(world, round) ? 'Running' : 'Expired'
}

function isOverdue(world: World, round: Round) {
  const filledAt = membersOf(world, round).at(-1)?.joinsAt ?? round.startedAt
  return world.ms > filledAt + 7 * DAY
}

const takesPart = (round: Round, learner: Learner | null) =>
  [round, ...round.members].some(({ learnerId }) => learnerId === learner?.id)

export const lastRound = (world: World, learner: Learner | null, actConfId: number) =>
  rounds(world).findLast((round) => round.actConfId === actConfId && takesPart(round, learner))

/** The round through which a learner can still get the material. */
function openRound(world: World, learner: Learner, actConfId: number) {
  return rounds(world)
    .filter((round) => round.actConfId === actConfId && takesPart(round, learner))
    .findLast((round) => stateOf(world, round) !== 'Expired' && !isOverdue(world, round))
}

/** A group is open to whoever has its link; any other round is its learner's own. */
export function roundFor(world: World, learner: Learner | null, id: unknown): Round | undefined {
  const round = rounds(world).byId(id)
  const isGroup = round && askedActivity(world, round.actConfId).actType === 'Group'
  return round && (isGroup || takesPart(round, learner)) ? round : undefined
}

export function askedRound(world: World, learner: Learner | null, id: unknown): Round {
  const round = roundFor(world, learner, id)
  if (!round) throw refuse('NOT_FOUND', '活动不存在')
  return round
}

/** An activity that has ended takes no new rounds; those that were begun keep their time. */
function checkOnline({ dataState }: Activity) {
  if (dataState !== 'Online') throw refuse('ACT_END', '活动已结束')
}

/** Goes on with the learner's open round, if there is one. Friends come by the clock, except where they wait for a share. */
export function startRound(world: World, learner: Learner, activity: Activity): Round {
  const { actConfId, actType, needNum } = activity
  const open = openRound(world, learner, actConfId)
  if (open) return open
  checkOnline(activity)
  const leaders = actType === 'Group' ? [asMember(world, learner)] : []
  const count = actType === 'Share' ? 0 : needNum - leaders.length
  const friends = Array.from({ length: count }, (_, at) => friend(at, world.ms + (STAFF_DELAY * (at + 1)) / count))
  const round = { learnerId: learner.id, actConfId, startedAt: world.ms, members: [...leaders, ...friends] }
  if (actType === 'Group')
    sendMessage(world, learner.id, {
      kind: 'Activity',
      title: '拼团成功',
      content: `“${activity.actTitle}”已成团，请在 7 天内到“备考资料”领取${underExam(activity.path)}。`,
      time: doneTime(world),
    })
  return rounds(world).add(round)
}

/** An invited friend comes at once. */
export function invite(world: World, round: Round) {
  const next = round.members.find(({ joinsAt }) => joinsAt > world.ms)
  if (next) next.joinsAt = world.ms
}

export function share(world: World, round: Round) {
  const { actType, needNum } = askedActivity(world, round.actConfId)
  if (actType !== 'Share' || stateOf(world, round) !== 'Running') return
  round.members = Array.from({ length: needNum }, (_, at) => friend(at, world.ms))
}

export function joinGroup(world: World, learner: Learner, round: Round) {
  if (takesPart(round, learner)) throw refuse('REPEAT_JOIN', '您已在这个团里')
  if (stateOf(world, round) !== 'Running') throw refuse('ACT_END', '这个团已结束')
  if (hasReceived(world, learner, round.actConfId) || openRound(world, learner, round.actConfId)) {
    throw refuse('ACT_JOIN', '您已参与过活动')
  }
  round.members.push(asMember(world, learner))
}

/** To receive again changes nothing, so a call whose reply was lost can be repeated. */
export function receive(world: World, learner: Learner, round: Round) {
  if (hasReceived(world, learner, round.actConfId)) return
  const activity = askedActivity(world, round.actConfId)
  if (!takesPart(round, learner)) throw refuse('NOT_JOINED', '您还没有参加这个活动')
  if (stateOf(world, round) !== 'Finished') throw refuse('NOT_FINISHED', '好友人数还不够，请继续邀请')
  if (isOverdue(world, round)) {
    checkOnline(activity)
    throw refuse('RECEIVE_TIMEOUT', '未在活动有效期领取，活动已过期')
  }
  give(world, learner, activity)
}

/** Whether the learner has a round that can still succeed. */
export const hasJoined = (world: World, learner: Learner | null, actConfId: number) =>
  !!learner && !!openRound(world, learner, actConfId)

export function roundView(world: World, learner: Learner | null, round: Round): MaterialAct {
  const { actConfId, actTitle, needNum } = askedActivity(world, round.actConfId)
  const actState = stateOf(world, round)
  return {
    ...{ actId: round.id, actConfId, actTitle, actState, needNum },
    actJoinDTOList: membersOf(world, round).map(({ userName, userImg }) => ({ userName, userImg })),
    remainTime: actState === 'Running' ? timeLeft(world, round) : 0,
    currUser: round.learnerId === learner?.id ? 'Y' : 'N',
    hasJoin: takesPart(round, learner) ? 'Y' : 'N',
  }
}
