// @vitest-environment node
import { createHmac } from 'node:crypto'
import { beforeEach, expect, test } from 'vitest'
import { config } from '@/config'
import { api } from '@/config/api'
import tutor from '../../calls/tutor/tutor'
import tutorStream from '../../calls/tutor/tutorStream'
import type { EventStream } from '../../protocol/events'
import { caller } from '../../server/testCalls'
import { areasOf, shitiOf, shitisIn } from '../bank/papers/bank'
import { bankingExam, examNamed } from '../exams/examRecords'
import { subjects } from '../exams/subjects'
import { cast, learners, type Learner } from '../people/people'
import { World } from '../world'
import { toText } from '../writings/older'
import { onShiti } from '../writings/writing'
import { answerOn, followUps, openingRemarks, posedIn } from './answers'
import { conversationsOf, turns } from './conversations'
import { beginAnswer, resumeAnswer } from './streaming'

const { subjectPath, dataId: shitiId } = onShiti('26 条风险')
const asked = { convId: '', subjectPath, shitiId, content: '讲一讲' }

let world: World
let me: Learner
let other: Learner

beforeEach(() => {
  world = new World('tutor')
  me = learners(world).byId(1001)!
  other = learners(world).byId(1002)!
})

test('every question of the bank gets different answers to what the page offers, all in plain text', () => {
  for (const { id } of subjects.projects.areas.flatMap(shitisIn)) {
    const offers = new Set([...openingRemarks, ...followUps(id, [])])
    const answers = [...offers].map((text) => answerOn(text, id))
    expect(new Set(answers).size).toBe(offers.size)
    expect(answers.join()).not.toMatch(/undefined|<\/?[a-z]|落点：正文建议/)
    for (const round of [0, 1, 2, 3, 4]) expect(answerOn('再出一道类似的题', id, round)).not.toContain('请听录音')
  }
})

test('letters in English words and in a network name no options', () => {
  const { id } = subjects.degreeEnglish.areas.flatMap(shitisIn).find(({ tigan }) => tigan.includes('Care to join me?'))!
  for (const asked of ['I’d love to是什么意思', 'have a report to finish是什么意思'])
    expect(answerOn(asked, id)).not.toContain('选。')
  expect(answerOn('a b 为什么不对', id)).toMatch(/A“.*”不能选。[^]*B“.*”不能选。/)

  const network = onShiti('活动 C 最多可以推迟几天').dataId
  expect(answerOn('E在关键路径上吗？', network)).not.toContain('没有选项')
  expect(answerOn('为什么不选F？', network)).toContain('没有选项')
  for (const asked of ['C在关键路径上吗？', '经过C的路径有几条？'])
    expect(answerOn(asked, network)).not.toContain('选。')
  for (const asked of ['C呢？', '为什么不是C？', '选C对吗？'])
    expect(answerOn(asked, network)).toContain('C“1 天”不能选。')
})

test('who wants another question like one on a text gets it with its text', () => {
  const english = subjects.degreeEnglish.areas.flatMap(shitisIn)
  const { id } = english.find(({ tigan }) => tigan.includes('trees cool the air by'))!
  expect(followUps(id, [])).toContain('再出一道类似的题')
  expect(answerOn('再出一道类似的题', id)).toMatch(/Every summer[^]*Why did so many[^]*答案是/)
})

test.each([
  ['滞后量和提前量有什么区别？', ['滞后量是紧后活动', '提前量允许']],
  ['自由浮动时间是什么意思？', ['自由浮动时间是活动可以推迟']],
  ['B 和 D 有什么区别？', ['B“提前量”', 'D“缓冲”']],
  ['能举个工地上的例子吗？', ['来一道']],
  ['有没有类似的题？', ['来一道']],
  ['类似的题怎么做？', ['滞后量是紧后活动']],
  ['提前量为什么不行？', ['B“提前量”不能选', '提前量允许']],
  ['今天天气怎么样？', ['如果问的是这道题', '滞后量是紧后活动']],
  ['谢谢老师', ['不客气']],
  ['我还没听明白', ['分三步']],
  ['考试可以带计算器吗？', ['最新公告']],
  ['考试要考多少分才算通过？', ['最新公告']],
])('a follow-up is answered by what it asks: %s', (content, expected) => {
  const question = { ...asked, shitiId: onShiti('粉刷完成').dataId }
  beginAnswer(world, me, question)
  const { convId } = turns(world, me).at(-1)!
  beginAnswer(world, me, { ...question, convId, content })
  beginAnswer(world, me, { ...question, convId, content: '还是不懂，说简单点' })
  const [first, second, third] = turns(world, me).slice(-3)
  for (const words of expected) expect(second!.answer).toContain(words)
  expect(new Set([first!.answer, second!.answer, third!.answer]).size).toBe(3)
})

test.each([
  ['GALDUR', '项目集和项目组合有什么区别？', /^项目集：.*\n项目组合：/],
  ['QUZO', '风险和问题啥区别', /^风险与问题：/],
  ['CDMP-国际数据管理专业人士', '元数据是什么意思？', /^元数据：/],
  ['CDMP-国际数据管理专业人士', '数据治理和数据管理有什么区别？', /^数据治理与数据管理：/],
  ['PRINCE2 Foundation', '项目主管是谁？', /^项目主管：代表/],
  ['ACP', '自管理团队是什么？', /^自管理团队：/],
  ['银行从业资格（初级）', '存款业务要记住什么？', /^存款业务：/],
  ['ACP', '速度要记住什么？', /^速度：/],
  ['银行从业资格（初级）', '贷款五级分类是什么？', /五级分类是正常、关注/],
  ['银行从业资格（初级）', '什么是基准利率？', /^如果问的是这道题：.*\n\n如果问的是别的，讲义和解析里没有找到/],
])('%s has words of its own: %s', (name, asked, answer) => {
  const { path } = examNamed(name)
  const [shiti] = areasOf(path).flatMap(shitisIn)
  expect(answerOn(asked, shiti!.id, 0, path)).toMatch(answer)
})

test.each([
  ['ACP', '讲义在哪里下载？', '学习顾问'],
  ['CDGA-数据治理工程师', '可以退款吗？', '学习顾问'],
  ['同等学力申硕', 'Why not C?', '答不上来'],
  ['同等学力申硕', '原文哪句话？', '答不上来'],
  ['QUZO', '最后一个月怎么复习？', '先补弱项'],
  ['QUZO', '情景题总选错怎么办', '先补弱项'],
  ['管理类联考', '麦格雷戈X理论是什么', '答不上来'],
  ['CDGA-数据治理工程师', '数据中台是什么？', '答不上来'],
  ['CSPM-3', '考试费用多少？', '最新公告'],
  ['CDMP-国际数据管理专业人士', '这个考试一共多少道题？', '最新公告'],
] as const)('%s: what no lesson teaches gets none of its sentences: %s', (name, asked, answer) => {
  expect(answerOn(asked, 0, 0, examNamed(name).path)).toContain(answer)
})

test.each([
  ['CDGA-数据治理工程师', '业务术语的含义由谁定？', '由业务部门决定'],
  ['ACP', '可以放宽质量赶日期吗？', '不对'],
  ['ACP', '客户说“这不是我要的”怎么办？', '边用边说明'],
  ['QUZO', '成本绩效指数怎么算？', 'CPI = EV / AC'],
  ['QUZO', 'PV怎么算？', '计划价值'],
  ['银行从业资格（初级）', '票据贴现怎么算？', '× 年贴现率 ×'],
] as const)(
  '%s: a formula is that of what is asked, and wrong options and questions of a handout come with the right answer: %s',
  (name, asked, answer) => {
    expect(answerOn(asked, 0, 0, examNamed(name).path)).toContain(answer)
  },
)

test.each([
  ['同等学力申硕', 'trees cool the air by', 'shade是什么意思？', '如果问的是别的'],
  ['QUZO', '采用“减轻”策略', '减轻和转移有什么区别？', '威胁可以规避、转移、减轻'],
  ['QUZO', '情商高的项目经理', '情商能练吗？', '这道题考的是'],
  ['管理类联考', 'blank (1)', '空(2)填什么？', '“likely”'],
  ['QUZO', '过去同类项目', '公司没有类似的项目怎么办？', '如果问的是别的'],
  ['QUZO', '过去同类项目', '换一种说法讲讲', '这道题考的是'],
  ['QUZO', '过去同类项目', '换个角度解释一下', '这道题考的是'],
  ['QUZO', '过去同类项目', '这道题我总错', '这道题考的是'],
  ['QUZO', '过去同类项目', '桌面演练是什么', '如果问的是别的'],
  ['银行从业资格（初级）', '名义国内生产总值增长 7%', '为什么不用除法？', '之间应当相减'],
  ['银行从业资格（初级）', '风险价值为 500 万元', '为什么不选C？', '余下的 1% 会超过'],
  ['CDGA-数据治理工程师', '甲组规定客户编号', '治理和管理有什么区别？', '管理是按规则把事情做好'],
] as const)(
  '%s: at a question, nothing is told that belongs to another, and what is unknown stays open: %s, %s',
  (name, words, asked, answer) => {
    const { path } = examNamed(name)
    const { id } = areasOf(path)
      .flatMap(shitisIn)
      .find(({ tigan }) => tigan.includes(words))!
    expect(answerOn(asked, id, 0, path)).toContain(answer)
  },
)

test('after another question was posed, the learner speaks of that one, until they sit down anew', async () => {
  const say = (content: string) => {
    beginAnswer(world, me, { ...asked, convId: turns(world, me).at(-1)!.convId, content })
    return turns(world, me).at(-1)!
  }
  beginAnswer(world, me, asked)
  const posing = say('再出一道类似的题')
  const posed = shitiOf(posedIn(posing.answer, shitiId)!.id)!
  expect(say('为什么不选 A？').answer).toContain(toText(posed.options[0]!.value))
  const { convId, id: answerId } = turns(world, me).at(-1)!
  const { model } = await caller(world, me, tutor)(api.AI.AI_SUGGESTED_QUESTIONS, { convId, answerId: `${answerId}` })
  expect(model).not.toContain(`为什么不选 ${posed.answer}？`)
  world.clockShift += 3_600_000
  expect(say('为什么不选 A？').answer).toContain(toText(shitiOf(shitiId)!.options[0]!.value))
  say('再出一道类似的题').state = 'stopped'
  expect(say('为什么不选 B？').answer).toContain(toText(shitiOf(shitiId)!.options[1]!.value))
})

test('whoever chose a wrong option is offered to hear why it is wrong, unless they have just asked', () => {
  expect(['A', 'B', 'C', 'D'].filter((key) => followUps(shitiId, [], key)[0] === `为什么不选 ${key}？`)).toHaveLength(3)
  expect(followUps(shitiId, ['为什么不是a', '那B呢', 'C为什么错', '选d不行吗']).join()).not.toContain('为什么不选')
})

test.each([
  ['怎么换头像', '收不到验证码'],
  ['今天天气怎么样', '今晚吃什么'],
])('two questions that get the same answer are not taken for one that is asked again: %s %s', (one, other) => {
  beginAnswer(world, me, { ...asked, content: one })
  const { convId } = turns(world, me).at(-1)!
  beginAnswer(world, me, { ...asked, convId, content: other })
  const [first, second] = turns(world, me).slice(-2)
  expect(second!.answer).not.toContain('再讲一遍')
  expect(second!.answer).toContain(first!.answer)
})

test('a question that comes again before any text was sent is the same turn', () => {
  const before = conversationsOf(world, me).length
  const [first, second] = [beginAnswer(world, me, asked), beginAnswer(world, me, asked)]
  expect(second.next().value).toEqual(first.next().value)
  expect(conversationsOf(world, me)).toHaveLength(before + 1)
})

test("nobody goes on with, reads, rates or deletes another learner's conversation", async () => {
  const ask = caller(world, other, tutor)
  const { id, convId } = turns(world, me)[0]!
  expect(resumeAnswer(world, other, `${id}-0`)).toBeNull()
  expect((await ask(api.AI.AI_CONVERSATION_DETAIL, { convId, page: 1, size: 20 })).resultCode).toBe('NOT_FOUND')
  expect((await ask(api.AI.AI_ATTITUDE, { convId, answerId: `${id}`, attitude: 'No' })).resultCode).toBe('NOT_FOUND')
  beginAnswer(world, other, { ...asked, convId })
  expect(turns(world, other)[0]).toMatchObject({ answer: expect.stringContaining('开通题库') })
  expect(turns(world, other)[0]!.convId).not.toBe(convId)
  await ask(api.AI.AI_DELETE_CONVERSATION, { convId })
  await ask(api.AI.AI_CLEAR_HISTORY, {})
  expect(turns(world, me).byId(id)).toBeDefined()
})

test('a purchase lets ask about the questions of its own exam, whichever exam a phone names', () => {
  const paid = areasOf(subjectPath)
    .flatMap(shitisIn)
    .find(({ isFree }) => !isFree)!
  const banker = learners(world).byId(cast.banker.id)!
  for (const learner of [banker, me]) {
    const named = learner === me ? examNamed('CDGP-数据治理专家').path : bankingExam.path
    beginAnswer(world, learner, { ...asked, subjectPath: named, shitiId: paid.id })
  }
  expect(turns(world, banker).at(-1)!.answer).toContain('开通题库')
  expect(turns(world, me).at(-1)!.answer).not.toContain('开通题库')
})

test("whoever sends the app's headers must sign with the shared key", () => {
  const open = (headers: object) => () =>
    tutorStream[api.AI.AI_ANSWER_STREAM]({ world, me, params: asked, headers } as never) as EventStream
  const signed = (key: string) => ({
    sid: 'launch',
    'x-timestamp': '1700000000000',
    'x-nonce': 'abcd1234',
    'x-signature': createHmac('sha256', key).update('1700000000000abcd1234').digest('hex'),
  })
  const refusal = expect.objectContaining({ envelope: expect.objectContaining({ resultCode: 'SIGN_ERROR' }) })
  expect(open(signed(config.stream.signKey))().events).not.toBeNull()
  expect(open(signed('another key'))).toThrow(refusal)
  expect(open({ sid: 'launch' })).toThrow(refusal)
})
