import { handoutAddress, handouts } from '../reading/handouts'

/** What a chapter of the material kind opens: the handout of the same title. */
export interface CourseMaterial {
  id: number
  title: string
  fileType: 'pdf' | 'html' | 'Txt'
}

export const courseMaterials: CourseMaterial[] = [
  { id: 6101, title: '十大知识领域思维导图', fileType: 'pdf' },
  { id: 6102, title: '计算题公式速查', fileType: 'html' },
  { id: 6103, title: '项目管理术语中英对照手册', fileType: 'Txt' },
  { id: 6131, title: '英语写作常用句型', fileType: 'pdf' },
]

/** The address of its file; of a text, the text itself, as HTML. */
export function contentOf({ title, fileType }: CourseMaterial) {
  if (fileType !== 'Txt') return handoutAddress(title, fileType)
  const { paragraphs } = handouts.find((handout) => handout.title === title)!
  return paragraphs.map((text) => `<p>${text}</p>`).join('')
}
