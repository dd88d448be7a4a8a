// @vitest-environment node
import { expect, test } from 'vitest'
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import live from '../../calls/courses/live'
import studyReport from '../../calls/reports/studyReport'
import calls from '../../calls/reports/weeklyReports'
import { caller } from '../../server/testCalls'
import liveRooms from '../../web/live'
import { paperLogs } from '../bank/attempts/paperLogs'
import { shitisIn } from '../bank/attempts/shiti'
import { livePlanOf, ownCourses } from '../courses/courses'
import { admit, countStay } from '../courses/liveRooms'
import { grantRight } from '../courses/rights'
import { earlier, watchLesson } from '../courses/testWatching'
import { lessonsOf } from '../courses/watching'
import { subjects } from '../exams/subjects'
import { learners, type Learner } from '../people/people'
import { productOf } from '../shop/products'
import { DAY } from '../time'
import { World } from '../world'
import { shortDay } from './weeklyFigures'

/**
 * Learner 1001 belongs to this class and learner 1002 doesn't.
 */
const ofClass = { classId: 301 }

/** What next week's report tells of a live class that was attended today. */
async function minutesLive(world: World, learner: Learner, subjectPath: string) {
  // Has to be read before the clock moves, because world.today moves with it.
  const today = shortDay(world.today)
  // Seven days on, today lies in the week before, whatever weekday it is. The world stays shifted
  // afterwards, so this comes last in a test.
  world.clockShift += 7 * DAY
  const { model } = await caller(world, learner, calls)(api.NewExam.REPORT_WEEKPLAY, { subjectPath })
  return model!.liveViewTimeData.find(({ date }) => date === today)!.zhiboDuration
}

// Five reports work out their figures by separate calls, and one watched lesson has to reach all
// of them.
test('a lesson that was watched last week counts in the tasks, the week and the total', async () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const ask = caller(world, me, calls)
  const figures = async () => [
    (await ask(api.NewExam.REPORT_CLASSTASK, ofClass)).model!.completedNum,
    (await ask(api.NewExam.REPORT_WEEK, ofClass)).model!.videoTime,
    (await ask(api.NewExam.REPORT_WEEKPLAYCLASS, ofClass)).model!.videoDuration,
    (await ask(api.NewExam.REPORT_WEEKPLAY, { subjectPath: '1:103:163:' })).model!.videoDuration,
    (await ask(api.NewExam.REPORT_TOTAL, ofClass)).model!.videoStudyTime,
  ]
  // The world starts with figures of its own, so only the growth is compared.
  const before = await figures()

  // The distance is given in seconds while DAY is in milliseconds, hence the division. A week back
  // falls in the week that the reports cover.
  earlier(world, (7 * DAY) / 1000, () => watchLesson(world, me, 700210, 180))

  // One more task is done, and 180 seconds add 3 minutes to each of the other figures.
  expect((await figures()).map((figure, at) => figure - before[at]!)).toEqual([1, 3, 3, 3, 3])
})

test('each visit to a live class counts once, at its greatest length', async () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const plan = livePlanOf(world, 700108)!
  const stay = (visit: string, seconds: number) => countStay(world, me, plan, visit, seconds)
  // Admission lies 240 seconds back, which is just the length of both visits together, 180 and 60.
  earlier(world, 240, () => admit(world, me, plan))

  // Each report tells the whole length of the visit so far. The 120 arrives after the 180 and must
  // not lower it.
  for (const seconds of [1, 60, 180, 120]) stay('morning', seconds)
  stay('evening', 60)

  // The visits make 180 + 60 = 240 seconds, so 4 minutes. Adding up all five reports would give
  // 421 seconds and thus 8 minutes.
  expect(await minutesLive(world, me, '1:103:163:')).toBe(4)
})

// Both kinds of room run through the same steps; they differ in what a room shows to prove itself
// and in the exam under which the minutes appear.
test.each([
  ['Polyv', 5305, '730501', '1:103:163:'],
  ['Gensee', 5315, '731501', '1:103:165:'],
])(
  'a room of %s tells how long the viewer stays who was let in, and of nobody else',
  async (_, skuId, room, subjectPath) => {
    const world = new World('test')
    const [me, other] = [1001, 1002].map((id) => learners(world).byId(id)!)
    const ask = caller(world, me!, live, liveRooms)
    // Only the first learner gets the right to the course and is admitted; the other one stays
    // outside for the refusal below.
    grantRight(world, me!, productOf(world, skuId)!, 'order')
    earlier(world, 240, () => admit(world, me!, livePlanOf(world, room)!))
    const { model: entry } = await ask(api.NewCourse.ZHIBO_LIVEPLAYER, {
      courseId: 0,
      courseItemId: room,
      chapterId: room,
    })
    const { model: account } = await ask(api.Course.BLV_PLATFORM_SIGN_INFO, {})
    // Drops the 4th, 12th and 24th characters of the decoded text and keeps all others in their
    // order.
    const secret = atob(account!.appSecret).replace(/^(.{3}).(.{7}).(.{11})./, '$1$2$3')
    // A Polyv room shows the account's secret, any other the token that the player call handed
    // out.
    const ticket = entry!.platform === 'Polyv' ? { secret } : { code: entry!.studentClientToken }
    // Both viewers send the same ticket, so a refusal can only come from who the viewer is.
    const stay = (viewer: number) => ask('live/stay.json', { ...ticket, room, viewer, visit: 'one', seconds: 180 })

    expect((await stay(me!.id)).resultCode).toBe('SUCCESS')
    expect((await stay(other!.id)).resultCode).toBe('NO_AUTH')

    // The 180 seconds of the admitted viewer make 3 minutes.
    expect(await minutesLive(world, me!, subjectPath)).toBe(3)
  },
)

test('a class lists the contests of its own exam', async () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const contestsOf = async () =>
    (await caller(world, me, calls)(api.NewExam.REPORT_TOTAL, ofClass)).model!.examDataResponseList
  const before = await contestsOf()
  // The id is taken off, so that the copy is added as a log of its own.
  const { id: _, ...sat } = paperLogs(world, me).find(({ isRanked }) => isRanked)!

  // The copy differs in its exam alone, which the class doesn't prepare for.
  paperLogs(world).add({ ...sat, subjectPath: '1:109:301:302:' })

  // Without this, two empty lists would also be equal and the test would prove nothing.
  expect(before).not.toEqual([])
  expect(await contestsOf()).toEqual(before)
})

test('two contests with the same paper are told apart by their days', async () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const { id: _, ...sat } = paperLogs(world, me).find(({ isRanked }) => isRanked)!
  // The copy keeps the name of the paper, so only the later day can tell the two apart.
  paperLogs(world).add({ ...sat, startedAt: sat.startedAt + 7 * DAY })
  const { model } = await caller(world, me, calls)(api.NewExam.REPORT_TOTAL, ofClass)
  const names = model!.examDataResponseList.map(({ examName }) => examName)
  // Two equal names would fall together in the set and make it smaller than the list.
  expect(new Set(names).size).toBe(names.length)
})

test('a contest counts alike in the averages, however many points it has', async () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const { model } = await caller(world, me, calls)(api.NewExam.REPORT_TOTAL, ofClass)
  const { score, totalScore, ave } = model!.examDataResponseList[0]!
  // Guards the test itself: with a paper of exactly 100 points, points and percent would be the
  // same number.
  expect(totalScore).toBeGreaterThan(100)
  // A score of 90 out of 150 would have to appear as 60. Comparing with the first contest alone is
  // sure to hold only while the list has no other.
  expect(model!.ave).toBe(Math.round((score * 100) / totalScore))
  expect(model!.subjectExamResponseList[0]!.avgScore).toBe(Math.round((ave * 100) / totalScore))
})

test('the report of a class for an exam of several subjects names the one that a contest was about', async () => {
  const world = new World('test')
  const me = learners(world).byId(1004)!
  // The contest is borrowed from learner 1001 and handed over through learnerId below, with a
  // subject of the other exam.
  const { id: _, ...sat } = paperLogs(world, { id: 1001 }).find(({ isRanked }) => isRanked)!
  paperLogs(world).add({ ...sat, learnerId: me.id, subjectPath: '1:109:301:303:' })
  const { model } = await caller(world, me, calls)(api.NewExam.REPORT_TOTAL, { classId: 303 })
  // Subjects without a contest must not appear, so the list has just this one name.
  expect(model!.subjectExamResponseList.map(({ subject }) => subject)).toEqual(['个人理财'])
})

// Asking for a class from outside is refused with a code and not answered with an empty report.
test('a class reports to its members only', async () => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1002)!, calls)
  expect((await ask(api.NewExam.REPORT_TOTAL, ofClass)).resultCode).toBe('NO_CLASS')
})

test('the study report counts the answers of an exam with classes, area by area', async () => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1004)!, studyReport)
  const { total, dataList } = (await ask(api.User.TIKUDATA, { classifyId: '1:109:301:' })).model!
  expect(total).toBeGreaterThan(0)
  // An answer that fell in no area would make this sum too small, and one that fell in two would
  // make it too large.
  expect(dataList.reduce((sum, area) => sum + area.total, 0)).toBe(total)
})

test('the study report has a subject for every answer, also to what is asked in papers only', async () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const [shiti] = shitisIn(subjects.degreeMedicine.drills)
  // An existing log serves as the pattern; its id, answers and groups are taken off because the
  // copy gets its own below.
  const { id: _, answers, groups, ...log } = paperLogs(world, me)[0]!
  const subjectPath = '2:405:511:'
  // One group with one question and one answer. The question's id has to stand both in stIds and
  // as the key of the answer.
  paperLogs(world).add({
    ...log,
    subjectPath,
    groups: [{ ...groups[0]!, stIds: [shiti!.id] }],
    answers: { [shiti!.id]: Object.values(answers)[0]! },
  })
  const { total, dataList } = (await caller(world, me, studyReport)(api.User.TIKUDATA, { classifyId: subjectPath }))
    .model!
  // The single answer must be in the total and in exactly one subject; an answer without a subject
  // would leave the list empty.
  expect([total, dataList.map((subject) => subject.total)]).toEqual([1, [1]])
})

test("the study report's days add up to its total", async () => {
  const world = new World('test')
  const me = learners(world).byId(1004)!
  const ask = async () => (await caller(world, me, studyReport)(api.User.LOGDATA, { classifyId: '1:109:301:' })).model!
  // Takes the first video lesson in the learner's own courses, so that its minutes count for this
  // exam.
  const [lesson] = ownCourses(world, me).flatMap(({ id }) => lessonsOf(world, id, chapterTypes.video))
  watchLesson(world, me, lesson!.id, 5) // after 50 seconds yesterday

  const { videoDataList, videoTotalDuration } = await ask()
  expect(videoDataList.reduce((sum, { durationMinute }) => sum + durationMinute, 0)).toBe(videoTotalDuration)
  // Yesterday's 50 seconds and today's 5 are a begun minute each, so 2. Rounding the 55 seconds
  // together would give 1.
  expect(videoTotalDuration).toBe(2)
})
