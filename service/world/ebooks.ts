/**
 * Holds the e-books with their nested chapters, and finds a book by id or flattens its chapters
 * into one list.
 */
export interface BookChapter {
  id: number
  name: string
  children: BookChapter[]
}

export interface Ebook {
  id: number
  name: string
  author: string
  subjectPath: string
  subjectName: string
  chapters: BookChapter[]
}

const chapter = (id: number, name: string, children: BookChapter[] = []): BookChapter => ({ id, name, children })

export const ebooks: Ebook[] = [
  {
    id: 701,
    name: '项目管理考点精讲',
    author: '许知行',
    subjectPath: '1:103:163:',
    subjectName: '项目管理专业认证',
    chapters: [
      chapter(7011, '第一章 启动与整合', [
        chapter(70111, '1.1 项目章程'),
        chapter(70112, '1.2 整体变更控制', [
          chapter(701121, '1.2.1 变更请求'),
          chapter(701122, '1.2.2 变更控制委员会'),
        ]),
      ]),
      chapter(7012, '第二章 进度与成本', [chapter(70121, '2.1 关键路径'), chapter(70122, '2.2 挣值管理')]),
      chapter(7013, '附录 常用公式'),
    ],
  },
]

/**
 * The conversion lets an id that arrives as text match, so "701" finds the book. Text that is no
 * number becomes NaN, which equals no id.
 */
export const ebookOf = (id: unknown) => ebooks.find((book) => book.id === Number(id))

/**
 * Puts each chapter right before its descendants, in reading order: 7011, 70111, 70112, 701121,
 * 701122, then 7012.
 */
export const chaptersIn = (chapters: BookChapter[]): BookChapter[] =>
  chapters.flatMap((each) => [each, ...chaptersIn(each.children)])
