// @vitest-environment node
import { expect, test } from 'vitest'
import { api } from '@/config/api'
import messageCalls from '../calls/people/messages'
import noteCalls from '../calls/writings/notes'
import olderNoteCalls from '../calls/writings/olderNotes'
import { caller } from '../server/testCalls'
import { learners } from './people/people'
import { World } from './world'

// Every call is sent by the stranger first and then twice by the owner, so one list of deletions
// covers refusal, success and repetition.
test("what is deleted again after a lost answer is gone, but nobody deletes what is another learner's", async () => {
  const world = new World('deletions')
  const deletionsBy = (id: number) => {
    const call = caller(world, learners(world).byId(id)!, messageCalls, noteCalls, olderNoteCalls)
    // Wrapped in functions, so nothing is sent before codes runs them one by one.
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
    // Equal codes collapse into one, so a single call that answers differently shows up as a
    // second member.
    return new Set(answers)
  }
  // The stranger must come first, while the rows still exist: once they are gone, deletion answers
  // SUCCESS to anyone.
  expect(await codes(1002)).toEqual(new Set(['NOT_FOUND']))
  expect(await codes(1001)).toEqual(new Set(['SUCCESS']))
  expect(await codes(1001)).toEqual(new Set(['SUCCESS']))
})
