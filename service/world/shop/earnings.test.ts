// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import answering from '../../calls/bank/answering'
import live from '../../calls/courses/live'
import openClasses from '../../calls/courses/openClasses'
import watching from '../../calls/courses/watching'
import certificates from '../../calls/learning/certificates'
import materials from '../../calls/materials/materials'
import messages from '../../calls/people/messages'
import my from '../../calls/people/my'
import coins from '../../calls/shop/coins'
import gold from '../../calls/shop/gold'
import products from '../../calls/shop/products'
import { caller } from '../../server/testCalls'
import { shitisOf } from '../bank/attempts/attempt'
import { paperLogs } from '../bank/attempts/paperLogs'
import { dailyPaperOf } from '../bank/papers/daily'
import { chaptersOf, videosOf } from '../courses/courses'
import { openClasses as scheduled } from '../courses/openSchedule'
import { addresses } from '../people/addresses'
import { register, type Learner } from '../people/people'
import { World } from '../world'
import { goods } from './goods'
import { placeOrder } from './orders'
import { settle } from './paying'
import { productOf } from './products'
import { ownCourseId } from './sku'

/**
 * The daily paper, the free course and the evening classes are all asked for under this one path,
 * so that everything earned belongs to the same exam.
 */
const classifyId = '1:103:163:'
const page = { pageNum: 1, pageSize: 100 }

let world: World
let me: Learner
let ask: ReturnType<typeof caller>

beforeEach(() => {
  // Months count from 0, so this is 27 December 2026, 09:30. The clock is faked before the world
  // is made, and the dates expected below follow from it.
  vi.useFakeTimers({ now: new Date(2026, 11, 27, 9, 30) })
  world = new World('test')
  me = register(world, '13900000000')
  const tables = [answering, certificates, live, openClasses, watching, materials, messages, my, coins, gold, products]
  ask = caller(world, me, ...tables)
})
afterEach(() => vi.useRealTimers())

/**
 * Asks through the API as the app would. Reading the balance also grants what has been earned
 * since, so no test has to trigger that itself.
 */
const beans = async () => (await ask(api.NewCoin.ACCOUNTINFO, {})).model!.balanceCoin
const goldLeft = async () => (await ask(api.NewUser.MYACCOUNT, {})).model!.surplusAmount

/**
 * Answers one question of today's paper, which is enough for the day to count towards a run. The
 * key from the first call is needed to start the paper, and the log id from the second to hand in
 * the answer.
 */
async function checkIn() {
  const item = {
    subjectPath: classifyId,
    paperType: paperTypes.daily,
    dataId: dailyPaperOf(world, classifyId, world.today)!.id,
  }
  const { key } = (await ask(api.NewExam.DOAUTH, item)).model!
  const { paperLogId } = (await ask(api.NewExam.STARTEXAM, { ...item, testModel: 'Exercise', key })).model!
  const { id: stId, answer } = shitisOf(paperLogs(world).byId(paperLogId)!)[0]!
  const sent = { paperLogId, stId, answer, uesdTime: 30, workStartTime: world.now }
  // The first reply is lost.
  for (const _ of [1, 2]) await ask(api.NewExam.SUBMITASW, sent)
}

/**
 * Claims the course, then plays the first video of each chapter to its end. The record ids exist
 * only once the player has been opened, so that call comes before the log.
 */
async function takeCourse(skuId: number) {
  await ask(api.NewUser.FREEPRO, { skuId, subjectPath: classifyId })
  for (const { id: chapterId } of chaptersOf(world, ownCourseId(skuId))) {
    const { recordId, recordDetailId } = (
      await ask(api.NewCourse.SHIPIN_VIDEOPLAYER, { chapterId, platform: 'Tencent' })
    ).model!.recordIdDTO!
    const duration = videosOf(world, chapterId)[0]!.seconds
    // The clock moves by the whole length of the video first, so the log never claims more
    // watching than time has passed.
    vi.advanceTimersByTime(duration * 1000)
    const log = { recordId, recordDetailId, duration, watchPoint: duration, viewPoint: duration }
    await ask(api.NewCourse.VIDEOLOG_ADD, log)
  }
}

/** Is at the end of the evening's class, with two phones. */
async function attend(skuId: number) {
  await ask(api.Course.OPENLIVE_APPOINT_ADD, { skuId })
  const { id: chapterId, courseId } = chaptersOf(world, ownCourseId(skuId))[0]!
  for (const _ of [1, 2]) await ask(api.NewCourse.ZHIBO_LIVEPLAYER, { chapterId, courseId, courseItemId: chapterId })
}

test('a month of study earns a certificate, beans for a prize and gold for a material, each once', async () => {
  // A new learner has only the rewards for registering.
  expect([await beans(), await goldLeft()]).toEqual([50, 15])
  await takeCourse(5101)

  const attended = new Set<number>()
  for (let day = 0; day < 30; day++) {
    await checkIn()
    await ask(api.NewUser.SIGNIN, {})
    // Days past 31 roll over into January: day 5 is 32 December, that is 1 January 2027. The
    // thirty mornings run from 27 December to 25 January.
    vi.setSystemTime(new Date(2026, 11, 27 + day, 21, 30))
    const tonight = scheduled(world).find((each) => each.day === world.today && each.from === '20:00')
    // Without a class at eight `tonight` is undefined, which never equals the path, so the evening
    // is skipped like one for another exam.
    if (tonight?.classifyId === classifyId) {
      await attend(tonight.id)
      attended.add(tonight.id) // a class that is held again counts once
    }
    vi.setSystemTime(new Date(2026, 11, 28 + day, 9, 30))
  }

  const classes = attended.size
  const studyMessages = (await ask(api.Msg.GET_SITE_LIST, { msgType: 'Study', limit: 100 })).model!.datas
  expect(studyMessages.map(({ title }) => title)).toContain('您有一张新的培训证书')
  expect((await ask(api.NewUser.LOAD_CERTIFICATE, { classifyId })).model).toHaveLength(1)
  const scores = (['PDH', 'PDU'] as const).map((actType) => ask(api.User.PDU_LOG, { actType }))
  expect((await Promise.all(scores)).map(({ extraDataMap }) => extraDataMap!.score)).toEqual([1, classes])

  // Guards the sums below against a schedule with hardly any classes. Four already bring 50 + 80 +
  // 160 + 260 = 550 beans, enough for the prize at 450.
  expect(classes).toBeGreaterThan(3)
  // Thirty days in a row hold four full runs of 7 and one of 30. The answer sent twice and the
  // second phone add nothing.
  expect(await beans()).toBe(50 + classes * 20 + 4 * 40 + 260)
  // Registration, thirty sign-ins at 5 each and one run of 30 make 265.
  expect(await goldLeft()).toBe(15 + 30 * 5 + 100)

  const prize = goods.find(({ name }) => name.startsWith('项目管理公式速记卡'))!
  const home = {
    learnerId: me.id,
    areaCode: '310104',
    addr: '一号',
    receiver: '学员',
    phone: '13900000000',
  }
  // The cards are posted, and without an address the exchange would be refused.
  addresses(world).add(home)
  expect((await ask(api.NewCoin.EXCHANGE, { productId: prize.id })).resultCode).toBe('SUCCESS')
  expect((await ask(api.NewDoc.GOLD_EXCHANGE, { id: 2 })).resultCode).toBe('SUCCESS')
  const rows = (await ask(api.NewCoin.COINDETAIL, page)).model!.datas
  // The rows include the price of the prize as a negative change. The sum only matches while all
  // rows fit on the one page asked for.
  expect(rows.reduce((sum, row) => sum + row.changeCoin, 0)).toBe(await beans())
})

test('what was paid gives beans, and a recharge none', async () => {
  const order = placeOrder(world, me, [productOf(world, 5204)!])
  // An hour lies between order and payment, so the time expected at the end, 10:30, can only come
  // from the payment.
  vi.advanceTimersByTime(3_600_000)
  settle(world, order, 'WeChat')
  settle(world, placeOrder(world, me, [], 10_000), 'WeChat')
  // The balance is read twice because each reading looks for new earnings: a second grant for the
  // same order would show here.
  expect([await beans(), await beans()]).toEqual([50 + 298, 50 + 298])
  expect((await ask(api.NewCoin.COINDETAIL, page)).model!.datas[0], 'from the payment on').toMatchObject({
    changeCoin: 298,
    createAt: '2026-12-27 10:30:00',
  })
})
