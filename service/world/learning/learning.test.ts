/*
 * Runs the calls for courses, plans, homework, reports and reminders against a simulated world and
 * checks that they agree on what a learner has, has done and may still do. The tests share the
 * variable `world`, which is replaced before each test. A test first grants rights or moves
 * `world.clockShift`, then asks through a caller bound to one learner. The order matters, since
 * classes, days and bookings are worked out from the rights held and the world's clock at the
 * moment of asking.
 */
import { beforeEach, expect, test } from 'vitest'
import { api, apiExtra } from '@/config/api'
import { appointStates, chapterTypes, taskTypes } from '@/config/kinds'
import course from '../../calls/courses/course'
import learning from '../../calls/learning/learning'
import schedule from '../../calls/learning/schedule'
import reminders from '../../calls/people/reminders'
import weeklyReports from '../../calls/reports/weeklyReports'
import { caller } from '../../server/testCalls'
import { begin, end, keepAnswer } from '../bank/attempts/attempt'
import { deleteAttempts } from '../bank/attempts/deleting'
import { paperLogs } from '../bank/attempts/paperLogs'
import { paperOf } from '../bank/papers/papers'
import { sit } from '../contests/contestEntries'
import { contestsOf } from '../contests/contests'
import { grantRight } from '../courses/rights'
import { watchLesson } from '../courses/testWatching'
import { examDay } from '../exams/examTerms'
import { cast, learners } from '../people/people'
import { productOf, products } from '../shop/products'
import { STAFF_DELAY } from '../staff'
import { DAY, dayAfter, daysBetween, msOf } from '../time'
import { World } from '../world'
import { classesOf, hasClass } from './studyClasses'
import { makeAgreement } from './tutoring'

const subjectPath = '1:103:163:'
/**
 * A test spreads its own field over these. In tasks.ts, `passes` applies a check when its field is
 * set, so one field can be examined at a time.
 */
const noFilter = { subjectPath, classId: 301, statusType: '', type: '', isRequired: '', stageType: '' }
/**
 * Class 302 is the coached plan in studyClasses.ts, and 9001 is the id by which the tests below
 * find the tutor's lesson among a plan's tasks.
 */
const tutoring = { classId: 302, userScheduleId: 9001 }

let world: World
// A new world drops the grants, records and clock shift of the test before. `void` discards the
// assigned value, because Vitest would take a function returned from this hook for a cleanup.
beforeEach(() => void (world = new World('test')))

const as = (id: number) => caller(world, learners(world).byId(id)!, course, learning, schedule, weeklyReports)

/**
 * Flattening the days counts a task once for each day on which it stands. That equals the number
 * of tasks here because class 301 is not coached: a booked tutor's lesson can stand on two days.
 */
async function tasks(filter: object) {
  const { model } = await as(1001)(api.NewCourse.SCHEDULE_ALL, { ...noFilter, ...filter })
  return model!.dateScheduleList!.flatMap(({ detailResponseList }) => detailResponseList)
}

test('who was invited to an adviser is invited again only when a class brings a teacher', async () => {
  const call = caller(world, learners(world).byId(1002)!, reminders)
  const invites = async (path = subjectPath) =>
    (await call(api.NewCourse.ADD_WX_TASK, { subjectPath: path })).model!.type
  expect(await invites()).toBe('Y')
  world.clockShift = STAFF_DELAY
  expect(await invites()).toBe('N')

  const exam = { classifyId: subjectPath, classifyName: '', classTypeName: '', realPriceY: '' }
  // The right has to be there as well as the agreement: a place without `addedAt` is left out of
  // the needed ones while the learner's level for that exam is 'L0'.
  grantRight(world, { id: 1002 }, productOf(world, 5200)!, 'order')
  makeAgreement(world, { ...exam, learnerId: 1002, ordId: 1 })
  // `makeAgreement` found no place with this exam's path, since the adviser's has an empty one,
  // and added a place still to be joined. `hasAddedTeacher` looks at the exam's own places first,
  // so the adviser no longer counts for this path.
  expect(await invites()).toBe('Y')
  // This exam has no place of its own, so the adviser added earlier will do.
  expect(await invites('1:103:165:')).toBe('N')
})

test('a watched lesson and an opened material count alike in tasks, report, course and recent study', async () => {
  const call = as(1001)
  // Learner 1001 has finished tasks from the start, so what this test adds is measured against
  // their number.
  const before = (await tasks({ statusType: 'D' })).length
  watchLesson(world, learners(world).byId(1001)!, 700210, 130)
  await call(api.NewUser.MATERIAL_DET, { id: 6102, subjectPath })

  const [done, open] = [await tasks({ statusType: 'D' }), await tasks({ statusType: 'T' })]
  // One for the lesson and one for the material: both ways of studying have to reach the same
  // plan.
  expect(done).toHaveLength(before + 2)
  expect(done.every(({ progress }) => progress === 100)).toBe(true)
  const { model: report } = await call(api.NewExam.REPORT_CLASSTASK, { classId: 301 })
  // The filters 'D' and 'T' split the plan into finished and unfinished tasks, so together they
  // have to match both of the report's counts.
  expect(report).toMatchObject({ completedNum: done.length, pendingNum: open.length })
  expect(await tasks({ isRequired: 'Y' })).toHaveLength(report!.requiredTotalNum)

  // The course lists count lessons alone. The opened material is in `done` too and would make the
  // number too high by one.
  const lessons = done.filter(({ taskType }) => taskType === taskTypes.video).length
  const { model: cards } = await call(api.NewUser.LIST, { subjectPath })
  expect(cards![0]).toMatchObject({ courseId: 7002, finishCount: lessons, lastChapterId: 700210 })
  const { model: older } = await call(api.Course.SHIPIN_LIST, { classifyId: subjectPath, sort: 'recentStudy' })
  expect(older![0]).toMatchObject({ courseId: 7002, studyCourseNum: lessons })
  const { model: recent } = await call(api.NewCourse.NEWLYUSERCOURSE, { subjectPath })
  expect(recent![0]!.courseChapterId).toBe(700210)
})

test('the plan tells the hours of a contest', async () => {
  const round = (await tasks({})).find(({ taskName }) => taskName.startsWith('全国模考大赛'))!
  // The task itself keeps the contest's title, and the hours are in the name of its resource,
  // built in `resourceOf` from the start and end dates.
  expect(round.resourceResponseList![0]).toMatchObject({ name: '考试时间 09:00-10:40' })
})

test('a booked open class is no course, neither while the booking holds nor after it', async () => {
  const { courseIds } = productOf(world, 5303)!
  const listed = async () => (await as(1001)(api.NewUser.LIST, { subjectPath })).model!.map(({ courseId }) => courseId)
  expect(await listed()).not.toContain(courseIds[0])
  // The list is asked for again after the shift, because which courses it holds depends on the
  // rights valid at that time.
  world.clockShift += 370 * DAY
  expect(await listed()).not.toContain(courseIds[0])
})

test('a contest stays done in the course, the plan and the report of who sat it', async () => {
  // Learner 1003 gets the same course but never sits the contest. Without this comparison, a
  // contest that counted as done for everybody once it was over would pass unnoticed.
  for (const id of [1002, 1003]) grantRight(world, { id }, productOf(world, 5200)!, 'order')
  const me = learners(world).byId(1002)!
  // The round has to lie ahead. Both learners join today, and `classOf` drops tasks dated before a
  // class's first day, so a past round would be missing from their plans.
  const contest = contestsOf(world, subjectPath).find(({ isRound, start }) => isRound && start > world.ms)!
  // The shift is added to the real time, so this puts the world one minute after the start: 60,000
  // milliseconds. It is a plain assignment and replaces a shift made before.
  world.clockShift = contest.start + 60_000 - Date.now()
  for (const paper of contest.papers) end(sit(world, me, contest, paper), 'learner', world.ms)

  const shown = async (id: number) => {
    const { model: groups } = await as(id)(api.NewCourse.COURSE_CHAPTER_LIST_BYTYPE, { courseId: 7002 })
    const inCourse = groups!
      .find(({ name }) => name === '考试')!
      .list!.find(({ resourceId }) => resourceId === contest.actId)
    // No class is named here, and the report is expected to be that of the class which the granted
    // product brings.
    const { model: report } = await as(id)(api.NewExam.REPORT_CLASSTASK, { classId: 0 })
    return [inCourse?.isFinish, report!.completedNum]
  }
  // The shifts add up: the first round looks right after the contest, the second 100 days later.
  for (const days of [0, 100]) {
    world.clockShift += days * DAY
    expect(await Promise.all([1002, 1003].map(shown))).toEqual([
      ['Y', 1],
      ['N', 0],
    ])
  }
})

test('a day without a task still leads to the class, from its first day on', async () => {
  // Gives pairs of a class id and its number of tasks on that day, so `[[301, 0]]` below means
  // that the class is listed although nothing is set.
  const classesAfter = async (days: number) => {
    const params = { subjectPath, Date: world.date(days) }
    const { model } = await as(1001)(api.NewCourse.SCHEDULE_LIST, params)
    return model!.map(({ classId, normalResponseList }) => [classId, normalResponseList.length])
  }
  // Sundays have their contest, and which of these days it is depends on today.
  expect(await Promise.all([8, 9, 10, 11].map(classesAfter))).toContainEqual([[301, 0]])
  // A class starts no earlier than the day on which its learner had all its courses, and sixty
  // days ago lies before that of 301.
  expect(await classesAfter(-60)).toEqual([])
})

test('the calendar marks the live classes of a course that has no study class', async () => {
  const params = { subjectPath, startTime: world.today, endTime: world.date(6) }
  const { model } = await as(cast.camper.id)(api.NewCourse.GET_TASKDATA_LIST, params)
  // The whole list is compared, so a day without a live class has to be left out instead of being
  // sent with 'N'.
  expect(model).toEqual([2, 5].map((days) => ({ date: world.date(days), isFinished: 'N', isLive: 'Y' })))
  // The camp is over after a week, though its classes are held again.
  const later = { ...params, startTime: world.date(7), endTime: world.date(21) }
  expect((await as(cast.camper.id)(api.NewCourse.GET_TASKDATA_LIST, later)).model).toEqual([])
})

test('a tutor’s time goes to one learner, a lesson is booked once, and the tutor confirms it later', async () => {
  // Learner 1002 needs the class, too. Without it the last booking below would be refused for lack
  // of a class and say nothing about the slot.
  grantRight(world, { id: 1002 }, productOf(world, 5231)!, 'order')
  // Who joins today may book from the day after tomorrow on.
  const [first, second] = (await as(1001)(apiExtra.TrainAppoint.LOAD_PLANS, tutoring)).model!.slice(3)
  const book = async (learner: number, planId: number) =>
    (await as(learner)(apiExtra.TrainAppoint.SAVE, { ...tutoring, planId })).resultCode
  // Asking again for one's own slot succeeds, another slot for the same lesson is 'BOOKED', and a
  // slot held by somebody else is 'TAKEN'.
  const answers = [
    [1001, first],
    [1001, first],
    [1001, second],
    [1002, first],
  ] as const
  // `map` starts the calls in the order of the list, and `Promise.all` keeps the answers in it.
  // The later answers depend on the first booking, so the order of the pairs can't be changed
  // freely.
  expect(await Promise.all(answers.map(([learner, slot]) => book(learner, slot!.id)))).toEqual([
    'SUCCESS',
    'SUCCESS',
    'BOOKED',
    'TAKEN',
  ])

  world.clockShift = STAFF_DELAY
  const { model } = await as(1001)(apiExtra.UserV2.COURSE_SCHEDULE, { examSubjectPath: '2:405:' })
  const days = model!.dateScheduleList!.flatMap(({ date, detailResponseList }) =>
    detailResponseList.filter(({ taskId }) => taskId === 9001).map((task) => ({ date, task })),
  )
  // The lesson stands twice in the plan: on the day on which it was to be booked, and on the day
  // of the chosen slot. `byDay` sorts the days, so the slot's own day is the second.
  expect(days.map(({ date }) => date)).toEqual([world.today, first!.startTime.slice(0, 10)])
  expect(days[1]!.task.resourceResponseList![0]).toMatchObject({
    appointState: appointStates.confirmed,
    startDate: first!.startTime,
  })

  // Whoever buys the class again after its end has its lessons anew.
  world.clockShift = 400 * DAY
  grantRight(world, { id: 1001 }, productOf(world, 5231)!, 'order')
  const renewed = { ...tutoring, classId: 0 }
  const [anew] = (await as(1001)(apiExtra.TrainAppoint.LOAD_PLANS, renewed)).model!
  // If the booking from the earlier term still counted, the answer would be 'BOOKED'.
  expect((await as(1001)(apiExtra.TrainAppoint.SAVE, { ...renewed, planId: anew!.id })).resultCode).toBe('SUCCESS')
})

test('a day has its own homework, though an earlier lesson was booked for it', async () => {
  const ask = as(1001)
  world.clockShift = DAY
  // The last slot puts the lesson on a later day of the plan, which may have homework of its own.
  const planId = (await ask(apiExtra.TrainAppoint.LOAD_PLANS, tutoring)).model!.at(-1)!.id
  await ask(apiExtra.TrainAppoint.SAVE, { ...tutoring, planId })

  const { model } = await ask(apiExtra.UserV2.COURSE_SCHEDULE, { examSubjectPath: '2:405:' })
  const day = model!.dateScheduleList!.findLast(({ isHomework }) => isHomework)!
  expect(day.detailResponseList.map(({ taskId }) => taskId)).toContain(9001)
  // The first task decides whose homework is shown. `byDay` moves a lesson that is merely booked
  // for the day to the end, so this is a task planned for the day and not 9001.
  const userScheduleId = day.detailResponseList[0]!.userScheduleId!
  const homework = await ask(apiExtra.Homework.LIST, { ...tutoring, userScheduleId })
  expect(homework.model!.map(({ name }) => name)).toEqual(['英译汉'])
})

test('a paper that was homework stays done when its record is deleted', async () => {
  const [ask, me] = [as(1001), learners(world).byId(1001)!]
  const homework = async () =>
    (await ask(apiExtra.Homework.LIST, tutoring)).model!.find(({ name }) => name === '随堂测验')!
  // The paper's id becomes `dataId` and is kept out of `paper`, because the record of the attempt
  // gets an id of its own when it is added.
  const { id: dataId, ...paper } = paperOf(world, (await homework()).resourceId)!
  const item = { ...paper, learnerId: me.id, subjectPath: '2:405:', dataId, testModel: 'Exercise' } as const
  const log = paperLogs(world).add(begin(item, world.ms))
  keepAnswer(log, { stId: paper.groups[0]!.stIds[0]!, answer: 'A' }, world.ms)
  end(log, 'learner', world.ms)
  expect(await homework()).toMatchObject({ isFinished: 'Y', paperLogId: log.id })

  deleteAttempts(world, me, [String(log.id)])
  // That the homework is finished must not be read from the attempt alone. The link to the deleted
  // record goes, and the result stays.
  expect(await homework()).toMatchObject({ isFinished: 'Y', paperLogId: undefined })
})

test('gives nothing of a class or a course to who hasn’t got it', async () => {
  const call = as(1002)
  // The elements are awaited one after another. Learner 1002 starts without the class or the
  // course, so no right is granted here.
  const answers = [
    await call(api.NewCourse.SCHEDULE_ALL, noFilter),
    await call(apiExtra.Homework.SAVE, { ...tutoring, userHomeworkId: 1, content: 'Hello' }),
    await call(api.NewUser.SET_TOP, { courseId: 7002 }),
    await call(api.NewCourse.USERSTUDY_SINGLEDOWN, { studyId: 1 }),
  ]
  expect(answers.map(({ resultCode }) => resultCode)).toEqual(['NO_CLASS', 'NO_CLASS', 'NO_RIGHT', 'NOT_FOUND'])
})

test('each file that a learner was given opens as itself', async () => {
  const call = as(1001)
  const { model } = await call(api.NewCourse.USERSTUDY_LIST, { classifyId: subjectPath, resType: 'Sku', yunying: 'Y' })
  const files = model!.find(({ name }) => name === '活动领取资料')!.children!
  const opened = await Promise.all(files.map(({ id }) => call(api.NewCourse.USERSTUDY_SINGLEDOWN, { studyId: id })))
  // The names in the addresses are encoded, so they are decoded first. The pattern then cuts all
  // up to the last slash and a final ".pdf": "plans/A.pdf" becomes "A". Another ending would stay
  // and make the comparison fail.
  const namesOf = opened.map(({ model: file }) => decodeURI(file!.data).replace(/^.*\/|\.pdf$/g, ''))
  // Two empty lists would be equal, so the number of files is checked as well.
  expect(files.length).toBeGreaterThan(2)
  expect(namesOf).toEqual(files.map(({ title }) => title))
})

test('a material that was opened among the handouts of its course is done in the plan, too', async () => {
  const call = as(1001)
  const { model } = await call(api.NewCourse.USERSTUDY_LIST, { classifyId: subjectPath, resType: 'Video' })
  const title = '十大知识领域思维导图'
  const file = model!.flatMap(({ children }) => children!).find((each) => each.title === title)!
  await call(api.NewCourse.USERSTUDY_SINGLEDOWN, { studyId: file.id })
  // The handout's title can be looked for among the tasks because `taskOf` takes `taskName` from
  // the chapter's title.
  expect((await tasks({ statusType: 'D' })).map(({ taskName }) => taskName)).toContain(title)
})

test('a plan keeps its days, and that of who joins weeks later begins on the same day', async () => {
  const planOf = async (id: number) =>
    (await as(id)(api.NewCourse.SCHEDULE_ALL, { ...noFilter, classId: 0 })).model!.dateScheduleList!.map(
      ({ date }) => date,
    )
  const before = await planOf(1001)
  world.clockShift = 3 * DAY
  // Just the earlier stretch is compared, so the plan may grow at its end while the days already
  // given must not move.
  expect((await planOf(1001)).slice(0, before.length)).toEqual(before)

  world.clockShift = 30 * DAY
  const buy = () => grantRight(world, { id: 1002 }, productOf(world, 5200)!, 'order')
  const { until } = buy()
  // `classesOf` takes the later of the joining day and the class's usual start. Thirty days on,
  // that is the joining day, and the first lesson or paper falls on it, as 0 steps times the pace
  // is 0.
  expect((await planOf(1002))[0]).toBe(world.today)

  // Whoever buys it again after it has run out begins again, too.
  world.clockShift += msOf(until) + DAY / 2 - world.ms
  buy()
  // Kept as a value, because `world.today` moves on with the next shift and the plan must not.
  const joined = world.today
  expect((await planOf(1002))[0]).toBe(joined)

  // Another product with the same courses leaves them where they are.
  world.clockShift += 5 * DAY
  grantRight(world, { id: 1002 }, productOf(world, 5214)!, 'order')
  expect((await planOf(1002))[0]).toBe(joined)
})

test('who joins a class late has done its lessons and papers before the exam, and who joins in time keeps the usual days', () => {
  const sku = products(world).find(({ name }) => name.includes('四级') && name.includes('直播督学班'))!
  // Lets somebody join so many days before the exam, and gives the days left between the last task
  // that isn't a live class and the exam.
  const lastHomework = (daysBefore: number) => {
    const exam = examDay(sku.classifyId, world.date(daysBefore))
    world.clockShift += msOf(`${dayAfter(exam, -daysBefore)} 12:00`) - world.ms
    // An id for each case (5012, 5025 and 5060) keeps the rights of one buyer from moving the
    // joining day of another.
    const buyer = { ...learners(world).byId(1002)!, id: 5000 + daysBefore }
    grantRight(world, buyer, sku, 'order')
    // Live classes have dates of their own, which the learner's pace doesn't change.
    const tasks = classesOf(world, buyer)[0]!.tasks.filter(({ chapter }) => chapter.type !== chapterTypes.live)
    return daysBetween(tasks.at(-1)!.day, exam)
  }
  // With 21 lessons and papers, for example, there are 20 steps. 12 days before, the pace is 11 /
  // 20 = 0.55, which ends on day 11; 25 days before, it is 24 / 20 = 1.2, which ends on day 24. 60
  // days before, 59 / 20 is cut to 1.5, so the last is on day 30, 30 days early.
  expect([12, 25, 60].map(lastHomework)).toEqual([1, 1, 30])
})

test('whoever gets a class has all that was bought in a plan', () => {
  const taught = products(world).filter(({ courseIds }) => hasClass(world, courseIds))
  // The loop would prove nothing if `hasClass` let no product through.
  expect(taught.length).toBeGreaterThan(10)
  for (const sku of taught) {
    // One buyer for each product: with shared rights, courses of one product could fill a gap in
    // another.
    const buyer = { ...learners(world).byId(1002)!, id: sku.id }
    grantRight(world, buyer, sku, 'order')
    const planned = classesOf(world, buyer).flatMap(({ courseIds }) => courseIds)
    // Sets ignore the order and a course that is in two classes. The name stands on both sides so
    // that a failure tells which product it was.
    expect([sku.name, new Set(planned)]).toEqual([sku.name, new Set(sku.courseIds)])
  }
})

test('nothing is planned for a day on which the course has ended', async () => {
  const { until } = grantRight(world, { id: 1002 }, productOf(world, 5200)!, 'order')
  world.clockShift = msOf(until) - 1.5 * DAY - world.ms // at noon
  const { model } = await as(1002)(api.NewCourse.SCHEDULE_ALL, { ...noFilter, classId: 0 })
  // Dates written as year, month and day sort as text in the order of time, so they can be
  // compared as strings.
  expect(model!.dateScheduleList!.filter(({ date }) => date > until.slice(0, 10))).toEqual([])
})

test('a class that has ended sets nothing more, and its plan and report can still be read', async () => {
  const call = as(1001)
  // Read before the clock moves, so that the last day is known to the shift below.
  const { subjectPath: path, id: classId, lastDay } = classesOf(world, learners(world).byId(1001)!, subjectPath)[0]!
  const shownOn = async (Date: string) =>
    (await call(api.NewCourse.SCHEDULE_LIST, { subjectPath: path, Date })).model!.map((each) => each.classId)
  world.clockShift = msOf(lastDay) + 1.5 * DAY - world.ms
  // Both days are asked for after the end: the last day still leads to the class, the present one
  // no longer does.
  expect([await shownOn(lastDay), await shownOn(world.today)]).toEqual([[classId], []])
  const { model } = await call(api.NewExam.REPORT_CLASSTASK, { classId })
  expect(model!.completedNum).toBeGreaterThan(0)

  // Its homework can be read as well, but no tutor is booked any more.
  world.clockShift = 360 * DAY
  expect((await call(apiExtra.Homework.LIST, tutoring)).model).toHaveLength(2)
  expect((await call(apiExtra.TrainAppoint.LOAD_PLANS, tutoring)).resultCode).toBe('EXPIRED')
})

test('the plan asks for the class teacher to be added only while the class lasts', async () => {
  const { subjectPath: path, firstDay, lastDay } = classesOf(world, learners(world).byId(1004)!)[0]!
  const invitations = async () =>
    (await as(1004)(api.NewCourse.SCHEDULE_LIST, { subjectPath: path, Date: firstDay })).model![0]!.qwResponseList
  expect(await invitations()).toHaveLength(1)
  world.clockShift = msOf(lastDay) + 1.5 * DAY - world.ms
  // The same first day is asked for as before, so the difference comes from the clock and not from
  // the day that is shown.
  expect(await invitations()).toEqual([])
})
