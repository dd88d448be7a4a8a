import { defaultExamList } from '@/config/examList'
import type { ExamNode, TikuClass } from '@/core/exam/examChoice'
import { examIcon } from '../../pictures/pictures'
import { classBanks } from '../bank/papers/bank'
import { published, records, type World } from '../world'

const exam = (id: number, name: string, classifyId: string, subjectCode: string, children: ExamNode[] = []) => ({
  id,
  name,
  classifyId,
  examClassifyId: classifyId,
  subjectCode,
  icon: examIcon(name),
  children,
})

/** What the exams of project management are about. */
const topics: Record<string, string | undefined> = {
  '1:103:163:': '项目管理专业人士认证',
  '1:103:164:': '大型项目与多团队协作',
  '1:103:165:': '敏捷管理专业人士认证',
  '1:103:2541:2542:': '受控环境下的项目管理，基础级',
  '1:103:2541:2543:': '受控环境下的项目管理，实践级',
  '1:103:111215:': '项目集管理专业人士认证',
  '1:103:111794:111802:': '项目管理专业人员能力评价，二级',
  '1:103:111794:111801:': '项目管理专业人员能力评价，三级',
  '1:103:111794:112137:': '项目管理专业人员能力评价，四级',
  '1:103:111819:111820:': '项目管理工程师，初级',
}

/** The exam catalogue: families on top, the exams of each below. */
export const catalogue = published<ExamNode[]>(() => [
  exam(
    69,
    '项目管理',
    '1:103:',
    '1003',
    defaultExamList.map(({ id, name, classifyId, subjectCode }) => ({
      ...exam(id, name, classifyId, subjectCode),
      descp: topics[classifyId],
    })),
  ),
  exam(2, '在职研究生', '2:', '102', [
    exam(201, '同等学力申硕', '2:405:', '1025'),
    exam(202, '管理类联考', '2:338:', '1023'),
  ]),
  exam(109, '银行从业', '1:109:', '1009', [exam(301, '银行从业资格（初级）', '1:109:301:', '10090301')]),
])

/** The exams that the maker sells courses and materials for. */
export const isProjectManagement = (classifyId: string) => classifyId.startsWith('1:103:')

export const examsOf = (world: World) => catalogue(world).flatMap(({ children }) => children)

export const examOf = (world: World, id: number) => examsOf(world).find((each) => each.id === id)

/** The exams that most learners choose. */
export const hotExams = (world: World) => [135, 136, 5412, 201].flatMap((id) => examOf(world, id) ?? [])

/** An exam that a learner keeps at hand. */
interface OwnExam {
  id: number
  learnerId: number
  examId: number
}

export const ownExams = records<OwnExam>('ownExams')

const classIn = (examClassifyId: string, id: number, name: string): TikuClass => ({
  id,
  examClassifyId,
  classifyId: `${examClassifyId}${id}:`,
  name,
  subjectCode: `${examClassifyId.replaceAll(':', '')}${id}`,
})

const disciplines =
  '经济学 工商管理 公共管理 法学 教育学 心理学 新闻传播学 社会学 政治学 哲学 中国语言文学 计算机科学与技术 管理科学与工程'.split(
    ' ',
  )

/**
 * What an exam's question bank is divided into. Project management has no such classes: there the exam itself is the
 * class.
 */
const banks: Record<string, TikuClass[]> = {
  '2:405:': [
    { id: 1183, examClassifyId: '2:405:', classifyId: '2:405:518:', name: '通用峦试英语', subjectCode: '102510011109' },
    { id: 1059, examClassifyId: '2:405:', classifyId: '2:405:511:', name: '全国医学统考', subjectCode: '102510011102' },
    ...disciplines.map((name, at) => classIn('2:405:', 520 + at, name)),
  ],
}

export const classesOf = (classifyId: string): TikuClass[] =>
  banks[classifyId] ??
  classBanks.filter(({ exam }) => exam === classifyId).map(({ exam, id, name }) => classIn(exam, id, name))

/** The classes that a learner wants to see of an exam; all of them until the first choice. */
interface BankChoice {
  id: number
  learnerId: number
  examClassifyId: string
  classifyIds: string[]
}

export const bankChoices = records<BankChoice>('bankChoices')
