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

/** A pop-up from the bottom, a part of the page, a sheet to drag. */
export const formShapes = { popup: 1, inline: 2, sheet: 3 } as const

/** An answer with pictures, a summary with its essay, a text alone. */
export const formModels = { illustrated: 1, essay: 2, note: 3 } as const

export interface Form {
  showType: (typeof formShapes)[keyof typeof formShapes]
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
  model?: (typeof formModels)[keyof typeof formModels]
  items?: { name?: string; title?: string; eles?: Partial<FormElement>[] }[]
  /** Comes back with the answer. */
  busParam?: Param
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
  [formModels.illustrated]: [illustrated('content', '')],
  [formModels.essay]: [illustrated('intro', '论文摘要'), illustrated('content', '论文正文')],
  [formModels.note]: [{ name: 'content', title: '笔记内容', eles: [text('请输入你的笔记内容')] }],
}

const frame = {
  showType: formShapes.popup,
  isClose: true,
  isUpVerStudent: false,
  closeName: '取消',
  subName: '提交',
  showSubName: true,
}

/** What comes out names no template any more, so it is itself a whole form. */
export function formOf(data: AnswerFormData) {
  const { model, ...own } = data
  return (model ? deepMerge({ ...frame, items: templates[model] }, own) : data) as Form
}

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
