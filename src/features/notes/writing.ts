import { formModels, formShapes, type AnswerFormData } from '@/components/forms/answerForm'

/** Something that the learner is about to write. */
export interface Writing {
  title: string
  placeholder: string
  /** What the field holds at first. */
  text?: string
  takesPictures?: boolean
  button?: string
  /** Answers true when the form may close. */
  save: (text: string, imgUrl: string) => unknown
}

export type Write = (writing: Writing) => void

export const noteFields = { title: '笔记内容', placeholder: '请输入你的笔记内容' }

export const formDataOf = ({ title, placeholder, text = '', takesPictures, button }: Writing): AnswerFormData => ({
  model: takesPictures ? formModels.illustrated : formModels.note,
  showType: formShapes.popup,
  subName: button ?? '提交',
  items: [{ title, eles: [{ placeholder, textValue: text }] }],
})
