import { flatten, setLastExpand } from '@/features/course/catalogTree'
import type { OlderProductCatalog, OlderProductItem as Item } from '../../olderCalls'

const isFree = ({ free }: Item) => free === 'Y'

export const isOpenToLearner = (item: Item) => isFree(item) || item.buy === 'Y' || item.hasAuth === 'Y'

/** A lesson to try marks the row above it, and no row further up. */
const withFreeMarks = (item: Item): Item => ({
  ...item,
  free: isFree(item) || item.children?.some(isFree) ? 'Y' : 'N',
  children: item.children?.map(withFreeMarks),
})

/** The courses as the top rows of a tree, opened down to the lesson that was watched last, or else the first. */
export function readCatalog(answer: OlderProductCatalog | null) {
  const list = answer?.courseList ?? []
  const courses = list.map(({ id, name, courseItemList = [] }): Item => ({
    id,
    courseId: id,
    title: name,
    children: courseItemList.map(withFreeMarks),
  }))
  const last = answer?.userVideoViewLog?.courseItemId
  const opened = courses.find(({ children }) => last && setLastExpand(children!, last)) ?? courses[0]
  if (opened) opened.isShow = true

  const items = courses.flatMap(({ children }) => children!)
  return {
    courses,
    productType: answer?.productType ?? '',
    isVideo: list.some(({ courseType }) => courseType === 'Video'),
    hasFree: flatten(items).some(isFree),
    nowZhibo: items
      .flatMap((item) => (item.itemResType === 'Catalog' ? (item.children ?? []) : item))
      .find(({ zhiboPlan }) => zhiboPlan?.currentStatus === 'Living'),
  }
}

export type Catalog = ReturnType<typeof readCatalog>

/** The row whose replay stands for a whole open class: of the rows that begin a branch, the last. */
export function replayOfOpenClass({ courses }: Catalog): Item | undefined {
  const firstOf = (item: Item, at: number) => item.children?.[0] ?? (at === 0 ? item : [])
  return (courses[0]?.children ?? [])
    .flatMap((item, at) => (item.children?.length ? item.children.flatMap(firstOf) : firstOf(item, at)))
    .at(-1)
}
