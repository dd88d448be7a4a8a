import type { PagePath } from './pages'

/** "This edition's own page, if it has one." */
type OwnPage<Path> = Path extends `/pages/${string}/${infer Rest}` ? `/pages/-/${Rest}` : never

/** Pages that only sibling editions and mini programs have, and those that open here in their place. */
export const siblingPages = {
  '/pages/bramel/vip/index/index': '/pages/main/main/index/index',
  '/pages/costin/vip/index/index': '/pages/main/main/index/index',
  '/pages/garvine/vip/index/index': '/pages/main/main/index/index',
  '/pages/hexora/course/index/index': '/pages/main/main/index/index',
  '/pages/hexora/main/index/index': '/pages/main/main/index/index',
  '/pages/kev/main/index/index': '/pages/main/main/index/index',
  '/pages/lanyuexuetang/main/nuvraChooseExam/nuvraChooseExam': '/sub/exam/main/tclassEdit/tclassEdit',
  '/pages/lanyuexuetang/main/nuvraChooseSchool/nuvraChooseSchool': '/pages/main/main/chooseExam/chooseExam',
  '/pages/lanyuexuetang/main/nuvraSearchSchool/nuvraSearchSchool': '/pages/main/main/chooseExam/chooseExam',
  '/pages/main/main/nuvraChooseExam/nuvraChooseExam': '/sub/exam/main/tclassEdit/tclassEdit',
  '/pages/main/main/nuvraChooseSchool/nuvraChooseSchool': '/pages/main/main/chooseExam/chooseExam',
  '/pages/main/main/nuvraSearchSchool/nuvraSearchSchool': '/pages/main/main/chooseExam/chooseExam',
  '/pages/mervale/course/index/index': '/pages/main/main/index/index',
  '/pages/nuvra/main/chooseExam/chooseExam': '/sub/exam/main/tclassEdit/tclassEdit',
  '/pages/nuvra/main/chooseSchool/chooseSchool': '/pages/main/main/chooseExam/chooseExam',
  '/pages/nuvra/main/index/index': '/pages/main/main/index/index',
  '/pages/nuvra/main/searchSchool/searchSchool': '/pages/main/main/chooseExam/chooseExam',
  '/pages/zept/course/index/index': '/pages/main/main/index/index',
  '/pages/zoltec/course/index/index': '/pages/main/main/index/index',
  '/sub/doc/main/group/group': '/subView/doc/main/group/group',
  '/sub/my/kev/studentCard/studentCard': '/sub/my/main/studentCard/studentCard',
  '/sub/my/main/addWeChat/addWeChat': '/sub/course/kev/make/make',
} satisfies Record<string, PagePath>

type SiblingPage = keyof typeof siblingPages

/** How a link may name a page. */
export type LinkPath = PagePath | OwnPage<PagePath> | SiblingPage

/** What pages are opened with, by path. Each room adds its own in its `queries.ts`. */
export interface PageQueries {}

type Given<Path> = Path extends keyof PageQueries
  ? Partial<PageQueries[Path]> extends PageQueries[Path]
    ? [query?: PageQueries[Path]]
    : [query: PageQueries[Path]]
  : []

/** A colon and a comma may stand in a query, where the paths of exams and lists of ids stay readable. */
const encode = (value: unknown) => encodeURIComponent(String(value)).replaceAll('%3A', ':').replaceAll('%2C', ',')

/** Adds values as they are: they are encoded here. What has no value is left out. */
export function withQuery(address: string, query: object, write = encode) {
  const pairs = Object.entries(query).flatMap(([key, value]) => (value == null ? [] : `${key}=${write(value)}`))
  if (!pairs.length) return address
  return `${address}${address.includes('?') ? '&' : '?'}${pairs.join('&')}`
}

/** The address of a page, opened with these values. */
export const link = <Path extends LinkPath>(path: Path, ...[query]: Given<Path>) => withQuery(path, query ?? {})
