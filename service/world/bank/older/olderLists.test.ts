/*
 * Checks that the older list calls agree with the newer ones on the same data: error book,
 * collection, frequent errors, records and contests. Most comparisons change something through one
 * call and read it back through another. Where both generations have a count, the older list is
 * summed up and held against the newer total.
 */
import { expect, it } from 'vitest'
import { api } from '@/config/api'
import { paperTypes, shitiTypes } from '@/config/kinds'
import answering from '../../../calls/bank/answering'
import olderAnswering from '../../../calls/bank/olderAnswering'
import olderPractice from '../../../calls/bank/olderPractice'
import olderRecords from '../../../calls/bank/olderRecords'
import practice from '../../../calls/bank/practice'
import records from '../../../calls/bank/records'
import olderContests from '../../../calls/contests/olderContests'
import olderNotes from '../../../calls/writings/olderNotes'
import { caller } from '../../../server/testCalls'
import { bankingExam as exam } from '../../exams/examRecords'
import { learners } from '../../people/people'
import { World } from '../../world'
import schedule from '../content/schedule'
import { shitisIn } from '../papers/bank'

const bankingExam = exam.path
const [law, wealth] = [`${bankingExam}302:`, `${bankingExam}303:`]
const projects = '1:103:163:'

/**
 * The default world is made anew on each call, so tests don't share changes. A test that needs to
 * move the clock passes its own world.
 */
function as(learnerId: number, world = new World('older lists')) {
  return caller(
    world,
    learners(world).byId(learnerId)!,
    answering,
    olderAnswering,
    olderContests,
    olderNotes,
    olderPractice,
    olderRecords,
    practice,
    records,
  )
}

/**
 * Adds up the top points alone and leaves their children out, so no question is counted twice.
 */
const sum = (points: { sectionTotalNum: number }[] | null) =>
  points!.reduce((all, each) => all + each.sectionTotalNum, 0)

it('shows both generations one error book with one threshold', async () => {
  const call = as(1001)
  const newer = async () =>
    (await call(api.NewExam.ERRLIST, { subjectPath: projects, sectionPath: 0, pageNum: 1 })).model!
  expect(sum((await call(api.Exam.ERRORBOOK_LIST, { classifyId: projects })).model)).toBe((await newer()).totalCount)

  await call(api.Exam.STUSETTING_SETERRCNT, { errCnt: '4' })
  // The threshold is set through the older call and read through the newer one, which shows that
  // both use one stored value.
  expect((await call(api.NewExam.ERRSET, {})).model).toBe(4)
  await call(api.Exam.ERRBOOK_REMOVE, { classifyId: projects })
  expect((await newer()).totalCount).toBe(0)
})

it('keeps all questions about a text when the older page collects it, and lets them go together', async () => {
  const call = as(1001)
  const about = shitisIn(schedule).filter(({ material, shitiType }) => material && shitiType === shitiTypes.single)
  const collected = async () => sum((await call(api.Exam.SHITICOLLECT_DATALIST, { classifyId: projects })).model)
  // Empties the collection first, so the later counts are those of the passage alone.
  await call(api.Exam.SHITICOLLECT_REMOVE, { classifyId: projects })

  // The id is that of the text, not of a question, and so stands for all the questions about it.
  const passage = { stId: about[0]!.material!.id, url: 'Android', stuClassifyId: projects } as const
  await call(api.Exam.ADD_SHIT_COLLECT, passage)
  expect(await collected()).toBe(about.length)
  await call(api.Exam.CANCEL_SHITI_COLLECT, passage)
  expect(await collected()).toBe(0)
})

it('counts of the frequent errors what a free learner can practise, for both generations', async () => {
  const call = as(1002)
  const newer = (await call(api.NewExam.HIGHERROR, { subjectPath: projects })).model!
  expect(sum((await call(api.Exam.HIGHLY_ERR_DATALIST, { classifyId: projects })).model)).toBe(newer.gcStCnt)
})

it('keeps the records of a class to that class, and to its exam', async () => {
  const call = as(1004)
  // Clears the second class, so that whatever the exam counts afterwards must come from the first.
  await call(api.Exam.ERRBOOK_REMOVE, { classifyId: wealth })
  await call(api.Exam.SHITICOLLECT_REMOVE, { classifyId: wealth })
  const counts = async (classifyId: string) => [
    sum((await call(api.Exam.ERRORBOOK_LIST, { classifyId })).model),
    sum((await call(api.Exam.SHITICOLLECT_DATALIST, { classifyId })).model),
    (await call(api.Exam.TESTLOG_LIST, { classifyId, page: 1, limit: 20, testType: '' })).model!.totalCount,
    (await call(api.Exam.STU_NOTE_DATALIST, { classifyId, dataType: 'ShiTi', page: 1, limit: 10 })).model!.totalCount,
  ]
  // Without this the equal counts below could hold simply because everything was empty.
  expect(await counts(law)).not.toContain(0)
  // The exam's path covers its classes, so with the second one empty its counts equal those of the
  // first.
  expect(await counts(bankingExam)).toEqual(await counts(law))
  expect(await counts(wealth)).toEqual([0, 0, 0, 0])
})

it('leads through a contest from its door to its report, once, and keeps it in the list of its class', async () => {
  const world = new World('contest')
  const call = as(1004, world)
  // Loads the list on each call, as the state moves from K over Z to S during the test.
  const current = async () => (await call(api.User.LOAD_MK_APP_LIST, { classifyId: bankingExam })).model![0]!.dList[0]!
  const { id: mkid, name, paperId, ucState } = await current()
  expect(ucState).toBe('K')

  await call(api.User.MOKAO_TESTMKTIME, { mkid })
  const own = exam.banks.find((bank) => name.startsWith(bank.name))!.path
  // Picks the class the contest does not belong to, to show that it can be entered from there.
  const lastSeen = own === law ? wealth : law
  const item = { classifyId: lastSeen, paperType: 'MockExam' } as const
  const { key } = (await call(api.Exam.CHECK_ZUOTI, { ...item, paperId })).model!
  const byHeart = { subjectPath: own, paperType: paperTypes.contest, dataId: paperId, testModel: 'Learn', key } as const
  // The key is valid, so the refusal is due to the learning mode: a contest is not to be started
  // that way.
  expect((await call(api.NewExam.STARTEXAM, byHeart)).resultCode).not.toBe('SUCCESS')
  const start = { ...item, key, dataId: paperId, stuClassifyId: lastSeen, skuId: 0, sectionIds: '', num: '' }
  const { testLogId } = (await call(api.Exam.ZUOTI_STARTEXAM, { ...start, testModel: 'Exam' })).model!
  expect(await current()).toMatchObject({ ucState: 'Z', paperLogId: testLogId })

  await call(api.Exam.ZUOTI_SUBMIT_EXAM, { testLogId, auto: 'N' })
  expect((await current()).ucState).toBe('S')
  // Once handed in, the contest can't be entered a second time.
  expect((await call(api.User.MOKAO_TESTMKTIME, { mkid })).resultCode).toBe('NOT_OPEN')

  // One day in milliseconds, after which the contest is found in the second group of the list,
  // with its state kept.
  world.clockShift = 24 * 3_600_000
  const [, past] = (await call(api.User.LOAD_MK_APP_LIST, { classifyId: bankingExam })).model!
  expect(past!.dList[0]).toMatchObject({ id: mkid, ucState: 'S' })
})
