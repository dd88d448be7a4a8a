import { defaultExamList } from '@/config/examList'
import { subjects, type Subject } from './subjects'

/** What is asked in an exam, or in one class of an exam that is divided into several. */
export interface Bank extends Subject {
  id: number
  path: string
  /** The exam that it belongs to. */
  exam: string
  /** Stands before the names from which its papers' ids and questions are drawn, where several exams ask about the same. */
  mark: string
  /** Its knowledge points are practised by those who have bought its question bank; the papers have rights of their own. */
  isForStudents?: boolean
}

/** Exams of one family share their books, handouts, materials, teachers and stories. */
export type Family = 'projects' | 'agile' | 'controlled' | 'programme' | 'data' | 'banking' | 'joint' | 'degree'

/**
 * What there is for an exam. Whatever lists, sells, recommends, searches or opens something works it out from here, so
 * what an exam doesn't have isn't offered for it.
 */
export interface ExamRecord {
  id: number
  path: string
  /** As the catalogue names it. */
  name: string
  /** As courses, products and sentences name it. */
  title: string
  /** What it is about, where the name doesn't tell. */
  about?: string
  subjectCode: string
  family: Family
  /** The newer services serve it, with all pages that come with them. */
  isNewer: boolean
  /** Among the first to choose from. */
  isPopular: boolean
  /** The web page on which the maker enrols its students for it. */
  enrolmentPage?: string
  /** Small apps that help with this exam alone. */
  tools: ('estimate' | 'words')[]
  /** One for each class, or the exam itself where it has none. */
  banks: Bank[]
}

const popular = ['QUZO', 'ACP', 'CSPM-2', '同等学力申硕']

/** The app knows them by the same names. */
const enrolmentPages: Record<string, string | undefined> = { QUZO: 'quzo', GALDUR: 'galdur', ACP: 'acp' }

type Listed = (typeof defaultExamList)[number]

function undivided(name: Listed['name'], title: string, about: string, family: Family, subject: Subject): ExamRecord {
  const { id, classifyId: path, subjectCode } = defaultExamList.find((each) => each.name === name)!
  // The first exam had its papers before there were others.
  const mark = name === 'QUZO' ? '' : `${name} `
  const banks = [{ ...subject, id, path, exam: path, mark }]
  return {
    id,
    path,
    name,
    title,
    about,
    subjectCode,
    family,
    isNewer: true,
    isPopular: popular.includes(name),
    enrolmentPage: enrolmentPages[name],
    tools: [],
    banks,
  }
}

/** The last part of a class's path is mostly its id. */
const classOf = (id: number, subject: Subject, part = id) => ({ ...subject, id, part, mark: '' })

const divided = (
  exam: Pick<ExamRecord, 'id' | 'path' | 'name' | 'title' | 'subjectCode' | 'family' | 'tools'>,
  classes: (ReturnType<typeof classOf> & Pick<Bank, 'isForStudents'>)[],
): ExamRecord => ({
  ...exam,
  isNewer: false,
  isPopular: popular.includes(exam.name),
  banks: classes.map(({ part, ...bank }) => ({ ...bank, path: `${exam.path}${part}:`, exam: exam.path })),
})

const { projects, agile, controlled, programme, data } = subjects

/** In the order of the catalogue. */
export const examRecords: ExamRecord[] = [
  undivided('QUZO', '项目管理认证', '项目管理专业人士认证', 'projects', projects),
  undivided('GALDUR', '大型项目管理认证', '大型项目与多团队协作', 'programme', programme),
  undivided('ACP', '敏捷管理认证', '敏捷管理专业人士认证', 'agile', agile),
  undivided('PRINCE2 Foundation', '受控项目管理基础级', '受控环境下的项目管理，基础级', 'controlled', controlled),
  undivided('PRINCE2 Practitioner', '受控项目管理实践级', '受控环境下的项目管理，实践级', 'controlled', controlled),
  undivided('CDGA-数据治理工程师', '数据治理工程师', '', 'data', data),
  undivided('CDGP-数据治理专家', '数据治理专家', '', 'data', data),
  undivided('CDMP-国际数据管理专业人士', '数据管理专业人士', '', 'data', data),
  undivided('PgMP', '项目集管理认证', '项目集管理专业人士认证', 'programme', programme),
  undivided('CSPM-2', '项目管理能力评价二级', '项目管理专业人员能力评价，二级', 'projects', projects),
  undivided('CSPM-3', '项目管理能力评价三级', '项目管理专业人员能力评价，三级', 'projects', projects),
  undivided('CSPM-4', '项目管理能力评价四级', '项目管理专业人员能力评价，四级', 'projects', projects),
  undivided('HCIA-PM', '项目管理工程师', '项目管理工程师，初级', 'projects', projects),
  divided(
    {
      id: 201,
      path: '2:405:',
      name: '同等学力申硕',
      title: '同等学力申硕',
      subjectCode: '1025',
      family: 'degree',
      tools: ['words'],
    },
    [
      classOf(1183, subjects.degreeEnglish, 518),
      classOf(1059, subjects.degreeMedicine, 511),
      classOf(521, subjects.degreeManagement),
    ],
  ),
  divided(
    {
      id: 202,
      path: '2:338:',
      name: '管理类联考',
      title: '管理类联考',
      subjectCode: '1023',
      family: 'joint',
      tools: ['estimate', 'words'],
    },
    [classOf(339, subjects.jointComposite), classOf(340, subjects.jointEnglish)],
  ),
  divided(
    {
      id: 301,
      path: '1:109:301:',
      name: '银行从业资格（初级）',
      title: '银行从业',
      subjectCode: '10090301',
      family: 'banking',
      tools: [],
    },
    [
      classOf(302, subjects.bankingLaw),
      classOf(303, subjects.bankingWealth),
      { ...classOf(304, subjects.bankingRisk), isForStudents: true },
    ],
  ),
]

/** The exam at this path, or the one that has this class. */
export const recordAt = (path: string) => examRecords.find((exam) => path.startsWith(exam.path))

/** For a message that leads to a page of the chosen exam alone: by the time it is read, another may be chosen. */
export function underExam(path: string) {
  const exam = recordAt(path)
  return exam ? `（考试：${exam.name}）` : ''
}

export const examNamed = (name: ExamRecord['name']) => examRecords.find((exam) => exam.name === name)!

/** Whether the newer services serve the exam, which come with activities, tasks and the learning centre. */
export const isNewer = (path: string) => recordAt(path)?.isNewer ?? false

/** What the seeded learners prepare for. */
export const mainExam = examRecords[0]!
export const bankingExam = examRecords.find(({ family }) => family === 'banking')!
