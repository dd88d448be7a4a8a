import { expect, test } from 'vitest'
import type { KnowledgeState, SectionRow } from '@/features/practice/olderCalls'
import { selectTypeDatas } from './mastery'

const point = (id: number, knowledgeState: KnowledgeState, ...children: SectionRow[]) =>
  ({ id, knowledgeState, children }) as SectionRow

const tree = [
  point(1, 'N', point(11, 'Y', point(111, 'Y'), point(112, 'N')), point(12, 'N', point(121, 'Y'), point(122, 'U'))),
  point(2, 'N'),
]

test.each<[KnowledgeState, number[]]>([
  ['Y', [1, 11, 111, 112, 12, 121]],
  ['U', [1, 12, 122]],
  ['N', [1, 11, 12, 2]],
])('state %s shows the points %j', (state, ids) => {
  const { nodes, opened } = selectTypeDatas(tree, state)
  const inSight = ({ id, children }: SectionRow): number[] => [id, ...(opened.has(id) ? children.flatMap(inSight) : [])]
  expect(nodes.flatMap(inSight)).toEqual(ids)
})
