import type { GoldMaterial, MaterialActivity } from '@/features/home/calls'
import { cover } from '../pictures/pictures'
import { refuse } from '../protocol/answers'
import type { Learner } from './people'
import { published, records, type World } from './world'

type Published = Omit<MaterialActivity, 'hasReceive'>

const activity = (
  actConfId: number,
  actTitle: string,
  actType: MaterialActivity['actType'],
  needNum = 0,
  dataState: MaterialActivity['dataState'] = 'Online',
): Published => ({ actConfId, actTitle, actType, needNum, dataState, actDef: 'General', actImg: cover(actConfId) })

/** Study materials that cost a favour or nothing, by the path of the exams they are for. */
export const activities = published<Record<string, Published[]>>(() => ({
  '1:103:': [
    activity(3, '敏捷实践速记图谱', 'Share', 1),
    activity(1, '计算题公式一页纸', 'Other'),
    activity(2, '三大领域高频考点清单', 'Group', 2),
    activity(4, '易混概念对照表', 'Collect', 3),
    activity(5, '上一考期冲刺讲义', 'Share', 1, 'Offline'),
  ],
}))

export const activityOf = (world: World, id: unknown) =>
  Object.values(activities(world))
    .flat()
    .find(({ actConfId }) => actConfId === Number(id))

/** An activity as a learner started it, with the friends who have joined. */
interface Participation {
  id: number
  learnerId: number
  actConfId: number
  friends: number
  isReceived: boolean
}

export const participations = records<Participation>('participations', () => [
  { id: 1, learnerId: 1001, actConfId: 5, friends: 1, isReceived: true },
])

export const isFinished = (world: World, { actConfId, friends }: Participation) =>
  friends >= (activityOf(world, actConfId)?.needNum ?? 0)

export const ownParticipation = (world: World, learner: Learner | null, id: unknown) => {
  const found = participations(world, learner).byId(id)
  if (!found) throw refuse('NOT_FOUND', '活动不存在')
  return found
}

/** Goes on with the learner's open round of an activity; a finished one is followed by another. */
export function startActivity(world: World, learner: Learner, given: unknown): Participation {
  const found = activityOf(world, given)
  if (found?.dataState !== 'Online') throw refuse('OFFLINE', '活动已结束')
  const { actConfId } = found
  const open = participations(world, learner).find((each) => each.actConfId === actConfId && !isFinished(world, each))
  return open ?? participations(world).add({ learnerId: learner.id, actConfId, friends: 0, isReceived: false })
}

export function receive(world: World, participation: Participation) {
  if (!isFinished(world, participation)) throw refuse('NOT_FINISHED', '好友人数还不够，请继续邀请')
  participation.isReceived = true
}

export const hasReceived = (world: World, learner: Learner | null, id: number) =>
  participations(world, learner).some((each) => each.actConfId === id && each.isReceived)

/** Study materials that cost gold. Each is a handout of the same name. */
export const goldMaterials = published<GoldMaterial[]>(() => [
  { id: 1, name: '项目管理术语中英对照手册', price: 120, imgUrl: cover(0) },
  { id: 2, name: '十大知识领域思维导图', price: 80, imgUrl: cover(5) },
])

/** What a learner earned and, below zero, spent. */
interface GoldEntry {
  id: number
  learnerId: number
  amount: number
  reason: string
  time: string
  /** What it was spent on. */
  materialId?: number
}

const goldEntries = records<GoldEntry>('goldEntries', (world) => [
  { id: 1, learnerId: 1001, amount: 100, reason: '连续打卡 30 天', time: world.day(-12, '21:40') },
  { id: 2, learnerId: 1001, amount: 30, reason: '完成模拟试卷', time: world.day(-4, '16:05') },
  { id: 3, learnerId: 1001, amount: 20, reason: '每日签到', time: world.day(-1, '07:32') },
  { id: 4, learnerId: 1002, amount: 20, reason: '每日签到', time: world.day(-2, '12:10') },
])

export const goldOf = (world: World, learner: Learner) =>
  goldEntries(world, learner).reduce((sum, { amount }) => sum + amount, 0)

export const ownsMaterial = (world: World, learner: Learner, id: number) =>
  goldEntries(world, learner).some(({ materialId }) => materialId === id)

/** The titles of the handouts that a learner got through an activity or for gold. */
export function receivedTitles(world: World, learner: Learner) {
  const received = Object.values(activities(world))
    .flat()
    .filter(({ actConfId }) => hasReceived(world, learner, actConfId))
  const exchanged = goldMaterials(world).filter(({ id }) => ownsMaterial(world, learner, id))
  return [...received.map(({ actTitle }) => actTitle), ...exchanged.map(({ name }) => name)]
}

/** Nobody pays twice for the same material. */
export function exchange(world: World, learner: Learner, given: unknown) {
  const material = goldMaterials(world).find(({ id }) => id === Number(given))
  if (!material) throw refuse('NOT_FOUND', '资料已下架')
  if (ownsMaterial(world, learner, material.id)) return
  if (goldOf(world, learner) < material.price) throw refuse('NO_GOLD', '金币不够')
  const { id: materialId, name, price } = material
  goldEntries(world).add({
    learnerId: learner.id,
    amount: -price,
    reason: `兑换《${name}》`,
    time: world.now,
    materialId,
  })
}
