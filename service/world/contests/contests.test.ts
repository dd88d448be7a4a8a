// @vitest-environment node
import { expect, test } from 'vitest'
import { api } from '@/config/api'
import { contestPhases, paperTypes } from '@/config/kinds'
import answering from '../../calls/bank/answering'
import practice from '../../calls/bank/practice'
import calls from '../../calls/contests/contests'
import olderContests from '../../calls/contests/olderContests'
import openClasses from '../../calls/courses/openClasses'
import reports from '../../calls/reports/reports'
import weeklyReports from '../../calls/reports/weeklyReports'
import notes from '../../calls/writings/notes'
import { Reply, type Handler } from '../../protocol/answers'
import { caller } from '../../server/testCalls'
import { end as endAttempt, keepAnswer, shitisOf } from '../bank/attempts/attempt'
import { deleteAttempts } from '../bank/attempts/deleting'
import { paperLogs } from '../bank/attempts/paperLogs'
import { evaluationsOf } from '../bank/evaluations'
import { isAskedIn } from '../bank/papers/bank'
import { papersOf, type Paper } from '../bank/papers/papers'
import { shitisWith } from '../bank/papers/search'
import { nodeOf } from '../courses/catalog'
import { chaptersOf, ownLives } from '../courses/courses'
import { rights } from '../courses/rights'
import { examRecords } from '../exams/examRecords'
import { learners } from '../people/people'
import { beans } from '../shop/beans'
import { productOf } from '../shop/products'
import { STAFF_DELAY } from '../staff'
import { DAY, timeText } from '../time'
import { World } from '../world'
import { campaignPageOf } from './contestCampaign'
import { sit } from './contestEntries'
import { actIdOf } from './contestIds'
import { contestOf, contests, contestsOf, hasLecture, lectureName } from './contests'
import { signUp, takesPart } from './signUps'

/**
 * The same path serves for asking and for filtering. It must be the path of an exam with Sunday
 * rounds, because several tests look for contests with both isRound and isForStudents, and the
 * contests of single classes are never for students.
 */
const subjectPath = '1:103:163:'
const minute = 60_000
test('a contest is signed up for, taken in its time and then kept to practise', async () => {
  const world = new World('test')
  const me = learners(world).byId(1002)!
  // Calls the handler directly and returns whatever comes out as a plain value: a Reply is reduced
  // to its result code, whether returned or thrown, and any other result comes back as it is.
  // Refusals can so be compared in the same array as answers.
  const ask = async (path: string, params: object = {}) => {
    const handler = (calls as Record<string, Handler<any>>)[path]!
    const call = { world, me, learner: me, params: { subjectPath, ...params } } as never
    // Starting from a resolved promise turns a handler's synchronous throw into a rejection, so
    // that one catch covers both kinds of failure.
    const result: unknown = await Promise.resolve()
      .then(() => handler(call))
      .catch((error: unknown) => error)
    return result instanceof Reply ? result.envelope.resultCode : result
  }

  // More than a day ahead, so that the contest cannot begin before the steps that need it
  // unstarted are through.
  const { actId, title, start, end, papers } = contests(world).find(({ start }) => start > world.clock.getTime() + DAY)!
  const paper = { actId, paperId: papers[0]!.id }
  // Found by title among the learner's own records; undefined means that no record bears it, which
  // is what is expected before the sign-up.
  const standing = async () => {
    const own = (await ask(api.NewMock.MYRECORD_NEW)) as { datas: { title: string; actState: string }[] }
    return own.datas.find((each) => each.title === title)?.actState
  }
  // The shift is counted from the real clock, so each move sets an absolute time and does not add
  // to the one before.
  const moveTo = (time: number) => (world.clockShift = time - Date.now())

  // The two refusals differ: without a sign-up the start is denied with NO_AUTH, and with one but
  // too early it is NOT_START.
  expect([await standing(), await ask(api.NewMock.STARTEXAM, paper)]).toEqual([undefined, 'NO_AUTH'])
  await ask(api.NewMock.SIGNUP, { actId })
  expect([await standing(), await ask(api.NewMock.STARTEXAM, paper)]).toEqual(['not_start', 'NOT_START'])

  moveTo(start + minute)
  const attempt = await ask(api.NewMock.STARTEXAM, paper)
  // Starting again while an attempt is open must hand back the same attempt and not make a second
  // one.
  expect([await standing(), await ask(api.NewMock.STARTEXAM, paper)]).toEqual(['running', attempt])

  moveTo(end + minute)
  expect([await standing(), await ask(api.NewMock.SIGNUP, { actId })]).toEqual(['over', 'ACT_END'])
})

test('a student takes part in the contests that are held while the class lasts, and in no other one', () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const past = contestsOf(world, subjectPath).find(({ isRound, end }) => isRound && end < world.ms)!
  // All rights of the learner are moved, since a single one left with its old date could still let
  // the learner in.
  const isInFrom = (since: number) => {
    for (const right of rights(world, me)) right.since = timeText(new Date(since))
    return takesPart(world, me, past)
  }
  // What counts is whether the right began before the contest ended, not before it started: a
  // minute before the end is still in time, a minute after it is too late.
  expect([past.start - minute, past.end - minute, past.end + minute].map(isInFrom)).toEqual([true, true, false])
  const [first, second] = contests(world).filter((each) => each.examPath === subjectPath && each.start > world.ms + DAY)
  // The list is not in order of time across kinds, so the later start is worked out. The rights
  // then run out one minute before it, which leaves the earlier contest inside and the later one
  // outside.
  const last = Math.max(first!.start, second!.start)
  for (const right of rights(world, me)) right.until = timeText(new Date(last - minute))
  const own = () => [first!, second!].map((contest) => takesPart(world, me, contest))
  const expected = [first!, second!].map(({ start }) => start < last)
  expect(own()).toEqual(expected)
  // A day after the later start the rights have run out, yet the answers must stay the same:
  // taking part is judged by the time of the contest, not by today.
  world.clockShift = last + DAY - Date.now()
  expect(own()).toEqual(expected)
})

// The offsets count from the end of the contest. With -60,000 ms the attempt begins in the last
// minute; with DAY it is one day late, which is under the seven that statusWithoutAttempt allows
// for 'resit'.
test.each([
  ['while it runs', -minute, true],
  ['as a make-up', DAY, false],
])('an attempt begun %s has a place in the ranking or none', async (_, afterItsEnd, hasPlace) => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1002)!, calls)
  const { actId, end, papers } = contests(world).find(({ start }) => start > world.ms + DAY)!
  const paper = { actId, paperId: papers[0]!.id }
  await ask(api.NewMock.SIGNUP, { actId, subjectPath })

  world.clockShift = end + afterItsEnd - Date.now()
  const { model: paperLogId } = await ask(api.NewMock.STARTEXAM, { ...paper, subjectPath, paperName: '' })
  // Handed in without a single answer, so its score is 0, and that is how its row is picked out of
  // the ranking below.
  endAttempt(paperLogs(world).byId(paperLogId)!, 'learner', world.ms)
  world.clockShift += minute // until then others hand in

  const { model: own } = await ask(api.NewMock.MYRANK, paper)
  const { model: ranking } = await ask(api.NewMock.RANK, { ...paper, pageNum: 1, pageSize: 200 })
  const listed = ranking!.datas[0]!.rankList.find(({ score }) => score === 0)
  // With a place, the id of the row in the ranking equals the learner's own level. Without one,
  // own is null and no row has score 0, so both sides are undefined and the same comparison holds.
  expect([own !== null, listed?.id]).toEqual([hasPlace, own?.level])

  // Far beyond the 42 days in which a contest can be practised; the learner's record must list it
  // all the same.
  world.clockShift += 100 * DAY
  const { model: mine } = await ask(api.NewMock.MYRECORD_NEW, { subjectPath, pageNum: 1, pageSize: 50 })
  expect(mine!.datas.map(({ id }) => id)).toContain(actId)
  // The place must outlive the attempt it came from, so deleting the attempt may not change the
  // answer of MYRANK.
  deleteAttempts(world, learners(world).byId(1002)!, [String(paperLogId)])
  expect((await ask(api.NewMock.MYRANK, paper)).model).toEqual(own)
})

test('an evaluation ranks the first paper that was handed in, also when its record is gone', async () => {
  const world = new World('evaluation')
  const me = learners(world).byId(1002)!
  const ask = caller(world, me, reports)
  // An evaluation is its own only paper, so one id goes in as both actId and paperId.
  const [{ id: actId }] = evaluationsOf(world, subjectPath) as [Paper]
  const ranked = []
  // The first attempt is deleted without being handed in and so leaves the ranked place free; the
  // second takes it by being handed in; the third finds it used up, although the second one's
  // record is deleted too.
  for (const isHandedIn of [false, true, true]) {
    const asked = { actId, paperId: actId, subjectPath, paperName: '' }
    const log = paperLogs(world).byId((await ask(api.NewExam.EXAMTESTACTSTARTEXAM, asked)).model)!
    ranked.push(log.isRanked)
    if (isHandedIn) endAttempt(log, 'learner', world.ms)
    deleteAttempts(world, me, [String(log.id)])
  }
  expect(ranked).toEqual([true, true, false])
})

test('an evaluation keeps its report when it is begun again and left without an answer', async () => {
  const world = new World('evaluation')
  const ask = caller(world, learners(world).byId(1002)!, reports)
  const [{ id }] = evaluationsOf(world, subjectPath) as [Paper]
  const asked = { actId: id, paperId: id, subjectPath, paperName: '' }
  const start = async () => (await ask(api.NewExam.EXAMTESTACTSTARTEXAM, asked)).model
  const log = paperLogs(world).byId(await start())!
  // One answer is kept, so that the attempt that is handed in differs from the empty one begun
  // after it.
  keepAnswer(log, { stId: log.groups[0]!.stIds[0]!, answer: 'A' }, world.ms)
  endAttempt(log, 'learner', world.ms)

  const again = await start()
  // The report still names the attempt that was handed in, not the newer open one, and a further
  // start goes on with that open one.
  expect((await ask(api.NewExam.EXAMTESTDETAIL, { id, subjectPath })).model!.paperLogId).toBe(log.id)
  expect(await start()).toBe(again)
})

test.each(examRecords)('$name advertises contests of its own, sat with its own papers', async (exam) => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1002)!, calls)
  const pageId = campaignPageOf(exam).split('=')[1]!
  const { relatedActs } = (await ask(api.NewExam.MOCK_ACT_LIST, { pageId })).model!
  // Contests that are over are passed by, since signing up for one is refused.
  const { relateActId: actId, subjectPath } = relatedActs!.find(({ actStatus }) => actStatus !== contestPhases.over)!
  expect(subjectPath).toBe(exam.path)

  await ask(api.NewMock.SIGNUP, { actId, subjectPath })
  // The advertisement gives only an id, so the contest is looked up for its start and its papers.
  // One minute after the start it is running, whether it was ahead or under way before.
  const { start, papers } = contestsOf(world, exam.path).find((each) => each.actId === actId)!
  world.clockShift = start + minute - Date.now()
  const asked = { actId, subjectPath: '', paperId: papers[0]!.id, paperName: '' } // by a friend's link
  const log = paperLogs(world).byId((await ask(api.NewMock.STARTEXAM, asked)).model!)!
  expect(exam.banks.map(({ path }) => path)).toContain(log.subjectPath)
  // Listing the offending questions and comparing with an empty list shows them when the check
  // fails, where a plain boolean would not.
  expect(shitisOf(log).filter((shiti) => !isAskedIn(shiti, exam.path))).toEqual([])
})

test('who practises one class of an exam finds its contests, too', () => {
  const world = new World('test')
  const { path, banks } = examRecords.find(({ family }) => family === 'banking')!
  // Without this, two empty lists would be equal and the next check would prove nothing.
  expect(contestsOf(world, path)).not.toEqual([])
  expect(contestsOf(world, banks.at(-1)!.path)).toEqual(contestsOf(world, path))
})

// Only exams that are not newer hold contests class by class. One class has its turn each week,
// and the turn that picks the paper grows by one after a full round: with three classes, weeks 6,
// 7 and 8 have turn 2 and weeks 9, 10 and 11 have turn 3.
test.each(examRecords.filter(({ isNewer }) => !isNewer))(
  'the next contest of a class of $name has another paper',
  ({ path, banks }) => {
    const world = new World('test')
    // Two full rounds, so that each class comes up twice and a repeated paper would make the set
    // smaller than the list.
    const sat = Array.from({ length: 2 * banks.length }, () => {
      const { start, papers } = contestsOf(world, path).find((each) => each.start > world.ms)!
      // Moving just past the start makes the next search skip this contest and find the one of the
      // following week.
      world.clockShift = start + minute - Date.now()
      return papers[0]!.id
    })
    expect(new Set(sat).size).toBe(sat.length)
  },
)

test('the daily contests have other papers than the day before, and keep them', () => {
  const world = new World('test')
  const heldOn = (day: string) =>
    (['sprint', 'joint'] as const).map((kind) => contestOf(world, actIdOf(kind, day))!.papers.map(({ id }) => id))
  // Taken out as a value before the clock moves; world.today changes with the day, and the last
  // check needs the old date.
  const { today } = world
  const first = heldOn(today)
  // One paper of the sprint and two of the joint contest. On the first day, turn 0, the sprint
  // takes 4 - 0 = 4 and the joint contest 2 and 3, so none is shared.
  expect(new Set(first.flat()).size).toBe(3)

  world.clockShift += DAY
  // Compared kind by kind, because a paper may pass from one kind to the other: on turn 1 the
  // sprint takes 3, which the joint contest had the day before, and the joint contest takes 4 and
  // 5.
  for (const [at, papers] of heldOn(world.today).entries())
    expect(first[at]).not.toEqual(expect.arrayContaining(papers))
  expect(heldOn(today)).toEqual(first)
})

test.each([
  ['who books it', 1002],
  ['a student who just sits it', 1001],
])('the lecture on a contest is booked along with it for %s', async (_, id) => {
  const world = new World('test')
  const me = learners(world).byId(id)!
  const ahead = contestsOf(world, subjectPath).filter(({ isRound, start }) => isRound && start > world.ms)
  // The lecture comes without booking only to a student who takes part by right, so the round must
  // be one that is still open to students, not one of the last that have to be booked.
  const contest = ahead.find(({ isForStudents }) => isForStudents)!
  // This call goes by the schedule's id, which is actId less 50: a round with actId 2026020950 is
  // booked as 2026020900.
  if (id === 1002) await caller(world, me, calls)(api.NewMock.ACTLIST_YUYUE, { actId: contest.id })
  else {
    world.clockShift = contest.start + minute - Date.now()
    sit(world, me, contest, contest.papers[0]!)
  }
  expect(ownLives(world, me, subjectPath).map(({ name }) => name)).toContainEqual(
    expect.stringContaining(lectureName(contest)),
  )
})

test('the best of an advertised contest get their prize once it is over, and get it once', async () => {
  const world = new World('test')
  const me = learners(world).byId(1002)!
  const before = beans.balanceOf(world, me)
  const contest = contestsOf(world, '1:103:165:').find(({ isRound, start }) => isRound && start > world.ms)!
  world.clockShift = contest.start + minute - Date.now()
  signUp(world, me, contest)
  const log = sit(world, me, contest, contest.papers[0]!)
  // Each question is answered with its own right answer, to put the learner among the best.
  for (const { id: stId, answer } of shitisOf(log)) keepAnswer(log, { stId, answer }, world.ms)
  endAttempt(log, 'learner', world.ms)
  // Handing in pays nothing while others can still take part; the prize comes only after the end
  // of the contest.
  expect(beans.balanceOf(world, me)).toBe(before)
  world.clockShift = contest.end + minute - Date.now()
  const after = beans.balanceOf(world, me)
  expect(after).toBeGreaterThan(before)
  // Asking for the balance again must not pay the prize a second time.
  expect(beans.balanceOf(world, me)).toBe(after)
})

test('the second paper of a contest belongs to it while it runs, and what is practised later leaves the result', async () => {
  const world = new World('test')
  const me = learners(world).byId(1001)!
  const ask = caller(world, me, calls, weeklyReports)
  // On the first day the joint contest began 90 minutes before the world and lasts 330, so some
  // four hours are left. STAFF_DELAY has to fit into them, as the second paper is still expected
  // to be open after it.
  const contest = contests(world).find(
    ({ papers, start, end }) => papers.length > 1 && start < world.ms && end > world.ms,
  )!
  const { actId, papers, end } = contest
  await ask(api.NewMock.SIGNUP, { actId, subjectPath })
  // Sits one paper with the first so many questions right, hands it in and returns how the contest
  // then stands. Infinity answers them all, since slice stops at the end of the list.
  const sit = async (paper: number, rightAnswers: number) => {
    const asked = { actId, subjectPath, paperId: papers[paper]!.id, paperName: '', isRedo: 'Y' as const }
    const log = paperLogs(world).byId((await ask(api.NewMock.STARTEXAM, asked)).model!)!
    for (const { id: stId, answer } of shitisOf(log).slice(0, rightAnswers)) keepAnswer(log, { stId, answer }, world.ms)
    endAttempt(log, 'learner', world.ms)
    return shown()
  }
  const shown = async () => (await ask(api.NewMock.DETAIL, { actId, isNeedOver: 'N' })).model!.paperList[0]!

  const inCourse = chaptersOf(world, 7002).find(({ resourceId }) => resourceId === actId)!
  const isFinished = () => nodeOf(world, me, inCourse).isFinish

  // The second paper's status is 'exam', which jointStates turns into 'continue' for the app,
  // while the label is still made from 'exam'. Hence the two seem to disagree.
  const next = { jointStatus: 'continue', jointCnStatus: '卷二开始考试' }
  expect(await sit(0, Infinity)).toMatchObject({ status: 'correct', score: '', ...next })
  const place = async () => (await ask(api.NewMock.MYRANK, { actId, paperId: papers[0]!.id })).model
  const reported = async () =>
    (await ask(api.NewExam.REPORT_TOTAL, { classId: 301 })).model!.examDataResponseList.length
  const marked = await reported()
  // Until the staff have marked the paper it has neither score nor place, and the chapter of the
  // course is not finished.
  expect([isFinished(), await place()]).toEqual(['N', null])
  world.clockShift += STAFF_DELAY
  expect(await reported()).toBe(marked + 1)
  const first = await shown()
  expect(first).toMatchObject({ status: 'viewResult', ...next })
  expect(Number(first.score)).toBeGreaterThan(0)
  expect((await place())!.score).toBe(Number(first.score))
  world.clockShift = end + minute - Date.now()
  // The contest is over, so this attempt is mere practice: attemptsAt takes the first one handed
  // in, and score and paperLogId stay those of the ranked attempt. The second paper can now be
  // made up for, being less than seven days late.
  expect(await sit(0, 0)).toMatchObject({ score: first.score, paperLogId: first.paperLogId, jointCnStatus: '卷二补考' })
  const second = { actId, subjectPath, paperId: papers[1]!.id, paperName: '' }
  const begun = paperLogs(world).byId((await ask(api.NewMock.STARTEXAM, second)).model!)!
  keepAnswer(begun, { stId: shitisOf(begun)[0]!.id, answer: 'A' }, world.ms)
  // Ending the attempt by this call does not finish the chapter, even with an answer kept. Handing
  // the second paper in does, even with none.
  await ask(api.NewExam.ACTTESTEND, { actId, subjectPath, paperIds: String(papers[1]!.id) })
  expect(isFinished()).toBe('N')
  await sit(1, 0)
  expect(isFinished()).toBe('Y')
})

test('what a contest asks is found nowhere else, and its answers are told from the hand-in on', async () => {
  const world = new World('test')
  const me = learners(world).byId(1002)!
  const ask = caller(world, me, answering, practice, notes)
  const contest = contests(world).find(({ papers, end }) => papers.length > 1 && end > world.ms)!
  const log = sit(world, me, contest, contest.papers[0]!)
  const shitis = shitisOf(log)
  // Questions are matched as objects, not by id, so this relies on shitisOf giving the same object
  // for the same question in every paper.
  const elsewhere = papersOf(world, subjectPath)
    .filter(({ paperType }) => paperType !== paperTypes.contest)
    .flatMap(shitisOf)
  expect(shitis.filter((shiti) => elsewhere.includes(shiti))).toEqual([])
  expect(shitis.flatMap(({ tigan }) => shitisWith(tigan, subjectPath))).toEqual([])

  const { id } = shitis[0]!
  // Two ways to the answer of a question, through the attempt and through the question alone. Both
  // must stay shut until the hand-in and open together after it.
  const codes = async () => [
    (await ask(api.NewExam.EXAMANY, { paperLogId: log.id, stId: id })).resultCode,
    (await ask(api.NewExam.SHITIDETDETAILS, { id })).resultCode,
  ]
  expect(await codes()).toEqual(['NO_AUTH', 'NO_AUTH'])
  // This call succeeds with the same question while its answers are still withheld.
  expect((await ask(api.NewExam.ADDSC, { stId: id, subjectPath })).resultCode).toBe('SUCCESS')
  endAttempt(log, 'learner', world.ms)
  expect(await codes()).toEqual(['SUCCESS', 'SUCCESS'])
})

test('what is asked for a prize is asked in no other contest', () => {
  const own = contestsOf(new World('test'), subjectPath)
  const askedIn = (some: typeof own) => new Set(some.flatMap(({ papers }) => papers.flatMap(shitisOf)))
  // Rounds draw on the papers named 大赛卷, the sprint, joint and monthly contests on those named
  // 模考卷, so the two sets of questions must not meet.
  const forPrizes = askedIn(own.filter(({ isRound }) => isRound))
  const elsewhere = askedIn(own.filter(({ isRound }) => !isRound))
  expect([...forPrizes].filter((shiti) => elsewhere.has(shiti))).toEqual([])
})

test('a contest under way at midnight goes on', () => {
  const world = new World('test')
  // Set before the contests are first asked for. With the world beginning at 22:30, the joint
  // contest starts 90 minutes earlier, at 21:00, and ends 330 minutes after that, at 02:30.
  world.clockShift = new Date('2027-03-08T22:30').getTime() - Date.now()
  const running = contests(world).find(({ papers, end }) => papers.length > 1 && end > world.ms)!
  // Now it is 00:30 of the next day, when that day has its own contests. The one under way is
  // found by its actId and must keep its hours, not be reckoned anew from the current time.
  world.clockShift += 2 * 60 * minute
  const { start, end } = contests(world).find(({ actId }) => actId === running.actId)!
  expect([start, end]).toEqual([running.start, running.end])
  expect(end).toBeGreaterThan(world.ms)
})

test('the lecture on a contest is booked as an open class, and is held on its evening', async () => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1002)!, calls, olderContests, openClasses)
  const everything = { classifyId: '0', page: 1, pageSize: 1000 }
  // The page is large enough to hold every row, so no contest is missed by paging.
  const { model: rows } = await ask(api.NewMock.ACTLIST, { subjectPath, pageNum: 1, pageSize: 1000 })
  const { model: older } = await ask(api.User.LOAD_MKZB_APP_LIST, { classifyId: '1:109:301:' })
  const offered = [
    ...rows!.datas.flatMap(({ courses }) => courses.map(({ skuId, chapterName }) => [skuId, chapterName] as const)),
    ...older!.flatMap(({ dList }) => dList.map(({ zhiboId, zhiboName }) => [zhiboId, zhiboName] as const)),
  ]
  // Makes sure that there is something to go through, as the loop below would pass on an empty
  // list.
  expect(offered.length).toBeGreaterThan(5)
  for (const [skuId, name] of offered)
    expect(productOf(world, skuId)).toMatchObject({ name: `公开课：${name}`, price: 0 })

  // The daily questions have no lecture and are left out. The main exam's contests come first in
  // the list, and their ids stay below OF_EXAM, so actId itself is the lecture's id.
  const { actId, live } = contests(world).find((contest) => contest.live > world.ms && hasLecture(contest))!
  await ask(api.Course.OPENLIVE_APPOINT_ADD, { skuId: actId, planId: 0 })
  // Minutes from the beginning of the lecture, which lasts 90: one before it, one into it and one
  // after its end, when it has moved from the list of coming classes to that of past ones.
  for (const [minutes, path, liveStatus] of [
    [-1, api.NewCourse.LATELY_OPEN_LIST, 'NOT_STARTED'],
    [1, api.NewCourse.LATELY_OPEN_LIST, 'LIVING'],
    [91, api.NewCourse.PAST_OPEN_LIST, 'FINISHED_HAS_PLAYBACK'],
  ] as const) {
    world.clockShift = live + minutes * minute - Date.now()
    const { model } = await ask(path, everything)
    expect(model!.datas.find(({ skuId }) => skuId === actId)).toMatchObject({ liveStatus, appoint: 'Y' })
  }

  // Two months later the recording must still be listed.
  world.clockShift = live + 60 * DAY - Date.now()
  const { model: past } = await ask(api.NewCourse.PAST_OPEN_LIST, everything)
  expect(past!.datas.find(({ skuId }) => skuId === actId)).toMatchObject({ liveStatus: 'FINISHED_HAS_PLAYBACK' })
})

test('the older list of lectures says what the learner can do with each', async () => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1002)!, olderContests, openClasses)
  const path = '1:109:301:'
  const { actId, live } = contests(world).find((each) => each.examPath === path && each.live > world.ms)!
  async function says() {
    const { model } = await ask(api.User.LOAD_MKZB_APP_LIST, { classifyId: path })
    // Each row takes along the name of its group, since the group changes too once the lecture is
    // over.
    const rows = model!.flatMap(({ groupName, dList }) => dList.map((row) => ({ groupName, ...row })))
    const { groupName, uzbstastusName } = rows.find(({ zhiboId }) => zhiboId === actId)!
    return [groupName, uzbstastusName]
  }

  expect(await says()).toEqual(['近期模考', '立即报名'])
  await ask(api.Course.OPENLIVE_APPOINT_ADD, { skuId: actId, planId: 0 })
  expect(await says()).toEqual(['近期模考', '已报名'])
  world.clockShift = live + minute - Date.now()
  expect(await says()).toEqual(['近期模考', '正在直播'])
  // That makes 92 minutes since the beginning, two past the end of the lecture: it moves to the
  // group of past ones and its label is empty.
  world.clockShift += 91 * minute
  expect(await says()).toEqual(['往期模考', ''])
})
