/*
 * Drives the older question bank calls from end to end: asking for rights, starting an attempt,
 * answering, handing in and reading the report. Data flows through the replies, since the rights
 * carry the key for the start, the start gives the testLogId, and the scantron gives the stId to
 * answer. The tests build worlds of their own and call as one of the seeded learners. Two helpers,
 * one for a paper with a text question and one for essays, carry the steps that several tests
 * share.
 */
import { expect, it } from 'vitest'
import { api } from '@/config/api'
import { olderShitiTypes, shitiTypes } from '@/config/kinds'
import olderAnswering from '../../../calls/bank/olderAnswering'
import olderPractice from '../../../calls/bank/olderPractice'
import olderRecords from '../../../calls/bank/olderRecords'
import { caller } from '../../../server/testCalls'
import { grantRight } from '../../courses/rights'
import { bankingExam, examNamed, mainExam } from '../../exams/examRecords'
import { leadingExam } from '../../exams/families'
import { learners } from '../../people/people'
import { productOf, products } from '../../shop/products'
import { STAFF_DELAY } from '../../staff'
import { World } from '../../world'
import { logsOf } from '../attempts/ownLogs'
import { resultOf } from '../attempts/report'
import { idOf } from '../attempts/shiti'
import { conduct } from '../content/banking/law'
import { opinion } from '../content/joint/composite'
import schedule from '../content/schedule'
import { percent } from '../figures'
import { shitisIn } from '../papers/bank'
import { papersOf } from '../papers/papers'
import { askOf, bodyOf } from './asks'

/**
 * Returning a nested array leaves one inner array per part after flatMap, which is the shape
 * answers are sent in: parts answered A and D give [["A"],["D"]].
 */
const right = shitisIn(schedule).flatMap(({ shitiType, material, answer }) =>
  material && shitiType === shitiTypes.single ? [[answer]] : [],
)

/**
 * Starts an exam on one chapter's paper and hands back what the tests need to go on with it. The
 * attempt is already running when this returns.
 */
async function exam() {
  const world = new World('older answering')
  const call = caller(world, learners(world).byId(1001)!, olderAnswering, olderPractice)
  const item = { classifyId: '1:103:163:', paperType: 'AfterClassPractice' } as const
  const dataId = idOf('第三章 进度管理')
  const rights = (await call(api.Exam.CHECK_ZUOTI, { ...item, paperId: dataId })).model!
  // The key stands after the spread rights and so replaces theirs, which lets a test try a wrong
  // one with all else in order.
  const start = (key: string) =>
    call(api.Exam.ZUOTI_STARTEXAM, { ...item, ...rights, key, dataId, testModel: 'Exam', sectionIds: '', num: '' })
  const { testLogId } = (await start(rights.key)).model!
  const source = { srcId: testLogId, err: 'N' } as const
  // The last group's first question is the one about a text, with two parts. The tests that send
  // two answer arrays depend on this place in the paper.
  const { stId } = (await call(api.Exam.ZUOTI_LOADSCANTRON, source)).model!.scantronList.at(-1)!.shitiList[0]!
  // Asks anew on each call, so a test can compare what is told before and after the hand-in.
  const solution = async () => (await call(api.Exam.ZUOTI_ANALYSIS, { ...source, stId })).model!.shiti
  const row = async () =>
    (await call(api.Exam.PAPER_DATAlIST, { ...item, page: 1, pageSize: 50 })).model!.datas.find(
      ({ id }) => id === dataId,
    )
  return { call, start, dataId, testLogId, stId, solution, row }
}

it('starts nothing without the key, and gives no solution away before the hand-in', async () => {
  const { call, start, testLogId, stId, solution } = await exam()
  expect((await start('guessed')).resultCode).toBe('NO_AUTH')
  // The reply leaves isRight empty even for a right answer, since the exam is still running.
  expect((await call(api.Exam.SUBMIT_KEGUAN, { testLogId, stId, myAnswer: JSON.stringify(right) })).model).toEqual({
    isRight: '',
  })
  // Two empty arrays tell the page how many parts there are, but not their answers.
  expect(await solution()).toMatchObject({ answerArray: [[], []], analysisArray: [], analysis: '' })

  await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  expect((await solution()).answerArray).toEqual(right)
  const { dbData } = (await call(api.Exam.TESTLOG_REPORT, { testLogId })).model!
  // Both parts together make one question, so two right answers count as 1 right and earn 4
  // points.
  expect(dbData).toMatchObject({ workedNum: 1, rightNum: 1, myScore: 4 })
})

it('leaves a question open until all its parts are answered, and counts those that are at the hand-in', async () => {
  const { call, testLogId, stId, solution } = await exam()
  // The second part stays an empty array. Leaving it out would change the number of parts instead
  // of marking one as open.
  const half = [right[0]!, []]
  await call(api.Exam.SUBMIT_KEGUAN, { testLogId, stId, myAnswer: JSON.stringify(half) })
  const sheet = (await call(api.Exam.ZUOTI_LOADSCANTRON, { srcId: testLogId, err: 'N' })).model!
  expect(sheet.scantronList.at(-1)!.shitiList[0]).toMatchObject({ worked: 'N', isRight: '' })
  expect((await solution()).myAnswerArray).toEqual(half)
  // A wholly blank answer doesn't wipe what is stored for a question with several parts. The
  // multiple choice further down is the opposite case, where an empty answer does count.
  await call(api.Exam.SUBMIT_KEGUAN, { testLogId, stId, myAnswer: '[[],[]]' })
  expect((await solution()).myAnswerArray, 'sent before the page knew of it').toEqual(half)

  await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  const { dbData, tipMsg } = (await call(api.Exam.TESTLOG_REPORT, { testLogId })).model!
  // The finished part earns its 2 of 4 points although the question as a whole isn't right. The
  // question moves from open to worked at the hand-in.
  expect(dbData).toMatchObject({ workedNum: 1, rightNum: 0, myScore: 2 })
  expect(tipMsg).toContain('有 1 题没有答完')
})

it('counts in a list what the page and the report of a paper count', async () => {
  const { call, dataId, testLogId, stId, row } = await exam()
  // The size comes from the paper's own page, so the list is held to the same way of counting a
  // text with its parts.
  const { shitiNum } = (await call(api.Exam.PAPER_SHITI_LOADINFO, { paperId: dataId })).model!
  expect(await row()).toMatchObject({ workedNum: 0, shitiNum })
  await call(api.Exam.SUBMIT_KEGUAN, { testLogId, stId, myAnswer: JSON.stringify(right) })
  await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  const { workedNum, totalNum } = (await call(api.Exam.TESTLOG_REPORT, { testLogId })).model!.dbData
  // Both numbers are compared with the report instead of being written out, so the test holds when
  // the paper's content changes.
  expect(await row()).toMatchObject({ workedNum, shitiNum: totalNum })
})

it('takes a multiple choice for open again once its last option is taken back', async () => {
  const { call, testLogId } = await exam()
  const source = { srcId: testLogId, err: 'N' } as const
  // Finds the group by the words in its heading and loads the sheet again each time, because the
  // worked state has to be the stored one.
  const asks = async () =>
    (await call(api.Exam.ZUOTI_LOADSCANTRON, source)).model!.scantronList.find(({ tigan }) => tigan.includes('多选题'))!
      .shitiList
  const { stId } = (await asks())[0]!
  // The order matters: the empty answer must follow a full one to show that it is taken back.
  for (const [myAnswer, worked] of [
    ['[["A","B"]]', 'Y'],
    ['[[]]', 'N'],
  ] as const) {
    await call(api.Exam.SUBMIT_KEGUAN, { testLogId, stId, myAnswer })
    expect((await asks())[0]).toMatchObject({ worked })
  }
})

it('keeps the later answer when the earlier arrives last, and takes it twice after a lost reply', async () => {
  const { call, testLogId, stId, solution } = await exam()
  const later = { testLogId, stId, myAnswer: '[["A"],["D"]]', sequence: 2 }
  await call(api.Exam.SUBMIT_KEGUAN, later)
  // A lower sequence that arrives after a higher one must not replace it, or a slow request would
  // undo the learner's last choice.
  await call(api.Exam.SUBMIT_KEGUAN, { ...later, myAnswer: '[["B"],["B"]]', sequence: 1 })
  await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  // Sending the stored answer again after the hand-in still succeeds, so a page that lost the
  // reply can repeat the call without an error.
  expect((await call(api.Exam.SUBMIT_KEGUAN, later)).resultCode).toBe('SUCCESS')
  expect((await solution()).myAnswerArray).toEqual([['A'], ['D']])
})

it('lists a daily paper as it was done, also after a second look that ended without an answer', async () => {
  const world = new World('second look')
  const call = caller(world, learners(world).byId(1002)!, olderAnswering, olderPractice)
  const classifyId = bankingExam.banks[0]!.path
  // Takes the first row of a page of one, which stands for today's paper.
  const today = async () =>
    (await call(api.Exam.DAILYPAPER_DATALIST, { classifyId, page: 1, pageSize: 1 })).model!.datas[0]!
  const { id: dataId } = await today()
  const item = { classifyId, paperType: 'DailyPractice' } as const
  const rights = (await call(api.Exam.CHECK_ZUOTI, { ...item, paperId: dataId })).model!
  // One whole sitting. The answers go one after another to the first question, and an empty list
  // hands the paper in untouched.
  const sit = async (answers: string[]) => {
    const start = { ...item, ...rights, dataId, testModel: 'Exercise', sectionIds: '', num: '' } as const
    const { testLogId } = (await call(api.Exam.ZUOTI_STARTEXAM, start)).model!
    const card = (await call(api.Exam.ZUOTI_LOADSCANTRON, { srcId: testLogId, err: 'N' })).model!.scantronList
    const { stId } = card[0]!.shitiList[0]!
    for (const answer of answers) await call(api.Exam.SUBMIT_KEGUAN, { testLogId, stId, myAnswer: `[["${answer}"]]` })
    await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  }

  await sit(['A'])
  const done = await today()
  expect(done).toMatchObject({ workedNum: 1, workState: 'End' })
  await sit([])
  // The entire row is compared, not just its counts, so the empty second sitting may not show
  // through in any field.
  expect(await today()).toEqual(done)
})

it('lets only those practise the knowledge points of a closed class who have bought its question bank', async () => {
  const world = new World('closed class')
  // Takes the first bank marked for students, and the test needs at least one such bank to exist.
  const [closed] = bankingExam.banks.filter(({ isForStudents }) => isForStudents)
  const item = { classifyId: closed!.path, paperId: closed!.areas[0]!.id, paperType: 'Section' } as const
  const rightsOf = async (learnerId: number) =>
    (await caller(world, learners(world).byId(learnerId)!, olderAnswering)(api.Exam.CHECK_ZUOTI, item)).model!
  // The refusal also names the skuId that would open the bank, and the test buys exactly that
  // product.
  const { auth, skuId } = await rightsOf(1002)
  expect(auth).toBe('N')
  grantRight(world, { id: 1002 }, productOf(world, skuId)!, 'order')
  // The rights are asked for again after the purchase, as the earlier reply doesn't change by
  // itself.
  expect((await rightsOf(1002)).auth).toBe('Y')
})

it('goes on with the open questions of a knowledge point, or begins it with all of them', async () => {
  const world = new World('half a point')
  const call = caller(world, learners(world).byId(1004)!, olderAnswering)
  const { path, areas } = bankingExam.banks[0]!
  const { id } = areas.find(({ name }) => name === '法规与职业操守')!
  const item = { classifyId: path, paperType: 'Section' } as const
  // Counts over all groups of the sheet. It takes a bare attempt id because the two ways to begin
  // return theirs in different fields.
  const countOf = async (srcId: number) =>
    (await call(api.Exam.ZUOTI_LOADSCANTRON, { srcId, err: 'N' })).model!.scantronList.flatMap(
      ({ shitiList }) => shitiList,
    ).length

  // Going on brings up the 10 questions that are still open, so 3 of the point's 13 are left out.
  expect(await countOf((await call(api.Exam.SECTION_KEEP, { ...item, sectionId: id })).model!.data)).toBe(10)
  const rights = (await call(api.Exam.CHECK_ZUOTI, { ...item, paperId: id })).model!
  const start = { ...item, ...rights, dataId: id, testModel: 'Exercise', sectionIds: '', num: '' } as const
  // A fresh start holds all 13, whatever was done before.
  expect(await countOf((await call(api.Exam.ZUOTI_STARTEXAM, start)).model!.testLogId)).toBe(13)
})

it('asks for no summary where a short text is wanted', () => {
  const short = [opinion, conduct].flatMap(shitisIn).filter(({ tigan }) => /短文|论说文/.test(tigan))
  // Matching against an array also checks its length, so exactly two questions must pass the
  // filter, in this order.
  expect(short.map(({ id }) => bodyOf(askOf(id)!))).toMatchObject([
    { stType: olderShitiTypes.written, stTypeName: '论说文' },
    { stType: olderShitiTypes.written, stTypeName: '论述题' },
  ])
})

/** Hands in the essay of the class's first paper with this name. */
async function writeEssay(
  world: World,
  learnerId: number,
  path: string,
  name: string,
  subjectiveAnswer: string,
  summary = {},
) {
  const call = caller(world, learners(world).byId(learnerId)!, olderAnswering)
  // The ending is compared because the full name has more in front of it. A missing paper fails at
  // the next use of its id.
  const paper = papersOf(world, path).find(({ paperName }) => paperName.endsWith(name))!
  const item = { classifyId: path, paperType: 'Analog' } as const
  const rights = (await call(api.Exam.CHECK_ZUOTI, { ...item, paperId: paper.id })).model!
  const start = { ...item, ...rights, dataId: paper.id, testModel: 'Exam', sectionIds: '', num: '' } as const
  const { testLogId } = (await call(api.Exam.ZUOTI_STARTEXAM, start)).model!
  const sheet = (await call(api.Exam.ZUOTI_LOADSCANTRON, { srcId: testLogId, err: 'N' })).model!
  // The essay has to be the first question of the first group, as no other question is looked at.
  const { stId } = sheet.scantronList[0]!.shitiList[0]!
  // The summary fields are spread last and are absent unless a test passes them.
  await call(api.Exam.SUBMIT_ZHUGUAN, { testLogId, stId, subjectiveAnswer, subjectiveAnswerImg: '', ...summary })
  await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  // Returns a function and not the report itself, so a caller can move the world's clock first and
  // then see the report as it has become.
  return async () => (await call(api.Exam.TESTLOG_REPORT, { testLogId })).model!
}

it('counts an essay of which only the summary was photographed, shows the photo, and takes no later one', async () => {
  const world = new World('photographed summary')
  const me = learners(world).byId(1001)!
  const photo = { introduction: '', introductionImg: 'https://a.example/summary.jpg' }
  // The essay text is empty here, so the photo alone has to make the question count as worked.
  const report = await writeEssay(world, me.id, mainExam.path, '论文真题', '', photo)
  expect((await report()).dbData.workedNum).toBe(1)

  // The helper doesn't give out its ids, so they are read from the learner's latest log, which is
  // the attempt just handed in.
  const { id: testLogId, currStId: stId } = logsOf(world, me).at(-1)!
  const call = caller(world, me, olderAnswering, olderRecords)
  const [group] = (await call(api.Exam.TESTLOG_REVIEW_DETAIL, { classifyId: mainExam.path, testLogId })).model!
  expect(group!.data).toMatchObject([{ introductionImgArr: [photo.introductionImg] }])

  // Sends the same empty texts as before and varies nothing but the photo.
  const again = (introductionImg: string) => {
    const written = { subjectiveAnswer: '', subjectiveAnswerImg: '', ...photo, introductionImg }
    return call(api.Exam.SUBMIT_ZHUGUAN, { testLogId, stId, ...written })
  }
  // After the hand-in the identical photo passes as a repeated request, while a different one is a
  // new answer and comes too late.
  expect((await again(photo.introductionImg)).resultCode).toBe('SUCCESS')
  expect((await again('https://a.example/other.jpg')).resultCode).toBe('EXAM_END')
})

it.each([
  ['until their teacher has read it', 1004, '主观题由老师批阅后计入得分，批阅结果在“批阅记录”中。'],
  ['where they have no teacher', 1002, '主观题不计入得分，请对照参考答案自评。'],
])('reports to a learner a written answer as neither right nor wrong %s', async (_, learnerId, tipMsg) => {
  // The first value of a row just completes the test's title. The learner decides the tip, because
  // one has a teacher who will read the essay and the other has to mark it alone.
  const world = new World(`essay of ${learnerId}`)
  const report = await writeEssay(world, learnerId, bankingExam.banks[0]!.path, '论述题专练', '合规是底线')
  // Unjudged shows as empty strings in isRight and workedRightRate. A rate of 0 would tell the
  // learner that the essay was wrong.
  expect(await report()).toMatchObject({
    dbData: { workedNum: 1, rightNum: 0, checkStateName: '未批改' },
    tipMsg,
    datiList: [{ shitiList: [{ worked: 'Y', isRight: '' }] }],
    sectionTree: [{ sectionWorkedTotalNum: 1, workedRightRate: '' }],
  })
})

it('says that written answers don’t count where only the choices beside them were judged', async () => {
  const world = new World('choices and texts')
  const call = caller(world, learners(world).byId(1002)!, olderAnswering)
  const classifyId = examNamed('管理类联考').banks[1]!.path
  const dataId = papersOf(world, classifyId).find(({ paperName }) => paperName.endsWith('翻译与写作'))!.id
  const item = { classifyId, paperType: 'AfterClassPractice' } as const
  const rights = (await call(api.Exam.CHECK_ZUOTI, { ...item, paperId: dataId })).model!
  const start = { ...item, ...rights, dataId, testModel: 'Exam', sectionIds: '', num: '' } as const
  const { testLogId } = (await call(api.Exam.ZUOTI_STARTEXAM, start)).model!
  const sheet = (await call(api.Exam.ZUOTI_LOADSCANTRON, { srcId: testLogId, err: 'N' })).model!
  for (const { stId } of sheet.scantronList.flatMap(({ shitiList }) => shitiList)) {
    // The right answers come from the question itself, so the choices are all right and the tip
    // can't turn to a weak section.
    const { parts } = askOf(stId)!
    const myAnswer = JSON.stringify(parts.map(({ answer }) => [answer]))
    const text = { subjectiveAnswer: 'I look forward to your reply.', subjectiveAnswerImg: '' }
    // A question without options takes a text and goes through the other call. The first part is
    // enough to tell the two kinds apart.
    await (parts[0].options.length
      ? call(api.Exam.SUBMIT_KEGUAN, { testLogId, stId, myAnswer })
      : call(api.Exam.SUBMIT_ZHUGUAN, { testLogId, stId, ...text }))
  }
  await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  const { tipMsg } = (await call(api.Exam.TESTLOG_REPORT, { testLogId })).model!
  // The tip joins two sentences: praise that speaks of the choices alone, then the note that
  // written answers have to be marked by oneself.
  expect(tipMsg).toMatch(/^做过的客观题全部答对。.*主观题不计入得分/)
})

it('gives a knowledge point no rate for what nobody has read, and a full one only without errors', async () => {
  const world = new World('unread essay')
  const me = learners(world).byId(1002)!
  const classifyId = bankingExam.banks[0]!.path
  await writeEssay(world, me.id, classifyId, '论述题专练', '合规是底线')
  const { model } = await caller(world, me, olderPractice)(api.Exam.SECTION_DATALIST, { classifyId })
  // The first point with any work done is the essay's, since the learner has done nothing else in
  // this bank.
  const point = model!.find(({ sectionWorkedTotalNum }) => sectionWorkedTotalNum)
  expect(point).toMatchObject({ sectionRightTotalNum: 0, workedRightRate: '' })
  // 199 of 200 is 99.5, which ordinary rounding would turn into 100. The full rate has to mean
  // that there was no error.
  expect([percent(199, 200), percent(200, 200)]).toEqual([99, 100])
})

const onBamboo =
  '厚积才能薄发。竹子的根在地下积累多年，看不见的积累决定看得见的成果；积累要有方向，也要有耐心，个人与企业都是如此。'
const onAnyProject =
  '项目工期六个月。我逐一访谈重点管理的干系人，了解期望和顾虑，争取支持；把成果分解到工作包，找出依赖，用三点估算和浮动时间排出进度；落后一周时赶工，变更经过评估和批准，最后由用户验收。教训是启动太晚。'

it.each([
  ['joint', '论说文专练', onBamboo, 1, 0],
  ['joint', '论说文专练', onBamboo, 10, 1],
  ['projects', '论文真题', onAnyProject, 1, 0],
  ['projects', '论文真题', onAnyProject, 20, 1],
] as const)(
  'gives an essay all its points only at the length that is asked for (%s, %s)',
  async (family, name, paragraph, times, rightNum) => {
    const world = new World(`long essay ${family} ${times}`)
    const exam = leadingExam(family)
    // The essay can only earn points if someone reads it, so the learner first gets a product of
    // level L2 for this exam.
    const [taught] = products(world).filter(({ classifyId, level }) => classifyId === exam.path && level === 'L2')
    grantRight(world, { id: 1002 }, taught!, 'order')
    // Puts the copy's number before each full stop and semicolon, "$&" being the mark itself. Copy
    // 0 begins with 厚积才能薄发（0）。 so no two copies have the same sentences.
    const text = Array.from({ length: times }, (_, at) => paragraph.replaceAll(/[。；]/g, `（${at}）$&`)).join('')
    const report = await writeEssay(world, 1002, exam.banks[0]!.path, name, text)
    // Moves the clock past the time the staff take. The report must be fetched after this, or the
    // essay would still be unread.
    world.clockShift += STAFF_DELAY * 2
    expect((await report()).dbData).toMatchObject({ workedNum: 1, rightNum })
    const { rightRate, myScore, paperScore } = resultOf(world, logsOf(world, { id: 1002 }).at(-1)!)
    // The rate has to follow from the points earned, also for the short essay that got just a part
    // of them.
    expect(rightRate).toBe(percent(myScore, paperScore))
  },
)

it('says of an optional part how many questions count, and adds up no more', async () => {
  const world = new World('optional part')
  const paper = papersOf(world, mainExam.path).find(({ groups }) => groups.some(({ selectCount }) => selectCount))!
  const call = caller(world, learners(world).byId(1001)!, olderAnswering)
  const { datiList, paperScore } = (await call(api.Exam.PAPER_SHITI_LOADINFO, { paperId: paper.id })).model!
  // Reads the number directly before 分, so the counts of questions in the same heading aren't
  // taken for points.
  const points = datiList.map(({ tigan }) => Number(/(\d+)分/.exec(tigan)![1]))
  // The 30 points are those of the two questions that count, not of all three on offer.
  expect(datiList.at(-1)!.tigan).toBe('二、选做题（3题选做2题，30分）')
  // The sum assumes a paper of two groups, the required one first and the optional one last.
  expect(paperScore).toBe(points[0]! + 30)
})
