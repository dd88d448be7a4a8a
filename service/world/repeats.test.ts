// @vitest-environment node
import { expect, test } from 'vitest'
import { api } from '@/config/api'
import feedback from '../calls/people/feedback'
import noteCalls from '../calls/writings/notes'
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
