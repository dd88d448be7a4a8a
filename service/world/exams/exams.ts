import type { ExamNode, TikuClass } from '@/core/exam/examChoice'
import { examIcon } from '../../pictures/pictures'
import type { Learner } from '../people/people'
import { published, records, type World } from '../world'
import { examRecords, type ExamRecord } from './examRecords'

const node = (id: number, name: string, classifyId: string, subjectCode: string, children: ExamNode[] = []) => ({
  id,
  name,
  classifyId,
  examClassifyId: classifyId,
  subjectCode,
  icon: examIcon(name),
  children,
})

const nodeOf = ({ id, name, path, subjectCode, about }: ExamRecord) => ({
  ...node(id, name, path, subjectCode),
  descp: about,
})

const nodesBelow = (path: string) => examRecords.filter((exam) => exam.path.startsWith(path)).map(nodeOf)

/** The exam catalogue: families on top, the exams of each below. */
export const catalogue = published<ExamNode[]>(() => [
  node(69, '项目管理', '1:103:', '1003', nodesBelow('1:103:')),
  node(2, '在职研究生', '2:', '102', nodesBelow('2:')),
  node(109, '银行从业', '1:109:', '1009', nodesBelow('1:109:')),
])

export const examsOf = (world: World) => catalogue(world).flatMap(({ children }) => children)

export const examOf = (world: World, id: number) => examsOf(world).find((each) => each.id === id)

/** The exams that most learners choose. */
export const hotExams = () => examRecords.filter(({ isPopular }) => isPopular).map(nodeOf)

/** An exam that a learner keeps at hand. */
interface OwnExam {
  id: number
  learnerId: number
  examId: number
}

export const ownExams = records<OwnExam>('ownExams')

/** What an exam's question bank is divided into; nothing where the exam itself is the class. */
export const classesOf = (classifyId: string): TikuClass[] =>
  (examRecords.find(({ path }) => path === classifyId)?.banks ?? [])
    .filter(({ path }) => path !== classifyId)
    .map(({ id, path, name, exam }) => ({
      id,
      examClassifyId: exam,
      classifyId: path,
      name,
      subjectCode: path.replaceAll(':', ''),
    }))

/** The classes that a learner wants to see of an exam; all of them until the first choice. */
interface BankChoice {
  id: number
  learnerId: number
  examClassifyId: string
  classifyIds: string[]
}

export const bankChoices = records<BankChoice>('bankChoices')

export const choiceOf = (world: World, learner: Learner | null, examPath: string) =>
  bankChoices(world, learner).find(({ examClassifyId }) => examClassifyId === examPath)
