import { grantRight, isValid, rightToCourse } from '../courses/rights'
import { bankingExam, mainExam } from '../exams/examRecords'
import { cast, type Learner } from '../people/people'
import { products } from '../shop/products'
import { records, type World } from '../world'
import { activities, giftOf, type Activity } from './activities'

export const VALID_DAYS = 180

/** A learner has the resources of an activity until then. */
interface Receipt {
  id: number
  learnerId: number
  actConfId: number
  until: string
}

const receipts = records<Receipt>('receipts', (world) => [
  { id: 1, learnerId: cast.enrolled.id, actConfId: 5, until: world.day(90, '23:59:59') },
  { id: 2, learnerId: cast.banker.id, actConfId: 21, until: world.day(170, '23:59:59') },
  {
    id: 3,
    learnerId: cast.enrolled.id,
    actConfId: giftOf(world, mainExam.path)!.actConfId,
    until: world.day(134, '23:59:59'),
  },
  {
    id: 4,
    learnerId: cast.banker.id,
    actConfId: giftOf(world, bankingExam.path)!.actConfId,
    until: world.day(165, '23:59:59'),
  },
])

const receiptOf = (world: World, learner: Learner | null, id: number) =>
  receipts(world, learner).findLast(({ actConfId }) => actConfId === id)

/** What a learner got from an activity. A course lasts as long as the right to it, as its own pages say. */
function receivedFrom(world: World, learner: Learner | null, { actConfId, resources }: Activity) {
  const receipt = receiptOf(world, learner, actConfId)
  if (!receipt) return []
  return resources.map((resource) => {
    const right = resource.kind === 'course' ? rightToCourse(world, learner, resource.courseId) : undefined
    const { until } = right ?? receipt
    return { ...resource, until, isExpired: !isValid(world, { until }) }
  })
}

/** What has run out may be got again. */
export const hasReceived = (world: World, learner: Learner | null, actConfId: number) =>
  activities(world)
    .filter((each) => each.actConfId === actConfId)
    .some((each) => receivedFrom(world, learner, each).some(({ isExpired }) => !isExpired))

/** Newcomers get one gift, for whichever exam. */
export const hasReceivedGift = (world: World, learner: Learner) =>
  activities(world).some(({ isGift, actConfId }) => isGift && receiptOf(world, learner, actConfId))

export function give(world: World, learner: Learner, { actConfId, resources }: Activity) {
  receipts(world).add({ learnerId: learner.id, actConfId, until: world.day(VALID_DAYS, '23:59:59') })
  const skuIds = resources.flatMap((resource) => (resource.kind === 'course' ? resource.skuId : []))
  for (const sku of products(world).filter(({ id }) => skuIds.includes(id))) grantRight(world, learner, sku, 'signUp')
}

/** All that a learner ever got for an exam, or for any. */
export const receivedResources = (world: World, learner: Learner | null, classifyId?: string) =>
  activities(world)
    .filter(({ path }) => classifyId?.startsWith(path) ?? true)
    .flatMap((activity) => receivedFrom(world, learner, activity))

export const hasReceivedPaper = (world: World, learner: Learner, id: number) =>
  receivedResources(world, learner).some((each) => each.kind === 'paper' && each.paperId === id && !each.isExpired)
