/*
 * Reshapes practice sections into the nodes of a report and gathers reading materials for an area,
 * partly from its free questions.
 */
import type { SectionTreeNode } from '@/features/practice/calls'
import type { ExamModelSection, SectionMaterialNode } from '@/features/reports/calls'
import { shitisIn } from './bank/bank'
import type { Section } from './bank/shiti'
import { handoutAddress } from './handouts'

/**
 * Counts descendants on all levels but not the node itself: two children, one of them with three
 * of its own, make 5.
 */
const pointsIn = ({ children }: SectionTreeNode): number =>
  children.reduce((count, child) => count + 1 + pointsIn(child), 0)

export const toModelSection = (node: SectionTreeNode): ExamModelSection => ({
  id: node.id,
  name: node.name,
  sectionNum: pointsIn(node),
  workedCnt: node.stNum,
  stTotal: node.kgStCnt,
  rightRate: node.rightRate,
  children: node.children.map(toModelSection),
})

/** What the free questions of a point teach, to be read in one go. */
const digestOf = (point: Section) => ({
  title: `${point.name} 考点精要`,
  fileType: 'Txt',
  content: shitisIn(point)
    .filter(({ isFree }) => isFree)
    .map(({ analysis }) => `<p>${analysis}</p>`)
    .join(''),
})

const general = ['十大知识领域思维导图', '项目管理术语中英对照手册'].map((title) => ({
  title,
  content: handoutAddress(title, 'pdf'),
  fileType: '',
}))

/**
 * A point without children is digested itself. Digests with no free questions are empty and
 * dropped, though the point stays listed with an empty materialList.
 */
export const materialsOf = (area: Section): SectionMaterialNode[] => [
  ...area.children.map((point) => ({
    name: point.name,
    materialList: (point.children.length ? point.children : [point]).map(digestOf).filter(({ content }) => content),
  })),
  { name: '通用资料', materialList: general },
]
