import { defaultExamList } from '@/config/examList'
import type { ExamNode, TikuClass } from '@/core/records'
import { examIcon } from '../pictures/pictures'
import { published, records, type World } from './world'

const exam = (id: number, name: string, classifyId: string, subjectCode: string, children: ExamNode[] = []) => ({
  id,
  name,
  classifyId,
  examClassifyId: classifyId,
  subjectCode,
  icon: examIcon(name),
  children,
})

/** The exam catalogue: families on top, the exams of each below. */
export const catalogue = published<ExamNode[]>(() => [
  exam(
    69,
    '项目管理',
    '1:103:',
    '1003',
    defaultExamList.map(({ id, name, classifyId, subjectCode }) => exam(id, name, classifyId, subjectCode)),
  ),
  exam(2, '在职研究生', '2:', '102', [exam(201, '同等学力申硕', '2:405:', '1025')]),
])

export const examOf = (world: World, id: number) =>
  catalogue(world)
    .flatMap(({ children }) => children)
    .find((each) => each.id === id)

/**
 * What an exam's question bank is divided into. Project management has no such classes: there the exam itself is the
 * class.
 */
const banks: Record<string, TikuClass[]> = {
  '2:405:': [
    { id: 1183, examClassifyId: '2:405:', classifyId: '2:405:518:', name: '通用峦试英语', subjectCode: '102510011109' },
    { id: 1059, examClassifyId: '2:405:', classifyId: '2:405:511:', name: '全国医学统考', subjectCode: '102510011102' },
  ],
}

export const classesOf = (classifyId: string): TikuClass[] => banks[classifyId] ?? []

/** The classes that a learner wants to see of an exam; all of them until the first choice. */
interface BankChoice {
  id: number
  learnerId: number
  examClassifyId: string
  classifyIds: string[]
}

export const bankChoices = records<BankChoice>('bankChoices')
