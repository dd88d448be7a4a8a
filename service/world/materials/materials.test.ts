/*
 * Runs the material calls as learners 1001 and 1002 against a world of their own for each test.
 * State is kept in that world, not in the callers, and time passes only when `wait` moves its
 * clock. Steps within a test therefore build on each other and cannot be reordered.
 */
import { beforeEach, expect, test } from 'vitest'
import { api } from '@/config/api'
import { audiences } from '@/config/kinds'
import materials from '../../calls/materials/materials'
import receivedMaterials from '../../calls/materials/receivedMaterials'
import { caller } from '../../server/testCalls'
import materialPages from '../../web/materials'
import { mayStart } from '../bank/attempts/runs'
import { paperOf } from '../bank/papers/papers'
import { rightToCourse } from '../courses/rights'
import { learners } from '../people/people'
import { gold } from '../shop/gold'
import { STAFF_DELAY } from '../staff'
import { DAY } from '../time'
import { World } from '../world'

/**
 * Lies below the main exam's path, so its activities are found by prefix.
 */
const subjectPath = '1:103:163:'
/**
 * With this query, rows whose own `expired` is 'N' come back too.
 */
const owned = { classifyId: subjectPath, classifyAppId: 1, expired: 'Y' } as const
const doc = api.NewDoc

let world: World
beforeEach(() => void (world = new World('materials')))

const person = (id: number) => learners(world).byId(id)!
const as = (id: number) => caller(world, person(id), materials, receivedMaterials)
/**
 * Shifts add up: 7 days and then 1 more make 8.
 */
const wait = (milliseconds: number) => void (world.clockShift += milliseconds)
/**
 * Keeps nothing but the `actId`, so the result can be compared with another round and passed on as
 * the arguments of the next call.
 */
const start = async (id: number, actConfId: number) => ({
  actId: (await as(id)(doc.START, { actConfId })).model!.actId,
})
const documentsOf = async (id: number) => (await as(id)(doc.RESRECEIVER_MATERIAL, owned)).model!.datas

test('friends fill a group as time passes, and its members receive once', async () => {
  const call = as(1002)
  // A second start goes on with the open group instead of opening another.
  const group = await start(1002, 2)
  expect(await start(1002, 2)).toEqual(group)
  expect((await call(doc.RES_RECIVE, group)).resultCode).toBe('NOT_FINISHED')

  // After half the delay the list holds the opener and one friend, 2 of the 3 needed. The second
  // half fills the group.
  wait(STAFF_DELAY / 2)
  expect((await call(doc.DETAIL, group)).model).toMatchObject({ actState: 'Running', actJoinDTOList: { length: 2 } })
  wait(STAFF_DELAY / 2)
  // The group is complete by now, so this refusal is about membership alone.
  expect((await as(1001)(doc.RES_RECIVE, group)).resultCode).toBe('NOT_JOINED')
  expect((await call(doc.RES_RECIVE, group)).resultCode).toBe('SUCCESS')
  expect((await call(doc.RES_RECIVE, group)).resultCode).toBe('ACT_RECEIVED')
  expect(await documentsOf(1002)).toMatchObject([{ resData: { name: '三大领域高频考点清单' }, expired: 'N' }])
})

test('the link to a friend says for which exam the materials are', async () => {
  const { model } = await as(1002)(doc.ZLXZ_SHARELINK, { classifyId: '1:103:165:' })
  // The page gets the link's own parameters, which shows that the link carries the exam.
  const params = Object.fromEntries(new URL(model!.data).searchParams)
  const shown = await materialPages['zlxz/index.html']({ params } as never)
  expect(shown).toHaveProperty('body', expect.stringContaining('考试：ACP'))
})

test('the last seat of a group goes to one learner', async () => {
  // Two seats are taken beforehand, so 1002 gets the third. The repeated call is answered as a
  // repeat although the group is full by then, and the final length of 3 shows that it took no
  // seat.
  const join = async (id: number) => (await as(id)(doc.JOIN_GROUP, { actId: 501 })).resultCode
  expect([await join(1002), await join(1002), await join(1001)]).toEqual(['SUCCESS', 'REPEAT_JOIN', 'ACT_END'])
  expect((await as(1002)(doc.DETAIL, { actId: 501 })).model!.actJoinDTOList).toHaveLength(3)
})

test('who comes more than a week late must open a new group', async () => {
  const group = await start(1002, 2)
  // Longer than the 7 days that the rules allow for receiving, even counting the time the group
  // took to fill.
  wait(8 * DAY)
  expect((await as(1002)(doc.RES_RECIVE, group)).resultCode).toBe('RECEIVE_TIMEOUT')
  expect(await start(1002, 2)).not.toEqual(group)
})

test('likes that were collected too long ago no longer stand in the way of new ones', async () => {
  const lastOf = async () => (await as(1002)(doc.CONFDETAIL, { actConfId: 4 })).model!.lastJoinActId
  const { actId } = await start(1002, 4)
  // Exactly 7 days on, the round is still offered; one day later it is gone.
  wait(7 * DAY)
  expect(await lastOf()).toBe(actId)
  wait(DAY)
  expect(await lastOf()).toBe('')
})

test('a group that was begun in time is received after its activity has ended', async () => {
  const stateFor = async (id: number) =>
    (await as(id)(doc.CONFLIST, { classifyId: subjectPath })).model!.doc.find(({ actConfId }) => actConfId === 7)!
      .dataState
  expect(await stateFor(1001)).toBe('Online')
  // Still within the offer, so the group can begin. The next day is past its end, and only the
  // learner who joined goes on seeing it online.
  wait(3 * DAY)
  const group = await start(1002, 7)
  wait(DAY)
  expect([await stateFor(1002), await stateFor(1001)]).toEqual(['Online', 'Offline'])
  expect((await as(1001)(doc.START, { actConfId: 7 })).resultCode).toBe('ACT_END')
  expect((await as(1002)(doc.RES_RECIVE, group)).resultCode).toBe('SUCCESS')
})

test('nothing is had without its favour, nor through the share of another', async () => {
  // Three ways round the favour: receiving a shared material directly, starting an offline
  // activity, and using the round of another learner, which is not found for 1001.
  expect((await as(1002)(doc.DIRECTLYRECEIVE, { actConfId: 3 })).resultCode).toBe('NOT_FINISHED')
  expect((await as(1002)(doc.STARTACT, { actConfId: 5 })).resultCode).toBe('ACT_END')
  expect((await as(1001)(doc.JOINSHARE, await start(1002, 3))).resultCode).toBe('NOT_FOUND')
  expect(await documentsOf(1002)).toEqual([])
})

test('a received paper is open to a free learner until it runs out', async () => {
  await as(1002)(doc.DIRECTLYRECEIVE, { actConfId: 9 })
  const { model } = await as(1002)(doc.RESRECEIVER_RECORDFORPAPER, { ...owned, paperType: 'ZhenTi' })
  // Picks a paper meant for enrolled learners, since one open to everybody would prove nothing
  // about the receipt.
  const { id, paperType } = model!.datas
    .map(({ resData }) => paperOf(world, resData.id)!)
    .find(({ yongtu }) => yongtu === audiences.enrolled)!
  const isOpen = () => mayStart(world, person(1002), { subjectPath, paperType, dataId: id })
  expect(isOpen()).toBe(true)
  // Enough for a paper to run out, while the course in the next test is still valid after the same
  // time.
  wait(182 * DAY)
  expect(isOpen()).toBe(false)
})

test('a received course lasts as long as its own pages say', async () => {
  await as(1002)(doc.DIRECTLYRECEIVE, { actConfId: 10 })
  const rowOf = async () => (await as(1002)(doc.RESRECEIVER_RECORDFORVIDEOCOURSE, owned)).model!.datas[0]!
  const { until } = rightToCourse(world, person(1002), (await rowOf()).resData.id)!
  expect((await rowOf()).expireTimeStr).toContain(until.slice(0, 10))
  // The number is 2 because a free activity has no rule about receiving within 7 days.
  expect((await as(1002)(doc.CONFDETAIL, { actConfId: 10 })).model!.actRule).toContain('2. 领取后 365 天内可随时查看')
  wait(182 * DAY)
  expect((await rowOf()).expired).toBe('N')
})

test('gold is taken once, and only where there is enough', async () => {
  const exchange = async (id: number) => (await as(1001)(doc.GOLD_EXCHANGE, { id })).resultCode
  // The first exchange costs 120 and leaves 30, the second is free because the material is owned,
  // and the third would cost 80. The balance of 30 below shows that neither of the later calls
  // took gold.
  expect([await exchange(1), await exchange(1), await exchange(2)]).toEqual([
    'SUCCESS',
    'SUCCESS',
    'Insufficient_Balance',
  ])
  expect(gold.balanceOf(world, person(1001))).toBe(30)
  expect((await documentsOf(1001)).at(-1)).toMatchObject({
    resData: { name: '项目管理术语中英对照手册' },
    expired: 'N',
  })
})

test('a document that lies in a course costs no gold while one studies it', async () => {
  const mayRead = async (learnerId: number, id: number) => (await as(learnerId)(doc.VERIFY_ACT_DOC, { id })).model
  // Learner 1001 has material 1 through a course and not material 3; 1002 has neither. After 400
  // days the right to the course has ended, and the reading with it.
  expect([await mayRead(1001, 1), await mayRead(1001, 3), await mayRead(1002, 1)]).toEqual(['Y', 'N', 'N'])
  wait(400 * DAY)
  expect(await mayRead(1001, 1)).toBe('N')
})

test('a document that is offered under several exams is paid for once', async () => {
  // Ids of gold materials are the exam's id times 100, so these belong to exams 5411 and 5412.
  // Ownership goes by title, which is why paying for one opens both, but not 13700 with its
  // different title.
  const sameTitle = [541100, 541200]
  await as(1001)(doc.GOLD_EXCHANGE, { id: sameTitle[0]! })
  const mayRead = async (id: number) => (await as(1001)(doc.VERIFY_ACT_DOC, { id })).model
  expect(await Promise.all([...sameTitle, 13700].map(mayRead))).toEqual(['Y', 'Y', 'N'])
})
