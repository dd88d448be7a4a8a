/*
 * Builds the e-books as trees of chapters and offers a search by id and a flattened view of a
 * tree. The projects book is laid out by hand and takes its texts by chapter id, while a later
 * family with chapters of its own gets a flat book generated from them.
 */
import { escaped } from '../../protocol/document'
import type { Family } from '../exams/examRecords'
import { familyTexts, laterFamilies, paragraphsOf, subjectOf } from '../exams/families'
import { bookTexts } from './bookTexts'
import { text } from './typeset'

export interface BookChapter {
  id: number
  name: string
  content: string
  children: BookChapter[]
}

export interface Ebook {
  id: number
  name: string
  author: string
  family: Family
  chapters: BookChapter[]
}

/**
 * A chapter with children needs an entry in `bookTexts` as well, because the text is looked up for
 * each id.
 */
const chapter = (id: number, name: string, children: BookChapter[] = []): BookChapter => ({
  id,
  name,
  content: bookTexts[id]!,
  children,
})

/** What the teachers of a family wrote for it. */
function bookOf(family: Family, at: number): Ebook | [] {
  const chapters = familyTexts[family]?.book ?? []
  // The second later family gets book 703 with chapters 70301, 70302 and so on; a family without
  // chapters uses up its number too.
  const id = 702 + at
  return chapters.length
    ? {
        id,
        name: `${subjectOf(family)} 考点精讲`,
        author: '澜岳教研中心',
        family,
        chapters: chapters.map((each, index) => ({
          id: id * 100 + index + 1,
          name: each.title,
          content: text(...paragraphsOf(each.text).map(escaped)),
          children: [],
        })),
      }
    : []
}

/**
 * The place in the array sets the order, not the id: appendix 7013 comes after 7015.
 */
export const ebooks: Ebook[] = [
  {
    id: 701,
    name: '项目管理考点精讲',
    author: '许知行',
    family: 'projects',
    chapters: [
      chapter(7011, '第一章 启动与整合', [
        chapter(70111, '1.1 项目章程'),
        chapter(70112, '1.2 整体变更控制', [
          chapter(701121, '1.2.1 变更请求'),
          chapter(701122, '1.2.2 变更控制委员会'),
        ]),
      ]),
      chapter(7012, '第二章 进度与成本', [
        chapter(70121, '2.1 关键路径'),
        chapter(70122, '2.2 挣值管理'),
        chapter(70123, '2.3 进度压缩'),
      ]),
      chapter(7014, '第三章 风险与质量', [
        chapter(70141, '3.1 识别与分析风险'),
        chapter(70142, '3.2 风险应对'),
        chapter(70143, '3.3 质量的两种工作'),
      ]),
      chapter(7015, '第四章 团队与干系人', [
        chapter(70151, '4.1 团队的成长与冲突'),
        chapter(70152, '4.2 干系人与沟通'),
      ]),
      chapter(7013, '附录 常用公式'),
    ],
  },
  ...laterFamilies.flatMap(bookOf),
]

export const ebookOf = (id: unknown) => ebooks.find((book) => book.id === Number(id))

/**
 * Goes depth first, a parent before its children: 7011, 70111, 70112, 701121, 701122, 7012.
 */
export const chaptersIn = (chapters: BookChapter[]): BookChapter[] =>
  chapters.flatMap((each) => [each, ...chaptersIn(each.children)])
