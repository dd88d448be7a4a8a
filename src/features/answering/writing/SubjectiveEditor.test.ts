import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import RichEditor from '@/kit/ui/RichEditor.vue'
import { layer } from '@/core/messages/layer'
import { countWords } from './countWords'
import SubjectiveEditor from './SubjectiveEditor.vue'

document.execCommand = () => true // the test's browser has none

it.each([
  ['', 0],
  ['Hello world 123', 3],
  ['a1b2', 4],
  ['3.14', 3],
  ["don't", 3],
  ['考试\n\t大纲', 4],
  ['😀', 2],
])('counts the words of "%s"', (text, count) => expect(countWords(text)).toBe(count))

/** An editor with room for three words. */
function open(content = '') {
  vi.spyOn(layer, 'info').mockReset()
  const editor = mount(SubjectiveEditor, { props: { content, maxNumber: 3, stId: 1 } })
  const field = editor.get<HTMLElement>('[contenteditable]')
  return {
    editor,
    field,
    write: async (html: string) => {
      field.element.innerHTML = html
      await field.trigger('input')
    },
    sent: () => editor.emitted<[string]>('update:content')?.at(-1)?.[0],
  }
}

it('takes back what goes beyond the limit, and says so once', async () => {
  const { editor, field, write, sent } = open()
  await write('<p>一二  ok</p>')
  expect(sent()).toBe('<p>一二&nbsp;&nbsp;ok</p>')
  expect(editor.text()).toContain('3/3字')

  await write('<p>一二 ok 四</p>')
  await write('<p>一二 ok 五</p>')
  expect(field.element.textContent).toBe('一二  ok')
  expect(sent()).toBe('<p>一二&nbsp;&nbsp;ok</p>')
  expect(layer.info).toHaveBeenCalledExactlyOnceWith('最多输入3字')

  await write('<p><br></p>')
  expect(sent()).toBe('')
  expect(editor.text()).toContain('0/3字')
})

it('lets a text be shortened that was too long from the start', async () => {
  const { field, write, sent } = open('<p>一二三四五</p>')
  expect(field.text()).toBe('一二三四五')
  await write('<p>一二三四</p>')
  expect(sent()).toBe('<p>一二三四</p>')
  await write('<p>一二三四五</p>')
  expect(sent()).toBe('<p>一二三四</p>')
})

it('waits for the end of a word that an input method is composing', async () => {
  const { editor, sent } = open('<p>一二</p>')
  const inner = editor.getComponent(RichEditor)
  inner.vm.$emit('input', { text: "一二n'h", html: "<p>一二n'h</p>" }, true)
  expect(layer.info).not.toHaveBeenCalled()
  inner.vm.$emit('input', { text: '一二你', html: '<p>一二你</p>' }, false)
  expect(sent()).toBe('<p>一二你</p>')
})

it('starts anew with another question, and shows its answer', async () => {
  const { editor, field } = open('<p>一</p>')
  await editor.setProps({ stId: 2 })
  expect(field.text()).toBe('')
  await editor.setProps({ stId: 3, content: '<p>二</p>' })
  expect(field.text()).toBe('二')
})
