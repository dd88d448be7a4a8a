import { dataUrlToFile } from '@/kit/media/media'
import { brushTail, brushWidth } from './brush'

export interface Pen {
  lineColor: string
  lineWidth: number
}

/** Where a stroke came past and how it was drawn up to there. Lengths are CSS pixels of the canvas. */
export interface StrokePoint extends Pen {
  x: number
  y: number
}

/**
 * Drawing by finger. The strokes are kept as points, so that the last one can be taken back and a canvas that changes
 * its size keeps its drawing.
 */
export function useDrawing(canvas: () => HTMLCanvasElement, start: Pen) {
  const pen = { ...start }
  let strokes: StrokePoint[][] = []
  let paperWidth = 0

  const setLineColor = (lineColor: string) => void (pen.lineColor = lineColor)
  const setLineWidth = (lineWidth: number) => void (pen.lineWidth = lineWidth)
  const getHistoryData = () => strokes

  function drawLine(from: StrokePoint, to: StrokePoint) {
    const context = canvas().getContext('2d')!
    Object.assign(context, { lineCap: 'round', strokeStyle: to.lineColor, lineWidth: to.lineWidth })
    context.beginPath()
    context.moveTo(from.x, from.y)
    context.lineTo(to.x, to.y)
    context.stroke()
  }

  /** Draws everything anew, as sharp as the screen is. */
  function redraw() {
    const { clientWidth, clientHeight } = canvas()
    // On a pad that is turned, what lies beneath stays in the middle, and the strokes stay on it.
    for (const point of strokes.flat()) point.x += (clientWidth - paperWidth) / 2
    paperWidth = clientWidth
    Object.assign(canvas(), { width: clientWidth * devicePixelRatio, height: clientHeight * devicePixelRatio })
    canvas().getContext('2d')!.scale(devicePixelRatio, devicePixelRatio)
    for (const stroke of strokes) stroke.slice(1).forEach((point, index) => drawLine(stroke[index]!, point))
  }

  function startStroke(x: number, y: number) {
    strokes.push([{ ...pen, x, y }])
  }

  /** A line to here; its width is the pen's unless the stroke grows thinner on the way. */
  function drawTo(x: number, y: number, lineWidth = pen.lineWidth) {
    const stroke = strokes.at(-1)!
    const point = { ...pen, lineWidth, x, y }
    drawLine(stroke.at(-1)!, point)
    stroke.push(point)
  }

  const brushTo = (x: number, y: number) => drawTo(x, y, brushWidth(strokes.at(-1)!.at(-1)!, { x, y }, pen.lineWidth))

  function liftBrush() {
    const [from, to] = strokes.at(-1)!.slice(-2)
    if (to) for (const { x, y, lineWidth } of brushTail(from!, to, to.lineWidth)) drawTo(x, y, lineWidth)
  }

  function prevStep() {
    strokes.pop()
    redraw()
  }

  function retDraw() {
    strokes = []
    redraw()
  }

  /** The drawing on its see-through ground, as a data address and as a temporary file. */
  async function saveCanvasAsImg() {
    const base64 = canvas().toDataURL('image/png')
    return { base64, tempFilePath: await dataUrlToFile(base64) }
  }

  return {
    redraw,
    startStroke,
    drawTo,
    brushTo,
    liftBrush,
    prevStep,
    retDraw,
    setLineColor,
    setLineWidth,
    getHistoryData,
    saveCanvasAsImg,
  }
}
