// @vitest-environment node
import { beforeEach, expect, test } from 'vitest'
import { api } from '@/config/api'
import { paperTypes, shitiTypes } from '@/config/kinds'
import type { Id } from '@/core/requests/calls'
import answering from '../../calls/bank/answering'
import olderPractice from '../../calls/bank/olderPractice'
import practice from '../../calls/bank/practice'
import records from '../../calls/bank/records'
import contests from '../../calls/contests/contests'
import messages from '../../calls/people/messages'
import reports from '../../calls/reports/reports'
import weeklyReports from '../../calls/reports/weeklyReports'
import notes from '../../calls/writings/notes'
import { caller } from '../../server/testCalls'
import { actIdOf } from '../contests/contestIds'
import { grantRight, levelOf } from '../courses/rights'
import { bankingExam, examNamed } from '../exams/examRecords'
import { subjects } from '../exams/subjects'
import { cast, learners } from '../people/people'
import { bankProductFor } from '../shop/products'
import { STAFF_DELAY } from '../staff'
import { DAY, timeText } from '../time'
import { World } from '../world'
import { shitisOf } from './attempts/attempt'
import { missingPoints } from './attempts/marking'
import { logsOf } from './attempts/ownLogs'
import { paperLogs } from './attempts/paperLogs'
import { resultOf } from './attempts/report'
import { idOf } from './attempts/shiti'
import { ownWords, writtenBy } from './ownWords'
import { areasOf, crowdOf, everyArea, shitisIn } from './papers/bank'

const subjectPath = '1:103:163:'
/**
 * It carries the default exam, so a request for another one must put its own subjectPath after
 * this spread.
 */
const firstPage = { subjectPath, pageNum: 1, pageSize: 50 }

let world: World
/**
 * Helpers read this at the moment of the call. A test that replaces it moves all its later
 * requests to the other learner.
 */
let ask: ReturnType<typeof caller>

/**
 * It binds the world that exists when it is called, so it must run after the new world is made.
 * The id has to belong to a learner of that world.
 */
const callerFor = (id: number) =>
  caller(
    world,
    learners(world).byId(id)!,
    answering,
    contests,
    messages,
    notes,
    olderPractice,
    practice,
    records,
    reports,
    weeklyReports,
  )

/** Asks as the free learner, who has no history. */
beforeEach(() => {
  // A new world for each test keeps attempts, settings and a shifted clock from reaching the next
  // one.
  world = new World('test')
  ask = callerFor(1002)
})

const area = subjects.projects.areas[0]!
/** One that others find easy, so that only an error of the learner's own makes it a frequent one. */
const easy = shitisIn(area).find((shiti) => shiti.shitiType === shitiTypes.multiple && crowdOf(shiti).rightRate >= 60)!
/**
 * The whole answer is compared with one key. If the answer is "A,C", no single key equals it, so
 * the first option is taken, which alone is still not the full answer.
 */
const wrongAnswer = easy.options.find(({ key }) => key !== easy.answer)!.key

/** Hands in an attempt with this answer to the easy question, and no other. */
async function handIn(answer: string, item?: { paperType: number; dataId: number }) {
  // The clock moves on a second for each attempt, so that attempts within one test have a clear
  // order in time.
  world.clockShift += 1000
  const { model: papers } = await ask(api.NewExam.PAPERLIST, { ...firstPage, paperType: paperTypes.chapter })
  // Without an item the first chapter paper of the exam is taken; the error book comes in through
  // `item`, with 0 as its dataId.
  const started = { subjectPath, ...(item ?? { paperType: paperTypes.chapter, dataId: papers!.datas[0]!.id }) }
  const { key } = (await ask(api.NewExam.DOAUTH, started)).model!
  const { paperLogId } = (await ask(api.NewExam.STARTEXAM, { ...started, testModel: 'Exercise', key })).model!
  // Guards the helper itself: if the paper did not hold the easy question, the figures checked
  // later would say nothing about the answer.
  expect(shitisOf(paperLogs(world).byId(paperLogId)!)).toContain(easy)
  await ask(api.NewExam.SUBMITASW, { paperLogId, stId: easy.id, answer, uesdTime: 30, workStartTime: world.now })
  await ask(api.NewExam.SUBMITEXAM, { paperLogId, auto: 'N' })
  return paperLogId
}

/**
 * Since handIn expects the easy question in what it starts, this works only while that question is
 * still in the error book.
 */
const practiseErrors = (answer: string) => handIn(answer, { paperType: paperTypes.errorBook, dataId: 0 })
/**
 * The sectionPath 0 stands for all knowledge points, so an empty list means that the whole book of
 * this exam is empty.
 */
const errors = async () => (await ask(api.NewExam.ERRLIST, { ...firstPage, sectionPath: 0 })).model!.datas
const frequentErrors = async () => (await ask(api.NewExam.HIGHERROR, { subjectPath })).model!.gcStCnt

test('an attempt that was left half-way, or ended without an answer, spoils no figure of its paper', async () => {
  const { id: dataId } = (await ask(api.NewExam.ISHAVEDAILYPAPER, { subjectPath, date: world.today })).model!
  const item = { subjectPath, paperType: paperTypes.daily, dataId }
  const { key } = (await ask(api.NewExam.DOAUTH, item)).model!
  // Answers the first `count` choice questions rightly. With `auto` the attempt is then ended in
  // that way; without it the attempt stays open.
  async function sit(count: number, auto?: 'N' | 'U') {
    world.clockShift += 60_000
    const { paperLogId } = (await ask(api.NewExam.STARTEXAM, { ...item, testModel: 'Exercise', key })).model!
    // Written questions have no options and are left out, so the answers sent here are choices
    // that need no teacher.
    const choices = shitisOf(paperLogs(world).byId(paperLogId)!).filter(({ options }) => options.length)
    for (const { id: stId, answer } of choices.slice(0, count))
      await ask(api.NewExam.SUBMITASW, { paperLogId, stId, answer })
    if (auto) await ask(api.NewExam.SUBMITEXAM, { paperLogId, auto })
    return paperLogId
  }
  const row = async () =>
    (await ask(api.NewExam.PAPERLIST, { ...firstPage, paperType: paperTypes.daily })).model!.datas.find(
      ({ id }) => id === dataId,
    )!

  // One attempt ended by "U" and one left open come first, so the row shows a test in progress and
  // no finished result.
  await sit(1, 'U')
  await sit(0)
  expect(await row()).toMatchObject({ workState: 'Testing' })
  await sit(3)

  // A count of 99 is meant to exceed the number of choices; slice then simply takes them all. This
  // is the attempt whose figures must survive the three that follow.
  const whole = await sit(99, 'N')
  const { rightRate } = await row()
  await sit(1, 'U')
  const last = await sit(0, 'N')
  await sit(0)
  // The row still points to the whole attempt and keeps its rate, though a later one was handed in
  // empty and another is open.
  expect(await row()).toMatchObject({ rightRate, workState: 'End', paperLogId: whole })
  const scores = async (id: Id) =>
    (JSON.parse((await ask(api.NewExam.PAPERLOGREPORT, { id })).model!.scoreChart) as { score: number }[]).map(
      ({ score }) => score,
    )
  // Only one score, 0, is added between the two charts. The attempt ended by "U" lies between them
  // in time and leaves no score.
  expect(await scores(last)).toEqual([...(await scores(whole)), 0])
})

test('one wrong answer shows with the same figures everywhere', async () => {
  // Other questions may already count as frequent errors, so the test looks at the rise by one and
  // not at a fixed number.
  const frequentBefore = await frequentErrors()
  const id = await handIn(wrongAnswer)

  const report = (await ask(api.NewExam.PAPERLOGREPORT, { id })).model!
  expect(report).toMatchObject({ rightNum: 0, errorNum: 1 })
  // `num` counts the answers given to the question and `errorNum` the wrong ones among them, so a
  // first wrong answer makes both 1.
  expect(await errors()).toMatchObject([{ stId: easy.id, num: 1, errorNum: 1 }])
  expect((await ask(api.NewExam.ERRSELECT, { subjectPath })).model).toMatchObject([{ id: area.id, stCnt: 1 }])
  const tree = (await ask(api.NewExam.USERSECTIONLIST, { subjectPath })).model!
  expect(tree.sectionTreeResponseList[0]).toMatchObject({ id: area.id, stNum: 1, rightNum: 0 })
  expect(await frequentErrors()).toBe(frequentBefore + 1)
  const history = (await ask(api.NewExam.TESTRECORD, { ...firstPage, paperType: '' })).model!
  expect(history.datas).toMatchObject([{ id, totalNum: report.totalNum, rightNum: 0, errRedo: 'Y' }])
  const { today } = world
  const days = await ask(api.NewExam.DAILYCALENDAR, { subjectPath, startDate: today, endDate: today })
  expect(days.model).toEqual([today])
  const clock = await ask(api.NewExam.USERCLOCKLOG, { subjectPath, today })
  expect(clock.model).toMatchObject({ clockShitiNum: 1, rightNum: 0, stTotal: 1 })
  const week = (await ask(api.NewExam.REPORT_TIKU, { subjectPath })).model
  expect(week).toMatchObject({ totalCountByWeek: 1, wrongCountByWeek: 1, rightRateByWeek: 0 })
  const estimate = (await ask(api.NewExam.ESTIMATE_CHART, { subjectPath })).model
  // One question is done and 19 more are asked for, so an estimate needs 20 different questions.
  expect(estimate).toMatchObject({ hasEstimate: 'N', tips: '再做 19 道新题，就能算出来' })

  // The check-in belongs to the exam in which the question was answered; an unrelated exam shows
  // neither the day nor the question.
  const elsewhere = await ask(api.NewExam.USERCLOCKLOG, { subjectPath: '1:109:301:', today })
  expect(elsewhere.model).toMatchObject({ clockDayNum: 0, clockShitiNum: 0 })
})

test('the advice beside the chance to pass names the weakest area that was begun, however little was done there', async () => {
  const { model: papers } = await ask(api.NewExam.PAPERLIST, { ...firstPage, paperType: paperTypes.mock })
  const mock = { subjectPath, paperType: paperTypes.mock, dataId: papers!.datas[0]!.id }
  const { key } = (await ask(api.NewExam.DOAUTH, mock)).model!
  const { paperLogId } = (await ask(api.NewExam.STARTEXAM, { ...mock, testModel: 'Exercise', key })).model!
  const questions = shitisOf(paperLogs(world).byId(paperLogId)!).filter(({ options }) => options.length)
  // Of the chosen area one question will be answered wrongly and the rest not at all, which leaves
  // it with one answer and a rate of 0%.
  const [missed, ...unopened] = questions.filter((shiti) => shitisIn(area).includes(shiti))
  for (const shiti of questions) {
    if (unopened.includes(shiti)) continue
    // Each choice question outside the area is answered rightly, so no other area can be weaker in
    // this attempt.
    const answer = shiti === missed ? shiti.options.find(({ key }) => key !== shiti.answer)!.key : shiti.answer
    await ask(api.NewExam.SUBMITASW, { paperLogId, stId: shiti.id, answer, uesdTime: 9, workStartTime: world.now })
  }
  await ask(api.NewExam.SUBMITEXAM, { paperLogId, auto: 'N' })
  const { tips } = (await ask(api.NewExam.ESTIMATE_CHART, { subjectPath })).model!
  // The advice must not pass over the area because only a single question was done there.
  expect(tips).toBe(`「${area.name}」正确率 0%，先从这里补起`)
})

test('the calendar marks as many days as are counted, whichever class of the exam is chosen', async () => {
  const asBanker = caller(world, learners(world).byId(cast.banker.id)!, practice)
  for (const { path } of bankingExam.banks) {
    const clock = await asBanker(api.NewExam.USERCLOCKLOG, { subjectPath: path, today: world.today })
    // The calendar is asked for 300 days back, far enough to take in the days that the clock log
    // counts without a start date.
    const all = { subjectPath: path, startDate: world.day(-300), endDate: world.today }
    const days = await asBanker(api.NewExam.DAILYCALENDAR, all)
    // Both numbers are compared as a pair, so a failure shows at once whether the count, the
    // calendar or both went wrong.
    expect([clock.model!.clockDayNum, days.model!.length]).toEqual([5, 5])
  }
})

// The answer is given in the default exam and then looked up through another one; three pages have
// to agree that exactly one question is done.
test('what was answered counts alike on all pages of another exam with the same questions', async () => {
  await handIn(wrongAnswer)
  const other = { subjectPath: examNamed('CSPM-2').path }
  expect((await ask(api.NewExam.USERSECTIONLIST, other)).model!.stNum).toBe(1)
  expect((await ask(api.NewExam.REPORT_TIKU, other)).model!.answerNum).toBe(1)
  expect((await ask(api.NewExam.ESTIMATE_CHART, other)).model!.tips).toBe('再做 19 道新题，就能算出来')
})

test('a knowledge area has as many questions on its page as in the list, whichever exam of the family was bought', async () => {
  const [bought, other] = [examNamed('CSPM-2').path, examNamed('CSPM-3').path]
  // The right is granted for one exam of the family only, while the loop asks for both, so the
  // numbers are compared with the bought exam chosen and with the other.
  grantRight(world, { id: 1002 }, bankProductFor(world, bought)!, 'order')
  for (const chosen of [bought, other]) {
    const [listed] = (await ask(api.NewExam.EXAM_MODEL_LIST, { subjectPath: chosen })).model!
    // The request names only the section. The chosen exam travels in the market header, so the
    // handler is called directly with headers made for it.
    const headers = { market: `s${chosen}_mharmony_v300` }
    const call = { world, learner: learners(world).byId(1002), headers, params: { sectionId: String(listed!.id) } }
    const area = await reports[api.NewExam.EXAM_MODEL_DETAIL](call as never)
    expect(area).toMatchObject({ stTotal: listed!.stTotal })
  }
})

test('a practice over all that one keeps goes on in its own exam, and ends for none in another', async () => {
  // Keeps one question of the exam before starting, so that the practice has something to ask, and
  // returns the id of the open attempt.
  const begin = async (exam: string) => {
    const item = { subjectPath: exam, paperType: paperTypes.collection, dataId: 0 }
    await ask(api.NewExam.ADDSC, { subjectPath: exam, stId: shitisIn(areasOf(exam)[0]!)[0]!.id })
    const { key } = (await ask(api.NewExam.DOAUTH, item)).model!
    return (await ask(api.NewExam.STARTEXAM, { ...item, testModel: 'Exercise', key })).model!.paperLogId
  }
  // Gives the attempt that can be continued, or an empty string when there is none in this exam.
  const openIn = async (exam: string) =>
    (await ask(api.NewExam.QUERYTEST, { subjectPath: exam, src: paperTypes.collection, srcId: 0 })).model!.paperLogId
  const other = examNamed('ACP').path

  const own = await begin(subjectPath)
  // Both exams use the same paper type and the dataId 0, so only the exam can tell the two
  // practices apart.
  expect([await openIn(subjectPath), await openIn(other)]).toEqual([own, ''])
  const second = await begin(other)
  // Starting the second practice must neither end nor replace the first.
  expect([await openIn(subjectPath), await openIn(other)]).toEqual([own, second])
})

test('a practice of few kept questions asks the latest, in the order of their list', async () => {
  for (const { id: stId } of shitisIn(area)
    .filter(({ shitiType }) => shitiType === shitiTypes.single)
    .slice(0, 3))
    await ask(api.NewExam.ADDSC, { subjectPath, stId })
  // The order is read from the list itself, so the test holds the practice to what the learner
  // sees there.
  const listed = (await ask(api.NewExam.COLLLISTS, { ...firstPage, sectionPath: 0 })).model!.datas.map(
    ({ stId }) => stId,
  )
  const item = { subjectPath, paperType: paperTypes.collection, dataId: 0 }
  const { key } = (await ask(api.NewExam.DOAUTH, item)).model!
  // Two of three kept questions are asked for, which shows both the order and which one is
  // dropped.
  const started = await ask(api.NewExam.STARTEXAM, { ...item, testModel: 'Exercise', key, num: 2 })
  expect(shitisOf(paperLogs(world).byId(started.model!.paperLogId)!).map(({ id }) => id)).toEqual(listed.slice(0, 2))
})

test('an exam counts nowhere and gives nothing away before it is handed in', async () => {
  const { model: papers } = await ask(api.NewExam.PAPERLIST, { ...firstPage, paperType: paperTypes.chapter })
  const item = { subjectPath, paperType: paperTypes.chapter, dataId: papers!.datas[0]!.id }
  const { key } = (await ask(api.NewExam.DOAUTH, item)).model!
  const { paperLogId } = (await ask(api.NewExam.STARTEXAM, { ...item, testModel: 'Exam', key })).model!
  // A right answer is sent later without a hand-in, so any figure other than zero would betray
  // that it was right.
  const sent = { paperLogId, stId: easy.id, uesdTime: 30, workStartTime: world.now }
  await ask(api.NewExam.SUBMITASW, { ...sent, answer: easy.answer })

  // The same four figures are read before and after the hand-in: the history, the section tree,
  // the check-in and the weekly report.
  const figures = async () => [
    (await ask(api.NewExam.TESTRECORD, { ...firstPage, paperType: '' })).model!.datas[0]!.rightNum,
    (await ask(api.NewExam.USERSECTIONLIST, { subjectPath })).model!.stNum,
    (await ask(api.NewExam.USERCLOCKLOG, { subjectPath, today: world.today })).model!.clockShitiNum,
    (await ask(api.NewExam.REPORT_TIKU, { subjectPath })).model!.totalCountByWeek,
  ]
  // The older call lists the same paper under its own names for exam and paper type, and must keep
  // the secret too.
  const olderRow = async () =>
    (await ask(api.Exam.PAPER_DATAlIST, { classifyId: subjectPath, paperType: 'AfterClassPractice' } as never)).model!
      .datas[0]
  // The attempt already stands in the history, as its first row is read here, but with no right
  // answer.
  expect(await figures()).toEqual([0, 0, 0, 0])
  // The older list may say that the paper was begun. Its rate stays empty, since even a number
  // would tell how the answer did.
  expect(await olderRow()).toMatchObject({ workedNum: 1, rightRate: '' })
  await ask(api.NewExam.SUBMITEXAM, { paperLogId, auto: 'N' })
  expect(await figures()).toEqual([1, 1, 1, 1])
  expect(await olderRow()).toMatchObject({ workedNum: 1, rightRate: 100 })
})

test("a paper's attempts and their exam are known, whichever exam is chosen", async () => {
  const id = await handIn(wrongAnswer)
  const { dataId } = (await ask(api.NewExam.PAPERLOGREPORT, { id })).model!
  const other = { ...firstPage, subjectPath: examNamed('ACP').path, paperType: '' }
  // Asked by its paper, the attempt is found although another exam is chosen; without the dataId
  // the next request finds none there.
  expect((await ask(api.NewExam.TESTRECORD, { ...other, dataId })).model!.datas).toMatchObject([{ id }])
  expect((await ask(api.NewExam.TESTRECORD, other)).model!.datas).toEqual([])
  const sheet = await ask(api.NewExam.DATIKA, { paperLogId: id, subjectPath: other.subjectPath, err: '' })
  // The answer sheet names the exam of the attempt, not the one sent with the request.
  expect(sheet.model).toMatchObject({ subjectPath })
})

test('a test that is deleted leaves its errors and its check-in behind', async () => {
  const id = await handIn(wrongAnswer)
  await ask(api.NewExam.DELETETEST, { ids: String(id) })
  expect((await ask(api.NewExam.TESTRECORD, { ...firstPage, paperType: '' })).model!.datas).toEqual([])
  // The error book and the check-in must not be worked out from the visible history alone, or
  // deleting a test would wipe them.
  expect(await errors()).toMatchObject([{ stId: easy.id, num: 1, errorNum: 1 }])
  expect((await ask(api.NewExam.USERCLOCKLOG, { subjectPath, today: world.today })).model!.clockDayNum).toBe(1)
})

test.each([1, 2, 3])('an error leaves the book after %i right answers', async (num) => {
  // The number of right answers needed is set before the first error.
  await ask(api.NewExam.ERRSAVE, { num })
  await handIn(wrongAnswer)
  // For `num` 2 the book shows 1 answer after the error and 2 after the first right one; the
  // second right one empties it.
  for (let right = 0; right < num; right++) {
    expect(await errors()).toMatchObject([{ num: right + 1, errorNum: 1 }])
    await practiseErrors(easy.answer)
  }
  expect(await errors()).toEqual([])
})

test('a question tells what was answered to it, also when its knowledge point was begun afresh', async () => {
  await handIn(wrongAnswer)
  // The fresh start lies clearly after the answer, so the answer belongs to the time before it and
  // must still be told.
  world.clockShift += 1000
  await ask(api.NewExam.REWORK, { sectionId: area.id })
  const { model } = await ask(api.NewExam.SHITIDETDETAILS, { id: easy.id })
  expect(model).toMatchObject({ myAnswer: wrongAnswer })
})

test('a question that has left the book comes back by a new error only', async () => {
  // With one right answer enough, the question leaves the book at once; the setting is raised only
  // afterwards.
  await ask(api.NewExam.ERRSAVE, { num: 1 })
  await handIn(wrongAnswer)
  await practiseErrors(easy.answer)
  world.clockShift += 1000
  await ask(api.NewExam.ERRSAVE, { num: 5 })
  // Under the new setting one right answer would be too few, yet a question that is out stays out.
  expect(await errors()).toEqual([])

  await handIn(wrongAnswer)
  // Taking the question out by hand works like leaving by right answers: the next error brings it
  // back.
  await ask(api.NewExam.DELETEONEERR, { subjectPath, id: easy.id })
  expect(await errors()).toEqual([])
  await handIn(wrongAnswer)
  // The counts run on through both departures: wrong, right, wrong, wrong makes 4 answers with 3
  // errors.
  expect(await errors()).toMatchObject([{ num: 4, errorNum: 3 }])
})

test('only its writer revises an answer, only while it waits, and never to nothing', async () => {
  const own = callerFor(1001)
  const [latest] = (await own(api.NewExam.RWVIEWLIST, { ...firstPage, paperShitiType: '' })).model!.datas
  const { shitiDTOList } = (await own(api.NewExam.MARKDETAILS, { paperLogId: latest!.paperLogId })).model!
  const revise = async (as: typeof ask, state: string, myAnswer: string) => {
    // The states come from the list read at the start and are not read again, so each state names
    // the same answer throughout the test.
    const id = shitiDTOList.find(({ remarkState }) => remarkState === state)!.shitiLogId
    return (await as(api.NewExam.SUBMITASW_UPDATE, { id, myAnswer, introduction: '', imgUrl: '' })).resultCode
  }
  // `ask` is the free learner here, who did not write this answer and is told that it does not
  // exist.
  expect(await revise(ask, 'Corrected', '别人的')).toBe('NOT_FOUND')
  expect(await revise(own, 'Passed', '太晚了')).toBe('MARKING')
  expect(await revise(own, 'Corrected', '')).toBe('NO_CONTENT')
  expect(await revise(own, 'Corrected', '再想一遍')).toBe('SUCCESS')
  // Set on the log directly. From then on the revision that was accepted a moment ago is refused.
  paperLogs(world).byId(latest!.paperLogId)!.isRanked = true
  expect(await revise(own, 'Corrected', '照着参考答案')).toBe('MARKING')
})

test('papers are newly marked until the learner has looked', async () => {
  const own = callerFor(1001)
  const note = async (exam = subjectPath) =>
    (await own(api.NewExam.TIKUHOMEMSG, { subjectPath: exam })).model!.paperLog[0]!.text
  expect(await note()).toBe('2 份新批改')
  world.clockShift += 30 * DAY
  // The pattern allows a single digit, so the number must stay below ten even when nobody has
  // looked for 30 days.
  expect(await note()).toMatch(/^\d 份新批改$/)
  // The clock goes back before the look, so that the look falls on the first day and the two days
  // after it bring one new paper.
  world.clockShift -= 30 * DAY
  expect(await note('1:103:165:'), 'in another exam').toBe('')
  // Opening the list of marked papers is the look that clears the note; reading the note, as
  // above, does not.
  await own(api.NewExam.RWVIEWLIST, { ...firstPage, paperShitiType: '' })
  expect(await note()).toBe('')
  world.clockShift += 2 * DAY
  expect(await note()).toBe('1 份新批改')
})

test('a look at the marked papers of an exam counts for each of its classes', async () => {
  const own = callerFor(cast.banker.id)
  const note = async () =>
    (await own(api.NewExam.TIKUHOMEMSG, { subjectPath: bankingExam.banks[0]!.path })).model!.paperLog[0]!.text
  expect(await note()).toBe('1 份新批改')
  // The look is made with the path of the whole exam, while the note is asked for with the path of
  // its first class.
  await own(api.NewExam.RWVIEWLIST, { ...firstPage, subjectPath: bankingExam.path, paperShitiType: '' })
  expect(await note()).toBe('')
})

test('what the teacher has marked stays so when the access has run out', async () => {
  const me = learners(world).byId(1001)!
  // The results are worked out anew on each call, so they would change if marking depended on the
  // access at that moment.
  const results = () => logsOf(world, me).map((log) => resultOf(world, log))
  world.clockShift += 4 * DAY
  const marked = results()
  world.clockShift += 400 * DAY
  // Without this check the comparison below would prove little, since the access might still be
  // running.
  expect(levelOf(world, me, subjectPath)).toBe('L0')
  expect(results()).toEqual(marked)
})

test('an error report is settled by the clock', async () => {
  const about = { subjectPath, dataType: 'Shiti', dataId: easy.id, srcDataId: 0, srcDataItemId: 0 }
  const reported = async () => (await ask(api.NewUser.ERRFIX_LIST, firstPage)).model!.datas
  await ask(api.NewUser.ERRFIX_ADD, { ...about, content: '有错别字：SV<PV' })
  // The list gives the text back as a paragraph with the smaller-than sign escaped, so typed text
  // cannot act as markup.
  expect(await reported()).toMatchObject([{ checkState: 'Checking', content: '<p>有错别字：SV&#60;PV</p>' }])
  // No request settles the report; the passing of the delay alone changes what the list says.
  world.clockShift += STAFF_DELAY
  expect(await reported()).toMatchObject([{ checkState: 'Passed', dealResult: 'N' }])
})

/** Begins a paper with written questions, as the enrolled learner if nobody is named, and gives the answer to one. */
async function sitWrittenExam(learnerId = 1001) {
  ask = callerFor(learnerId)
  // The first attempt at such a paper, whoever made it, serves only to learn the paper's type and
  // id.
  const { paperType, dataId } = paperLogs(world).find(({ paperName }) => paperName.includes('案例分析'))!
  const item = { subjectPath, paperType, dataId }
  const { key } = (await ask(api.NewExam.DOAUTH, item)).model!
  const { paperLogId } = (await ask(api.NewExam.STARTEXAM, { ...item, testModel: 'Exam', key })).model!
  // Written questions are known by having no options.
  const written = shitisOf(paperLogs(world).byId(paperLogId)!).find(({ options }) => !options.length)!
  // The answer is returned and not yet sent. Its shape is that of the submit call, so a test can
  // send it as it is, change a part of it or hold it back.
  return { paperLogId, stId: written.id, answer: '先评估影响。' }
}

test('an answer that no teacher will read is reported as unread, not as wrong', async () => {
  // The right comes from an order for the question bank, and with it alone no teacher reads the
  // answers.
  grantRight(world, { id: 1002 }, bankProductFor(world, subjectPath)!, 'order')
  const given = await sitWrittenExam(1002)
  const { paperLogId: id } = given
  await ask(api.NewExam.SUBMITASW, given)
  await ask(api.NewExam.SUBMITEXAM, { paperLogId: id, auto: 'N' })
  // "N" stands for never read. The tests below meet "U" while an answer waits and "Y" once it is
  // read.
  expect((await ask(api.NewExam.PAPERLOGREPORT, { id })).model).toMatchObject({ checkState: 'N' })
  const history = (await ask(api.NewExam.TESTRECORD, { ...firstPage, paperType: '' })).model!
  expect(history.datas).toMatchObject([{ id, checkState: 'N' }])
})

// The empty change sends the same answer twice, as a phone does after a lost reply, and must
// succeed. The others change the text, the summary or the picture.
test.each([{}, { answer: '先登记。' }, { introduction: '新的摘要' }, { imgUrl: 'https://a.example/b.png' }])(
  'after the hand-in, an answer that comes with %j is taken only if it is the one that was given',
  async (change) => {
    const given = await sitWrittenExam()
    await ask(api.NewExam.SUBMITASW, given)
    await ask(api.NewExam.SUBMITEXAM, { paperLogId: given.paperLogId, auto: 'N' })
    const { resultCode } = await ask(api.NewExam.SUBMITASW, { ...given, ...change })
    expect(resultCode).toBe(Object.keys(change).length ? 'EXAM_END' : 'SUCCESS')
  },
)

test('an answer that waits for its teacher is no error, and lowers no figure', async () => {
  const given = await sitWrittenExam()
  const { paperLogId: id, stId } = given
  const chance = async () => (await ask(api.NewExam.ESTIMATE_CHART, { subjectPath })).model!.lastScore
  // Taken before the answer is sent, so that the waiting answer can be shown to leave it as it
  // was.
  const before = await chance()
  await ask(api.NewExam.SUBMITASW, given)
  await ask(api.NewExam.SUBMITEXAM, { paperLogId: id, auto: 'N' })
  const statesOfPoints = async () =>
    (await ask(api.NewExam.PAPERLOGREPORT, { id })).model!.sectionnTreeList.map(({ checkState }) => checkState)
  // Starts a practice of the errors of this attempt and gives the ids of its questions; each call
  // begins a new attempt.
  async function toRedo() {
    const errors = { subjectPath, paperType: paperTypes.attemptErrors, dataId: id }
    const { key } = (await ask(api.NewExam.DOAUTH, errors)).model!
    const { paperLogId } = (await ask(api.NewExam.STARTEXAM, { ...errors, testModel: 'Exercise', key })).model!
    return shitisOf(paperLogs(world).byId(paperLogId)!).map((shiti) => shiti.id)
  }

  expect(await chance()).toBe(before)
  expect(await statesOfPoints()).toContain('U')
  expect(await toRedo()).not.toContain(stId)
  world.clockShift += STAFF_DELAY
  expect(await statesOfPoints()).not.toContain('U')
  // Once read, the short answer has not earned all its points, so the same question now belongs to
  // the errors.
  expect(await toRedo()).toContain(stId)
})

test('the trend of a report tells what has been read, and in its own exam only', async () => {
  const given = await sitWrittenExam()
  const { paperLogId: id } = given
  await ask(api.NewExam.SUBMITASW, given)
  await ask(api.NewExam.SUBMITEXAM, { paperLogId: id, auto: 'N' })
  const trend = async () => JSON.parse((await ask(api.NewExam.PAPERLOGREPORT, { id })).model!.scoreChart)
  // The length is taken while the written answer still waits, when this attempt has no place in
  // the trend yet.
  const { length } = await trend()
  world.clockShift += STAFF_DELAY
  expect(await trend()).toHaveLength(length + 1)
  // All other attempts are moved to another exam, so only the score of this one may remain.
  for (const log of paperLogs(world)) if (log.id !== id) log.subjectPath = '1:103:165:'
  expect(await trend()).toHaveLength(1)
})

test('the teacher writes once about an exam that ended while nobody looked', async () => {
  const given = await sitWrittenExam()
  const { paperLogId } = given
  await ask(api.NewExam.SUBMITASW, given)
  const unread = async () => (await ask(api.Msg.GET_UNREAD_NUM, {})).model!.data
  const before = await unread()

  // Five hours outlast the exam, and no request ends it in the meantime; asking for the unread
  // number has to bring out the message.
  world.clockShift += 5 * 3_600_000
  expect(await unread()).toBe(before + 1)
  // The late hand-in by the phone meets an exam that has already ended and must not cause a second
  // message.
  await ask(api.NewExam.SUBMITEXAM, { paperLogId, auto: 'Y' })
  expect(await unread()).toBe(before + 1)
})

test('an exam that the phone slept over ended with its time, and its late answer counts once it is read', async () => {
  const given = await sitWrittenExam()
  const { paperLogId } = given
  const { duration, dataId, paperType } = paperLogs(world).byId(paperLogId)!
  // The duration is in minutes: 180 would add 10,800,000 ms. This has to be worked out before the
  // clock is moved, as it starts from the present.
  const ends = timeText(new Date(world.ms + duration * 60_000)).slice(0, 16)
  const rate = async () =>
    (await ask(api.NewExam.PAPERLIST, { ...firstPage, paperType })).model!.datas.find(({ id }) => id === dataId)!
      .rightRate
  const before = await rate()

  world.clockShift += 5 * 3_600_000
  await ask(api.NewExam.CALTIME, { paperLogId })
  // The answer was never sent by itself, so it arrives here as a list in JSON together with the
  // late hand-in.
  await ask(api.NewExam.SUBMITEXAM, { paperLogId, auto: 'Y', json: JSON.stringify([given]) })
  const record = async () => (await ask(api.NewExam.TESTRECORD, { ...firstPage, paperType: '' })).model!.datas[0]!
  // The end is that of the exam's time, not the moment five hours later when the hand-in arrived.
  expect(await record()).toMatchObject({ id: paperLogId, checkState: 'U', endTime: expect.stringContaining(ends) })
  // While the answer waits for its teacher, the rate of the paper stays as it was.
  expect(await rate()).toBe(before)

  world.clockShift += STAFF_DELAY
  expect(await record()).toMatchObject({ checkState: 'Y' })
  // The few words of the answer earn little, so the rate falls, but only after the reading.
  expect(await rate()).toBeLessThan(before)
})

test('neither a restart nor a deletion gives a second try at a running contest', async () => {
  const actId = actIdOf('joint', world.today)
  const start = () => ask(api.NewMock.STARTEXAM, { actId, subjectPath, paperId: idOf('模考卷（三）'), paperName: '' })
  await ask(api.NewMock.SIGNUP, { actId, subjectPath })
  const paperLogId = (await start()).model!
  // The attempt is ended at once, which must use up the only try as a full one would.
  await ask(api.NewExam.SUBMITEXAM, { paperLogId, auto: 'U' })
  // Deleting the attempt is refused with a code of its own, since it would open the contest again.
  expect((await ask(api.NewExam.DELETETEST, { ids: String(paperLogId) })).resultCode).toBe('RANKED')
  expect((await ask(api.NewMock.DETAIL, { actId })).model!.paperList).toMatchObject([{ status: 'viewResult' }])
})

test('where classes share a list, each chapter names its own, and the daily papers of one day stand together', async () => {
  const { path, banks } = examNamed('银行从业资格（初级）')
  const { model } = await ask(api.NewExam.PAPERLIST, { ...firstPage, subjectPath: path, paperType: paperTypes.chapter })
  const chapters = model!.datas.map(({ paperName }) => paperName)
  // The names that break the rule are collected and compared with an empty list, so a failure
  // prints them.
  expect(chapters.filter((name) => !banks.some((bank) => name.startsWith(`${bank.name} 第`)))).toEqual([])

  // The page is as long as there are classes, so it holds exactly one paper of each if those of a
  // day stand together.
  const lately = { ...firstPage, subjectPath: path, paperType: paperTypes.daily, pageSize: banks.length }
  const { model: past } = await ask(api.NewExam.OLDDAILYLIST, lately)
  // The part before the first blank is the class, and the classes must come in the order of the
  // exam.
  expect(past!.map(({ paperName }) => paperName.split(' ')[0])).toEqual(banks.map(({ name }) => name))
})

test.each(ownWords)('what learners write about "$question" is marked as it deserves', ({ question }) => {
  const shiti = everyArea.flatMap(shitisIn).find(({ tigan }) => tigan.includes(question))!
  // The same question is answered once by an able learner and once by a lost one, and both go
  // through the real marking.
  const [able, lost] = [true, false].map((isAble) => {
    const { answer, introduction = '' } = writtenBy(shiti, isAble)!
    // The share of points that were met: 2 missing out of 5 give 0.6, which is too little for the
    // able and too much for the lost.
    return 1 - missingPoints(shiti, answer + introduction).length / shiti.points.length
  })
  expect(able).toBeGreaterThan(0.6)
  expect(lost).toBeLessThan(0.6)
  // Even the lost learner must meet some point, so the answer is a weak one and not an empty one.
  expect(lost).toBeGreaterThan(0)
})
