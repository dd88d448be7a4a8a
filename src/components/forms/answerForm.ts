import { deepMerge } from '@/core/formats/objects'

export interface FormElement {
  key: 'txt' | 'imgs'
  type: 'textarea' | 'img'
  textValue?: string
  placeholder?: string
  /** "-1" for no limit. */
  maxlength?: string
  showLimit?: boolean
  imgs?: string[]
}

export interface FormItem {
  /** Its key in the answer. */
  name: string
  title: string
  eles: FormElement[]
}

export interface Form {
  /** 1 a pop-up from the bottom, 2 part of the page, 3 a sheet to drag. */
  showType: 1 | 2 | 3
  items: FormItem[]
  isClose: boolean
  /** Only enrolled learners may add pictures. */
  isUpVerStudent: boolean
  closeName: string
  subName: string
  showSubName: boolean
}

/** What a page lays over the template `model`. Without one it is the whole form, and is edited in place. */
export interface AnswerFormData<Param = unknown> extends Partial<Omit<Form, 'items'>> {
  model?: 1 | 2 | 3
  items?: { name?: string; title?: string; eles?: Partial<FormElement>[] }[]
  /** Comes back with the answer. */
  busParam?: Param
  /** What is written about: under this name the text waits on the phone until the page closes the form. */
  draft?: string
}

export interface FormEntry {
  txt?: string
  imgs?: string[]
}

export interface FormAnswer<Param = unknown> {
  content?: FormEntry
  intro?: FormEntry
  busParam?: Param
}

/** How a page holds its `BusForm`. */
export interface FormHandle {
  show: () => void
  close: () => void
}

const text = (placeholder = ''): FormElement => ({
  key: 'txt',
  type: 'textarea',
  textValue: '',
  placeholder,
  maxlength: '-1',
  showLimit: false,
})

const illustrated = (name: string, title: string): FormItem => ({
  name,
  title,
  eles: [text(), { key: 'imgs', type: 'img', imgs: [] }],
})

const templates = {
  1: [illustrated('content', '')],
  2: [illustrated('intro', '论文摘要'), illustrated('content', '论文正文')],
  3: [{ name: 'content', title: '笔记内容', eles: [text('请输入你的笔记内容')] }],
}

const frame = {
  showType: 1,
  isClose: true,
  isUpVerStudent: false,
  closeName: '取消',
  subName: '提交',
  showSubName: true,
}

export const formOf = (data: AnswerFormData) =>
  (data.model ? deepMerge({ ...frame, items: templates[data.model] }, data) : data) as Form

/** An item that takes pictures is answered even when it is empty: pages then ask for its text. */
export function answerOf({ items }: Form): FormAnswer {
  const entries = items.flatMap(({ name, eles }) => {
    const counted = eles.filter(({ imgs, textValue }) => imgs?.length || textValue !== '')
    const values = counted.map(({ key, imgs, textValue }) => [key, imgs?.length ? [...imgs] : textValue])
    return counted.length ? [[name, Object.fromEntries(values.filter(([, value]) => value))]] : []
  })
  return Object.fromEntries(entries)
}

export function clearForm({ items }: Form) {
  for (const element of items.flatMap(({ eles }) => eles)) Object.assign(element, { textValue: '', imgs: [] })
}
