import type { BookNode } from '../../calls'

const isNewly = (node: BookNode) => node.isNewly === 'Y'

/** The ids on the way to whatever is marked as read last. */
export const waysToNewly = (nodes: BookNode[]): number[] =>
  nodes.flatMap((node) => {
    const below = waysToNewly(node.children ?? [])
    return below.length || isNewly(node) ? [node.id, ...below] : []
  })

/** Where the learner goes on: the end of an unbroken line of marks from the top, three levels down at most. */
export function continueTarget(nodes: BookNode[], level = 1): BookNode | undefined {
  const node = nodes.find(isNewly)
  return node?.children?.length && level < 3 ? continueTarget(node.children, level + 1) : node
}
