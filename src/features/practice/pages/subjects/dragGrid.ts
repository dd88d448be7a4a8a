export interface Point {
  x: number
  y: number
}

export interface GridMeasures {
  /** Of the area, in px. */
  width: number
  columnNum: number
  columnSpace: number
  rowHeight: number
  rowSpace: number
}

/** Where the slots of a grid lie. */
export function gridOf({ width, columnNum, columnSpace, rowHeight, rowSpace }: GridMeasures) {
  const pageWidth = width + 32 // on a pad, the window is far wider
  const fromRpx = (length: number) => (length * pageWidth) / 750
  const columnWidth = (width - (columnNum - 1) * fromRpx(columnSpace)) / columnNum

  const placeOf = (slot: number): Point => ({
    x: (columnWidth + columnSpace) * (slot % columnNum),
    y: (rowHeight + rowSpace) * Math.floor(slot / columnNum),
  })

  /** A cell must lie well over a slot to take it, so that one which passes between two rows moves nothing. */
  function isOver({ x, y }: Point, slot: number) {
    const place = placeOf(slot)
    return Math.abs(x - place.x) <= columnWidth / 2 && Math.abs(y - place.y) <= fromRpx(rowHeight) / 2
  }

  const heightOf = (count: number) => Math.max(0, Math.ceil(count / columnNum) * (rowHeight + rowSpace) - rowSpace)

  return { cellWidth: width - placeOf(columnNum - 1).x, placeOf, isOver, heightOf }
}

export type Grid = ReturnType<typeof gridOf>

/** The items between the two places close up. */
export const moved = <Item>(list: Item[], from: number, to: number) =>
  list.toSpliced(from, 1).toSpliced(to, 0, list[from]!)
