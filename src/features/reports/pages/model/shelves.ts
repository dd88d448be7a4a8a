/** A row of a tree in which lessons or files stand under headings. */
export interface Shelf<Item> {
  /** Its way from the top, since the service numbers no heading. */
  id: string
  name: string
  item?: Item
  children: Shelf<Item>[]
}

export const HEADING_LEVELS = 4

/** Under each heading come its own items first, then the headings below it. */
export function shelvesOf<Node extends { name: string; children?: Node[] }, Item extends { title: string }>(
  nodes: Node[] | null | undefined,
  itemsOf: (node: Node) => Item[] | undefined,
  way: number[] = [],
): Shelf<Item>[] {
  if (way.length === HEADING_LEVELS) return []
  return (nodes ?? []).map((node, position) => {
    const id = [...way, position].join('.')
    const items = (itemsOf(node) ?? []).map((item, at) => ({ id: `${id}:${at}`, name: item.title, item, children: [] }))
    return { id, name: node.name, children: [...items, ...shelvesOf(node.children, itemsOf, [...way, position])] }
  })
}
