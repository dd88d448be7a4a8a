import { expect, it } from 'vitest'
import { answerGrid, questionLook, type GridLook, type GridQuestion } from './answerGrid'

const question = (fields: Partial<GridQuestion> = {}): GridQuestion => ({
  stId: 1,
  shitiType: 0,
  answer: 'B',
  myAnswer: '',
  imgUrl: '',
  introduction: '',
  falseAnswer: '',
  imagNetList: [],
  allTi: '',
  marked: 'N',
  ...fields,
})

const written = { shitiType: 5, answer: '<p>参考答案</p>' } as const

it.each<[string, Partial<GridQuestion>, { plain: GridLook; judged: GridLook }]>([
  ['untouched', {}, { plain: 'open', judged: 'open' }],
  ['without an answer of its own or of the learner', { answer: '' }, { plain: 'open', judged: 'open' }],
  ['right', { myAnswer: 'B' }, { plain: 'answered', judged: 'right' }],
  ['right, and on its way', { falseAnswer: 'B' }, { plain: 'answered', judged: 'right' }],
  ['wrong', { myAnswer: 'C' }, { plain: 'answered', judged: 'wrong' }],
  ['read', { myAnswer: '未作答', testModel: 'Learn' }, { plain: 'answered', judged: 'answered' }],
  ['read as unanswered', { myAnswer: '未作答' }, { plain: 'answered', judged: 'open' }],
  ['written', { ...written, myAnswer: '<p>答</p>' }, { plain: 'answered', judged: 'answered' }],
  ['photographed', { ...written, imagNetList: ['a.png'] }, { plain: 'answered', judged: 'answered' }],
  ['no more than summed up', { ...written, shitiType: 7, introduction: '摘要' }, { plain: 'answered', judged: 'open' }],
])('shows a question that is %s', (_, fields, { plain, judged }) => {
  expect(questionLook(question(fields), false)).toBe(plain)
  expect(questionLook(question(fields), true)).toBe(judged)
})

it('numbers the questions throughout, and joins groups of the same name', () => {
  const headings = ['单选题', '多选题', '单选题', '']
  const groups = answerGrid(
    headings.map((allTi) => question({ allTi })),
    false,
  )
  expect(groups.map(({ title, cells }) => [title, cells.map(({ number }) => number)])).toEqual([
    ['单选题', [1, 3]],
    ['多选题', [2]],
    ['', [4]],
  ])
})
