/*
 * Assembles the handouts that are read in the app as trees of headings, sections and linked
 * documents. The projects handout is laid out by hand and looks up its texts by section id, while
 * later families get theirs generated from their family texts. Both kinds end up in one array,
 * built when the module loads and searched by id.
 */
import { escaped } from '../../protocol/document'
import { idOf } from '../bank/attempts/shiti'
import type { FilmName } from '../courses/films'
import type { Family } from '../exams/examRecords'
import { familyTexts, laterFamilies, paragraphsOf, subjectOf } from '../exams/families'
import { handoutAddress } from './handouts'
import { handoutTexts } from './handoutTexts'
import { text, withTerms } from './typeset'

/** A heading, a section to read, or a document to open. */
export interface HandoutItem {
  id: number
  title: string
  children: HandoutItem[]
  content?: string
  url?: string
  paperId?: number
  film?: FilmName
}

/** A handout that is read in the app, section by section. */
export interface CloudHandout {
  id: number
  name: string
  author: string
  presser: string
  family: Family
  items: HandoutItem[]
}

const part = (id: number, title: string, children: HandoutItem[]): HandoutItem => ({ id, title, children })

/**
 * The id is also the key into `handoutTexts`. The assertion hides a missing key from the type
 * checker, so a new section needs a text under the same id.
 */
const section = (id: number, title: string, paperName?: string, film?: FilmName): HandoutItem => ({
  ...part(id, title, []),
  content: withTerms(handoutTexts[id]!),
  paperId: paperName ? idOf(paperName) : undefined,
  film,
})

/**
 * The empty array for a family without a handout lets flatMap leave that family out.
 */
function handoutOf(family: Family, at: number): CloudHandout | [] {
  const handout = familyTexts[family]?.handout
  if (!handout) return []
  // Ids depend on the place in `laterFamilies`: at 1 the handout is 803, its heading 80300 and its
  // first section 80301. A family without a handout still uses up its number. Reordering the
  // families would shift ids that stored readings and bookmarks refer to.
  const id = 802 + at
  const toItem = (each: (typeof handout.sections)[number], index: number) => ({
    ...part(id * 100 + index + 1, each.title, []),
    content: text(...paragraphsOf(each.text).map(escaped)),
  })
  const items = [part(id * 100, handout.title, handout.sections.map(toItem))]
  return {
    id,
    name: `${subjectOf(family)}冲刺讲义`,
    author: '澜岳教研中心',
    presser: '澜岳教研中心',
    family,
    items,
  }
}

export const cloudHandouts: CloudHandout[] = [
  {
    id: 801,
    name: '项目管理冲刺讲义',
    author: '许知行',
    presser: '澜岳教研中心',
    family: 'projects',
    items: [
      section(80101, '怎样用这份讲义'),
      part(8011, '启动与整合', [
        section(80111, '章程与商业文件', '第一章 启动与整合', 'project-charter'),
        section(80112, '变更题的解法', '第一章 启动与整合'),
      ]),
      part(8012, '范围', [
        section(80121, '从需求到范围', '第二章 范围与需求'),
        section(80122, '工作分解结构', '第二章 范围与需求', 'work-breakdown'),
      ]),
      part(8013, '计算专题', [
        part(80131, '进度', [
          section(801311, '关键路径与浮动时间', '第三章 进度管理', 'critical-path'),
          section(801312, '压缩工期', '第三章 进度管理'),
        ]),
        part(80132, '成本', [
          section(801321, '挣值分析', '第四章 成本与采购', 'earned-value'),
          section(801322, '预算与储备', '第四章 成本与采购'),
        ]),
        { ...part(80133, '计算题公式速查', []), url: handoutAddress('计算题公式速查', 'pdf') },
      ]),
      part(8014, '风险与团队', [
        section(80141, '风险应对', '第五章 风险与质量', 'risk-response'),
        section(80142, '冲突与领导', '第六章 团队、沟通与干系人', 'team-stages'),
      ]),
    ],
  },
  ...laterFamilies.flatMap(handoutOf),
]

/**
 * Takes ids sent as strings too; one that isn't numeric becomes NaN, equals nothing and gives
 * undefined.
 */
export const cloudHandoutOf = (id: unknown) => cloudHandouts.find((handout) => handout.id === Number(id))
