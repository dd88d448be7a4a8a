import { sidewaysRow } from '@/kit/base/sidewaysRow'

const slack = 8

/** Makes a mouse a finger: pages, and the controls in them, listen for touches alone. */
export function touchWithMouse(glass: HTMLElement) {
  let start: PointerEvent | null = null
  let dragged = false
  let row: HTMLElement | null = null
  let rowStart = 0

  function touch(type: string, { clientX, clientY, pageX, pageY, screenX, screenY }: PointerEvent) {
    const { target } = start!
    const finger = { identifier: 0, target, clientX, clientY, pageX, pageY, screenX, screenY }
    const down = type === 'touchend' ? [] : [finger]
    const event = new Event(type, { bubbles: true, cancelable: true, composed: true })
    return target!.dispatchEvent(Object.assign(event, { touches: down, targetTouches: down, changedTouches: [finger] }))
  }

  function move(event: PointerEvent) {
    dragged ||= Math.hypot(event.clientX - start!.clientX, event.clientY - start!.clientY) > slack
    const isFree = touch('touchmove', event)
    const left = rowStart - event.clientX + start!.clientX
    if (isFree && dragged) row?.scrollTo({ left, behavior: 'instant' })
  }

  function release(event: PointerEvent) {
    removeEventListener('pointermove', move)
    touch('touchend', event)
    row?.style.removeProperty('scroll-snap-type')
  }

  function ignoreAfterDrag(event: MouseEvent) {
    const isKey = !event.detail
    if (!dragged || isKey) return
    event.stopPropagation()
    event.preventDefault()
  }

  glass.addEventListener('pointerdown', (event) => {
    dragged = false // also for a real finger that follows the mouse
    if (event.pointerType !== 'mouse' || event.button) return
    start = event
    touch('touchstart', event)
    row = sidewaysRow(event.target as Element, glass) as HTMLElement | null
    rowStart = row?.scrollLeft ?? 0
    row?.style.setProperty('scroll-snap-type', 'none') // or it would hold on to each of its cards
    addEventListener('pointermove', move)
    addEventListener('pointerup', release, { once: true })
  })

  // A finger that moved doesn't tap, and drags neither pictures nor links out of the page.
  glass.addEventListener('click', ignoreAfterDrag, { capture: true })
  glass.addEventListener('dragstart', (event) => event.preventDefault())
}
