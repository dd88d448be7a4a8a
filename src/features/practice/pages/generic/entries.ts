import type { ActionKey } from '@/config/actionEvents'
import { examFamilies, exams } from '@/config/kinds'
import { link } from '@/config/link'
import { act } from '@/core/analytics/act'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import type { IconName } from '@/components/look/icons'
import type { BankFlags } from '../../olderCalls'

export interface Entry {
  name: string
  icon: IconName
  toUrl: string
  /** What the collector and the service's log file a tap under. */
  ec: string
  key?: ActionKey
  /** Stands beside the name. */
  number?: number | '-'
}

export type ListType = 'Section' | 'ZhenTi' | 'DailyPractice'

const papers = (paperType: string) => link('/sub/exam/main/list/list', { paperType })

const kinds: [flag: keyof BankFlags, name: string, icon: IconName, toUrl: string, ec: string][] = [
  ['dailyPractice', '每日一练', 'calendar-check-duotone', papers('DailyPractice'), 'MB'],
  ['zhenTi', '历年真题', 'archive-duotone', papers('ZhenTi'), 'MC'],
  ['analog', '模拟试卷', 'clipboard-text-duotone', papers('Analog'), 'MD'],
  ['afterClassPractice', '章节练习', 'book-open-duotone', papers('AfterClassPractice'), 'ME'],
  [
    'highExam',
    '高频考点',
    'lightning-duotone',
    link('/sub/exam/main/highKnowList/highKnowList', { paperType: 'HighlyExam' }),
    'MF',
  ],
  [
    'highError',
    '高频错题',
    'crosshair-duotone',
    link('/sub/exam/main/highWrongList/highWrongList', { paperType: 'HighlyError' }),
    'MG',
  ],
  ['section', '知识点练习', 'tree-structure-duotone', link('/sub/exam/main/knowList/knowList'), 'MH'],
  ['lunwen', '论文练习', 'pen-nib-duotone', link('/sub/exam/main/paperList/paperList'), ''],
  ['lanyueMustScore', '经典母题', 'certificate-duotone', papers('MustScore'), ''],
  ['lanyueYati', '押题卷', 'target-duotone', papers('YaTi'), ''],
]

const records: [name: string, icon: IconName, toUrl: string, ec: string, key: ActionKey][] = [
  ['我的错题', 'x-circle', link('/sub/my_exam/main/wrongList/wrongList'), 'MI', 'MAIN_EXAM_MYERROR'],
  ['我的笔记', 'note-pencil', link('/sub/my_exam/main/noteList/noteList'), 'MJ', 'MAIN_EXAM_MYNOTES'],
  ['我的收藏', 'star', link('/sub/my_exam/main/collectList/collectList'), 'MK', 'MAIN_EXAM_TIKU'],
  ['测试记录', 'clock-counter-clockwise', link('/sub/my_exam/main/testList/testList'), 'ML', 'MAIN_EXAM_TESTRECODE'],
  ['批阅记录', 'seal-check', link('/sub/my_exam/main/correctList/correctList'), 'MM', 'MAIN_EXAM_PIYUE'],
  ['我的问答', 'chats-circle', link('/sub/my_exam/main/askList/askList'), 'MO', 'MAIN_EXAM_MYASK'],
]

const isHcip = (examPath: string) => examPath.includes(examFamilies.hcip)
/** Below whose entries stand daily papers, although there are past ones. */
const isQUZO = (examPath: string) => [exams.quzo, exams.galdur, exams.acp].some((path) => path === examPath)

const pastPapersName = (examPath: string) => (isHcip(examPath) ? '试卷练习' : '历年真题')

/** The ways to practise that the service has switched on for a class. */
export const kindsOf = (flags: BankFlags, examPath: string): Entry[] =>
  kinds
    .filter(([flag]) => flags[flag] === 'Y')
    .map(([flag, name, icon, toUrl, ec]) => ({
      name: flag === 'zhenTi' ? pastPapersName(examPath) : name,
      icon,
      toUrl,
      ec,
    }))

/** What the learner has kept. The first of them are counted, in the order of `counts`. */
export const recordsWith = (counts: (number | undefined)[]): Entry[] =>
  records.map(([name, icon, toUrl, ec, key], at) => ({
    name,
    icon,
    toUrl,
    ec,
    key,
    number: at < counts.length ? (counts[at] ?? '-') : undefined,
  }))

/** The one list that stands below the entries. */
export function listOf(flags: BankFlags, examPath: string): { paperType: ListType; title: string } | undefined {
  if (flags.section === 'Y') return { paperType: 'Section', title: '知识点练习' }
  if (flags.zhenTi === 'Y' && !isQUZO(examPath)) return { paperType: 'ZhenTi', title: pastPapersName(examPath) }
  if (flags.dailyPractice === 'Y') return { paperType: 'DailyPractice', title: '每日一练' }
}

export function openEntry({ toUrl, ec, key }: Pick<Entry, 'toUrl' | 'ec' | 'key'>) {
  act.pageClick({ ec })
  if (key) act.click({ key })
  if (userCache.isLoginSync(true)) route.toUrl(toUrl)
}

export const everyMore = () => openEntry({ toUrl: papers('DailyPractice'), ec: 'MQ', key: 'MAIN_EXAM_MVERYDAYTEST' })
