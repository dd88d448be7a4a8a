// @vitest-environment node
import { createHmac } from 'node:crypto'
import { beforeEach, expect, test } from 'vitest'
import { config } from '@/config'
import { api } from '@/config/api'
import tutor from '../../calls/tutor/tutor'
import tutorStream from '../../calls/tutor/tutorStream'
import type { EventStream } from '../../protocol/events'
import { caller } from '../../server/testCalls'
import { areasOf, shitisIn } from '../bank/papers/bank'
import { bankingExam, mainExam } from '../exams/examRecords'
import { learners, type Learner } from '../people/people'
import { World } from '../world'
import { onShiti } from '../writings/writing'
import { answerOn, followUps, openingRemarks } from './answers'
import { turns } from './conversations'
import { beginAnswer, resumeAnswer } from './streaming'

const { subjectPath, dataId: shitiId } = onShiti('26 条风险')
/**
 * The request shared by the tests below; those that need another conversation override its convId.
 */
const asked = { convId: '', subjectPath, shitiId, content: '讲一讲' }

let world: World
let me: Learner
let other: Learner

// Asking adds turns to the world, so each test gets a new one and can't see what another left
// behind.
beforeEach(() => {
  world = new World('tutor')
  me = learners(world).byId(1001)!
  other = learners(world).byId(1002)!
})

test('every question of the bank gets different answers to what the page offers, all in plain text', () => {
  for (const { path } of [mainExam, bankingExam])
    for (const { id } of areasOf(path).flatMap(shitisIn)) {
      // The set drops texts that are offered twice, so its size is the number of distinct answers
      // to expect.
      const offers = new Set([...openingRemarks, ...followUps(id, [], path)])
      const answers = [...offers].map((text) => answerOn(text, id, 0, path))
      // Two offers with the same answer would make this set smaller than the set of offers.
      expect(new Set(answers).size).toBe(offers.size)
      // Catches a missing value that was written into a sentence, and markup left over from the
      // question's own text.
      expect(answers.join()).not.toMatch(/undefined|<\/?[a-z]/)
    }
})

test.each([
  ['为什么不选 B？', 'B“提前量”不能选'],
  ['d呢', 'D“缓冲”不能选'],
  ['什么是关键路径？', '关键路径：'],
  ['还是不明白', '答案是'],
  ['今天天气怎么样？', '联系老师'],
])('says what it knows of a question, or who knows more: %s', (content, answer) => {
  // Only a telling fragment is compared, so the wording around it may change. Round and path are
  // left to their defaults.
  expect(answerOn(content, onShiti('粉刷完成').dataId)).toContain(answer)
})

test('who asks for one more question gets another one', () => {
  // The rounds are given by hand here; in a conversation addTurn counts them from earlier turns
  // with the same content.
  const posed = [0, 1, 2].map((round) => answerOn('再出一道类似的题', shitiId, round))
  expect(new Set(posed).size).toBe(3)
})

test("nobody goes on with, reads, rates or deletes another learner's conversation", async () => {
  // Calls are made as the other learner, while the ids used with them come from the first one's
  // conversation.
  const ask = caller(world, other, tutor)
  // Nothing has been asked yet in this world, so it has to start out with a turn of this learner.
  const { id, convId } = turns(world, me)[0]!
  expect(resumeAnswer(world, other, `${id}-0`)).toBeNull()
  expect((await ask(api.AI.AI_CONVERSATION_DETAIL, { convId, page: 1, size: 20 })).resultCode).toBe('NOT_FOUND')
  expect((await ask(api.AI.AI_ATTITUDE, { convId, answerId: `${id}`, attitude: 'No' })).resultCode).toBe('NOT_FOUND')
  // The returned events needn't be read, as the turn is stored by the call itself.
  beginAnswer(world, other, { ...asked, convId })
  expect(turns(world, other)[0]).toMatchObject({ answer: expect.stringContaining('开通题库') })
  // Using a foreign convId starts a conversation of one's own instead of joining the existing one.
  expect(turns(world, other)[0]!.convId).not.toBe(convId)
  await ask(api.AI.AI_DELETE_CONVERSATION, { convId })
  await ask(api.AI.AI_CLEAR_HISTORY, {})
  // Deleting by id and clearing the history were both called as the other learner, and neither may
  // reach this turn.
  expect(turns(world, me).byId(id)).toBeDefined()
})

test("whoever sends the app's headers must sign with the shared key", () => {
  // Gives back a function, so that toThrow can make the call itself and catch what it throws.
  const open = (headers: object) => () =>
    tutorStream[api.AI.AI_ANSWER_STREAM]({ world, me, params: asked, headers } as never) as EventStream
  // The signature is a hex HMAC-SHA256 over the timestamp directly followed by the nonce. The text
  // in update must be the two header values joined in that order.
  const signed = (key: string) => ({
    sid: 'launch',
    'x-timestamp': '1700000000000',
    'x-nonce': 'abcd1234',
    'x-signature': createHmac('sha256', key).update('1700000000000abcd1234').digest('hex'),
  })
  const refusal = expect.objectContaining({ envelope: expect.objectContaining({ resultCode: 'SIGN_ERROR' }) })
  expect(open(signed(config.stream.signKey))().events).not.toBeNull()
  expect(open(signed('another key'))).toThrow(refusal)
  // The sid header alone is enough to make a signature necessary; leaving the signature out is
  // refused like a wrong one.
  expect(open({ sid: 'launch' })).toThrow(refusal)
})
