/*
 * Turns short texts of figures into SVG. Each diagram parses its text, works out a scale or a grid
 * from all the figures, and only then places the marks, since every position depends on the whole.
 * Later marks cover earlier ones, so the background comes first.
 */
import { letters, svg } from './marks'

const ink = '#16213D'
/**
 * Taken by position: the first line and its name get the first colour, and so on.
 */
const colours = ['#2560E0', '#16213D', '#7C93C4', '#A9B4C8']

const row = (text: string) => text.split(',')

/** The diagrams that exam questions are about, each drawn from its figures. */
export const diagrams = {
  /** Activities with their days and what comes before them: "A3,B4:A,C2:A,D5:BC". */
  network({ tasks = '' }: Record<string, string>) {
    // Keeps the order in which the tasks are written, which also sets their order from top to
    // bottom within a column.
    const places = new Map<string, { days: string; before: string[]; column: number }>()
    for (const task of row(tasks)) {
      const [, name = '', days = '', before = ''] = /^(\w)(\d+):?(\w*)$/.exec(task) ?? []
      // A task stands one column after the latest of those before it, and in column 0 if there are
      // none. In the example A gets 0, B and C get 1, D gets 2. Tasks must be listed after the
      // ones they name, or the lookup fails.
      const column = Math.max(-1, ...[...before].map((each) => places.get(each)!.column)) + 1
      places.set(name, { days, before: [...before], column })
    }
    const columns: string[][] = []
    for (const [name, { column }] of places) (columns[column] ??= []).push(name)
    const most = Math.max(...columns.map(({ length }) => length))
    // Columns shorter than the longest are centred against it. In the example A lies at 16, 58,
    // halfway between B at 148, 16 and C at 148, 100.
    const at = (name: string) => {
      const { column } = places.get(name)!
      const line = columns[column]!.indexOf(name)
      return { x: 16 + column * 132, y: 16 + ((most - columns[column]!.length) / 2 + line) * 84 }
    }
    const arrows = [...places].flatMap(([name, { before }]) =>
      before.map((each) => {
        const [from, to] = [at(each), at(name)]
        // From the middle of the right edge of a box, which is 84 by 56, to just short of the left
        // edge of the next.
        const [x, y, end] = [from.x + 84, from.y + 28, { x: to.x - 3, y: to.y + 28 }]
        return `<path d="M${x} ${y}C${x + 26} ${y} ${end.x - 26} ${end.y} ${end.x} ${end.y}" marker-end="url(#tip)"/>`
      }),
    )
    const boxes = [...places].map(([name, { days }]) => {
      const { x, y } = at(name)
      return `<g transform="translate(${x} ${y})"><rect width="84" height="56" rx="8" fill="#F4F7FF" stroke="#2560E0"/>${[
        letters(name, { x: 42, y: 25, size: 18, colour: ink, weight: 600 }),
        letters(`${days} 天`, { x: 42, y: 45, size: 13, colour: ink }),
      ].join('')}</g>`
    })
    // Leaves the margin of 16 on the far sides too: three columns give 380, and the last box ends
    // at 364.
    return svg(
      columns.length * 132 - 16,
      most * 84 + 4,
      `<path d="M0 0h2000v2000H0Z" fill="#FFF"/><marker id="tip" viewBox="0 0 8 8" refX="6" refY="4" markerWidth="7" markerHeight="7" orient="auto"><path d="M0 0 8 4 0 8Z" fill="${ink}"/></marker>
      <g fill="none" stroke="${ink}" stroke-width="1.4">${arrows.join('')}</g><g text-anchor="middle">${boxes.join('')}</g>`,
    )
  },

  /** Lines over time, each with its name at the end: "PV 0,20,50;EV 0,15,38". */
  curves({ lines = '', along = '', unit = '' }: Record<string, string>) {
    const [width, height, left, top] = [560, 300, 52, 34]
    const labels = row(along)
    // The first space parts the name from its values, so a name can't contain one.
    const all = lines.split(';').map((line) => line.split(' ') as [string, string])
    const figures = all.map(([, values]) => row(values).map(Number))
    // The axis ends at the next full ten: 47 gives 50, and 50 stays 50.
    const highest = Math.ceil(Math.max(...figures.flat()) / 10) * 10
    // Spreads the labels evenly and keeps room on the right for the names: three labels fall on
    // 52, 273 and 494. It takes at least two, as one would divide by zero.
    const x = (index: number) => left + (index * (width - left - 66)) / (labels.length - 1)
    // SVG counts downwards, so the share is turned round: 0 lies at 260 and the highest value at
    // 34.
    const y = (value: number) => top + (1 - value / highest) * (height - top - 40)
    const grid = [0, 0.25, 0.5, 0.75, 1].map((share) => {
      const value = highest * share
      return `<path d="M${left} ${y(value)}H${width - 60}" stroke="#E2E7F0"/>${letters(String(value), { x: 14, y: y(value) + 4, size: 12, colour: '#5A6880' })}`
    })
    const marks = labels.map((label, index) =>
      letters(label, { x: x(index), y: height - 14, size: 12, colour: '#5A6880' }),
    )
    const drawn = figures.map((values, index) => {
      const points = values.map((value, step) => `${x(step)} ${y(value).toFixed(1)}`)
      return `<path d="M${points.join('L')}" stroke="${colours[index]}"/>`
    })
    // Placed by the line's own last value, so a line with fewer values than labels has its name
    // where it stops.
    const names = figures.map((values, index) => {
      const end = { x: x(values.length - 1) + 8, y: y(values.at(-1)!) + 5 }
      return letters(all[index]![0], { ...end, size: 14, colour: colours[index]!, weight: 600 })
    })
    // The names come last, with a white edge painted beneath their fill, and stay readable where
    // curves cross them.
    return svg(
      width,
      height,
      `<path d="M0 0h${width}v${height}H0Z" fill="#FFF"/>${letters(unit, { x: 14, y: 18, size: 12, colour: '#5A6880' })}
      ${grid.join('')}<g text-anchor="middle">${marks.join('')}</g>
      <g fill="none" stroke-width="2.5" stroke-linejoin="round">${drawn.join('')}</g>
      <g stroke="#FFF" stroke-width="4" paint-order="stroke">${names.join('')}</g>`,
    )
  },
}
