// @vitest-environment node
import { expect, test } from 'vitest'
import { api, apiExtra } from '@/config/api'
import calls from '../../calls/exams/exams'
import { caller } from '../../server/testCalls'
import { learners } from '../people/people'
import { World } from '../world'

test('who logs in keeps the subjects that the phone offers before a choice', async () => {
  const world = new World('test')
  const ask = caller(world, learners(world).byId(1002)!, calls)
  await ask(apiExtra.UserSubject.SAVE_MY_SUBJECTS, { examSubjectPath: '2:405:', subjectSchoolIds: '518,511' })
  const { model } = await ask(api.Exam.TIKU_USER_RES_CLASSIFY, { classifyAppId: 201 })
  expect(model!.map(({ name }) => name)).toEqual(['通用峦试英语', '全国医学统考'])
})
