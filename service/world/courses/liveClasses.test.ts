// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { api } from '@/config/api'
import type { OlderChapter } from '@/features/course/calls'
import course from '../../calls/courses/course'
import openClasses from '../../calls/courses/openClasses'
import home from '../../calls/home/home'
import schedule from '../../calls/learning/schedule'
import { Reply } from '../../protocol/answers'
import { caller } from '../../server/testCalls'
import { inboxOf } from '../people/messages'
import { learners } from '../people/people'
import { productOf } from '../shop/products'
import { World } from '../world'
import { catalogOf, leavesOf } from './catalog'
import { courseOf, hasReplay, livePlans } from './courses'
import { openClasses as openClassesOf } from './openSchedule'
import { openVideo } from './playing'
import { grantRight } from './rights'
import { addSpan, beginViewing, watchRecords } from './watching'

const { NewCourse } = api
const everything = { classifyId: '0', page: 1, pageSize: 1000, limit: 1000, versionId: 1 } as const

let world: World
beforeEach(() => {
  // Months count from 0, so this is 27 December 2026, 9:30 local time. The clock then stands still
  // until a test moves it.
  vi.useFakeTimers({ now: new Date(2026, 11, 27, 9, 30) })
  world = new World('test')
})
afterEach(() => vi.useRealTimers())

/**
 * A function, since each test gets a new world and a learner kept from an earlier one would belong
 * to that.
 */
const me = () => learners(world).byId(1002)!
const ask = () => caller(world, me(), course, home, openClasses, schedule)

/**
 * Puts each row before its children, at whatever depth they stand.
 */
const flatten = (rows: OlderChapter[]): OlderChapter[] => rows.flatMap((row) => [row, ...flatten(row.children ?? [])])

test('a class is held again and again, and keeps its id, its replay and what the learner has seen of it', () => {
  grantRight(world, me(), productOf(world, 5200)!, 'order')
  // Reads the catalogue anew at each call, so that it follows the clock. The first ten characters
  // of the schedule are its date.
  const row = () => {
    const found = leavesOf(catalogOf(world, me(), 7001)).find(
      ({ chapterTitle }) => chapterTitle === '开班典礼与学习方法',
    )!
    return [found.id, found.zhiboStatus, found.builderTitle.slice(0, 10), found.progress]
  }
  const { id, videoIds } = livePlans(world).find(({ name }) => name === '开班典礼与学习方法')!
  expect(row()).toEqual([id, 'Completed', '2026-12-20', 0])

  const { video, chapter } = openVideo(world, me(), id)
  const viewing = beginViewing(world, me(), chapter, video)
  // The clock moves on by the video's length before the span is written, so that the span ends now
  // and covers the whole film. This is what the progress of 100 below rests on.
  vi.advanceTimersByTime(video!.seconds * 1000)
  const span = { endedAt: world.ms, seconds: video!.seconds, point: video!.seconds, viewing: viewing.recordDetailId }
  addSpan(world, watchRecords(world, me()).byId(viewing.recordId)!, span, [])

  // On 3 January the row still shows the class of 20 December. From the 4th it shows the 10th, yet
  // stays Completed, because a class with a replay isn't shown as Expect. It is Living only during
  // its hours.
  for (const [date, status, day] of [
    ['2027-01-03T10:00', 'Completed', '2026-12-20'],
    ['2027-01-04T10:00', 'Completed', '2027-01-10'],
    ['2027-01-10T20:10', 'Living', '2027-01-10'],
    ['2027-01-12T10:00', 'Completed', '2027-01-10'],
  ] as const) {
    vi.setSystemTime(new Date(date))
    expect(row()).toEqual([id, status, day, 100])
    expect(openVideo(world, me(), id).video!.id).toBe(videoIds[0])
  }
})

test('a replay can be had once its class was held', () => {
  grantRight(world, me(), productOf(world, 5200)!, 'order')
  // A plan without a replay is one whose first time isn't over yet, so opening it must be refused.
  const next = livePlans(world).find((plan) => plan.courseId === 7001 && !hasReplay(world, plan))!
  expect(() => openVideo(world, me(), next.id)).toThrow(Reply)
  // Half a minute before midnight plus 60 seconds is 00:00:30 on the next day, which is past the
  // end of the class whatever its hours are.
  vi.setSystemTime(new Date(`${next.day}T23:59:30`).getTime() + 60_000)
  expect(openVideo(world, me(), next.id).video).toBeDefined()
})

test('who books an open class hears of it ten minutes before it begins', async () => {
  const booked = openClassesOf(world).find(({ name }) => name === '上班族的九十天备考计划')!
  await ask()(api.Course.OPENLIVE_APPOINT_ADD, { skuId: String(booked.id) })
  // Takes only the notices with this title, so that others in the inbox don't disturb the
  // comparison.
  const heard = () =>
    inboxOf(world, me(), 'Study').flatMap(({ title, content }) => (title === '公开课即将开始' ? content : []))

  // Tries both sides of the limit: for a class at 20:00, nothing is there at 19:49:59, and the
  // notice is there at 19:50:00.
  vi.setSystemTime(new Date(`${booked.day}T${booked.from}`).getTime() - 601_000)
  expect(heard()).toEqual([])
  vi.setSystemTime(new Date(`${booked.day}T${booked.from}`).getTime() - 600_000)
  expect(heard()).toEqual([expect.stringContaining('（考试：QUZO）')])
})

test('a booked open class opens the page on which it was booked', async () => {
  for (const { id } of openClassesOf(world)) grantRight(world, me(), productOf(world, id)!, 'booking')
  const { model: listed } = await ask()(NewCourse.LATELY_OPEN_LIST, everything)
  const { model: booked } = await ask()(NewCourse.MY_APPOINT_OPEN_LIVE, {})
  const pages = new Map(listed!.datas.map(({ skuId, skuType }) => [skuId, skuType]))
  // Both kinds of page must occur in the list, or the comparison below could pass with one kind
  // given to everything.
  expect(new Set(pages.values()).size).toBe(2)
  // Booked classes that the list doesn't show are passed over, as there is nothing to compare them
  // with.
  expect(booked!.filter(({ skuId, skuType }) => pages.has(skuId) && pages.get(skuId) !== skuType)).toEqual([])
})

test('a class of a live course stands on its older page, where the plan of its day leads', async () => {
  // Gathers names instead of failing at the first, so that a failure shows every class that its
  // page lacks.
  const missing: string[] = []
  const isOfLiveCourse = ({ courseId }: { courseId: number }) => courseOf(world, courseId)!.courseType === 'Live'
  for (let day = 0; day < 7; day++) {
    for (const { id, courseId, name } of livePlans(world).filter(
      (plan) => plan.day === world.today && isOfLiveCourse(plan),
    )) {
      const { model } = await ask()(api.Course.ZHIBO_CATALOG, { courseId })
      if (!flatten(model!.courseItemList).some((row) => row.id === id)) missing.push(name)
    }
    // Shifts the world by one day in milliseconds while the system clock stands still. The seven
    // rounds run from 27 December to 2 January, so each day of the week is tried.
    world.clockShift += 86_400_000
  }
  expect(missing).toEqual([])
})
