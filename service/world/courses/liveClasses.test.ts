// @vitest-environment node
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import type { OlderChapter } from '@/features/course/calls'
import course from '../../calls/courses/course'
import openClasses from '../../calls/courses/openClasses'
import home from '../../calls/home/home'
import schedule from '../../calls/learning/schedule'
import { caller } from '../../server/testCalls'
import { AHEAD } from '../cycles'
import { nextClass } from '../home/ownNext'
import { classesOf, isDone } from '../learning/studyClasses'
import { taskOf } from '../learning/tasks'
import { inboxOf } from '../people/messages'
import { cast, learners } from '../people/people'
import { productOf, products } from '../shop/products'
import type { Sku } from '../shop/sku'
import { World } from '../world'
import { catalogOf, leavesOf, offeredCatalogOf, replayCatalogOf } from './catalog'
import { chapterOf, chaptersOf, livePlans, nextClassOf, scheduleText, statusOf, videosOf } from './courses'
import { admit } from './liveRooms'
import { openClasses as openClassesOf } from './openSchedule'
import type { LivePlan } from './outline'
import { livesOn } from './planned'
import { grantRight } from './rights'
import { addSpan, beginViewing, courseProgress, watchRecords } from './watching'

const { NewCourse, User } = api
const everything = { classifyId: '0', page: 1, pageSize: 1000, limit: 1000, versionId: 1 } as const

let world: World
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 11, 27, 9, 30) })
  world = new World('test')
})
afterEach(() => vi.useRealTimers())

const me = () => learners(world).byId(1002)!
const ask = () => caller(world, me(), course, home, openClasses, schedule)

const flatten = (rows: OlderChapter[]): OlderChapter[] => rows.flatMap((row) => [row, ...flatten(row.children ?? [])])

/** A service that is started anew knows only the rows that were written. */
function restart() {
  const rows = JSON.parse(JSON.stringify(world.rows)) as World['rows']
  world = Object.assign(new World('test'), { rows, begun: world.begun })
}

const listed = { Expect: 'NOT_STARTED', Living: 'LIVING', Completed: 'FINISHED_HAS_PLAYBACK' }

/** What the learner reads of each class, wherever it stands. */
async function shown(courseIds: Set<number>) {
  const rows = [...courseIds].flatMap((id) => leavesOf(catalogOf(world, me(), id, chapterTypes.live)))
  const lists = [NewCourse.LATELY_OPEN_LIST, NewCourse.PAST_OPEN_LIST] as const
  const open = await Promise.all(lists.map((path) => ask()(path, everything)))
  const olderOpen = await Promise.all([User.NOW_CLASS, User.ALL_CLASS].map((path) => ask()(path, everything)))
  const { model: today } = await ask()(NewCourse.SCHEDULE_LIVE_TODAY, {})
  const { model: booked } = await ask()(NewCourse.MY_APPOINT_OPEN_LIVE, {})
  return {
    inCourse: new Map(rows.map((row) => [row.id, `${row.zhiboStatus} ${row.builderTitle}`])),
    inList: new Map(open.flatMap(({ model }) => model!.datas).map((row) => [row.planId, row.liveStatus])),
    inOlderList: new Map(olderOpen.flatMap(({ model }) => model!.datas).map((row) => [row.planId, row.currentStatus])),
    ofToday: new Map(today!.map((row) => [row.chapterId, row.liveState])),
    booked: new Map(booked!.map((row) => [row.courseItemId, row.startTime])),
  }
}

/** A class that is held again soon stands in its course with its latest date. */
function standsInCourse({ courseId, name, day }: LivePlan) {
  const days = livePlans(world).flatMap((plan) => (plan.courseId === courseId && plan.name === name ? plan.day : []))
  return day === (days.findLast((each) => each <= world.today) ?? days[0])
}

test('a class that was booked comes, is live and leaves its replay on its own date, in every course and list', async () => {
  const taught = new Set(livePlans(world).map(({ courseId }) => courseId))
  const opening = products(world).filter(({ courseIds }) => courseIds.some((id) => taught.has(id)))
  for (const sku of opening) grantRight(world, me(), sku, 'order')
  const openCourses = new Set(opening.flatMap((sku) => (sku.skuType === 'ZhiboOpen' ? sku.courseIds : [])))
  const planned = livePlans(world).filter((plan) => statusOf(world, plan) === 'Expect' && plan.day < '2027-01-10')
  expect(planned.length).toBeGreaterThan(30)

  for (let day = 27; day < 27 + 15; day++) {
    const isRestarted = day % 3 === 0
    for (const hour of isRestarted ? [9, 20] : [20]) {
      vi.setSystemTime(new Date(2026, 11, day, hour, 40))
      if (hour === 9) restart()
      const seen = await shown(taught)
      for (const plan of planned) {
        const { id, courseId } = plan
        const isOpen = openCourses.has(courseId)
        const now = world.now.slice(0, 16)
        const [from, to] = [`${plan.day} ${plan.from}`, `${plan.day} ${plan.to}`]
        const state = now < from ? 'Expect' : now <= to ? 'Living' : 'Completed'
        expect({
          plan,
          course: seen.inCourse.get(id),
          list: seen.inList.get(id),
          olderList: seen.inOlderList.get(id),
          ofToday: seen.ofToday.get(id),
          booked: seen.booked.get(id),
        }).toEqual({
          plan,
          course: standsInCourse(plan) ? `${state} ${scheduleText(plan)}` : undefined,
          list: isOpen ? listed[state] : undefined,
          olderList: isOpen ? state : undefined,
          ofToday: plan.day === world.today ? state : undefined,
          booked: isOpen && state !== 'Completed' ? `${from}:00` : undefined,
        })
      }
    }
  }

  for (const { id } of planned) {
    const { model } = await ask()(NewCourse.ZHIBOPLAN_LOADPLAYERINFO, {
      chapterId: id,
      version: 'Y',
      clickVersion: 'Y',
    })
    expect(model!.videoIds || model!.playbackId || model!.luboList).toBeTruthy()
  }
})

test('a course that is held again and again lists each class once, and keeps what one has done of it', () => {
  const [main, classes] = [7001, 16]
  const count = () => leavesOf(catalogOf(world, me(), main)).length
  const progress = () => courseProgress(world, me(), main, chapterTypes.live)
  grantRight(world, me(), productOf(world, 5200)!, 'order')
  expect(count()).toBe(classes)

  vi.setSystemTime(new Date(2026, 11, 28, 20, 10))
  const onAir = livePlans(world).filter((plan) => plan.courseId === main && statusOf(world, plan) === 'Living')
  for (const { id } of onAir) beginViewing(world, me(), chapterOf(world, id)!)
  const { finished } = progress()
  expect(finished).toBe(onAir.length)

  vi.setSystemTime(new Date(2027, 2, 29, 9))
  expect(count()).toBe(classes)
  expect(progress()).toMatchObject({ count: classes, finished })
  const days = leavesOf(catalogOf(world, me(), main)).map(({ builderTitle }) => builderTitle.slice(0, 10))
  expect(days.filter((day) => day < '2027-03-07')).toEqual(onAir.map(({ day }) => day))
  const tasks = classesOf(world, me(), '1:103:163:')[0]!.tasks.filter(({ chapter }) => chapter.courseId === main)
  expect(new Set(tasks.map(({ chapter }) => chapter.title)).size).toBe(tasks.length)
  const isAhead = ({ day }: { day: string }) => day > world.today
  const coming = livePlans(world).filter(
    (plan) => plan.courseId === main && isAhead(plan) && plan.day < world.date(AHEAD),
  )
  expect(coming.length).toBeGreaterThan(0)
  expect(tasks.filter(isAhead).map(({ chapter }) => chapter.id)).toEqual(coming.map(({ id }) => id))
})

test('who has seen a part of a class can go in when it is held again, and keeps that part', () => {
  const sku = productOf(world, 5232)!
  const courseId = sku.courseIds.at(-1)!
  grantRight(world, me(), sku, 'order')
  const row = () => {
    const { zhiboStatus, builderTitle, studyDuration } = leavesOf(catalogOf(world, me(), courseId))[0]!
    return [zhiboStatus, builderTitle.slice(0, 10), studyDuration]
  }
  const [first] = chaptersOf(world, courseId)
  const viewing = beginViewing(world, me(), first!, videosOf(world, first!.id)[0])
  vi.advanceTimersByTime(20_000)
  const record = watchRecords(world, me()).byId(viewing.recordId)!
  addSpan(world, record, { endedAt: world.ms, seconds: 20, point: 20, viewing: viewing.recordDetailId }, [20])
  expect(row()).toEqual(['Completed', '2026-12-23', 20])

  for (const [hour, status] of [
    [10, 'Expect'],
    [19, 'Living'],
  ] as const) {
    vi.setSystemTime(new Date(2027, 0, 7, hour))
    expect(row()).toEqual([status, '2027-01-07', 20])
  }
  vi.setSystemTime(new Date(2027, 0, 7, 20))
  expect(row()).toEqual(['Completed', '2026-12-23', 20])
  const missed = classesOf(world, me(), sku.classifyId)[0]!.tasks.find(({ chapter }) => chapter.title === first!.title)!
  expect(missed.day).toBe('2027-01-07')
  expect(taskOf(world, me(), missed).resourceResponseList).toMatchObject([{ chapterId: first!.id, watchedTime: 20 }])
})

/** Begun on a day, a lesson stands in for the last class before it; the plan begins only after the first one. */
test.each([
  ['2026-12-27', '2026-12-21', '2027-01-11'],
  ['2027-01-20', '2027-01-11', '2027-01-11'],
])('a lesson watched on %s finishes no class that is still to come', (day, inCourse, inPlan) => {
  grantRight(world, me(), productOf(world, 5200)!, 'order')
  vi.setSystemTime(new Date(`${day}T09:30`))
  const lesson = chapterOf(world, 700203)!
  const viewing = beginViewing(world, me(), lesson, videosOf(world, lesson.id)[0])
  vi.advanceTimersByTime(80_000)
  const record = watchRecords(world, me()).byId(viewing.recordId)!
  addSpan(world, record, { endedAt: world.ms, seconds: 80, point: 80, viewing: viewing.recordDetailId }, [])

  const name = '项目章程与干系人识别'
  const row = leavesOf(catalogOf(world, me(), 7001)).find(({ chapterTitle }) => chapterTitle === name)!
  expect([row.isFinish, row.builderTitle.slice(0, 10)]).toEqual(['Y', inCourse])
  const task = () => classesOf(world, me(), '1:103:163:')[0]!.tasks.find(({ chapter }) => chapter.title === name)!
  expect([task().day, isDone(world, me(), task())]).toEqual([inPlan, day > inPlan])
  vi.setSystemTime(new Date(2027, 1, 10))
  expect([task().day, isDone(world, me(), task())]).toEqual([inPlan, true])
})

test('a replay finishes its class in the plan once that date is over, and stays on the day on which it is held again', () => {
  grantRight(world, me(), productOf(world, 5200)!, 'order')
  const name = '开班典礼与学习方法'
  const task = () => {
    const found = classesOf(world, me(), '1:103:163:')[0]!.tasks.find(({ chapter }) => chapter.title === name)!
    return [found.day, isDone(world, me(), found)]
  }
  const replay = () => leavesOf(replayCatalogOf(world, me(), 7001)).find(({ chapterTitle }) => chapterTitle === name)

  vi.setSystemTime(new Date(2027, 0, 9, 10))
  const { id } = replay()!
  vi.setSystemTime(new Date(2027, 0, 10, 10))
  expect(replay()?.id).toBe(id)

  const [video] = videosOf(world, id)
  const viewing = beginViewing(world, me(), chapterOf(world, id)!, video)
  vi.advanceTimersByTime(video!.seconds * 1000)
  const span = { endedAt: world.ms, seconds: video!.seconds, point: video!.seconds, viewing: viewing.recordDetailId }
  addSpan(world, watchRecords(world, me()).byId(viewing.recordId)!, span, [])
  expect(task()).toEqual(['2027-01-10', false])
  for (const day of [11, 30, 60]) {
    vi.setSystemTime(new Date(2027, 0, day))
    expect(task()).toEqual(['2027-01-10', true])
  }
})

test('who looks whether to buy a course reads when its classes are held next, who has it also finds their replays', () => {
  const main = 7001
  const days = () => leavesOf(catalogOf(world, me(), main)).map(({ builderTitle }) => builderTitle.slice(0, 10))
  for (const date of [27, 33, 37, 47, 52]) {
    vi.setSystemTime(new Date(2026, 11, date, 22))
    expect(days()).toHaveLength(16)
    expect(days()).toEqual(days().toSorted())
    expect(days().every((day) => day >= world.today)).toBe(true)
  }
  vi.setSystemTime(new Date(2027, 0, 6, 10))
  grantRight(world, me(), productOf(world, 5200)!, 'order')
  expect(days().every((day) => day < world.today)).toBe(true)
})

test('a class that was attended is neither announced nor planned when it is held again, but one that was missed', async () => {
  const courseId = 7032
  const sku = products(world).find(({ courseIds }) => courseIds.includes(courseId))!
  grantRight(world, me(), sku, 'order')
  const attended = nextClassOf(world, courseId)!
  vi.setSystemTime(new Date(`${attended.day}T${attended.from}`))
  admit(world, me(), attended)
  vi.setSystemTime(new Date(`${attended.day}T${attended.to}`).getTime() + 4 * 86_400_000)
  const again = nextClassOf(world, courseId)!
  expect(again.name).toBe(attended.name)

  const missed = livePlans(world).find(
    (plan) => plan.courseId === courseId && plan.name !== attended.name && statusOf(world, plan) === 'Expect',
  )!
  const onHome = nextClass(world, me(), sku.classifyId)!
  expect(missed.name).toContain(onHome.title)

  const { classifyId } = sku
  const days = { startDate: attended.day, endDate: missed.day }
  const { model: marked } = await ask()(api.Course.ZHIBO_ZHIBOPLAN, { classifyId, ...days })
  expect([attended, again, missed].map(({ day }) => marked!.includes(day))).toEqual([true, false, true])
  const plannedOn = async ({ day: startDate }: LivePlan) =>
    (await ask()(NewCourse.TODAY_ZHIBO_PLAN, { startDate, classifyId })).model!.map(({ id }) => id)
  expect([await plannedOn(attended), await plannedOn(again)]).toEqual([[attended.id], []])
  vi.setSystemTime(new Date(`${again.day}T08:00`))
  const { model: today } = await ask()(NewCourse.SCHEDULE_LIVE_TODAY, {})
  expect(today!.map(({ chapterId }) => chapterId)).not.toContain(again.id)
})

test('a live class that has run out promises its former students no class, but whoever may buy it again', () => {
  const sprint = productOf(world, 5202)!
  const [courseId] = sprint.courseIds
  const dates = (catalog: typeof catalogOf) => leavesOf(catalog(world, me(), courseId!)).map((row) => row.builderTitle)
  const until = grantRight(world, me(), sprint, 'order').until
  vi.setSystemTime(new Date(2027, 3, 6, 9, 30))
  expect(dates(catalogOf)).toHaveLength(6)
  expect(dates(catalogOf).every((date) => date < until)).toBe(true)
  expect(dates(offeredCatalogOf).every((date) => date > world.today)).toBe(true)
})

test('a class that is held every week stands in the plan on its day, and on the next one once it was missed', () => {
  const banker = learners(world).byId(cast.banker.id)!
  const planned = () =>
    classesOf(world, banker).flatMap(({ tasks }) =>
      tasks.flatMap(({ chapter, day }) => (chapter.title === '银行从业 全天自习室' ? day : [])),
    )
  vi.setSystemTime(new Date(2027, 0, 10, 23, 59, 59))
  expect(planned()).toEqual(['2027-01-10'])
  vi.setSystemTime(new Date(2027, 0, 11, 10))
  expect(planned()).toEqual(['2027-01-17'])
})

test('who books an open class hears of it ten minutes before it begins', async () => {
  const booked = openClassesOf(world).find(({ name }) => name === '上班族的九十天备考计划')!
  await ask()(api.Course.OPENLIVE_APPOINT_ADD, { skuId: String(booked.id) })
  const heard = () =>
    inboxOf(world, me(), 'Study').flatMap(({ title, content }) => (title === '公开课即将开始' ? content : []))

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
  expect(new Set(pages.values()).size).toBe(2)
  expect(booked!.filter(({ skuId, skuType }) => pages.has(skuId) && pages.get(skuId) !== skuType)).toEqual([])
})

test('every live class that is for sale has a date to come, whenever somebody looks', () => {
  const isSold = ({ state, skuType }: Sku) => state === 'onSale' && skuType === 'Zhibo'
  const missing = Array.from({ length: 22 }, (_, day) => {
    vi.setSystemTime(new Date(2026, 11, 27 + day, 9, 30))
    return products(world)
      .filter(isSold)
      .flatMap(({ name, courseIds }) =>
        courseIds.some((id) => nextClassOf(world, id)) ? [] : `${world.today} ${name}`,
      )
  })
  expect(missing.flat()).toEqual([])
})

test('a live class stands on the older page of its course, where the plan of its day leads', async () => {
  const missing: string[] = []
  for (let day = 0; day < 7; day++) {
    for (const { id, courseId, name } of livePlans(world).filter((plan) => plan.day === world.today)) {
      const { model } = await ask()(api.Course.ZHIBO_CATALOG, { courseId })
      if (!flatten(model!.courseItemList).some((row) => row.id === id)) missing.push(name)
    }
    world.clockShift += 86_400_000
  }
  expect(missing).toEqual([])
})

test('of the classes of a day, one that is over comes last', () => {
  const student = learners(world).byId(1001)!
  expect(livesOn(world, student, world.today)).not.toEqual([])
  vi.setSystemTime(new Date(2026, 11, 29, 20, 30))
  const classes = livesOn(world, student, world.today)
  const states = classes.map((plan) => `${plan.from} ${statusOf(world, plan)}`)
  expect(states).toEqual(['20:00 Living', '12:30 Completed', '18:30 Completed'])
})
