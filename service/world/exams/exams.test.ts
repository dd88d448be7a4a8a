// @vitest-environment node
import { expect, test } from 'vitest'
import { api, apiExtra } from '@/config/api'
import calls from '../../calls/exams/exams'
import myCalls from '../../calls/people/my'
import { caller } from '../../server/testCalls'
import { learners, type Learner } from '../people/people'
import { World } from '../world'
import { classesOf } from './exams'

test('who logs in keeps the subjects that the phone offers before a choice', async () => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1002)!, calls)
  await ask(apiExtra.UserSubject.SAVE_MY_SUBJECTS, { examSubjectPath: '2:405:', subjectSchoolIds: '518,511' })
  const { model } = await ask(api.Exam.TIKU_USER_RES_CLASSIFY, { classifyAppId: 201 })
  expect(model!.map(({ name }) => name)).toEqual(['通用峦试英语', '全国医学统考'])
})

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
