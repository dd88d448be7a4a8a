import type { RecordPoint } from '@/features/records/calls'
import type { Section, Shiti } from '../attempts/shiti'
import { everyArea, wayTo } from './bank'

const pathOf = (way: Section[]) => way.map(({ id }) => `${id}:`).join('')

/** Whether a question belongs to the knowledge point with this path; "0" stands for all. */
export const isUnder = (shiti: Shiti, sectionPath: string) =>
  !sectionPath || sectionPath === '0' || pathOf(wayTo(shiti)).startsWith(sectionPath)

/** The knowledge points that hold any of these questions, and how many. */
export function pointsOver(shitis: Shiti[], above: Section[] = []): RecordPoint[] {
  return (above.at(-1)?.children ?? everyArea).flatMap((section) => {
    const own = shitis.filter((shiti) => wayTo(shiti).includes(section))
    if (!own.length) return []
    const way = [...above, section]
    const { id, name } = section
    return { id, name, srcName: name, stCnt: own.length, sectionPath: pathOf(way), children: pointsOver(own, way) }
  })
}
