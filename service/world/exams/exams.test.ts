// @vitest-environment node
import { expect, test } from 'vitest'
import { api } from '@/config/api'
import calls from '../../calls/exams/exams'
import myCalls from '../../calls/people/my'
import { caller } from '../../server/testCalls'
import type { Learner } from '../people/people'
import { World } from '../world'
import { examNamed } from './examRecords'
import { classesOf } from './exams'

test('nobody is invited to a contest in a subject that they left out', async () => {
  const ask = caller(new World('test'), { id: 1002 } as Learner, calls, myCalls)
  const invitation = async () => (await ask(api.User.MOKAO_LOAD, { classifyId: '2:405:' })).model!.title
  const first = (await invitation())!
  const others = classesOf('2:405:').filter(({ name }) => !first.startsWith(name))
  await ask(api.Exam.SAVE_SUBJECTS, {
    classifyId: '2:405:',
    resClassifyId: others.map(({ classifyId }) => classifyId).join(),
  })
  expect(await invitation()).not.toBe(first)
})

test('the app learns which exams the newer services serve', async () => {
  const ask = caller(new World('test'), { id: 1002 } as Learner, calls)
  const { model } = await ask(api.ChooseTest.NEW_EXAM_LIST, {})
  expect(model).toContain(examNamed('PgMP').path)
  expect(model).not.toContain(examNamed('管理类联考').path)
})
