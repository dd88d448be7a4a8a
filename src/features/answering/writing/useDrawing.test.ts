import { expect, it } from 'vitest'
import { useDrawing } from './useDrawing'

/** A white pen on a canvas that tells which lines stand on it. */
function paper() {
  let lines: string[] = []
  let path = ''
  const pen = {
    strokeStyle: '',
    lineWidth: 0,
    scale() {},
    beginPath: () => void (path = ''),
    moveTo: (x: number, y: number) => void (path = `${x},${y}`),
    lineTo: (x: number, y: number) => void (path += ` ${x},${y}`),
    stroke: () => void lines.push(`${pen.strokeStyle} ${pen.lineWidth}: ${path}`),
  }
  const sheet = {
    clientWidth: 100,
    clientHeight: 100,
    /** As in a browser, a new size empties it. */
    set width(_: number) {
      lines = []
    },
    getContext: () => pen,
  }
  const canvas = sheet as unknown as HTMLCanvasElement
  const drawing = useDrawing(() => canvas, { lineColor: 'white', lineWidth: 8 })
  drawing.redraw()
  return { canvas, drawing, lines: () => lines }
}

it('takes strokes back one by one, and keeps the others as they were drawn', () => {
  const { drawing, lines } = paper()
  drawing.startStroke(0, 0)
  drawing.drawTo(1, 1)
  drawing.drawTo(2, 2)
  drawing.setLineColor('blue')
  drawing.setLineWidth(4)
  drawing.startStroke(5, 5)
  drawing.drawTo(6, 6)
  drawing.startStroke(9, 9) // no more than a tap
  const first = ['white 8: 0,0 1,1', 'white 8: 1,1 2,2']
  expect(lines()).toEqual([...first, 'blue 4: 5,5 6,6'])

  drawing.prevStep()
  expect(lines()).toHaveLength(3)
  drawing.prevStep()
  expect(lines()).toEqual(first)

  drawing.startStroke(7, 7)
  drawing.drawTo(8, 8)
  expect(lines()).toEqual([...first, 'blue 4: 7,7 8,8'])

  drawing.retDraw()
  drawing.prevStep()
  expect(lines()).toEqual([])
})

it('keeps the strokes on what they were drawn over, when the paper gets wider', () => {
  const { canvas, drawing, lines } = paper()
  drawing.startStroke(50, 10)
  drawing.drawTo(60, 10)
  Object.assign(canvas, { clientWidth: 140 })
  drawing.redraw()
  expect(lines()).toEqual(['white 8: 70,10 80,10'])
})
