// @vitest-environment node
import { expect, test } from 'vitest'
import { api } from '@/config/api'
import feedback from '../calls/people/feedback'
import messageCalls from '../calls/people/messages'
import noteCalls from '../calls/writings/notes'
import olderNoteCalls from '../calls/writings/olderNotes'
import { caller } from '../server/testCalls'
import { tickets } from './people/feedback'
import { learners } from './people/people'
import { World } from './world'
import { errorReports } from './writings/errorReports'
import { notes } from './writings/notes'
import { questions, replies } from './writings/questions'

const on = { subjectPath: '1:103:163:', dataType: 'Shiti', dataId: 1 }

test.each([
  ['a note', notes, api.NewUser.NOTE_SAVE, on],
  ['a question', questions, api.NewUser.QUESTION_ADD, on],
  ['a reply', replies, api.NewUser.QUESTION_ANSWER_ADD, { quesId: 2 }],
  ['an error report', errorReports, api.NewUser.ERRFIX_ADD, on],
  ['a suggestion', tickets, api.NewUser.SUBMIT_SUGGEST, { suggestType: 1 }],
])('%s that is sent again after a lost answer is there once', async (_, rowsOf, path, params) => {
  const world = new World('repeats')
  const me = learners(world).byId(1001)!
  const call = caller(world, me, feedback, noteCalls)
  const before = rowsOf(world, me).length
  for (const content of ['第一句', '第一句', '第二句']) {
    expect((await call(path, { ...params, content } as never)).resultCode).toBe('SUCCESS')
  }
  expect(rowsOf(world, me).length - before).toBe(2)
})

test('a text that waited in its form for a day is there once, though others were written and the paper was left', async () => {
  const world = new World('late repeats')
  const me = learners(world).byId(1001)!
  const call = caller(world, me, noteCalls)
  const rows = () => [notes, questions, replies, errorReports].map((rowsOf) => rowsOf(world, me).length)
  const { NOTE_SAVE, QUESTION_ADD, QUESTION_ANSWER_ADD, ERRFIX_ADD } = api.NewUser
  const before = rows()
  for (const [srcDataId, content] of ['第一句', '第二句', '第一句'].entries()) {
    for (const path of [NOTE_SAVE, QUESTION_ADD, ERRFIX_ADD]) await call(path, { ...on, srcDataId, content } as never)
    await call(QUESTION_ANSWER_ADD, { quesId: 2, answerId: 3, content, imgUrl: '' })
    world.clockShift += 24 * 3_600_000
  }
  expect(rows()).toEqual(before.map((count) => count + 2))

  world.clockShift += 30 * 24 * 3_600_000
  await call(QUESTION_ADD, { ...on, content: '第一句' } as never)
  expect(questions(world, me)).toHaveLength(before[1]! + 3)
})

test("what is deleted again after a lost answer is gone, but nobody deletes what is another learner's", async () => {
  const world = new World('deletions')
  const deletionsBy = (id: number) => {
    const call = caller(world, learners(world).byId(id)!, messageCalls, noteCalls, olderNoteCalls)
    return [
      () => call(api.NewCourse.DEL, { id: 1 }),
      () => call(api.Exam.STU_NOTE_DELETE, { pks: 2 }),
      () => call(api.NewUser.QUESTION_ANSWER_DEL, { answerId: 6 }),
      () => call(api.NewUser.QUESTION_DEL, { questionId: 5 }),
      () => call(api.Msg.MSG_DEL, { id: 1 }),
    ]
  }
  const codes = async (id: number) => {
    const answers = []
    for (const remove of deletionsBy(id)) answers.push((await remove()).resultCode)
    return new Set(answers)
  }
  expect(await codes(1002)).toEqual(new Set(['NOT_FOUND']))
  expect(await codes(1001)).toEqual(new Set(['SUCCESS']))
  expect(await codes(1001)).toEqual(new Set(['SUCCESS']))
})
