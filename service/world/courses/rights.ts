import type { UserLevel } from '@/core/storage/learner'
import { refuse } from '../../protocol/answers'
import { isNewer, underExam } from '../exams/examRecords'
import { recallMessages, sendMessage } from '../people/messages'
import { cast } from '../people/people'
import { productOf, products } from '../shop/products'
import { isFor, type Sku } from '../shop/sku'
import { doneTime } from '../staff'
import { dayAfter, dayText, msOf, timeText } from '../time'
import { published, records, type World } from '../world'
import { openClassOf } from './openSchedule'

/** A learner's right to a product. Courses, the question bank and the learner's level all follow from these. */
export interface Right {
  id: number
  learnerId: number
  skuId: number
  source: 'order' | 'signUp' | 'booking'
  since: string
  /** Its last second. */
  until: string
}

type Holder = { id: number } | null

export const rights = records<Right>('rights', (world) => {
  const held = (id: number, skuId: number, since: number, until: number, source: Right['source'] = 'order') => ({
    id,
    learnerId: cast.enrolled.id,
    skuId,
    source,
    since: world.day(since, '21:08'),
    until: world.day(until, '23:59:59'),
  })
  return [
    held(1, 5205, -200, -20),
    held(2, 5203, -60, 305),
    held(3, 5200, -46, 319),
    held(4, 5218, -30, 335),
    held(6, 5208, -46, 319, 'signUp'),
    held(5, 5303, -1, 15, 'booking'),
    held(31, 5231, -8, 357, 'signUp'),
    held(32, 5232, -15, 350, 'signUp'),
    { ...held(90, 5601, -14, 351), learnerId: cast.banker.id },
    { ...held(91, 5209, -1, 6, 'signUp'), learnerId: cast.camper.id },
  ]
})

export const isValid = (world: World, { until }: Pick<Right, 'until'>) => until >= world.now

/** The products that a learner has a right to that is valid, or is at another time. */
export const ownProducts = (world: World, learner: Holder, time = world.now): Sku[] =>
  rights(world, learner)
    .filter(({ until }) => until >= time)
    .flatMap(({ skuId }) => productOf(world, skuId) ?? [])

/** Whichever of its class types the learner has. */
export const ownsProduct = (world: World, learner: Holder, { productId }: Sku) =>
  ownProducts(world, learner).some((own) => own.productId === productId)

/** Whether a learner has bought all papers of a type, without the rest of the question bank. */
export const ownsPapers = (world: World, learner: Holder, subjectPath: string, paperType: number) =>
  ownProducts(world, learner).some((sku) => sku.paperType === paperType && isFor(sku, subjectPath))

/**
 * Opens all that a product holds. A learner has one right to each: buying it again prolongs it, signing up doesn't. One
 * that has run out begins anew, and its study plan with it.
 */
export function grantRight(world: World, { id: learnerId }: { id: number }, sku: Sku, source: Right['source']): Right {
  const held = rights(world, { id: learnerId }).find(({ skuId }) => skuId === sku.id)
  const isHeld = held && isValid(world, held)
  if (isHeld && source !== 'order') return held

  const last = new Date(Math.max(world.ms, held ? msOf(held.until) : 0))
  last.setDate(last.getDate() + sku.days)
  const term = { source, since: isHeld ? held.since : world.now, until: `${dayText(last)} 23:59:59` }
  const right = held ? Object.assign(held, term) : rights(world).add({ learnerId, skuId: sku.id, ...term })
  if (source === 'order') announceEnd(world, right, sku)
  if (source === 'booking') announceClass(world, right, sku)
  return right
}

const aboutEnd = ({ id }: Right) => `right ${id}`

function lastWords({ courseIds, level, isRenewal }: Sku) {
  if (isRenewal) return { title: '续证服务即将到期', task: '还没有提交材料的，请尽快提交' }
  if (courseIds.length) return { title: '课程即将到期', task: '请安排好剩下的学习' }
  return { title: `${level === 'L0' ? '试卷' : '题库'}即将到期`, task: '请安排好剩下的练习' }
}

/** What was paid for doesn't run out without a word. */
function announceEnd(world: World, right: Right, sku: Sku) {
  const { learnerId, until } = right
  recallMessages(world, aboutEnd(right)) // it may have been prolonged
  const lastDay = until.slice(0, 10)
  const { title, task } = lastWords(sku)
  const content = `《${sku.name}》的有效期到 ${lastDay} 为止，${task}。`
  const time = `${dayAfter(lastDay, -7)} 10:00:00`
  sendMessage(world, learnerId, { kind: 'Study', title, content, time, about: aboutEnd(right) })
}

const DELAY_DAYS = 90

/** Whoever can't finish in time gets some months more. */
export function delayEnd(world: World, right: Right, sku: Sku) {
  const lastDay = dayAfter(right.until.slice(0, 10), DELAY_DAYS)
  right.until = `${lastDay} 23:59:59`
  announceEnd(world, right, sku)
  const content = `《${sku.name}》已延期 ${DELAY_DAYS} 天，有效期到 ${lastDay} 为止。`
  sendMessage(world, right.learnerId, { kind: 'Study', title: '延期已办理', content, time: doneTime(world) })
}

const TEN_MINUTES = 600_000

/** Whoever books an open class is told that a notice comes ten minutes before it. */
function announceClass(world: World, { learnerId }: Right, { id, classifyId }: Sku) {
  const { name, day, from } = openClassOf(world, id)!
  const time = timeText(new Date(msOf(`${day} ${from}`) - TEN_MINUTES))
  if (time < world.now) return
  sendMessage(world, learnerId, {
    kind: 'Study',
    title: '公开课即将开始',
    content: `你预约的《${name}》${from} 开课，请准时进入课堂${underExam(classifyId)}。`,
    time,
  })
}

/** Takes a free product; an open class is booked by it. */
export function signUp(world: World, learner: { id: number }, sku: Sku) {
  if (sku.price) throw refuse('NOT_FREE', '该课程需要购买')
  grantRight(world, learner, sku, sku.skuType === 'ZhiboOpen' ? 'booking' : 'signUp')
}

/** The products that open each course. */
const openers = published((world) => {
  const skuIds = new Map<number, Set<number>>()
  for (const { id, courseIds } of products(world))
    for (const courseId of courseIds) skuIds.set(courseId, (skuIds.get(courseId) ?? new Set()).add(id))
  return skuIds
})

/** A learner's rights to a course, the one that lasts longest first. */
function rightsToCourse(world: World, learner: Holder, courseId: number): Right[] {
  const skuIds = openers(world).get(courseId)
  return rights(world, learner)
    .filter(({ skuId }) => skuIds?.has(skuId))
    .sort((one, other) => other.until.localeCompare(one.until))
}

/** The right to a course that lasts longest, even if it has run out. */
export const rightToCourse = (world: World, learner: Holder, courseId: number): Right | undefined =>
  rightsToCourse(world, learner, courseId)[0]

/** Since when a learner has had a course without a break, by whichever products. */
export const heldSince = (world: World, learner: Holder, courseId: number) =>
  rightsToCourse(world, learner, courseId).reduce((latest, earlier) =>
    earlier.until >= latest.since && earlier.since < latest.since ? earlier : latest,
  ).since

export function mayStudy(world: World, learner: Holder, courseId: number) {
  const right = rightToCourse(world, learner, courseId)
  return !!right && isValid(world, right)
}

/** Teachers answer whoever has the question bank; the older exams' only whom they teach. */
export const mayAskTeachers = ({ level, classifyId }: Pick<Sku, 'level' | 'classifyId'>) =>
  level === 'L2' || (level === 'L1' && isNewer(classifyId))

/** The highest level that a learner's products give in an exam, or still gave at another time. */
export const levelOf = (world: World, learner: Holder, subjectPath: string, time?: string): UserLevel =>
  ownProducts(world, learner, time)
    .filter((sku) => isFor(sku, subjectPath))
    .reduce<UserLevel>((highest, { level }) => (level > highest ? level : highest), 'L0')

/** Whether a learner has a class of the exam at any time between these two. */
export const isStudentBetween = (world: World, learner: Holder, subjectPath: string, from: string, to: string) =>
  rights(world, learner).some(({ skuId, since, until }) => {
    const sku = productOf(world, skuId)
    return since <= to && from <= until && sku?.level === 'L2' && isFor(sku, subjectPath)
  })
