/** Within this time of a tap nobody has read what it brought. */
const pause = 500
const fingertip = 24

const controls = 'a, button, label, input, textarea, [role=button], [role=radio], [role=checkbox], [role=tab]'

interface Tap {
  part: Element
  saying: string
  time: number
  x: number
  y: number
}

/** A wheel is one control, whichever of its rows has come under the finger. */
const partOf = (target: Element) => target.closest('.van-picker-column') ?? target.closest(controls) ?? target

/** What a control says that it does: a tap may have turned it into its opposite. Figures in it change by themselves. */
function sayingOf(part: Element) {
  if (!part.matches(controls)) return ''
  return `${part.getAttribute('aria-label') ?? part.textContent} ${part.getAttribute('aria-pressed')}`.replace(
    /\d+/g,
    '',
  )
}

function isStillThere({ part, saying, x, y }: Tap) {
  const there = document.elementFromPoint(x, y)
  return there && partOf(there) === part && sayingOf(part) === saying
}

let last: Tap | undefined

function isSecond({ time, x, y }: Tap) {
  if (!last || Math.hypot(x - last.x, y - last.y) > fingertip) return false
  return time - last.time < pause && !isStillThere(last)
}

function hear(event: MouseEvent) {
  const time = event.timeStamp // a slow phone hears it late
  const isKey = !event.detail
  const isOfLabel = last && time - last.time < 30 // the browser passes a label's tap on to its field
  if (isKey || isOfLabel) return
  const part = partOf(event.target as Element)
  const tap = { part, saying: sayingOf(part), time, x: event.clientX, y: event.clientY }
  if (!isSecond(tap)) return void (last = tap)
  event.stopImmediatePropagation()
  event.preventDefault()
}

/**
 * The second half of a double tap is meant for what the first one hit. When the first has brought something else under
 * the finger, such as a page, a sheet or the button's own opposite, the second would do there what nobody asked for.
 */
export const ignoreSecondTaps = (glass: HTMLElement) => glass.addEventListener('click', hear, { capture: true })

/** A web page tells where in its frame it was tapped: the tap may close it. */
export function noteTap(frame: Element, x: number, y: number) {
  const { left, top } = frame.getBoundingClientRect()
  last = { part: frame, saying: '', time: performance.now(), x: left + x, y: top + y }
}
