// @vitest-environment node
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import course from '../../calls/courses/course'
import live from '../../calls/courses/live'
import watching from '../../calls/courses/watching'
import { caller } from '../../server/testCalls'
import { begin, end, keepAnswer, shitisOf } from '../bank/attempts/attempt'
import { paperLogs } from '../bank/attempts/paperLogs'
import type { Shiti } from '../bank/attempts/shiti'
import { paperOf } from '../bank/papers/papers'
import { messages } from '../people/messages'
import { learners, type Learner } from '../people/people'
import { productOf, products } from '../shop/products'
import { World } from '../world'
import { catalogOf, leavesOf, replayCatalogOf } from './catalog'
import { courseOf, courses, livePlanOf } from './courses'
import { countStay } from './liveRooms'
import { grantRight, levelOf, ownsProduct } from './rights'
import { lessonToGoOn, secondsOf, watchRecordOf } from './watching'

const { NewCourse, Course } = api
const EXAM = '1:103:163:'
/** A lesson of ninety seconds that nobody has watched. */
const LESSON = 700210

/**
 * Made anew before each test, so no right or watch time carries over to the next.
 */
let world: World
let enrolled: Learner
let free: Learner

beforeEach(() => {
  // The clock is set before the world is made, and stands still until a test moves it. Months
  // count from 0, so this is 12 May 2026, ten o'clock.
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 10) })
  world = new World('test')
  // The first learner may open the lessons of course 7002 from the start; the second is refused
  // until granted a right.
  enrolled = learners(world).byId(1001)!
  free = learners(world).byId(1002)!
})
// Without this the fake clock would outlast the tests.
afterEach(() => vi.useRealTimers())

const as = (me: Learner) => caller(world, me, course, live, watching)
/**
 * Opens a viewing as well: the answer carries the ids of the record that later logs must name.
 */
const play = (me: Learner, chapterId = LESSON) =>
  as(me)(NewCourse.SHIPIN_VIDEOPLAYER, { chapterId, platform: 'Tencent' })
/**
 * The course is the chapter's number without its last two digits: 700107 belongs to 7001. The row
 * is that of the enrolled learner, whoever did the watching.
 */
const rowOf = (chapter: number) =>
  leavesOf(catalogOf(world, enrolled, Math.floor(chapter / 100))).find(({ id }) => id === chapter)!
/**
 * Counts only the enrolled learner's time on `LESSON`, whose video is 7002100.
 */
const seconds = () => secondsOf(watchRecordOf(world, enrolled, LESSON, LESSON * 10))

// Headings with nothing below them are left out of a catalogue, so a course made of headings alone
// would fail here too.
test('every product has its courses, and every course a catalogue', () => {
  for (const id of products(world).flatMap(({ courseIds }) => courseIds)) expect(courseOf(world, id)).toBeDefined()
  for (const { id } of courses(world)) expect(catalogOf(world, enrolled, id)).not.toEqual([])
})

// Sits the same exercise three times: empty, answered, empty. The row must end up with the log of
// the second sitting, though the third is later.
test('an exercise is done once something of it was answered, and keeps that report after an empty hand-in', () => {
  // A function, so that each call reads the catalogue afresh after a sitting.
  const exercise = () => leavesOf(catalogOf(world, free, 7002, chapterTypes.paper))[0]!
  function sit(isAnswered: boolean) {
    // The paper's id goes into the log as `dataId`, which is what the catalogue compares. No
    // `actId` is given, so the log counts for the exercise and not for a contest.
    const { id: dataId, ...paper } = paperOf(world, exercise().resourceId)!
    const attempt = begin({ ...paper, dataId, subjectPath: EXAM, learnerId: free.id, testModel: 'Exercise' }, world.ms)
    const log = paperLogs(world).add(attempt)
    const [{ id: stId, answer }] = shitisOf(log) as [Shiti]
    if (isAnswered) keepAnswer(log, { stId, answer }, world.ms)
    end(log, 'learner', world.ms)
    return log.id
  }
  sit(false)
  expect(exercise().isFinish).toBe('N')
  const paperLogId = sit(true)
  sit(false)
  expect(exercise()).toMatchObject({ isFinish: 'Y', workState: 'End', paperLogId })
})

describe('a right', () => {
  test('opens the lessons and raises the level, until it runs out', async () => {
    expect((await play(free)).resultCode).toBe('NO_RIGHT')
    grantRight(world, free, productOf(world, 5206)!, 'order')
    expect((await play(free)).model?.videoDTO?.playAuth).toBeTruthy()
    expect(levelOf(world, free, EXAM)).toBe('L2')
    // Product 5203 was never bought by itself; the right to 5206 covers it.
    expect(ownsProduct(world, free, productOf(world, 5203)!)).toBe(true)

    // A year and a day after the purchase. The refusal now differs from that of someone who never
    // had a right.
    vi.setSystemTime(new Date(2027, 4, 13))
    expect((await play(free)).resultCode).toBe('EXPIRED')
    expect(levelOf(world, free, EXAM)).toBe('L0')
  })

  test('is prolonged by buying again, not by signing up again', () => {
    // The two grants run one after the other, so the second finds the first in force. A second
    // order adds its year to the end of the first, 2027 to 2028, while a second sign-up leaves the
    // end at 2027.
    const twice = (skuId: number, source: 'order' | 'signUp') =>
      [1, 2].map(() => grantRight(world, free, productOf(world, skuId)!, source).until.slice(0, 4))
    expect(twice(5204, 'order')).toEqual(['2027', '2028'])
    // The list must hold exactly two messages, so the notice for 2027 may not remain beside the
    // one for 2028.
    expect(messages(world, free).map(({ title, time }) => `${time.slice(0, 4)} ${title}`)).toEqual([
      expect.any(String),
      '2028 题库即将到期',
    ])
    expect(twice(5101, 'signUp')).toEqual(['2027', '2027'])
  })

  test('is asked for on every way to a video, but not for a trial', async () => {
    const ask = as(free)
    // The third call joins the number of a trial video, 7002030, to the film of another lesson.
    // The trial's number must not open that film.
    const refused = await Promise.all([
      ask(NewCourse.SHIPIN_LOADVID, { id: LESSON * 10 }),
      ask(NewCourse.SHIPIN_VIDEOAUTH, { vid: `Ali_hundred-percent_${LESSON * 10}` }),
      ask(NewCourse.SHIPIN_VIDEOAUTH, { vid: 'Ali_work-breakdown_7002030' }),
      ask(NewCourse.ZHIBO_CLICK_PLAYER, { chapterId: 700107, videoId: 7001070 }),
      ask(Course.SHIPIN_VIDEOPLAYER, { courseItemId: LESSON }),
    ])
    // The reasons for refusal may differ from call to call; it only matters that none succeeds.
    expect(refused.map(({ resultCode }) => resultCode)).not.toContain('SUCCESS')
    expect((await play(free, 700203)).model?.videoDTO?.vid).toBeTruthy()
  })
})

describe('watch time', () => {
  async function viewing(viewer = enrolled, chapterId = LESSON) {
    // Needs a viewer who may open the chapter: a refused call has no record to log to.
    const { recordId, recordDetailId } = (await play(viewer, chapterId)).model!.recordIdDTO!
    // Sends a log without moving the clock, for those that come late or twice. `more` goes last
    // and can set another `endTime`; `me` lets someone else log to this record.
    const log = (watchPoint: number, duration: number, more = {}, me = viewer) =>
      as(me)(NewCourse.VIDEOLOG_ADD, { recordId, recordDetailId, duration, watchPoint, viewPoint: watchPoint, ...more })
    // Moves the clock on by as long as it claims was watched, so the log fits the time that has
    // passed.
    const watch = (watchPoint: number, duration: number) => {
      vi.advanceTimersByTime(duration * 1000)
      return log(watchPoint, duration)
    }
    // The same record under the field names that the other service uses.
    return { log, watch, older: { logId: recordId, detailLogId: recordDetailId } }
  }

  test('counts a log that comes again once, and a stretch that is watched again twice', async () => {
    const { log, watch } = await viewing()
    await watch(10, 10)
    // The end of the first stretch. The third log carries it again and so repeats the first, while
    // the second ended ten seconds later and is a stretch of its own: 20 seconds, not 30.
    const endTime = Date.now()
    await watch(10, 10)
    await log(10, 10, { endTime })
    expect(seconds()).toBe(20)
  })

  test('of a trial shows to whoever looks whether to buy the course', async () => {
    const { watch } = await viewing(free, 700203)
    await watch(30, 30)
    const trial = leavesOf(catalogOf(world, free, 7002)).find(({ id }) => id === 700203)
    expect(trial?.studyDuration).toBe(30)
  })

  test('leads on to the next lesson when one is finished', async () => {
    const { watch } = await viewing()
    // Looks only at course 7002. After 10 of its 90 seconds the lesson itself is still the one to
    // go on with; at mark 90 it is the next, 700211.
    const goesOnAt = () => lessonToGoOn(world, enrolled, (id) => id === 7002)?.id
    await watch(10, 10)
    expect(goesOnAt()).toBe(LESSON)
    await watch(90, 80)
    expect(goesOnAt()).toBe(LESSON + 1)
  })

  test('keeps the place when an earlier log arrives late', async () => {
    const { log, watch } = await viewing()
    vi.advanceTimersByTime(10_000)
    await watch(30, 10)
    // This log ended ten seconds before the one at mark 30, so its mark 20 is the older place,
    // though it arrives last.
    await log(20, 10, { endTime: Date.now() - 10_000 })
    expect((await play(enrolled)).model?.recordIdDTO?.lastViewPoint).toBe(30)
  })

  // The three logs claim 9, 10 and 1 seconds, 20 together, but both services tell of the same ten.
  test('counts a viewing that is reported to both services once', async () => {
    const { watch, older } = await viewing()
    vi.advanceTimersByTime(9000)
    await as(enrolled)(Course.SHIPIN_LOGREFRESH, { ...older, duration: 9, watchPoint: 9 })
    await watch(10, 10)
    await as(enrolled)(Course.SHIPIN_LOGREFRESH, { ...older, duration: 1, watchPoint: 10 })
    expect(seconds()).toBe(10)
  })

  test('takes an offline row once, and nothing from another learner', async () => {
    const row = { courseId: 7002, chapterId: LESSON, videoId: 0, duration: 25, watchPoint: 25, endTime: world.now }
    // The enrolled learner sends both rows. The one with the other uid is passed over, so its 7
    // seconds count for nobody here, and sending the batch again adds nothing to the 25.
    const log = JSON.stringify([
      { ...row, uid: 1001 },
      { ...row, uid: 1002, duration: 7 },
    ])
    await as(enrolled)(NewCourse.OFFLINE_VIDEOSAVE, { log, useDuration: 'Y' })
    await as(enrolled)(NewCourse.OFFLINE_VIDEOSAVE, { log, useDuration: 'Y' })
    // Here the other learner logs to a record that isn't theirs, and is told that there is none.
    expect((await (await viewing()).log(40, 10, {}, free)).resultCode).toBe('NO_RECORD')
    expect(seconds()).toBe(25)
  })

  test('takes of an offline row that comes again only what it has gained', async () => {
    const row = { uid: 1001, chapterId: LESSON, startTime: '2026-05-12 09:00:00', endTime: world.now }
    // The three rows start at the same time and so tell of one viewing: the first adds 25, the
    // second the 15 it has gained, the third nothing.
    for (const duration of [25, 40, 25]) {
      const log = JSON.stringify([{ ...row, duration, watchPoint: duration }])
      await as(enrolled)(NewCourse.OFFLINE_VIDEOSAVE, { log, useDuration: 'Y' })
    }
    expect(seconds()).toBe(40)
  })

  test('goes on where it stopped last for a phone whose clock was hours ahead', async () => {
    const { log } = await viewing()
    vi.advanceTimersByTime(10_000)
    // An end three hours ahead must not be taken as it is, or mark 50 would stay the latest place
    // and the true log at mark 20 would seem older.
    await log(50, 10, { endTime: Date.now() + 3 * 3_600_000 })
    vi.advanceTimersByTime(10_000)
    await log(20, 10)
    expect(seconds()).toBe(20)
    expect((await play(enrolled)).model?.recordIdDTO?.lastViewPoint).toBe(20)
  })

  test('finishes a lesson in its last seconds, and not before', async () => {
    const { watch } = await viewing()
    await watch(76, 76)
    expect(rowOf(LESSON)).toMatchObject({ isFinish: 'N', studyDuration: 76 })
    // Three more seconds make 79 of 90. That is enough once the mark is near the end, so a lesson
    // can finish without its very last seconds.
    await watch(82, 3)
    expect(rowOf(LESSON).isFinish).toBe('Y')
  })

  test('finishes no lesson for who drags from mark to mark', async () => {
    const { watch } = await viewing()
    // Nine logs of one second each reach mark 90 with only 9 seconds watched. Reaching the end
    // isn't enough.
    for (let point = 10; point <= 90; point += 10) await watch(point, 1)
    expect(rowOf(LESSON).isFinish).toBe('N')
  })

  test('finishes no downloaded lesson for who drags from its middle to its end', async () => {
    const row = { uid: 1001, chapterId: LESSON, startTime: '2026-05-12 10:00:00', endTime: world.now }
    // Claims 45 seconds, as many as a whole lesson at double speed takes, but its marks leap from
    // 40 to 90. The time is counted and the lesson stays unfinished because of the gap.
    const log = JSON.stringify([{ ...row, duration: 45, watchPoint: 90, viewpoint: '10,20,30,40,90,' }])
    await as(enrolled)(NewCourse.OFFLINE_VIDEOSAVE, { log, useDuration: 'Y' })
    expect(rowOf(LESSON)).toMatchObject({ isFinish: 'N', studyDuration: 45 })
  })

  test('finishes a class without a video by the lesson that stands in for it, or by its replay', async () => {
    // Nothing is watched in this test before these rows are read. The second class is finished
    // through lesson 700203; the third has three lessons standing in, with 40 of their 270 seconds
    // watched; the fourth waits for its replay.
    expect([700102, 700103, 700104].map((id) => rowOf(id).isFinish)).toEqual(['Y', 'N', 'N'])
    expect(rowOf(700103)).toMatchObject({ duration: 270, studyDuration: 40 })
    // Opening the replay is enough to finish the class; no log follows.
    await as(enrolled)(NewCourse.ZHIBO_PLAYBACKPLAYER, { courseId: 7001, chapterId: 700104, playbackId: 7001045 })
    expect(rowOf(700104)).toMatchObject({ isFinish: 'Y', progress: 100 })
  })

  test('finishes a class for who is there at its end, with its length and all its replays', () => {
    // A class with two replays, hence two rows with this id, which must change together.
    const CLASS = 700107
    const replays = () => leavesOf(replayCatalogOf(world, enrolled, 7001)).filter(({ id }) => id === CLASS)
    for (const [time, isFinished] of [
      ['20:10', 'N'],
      ['21:30', 'Y'],
    ]) {
      // A time without a zone is read as local time. A stay at 20:10 leaves the class unfinished,
      // one at 21:30 finishes it.
      vi.setSystemTime(new Date(`2026-06-01T${time}`))
      countStay(world, enrolled, livePlanOf(world, CLASS)!, 'visit', 60)
      expect(replays().map(({ isFinish }) => isFinish)).toEqual([isFinished, isFinished])
    }
    expect(rowOf(CLASS)).toMatchObject({ isFinish: 'Y', duration: 220, studyDuration: 220 })
  })

  // The second case has marks about twenty seconds of film apart, as they fall when a log goes out
  // every ten seconds at double speed.
  test.each([
    ['at each mark', [10, 20, 30, 40, 50, 60, 70, 80, 90]],
    ['every ten seconds by the clock', [18, 38, 58, 78, 90]],
  ])('finishes a lesson at double speed that logs %s, and then starts anew', async (_, points) => {
    const { watch } = await viewing()
    // The time is half the film between two marks, counted from 0 for the first. The marks 18, 38,
    // 58, 78 and 90 take 9, 10, 10, 10 and 6 seconds, 45 in all for a film of 90.
    for (const [at, point] of points.entries()) await watch(point, (point - (points[at - 1] ?? 0)) / 2)
    expect(seconds()).toBe(45)
    expect(rowOf(LESSON).isFinish).toBe('Y')
    // A finished lesson opens at its beginning, not at mark 90.
    expect((await play(enrolled)).model?.recordIdDTO?.lastViewPoint).toBe(0)
  })

  test('finishes a lesson at double speed whose logs were held up and come in any order', async () => {
    const { log } = await viewing()
    const begin = Date.now()
    // All the time passes first, so that no log claims an end that is still to come.
    vi.advanceTimersByTime(45_000)
    // At double speed a mark is reached after half as many seconds: 38 after 19, 90 after 45.
    // These ends, not the order of arrival, tell how the stretches join up.
    for (const point of [38, 18, 78, 58, 90]) await log(point, point === 90 ? 6 : 10, { endTime: begin + point * 500 })
    expect(rowOf(LESSON).isFinish).toBe('Y')
  })
})
