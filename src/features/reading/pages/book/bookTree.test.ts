import { expect, it } from 'vitest'
import type { BookNode } from '../../calls'
import { continueTarget, waysToNewly } from './bookTree'

const node = (id: number, isNewly: 'Y' | 'N', ...children: BookNode[]) => ({ id, isNewly, children }) as BookNode

it.each([
  ['nothing read', [node(1, 'N', node(2, 'N'))], [], undefined],
  ['a leaf at the top', [node(1, 'N'), node(2, 'Y')], [2], 2],
  ['a line of marks', [node(1, 'Y', node(2, 'N'), node(3, 'Y', node(4, 'Y')))], [1, 3, 4], 4],
  ['a line that breaks off', [node(1, 'Y', node(2, 'N'))], [1], undefined],
  ['a line that does not begin at the top', [node(1, 'N', node(2, 'Y'))], [1, 2], undefined],
  ['a line deeper than is shown', [node(1, 'Y', node(2, 'Y', node(3, 'Y', node(4, 'Y'))))], [1, 2, 3, 4], 3],
])('opens the catalogue and goes on reading with %s', (_, nodes, opened, target) => {
  expect(waysToNewly(nodes)).toEqual(opened)
  expect(continueTarget(nodes)?.id).toBe(target)
})
