import { expect, it } from 'vitest'
import { answerOf, clearForm, formModels, formOf, type AnswerFormData } from './answerForm'

it.each<[AnswerFormData, object]>([
  [{ model: 1 }, { content: {} }],
  [{ model: 3 }, {}],
  [
    { model: 2, items: [{}, { eles: [{ textValue: '正文' }] }] },
    { intro: {}, content: { txt: '正文' } },
  ],
  [{ model: 1, items: [{ eles: [{}, { imgs: ['a.png'] }] }] }, { content: { imgs: ['a.png'] } }],
])('answers %j with %j', (data, answer) => {
  expect(answerOf(formOf(data))).toStrictEqual(answer)
})

it('makes a whole form, which is edited in place by whoever gets it', () => {
  const form = formOf({ model: formModels.note })
  expect(formOf(form)).toBe(form)
})

it('leaves the template and the record of the page as they were', () => {
  const data: AnswerFormData = { model: 3, items: [{ eles: [{ textValue: '关键路径' }] }] }
  clearForm(formOf(data))
  expect(answerOf(formOf(data))).toEqual({ content: { txt: '关键路径' } })
  expect(formOf({ model: 3 }).items[0]!.eles[0]!.textValue).toBe('')
})
