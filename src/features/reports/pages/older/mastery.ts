import type { KnowledgeState, SectionRow } from '@/features/practice/olderCalls'

/**
 * The points in a state, each with all that lies under it, and the points that lead to them. `opened` names those that
 * are unfolded so that the learner sees them.
 */
export function selectTypeDatas(tree: SectionRow[], state: KnowledgeState) {
  const opened = new Set<number>()

  const select = (nodes: SectionRow[]): SectionRow[] =>
    nodes.flatMap((node) => {
      const isMatch = node.knowledgeState === state
      const children = isMatch ? (node.children ?? []) : select(node.children ?? [])
      if (!isMatch && !children.length) return []
      opened.add(node.id)
      return { ...node, children }
    })

  return { nodes: select(tree), opened }
}
