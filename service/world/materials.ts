import type { GoldMaterial, MaterialActivity } from '@/features/home/calls'
import { cover } from '../pictures/pictures'
import { refuse } from '../protocol/answers'
import type { Learner } from './people'
import { gold } from './shop/gold'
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

/** What learners got for gold. */
const exchangedMaterials = records<{ id: number; learnerId: number; materialId: number }>('exchangedMaterials')

export const ownsMaterial = (world: World, learner: Learner, id: number) =>
  exchangedMaterials(world, learner).some(({ materialId }) => materialId === id)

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
  gold.spend(world, learner, material.price, `兑换《${material.name}》`)
  exchangedMaterials(world).add({ learnerId: learner.id, materialId: material.id })
}
