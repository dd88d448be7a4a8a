const slack = 8

/** Makes a mouse a finger: pages, and the controls in them, listen for touches alone. */
export function touchWithMouse(glass: HTMLElement) {
  let start: PointerEvent | null = null
  let dragged = false

  function touch(type: string, { clientX, clientY, pageX, pageY, screenX, screenY }: PointerEvent) {
    const { target } = start!
    const finger = { identifier: 0, target, clientX, clientY, pageX, pageY, screenX, screenY }
    const down = type === 'touchend' ? [] : [finger]
    const event = new Event(type, { bubbles: true, cancelable: true, composed: true })
    target!.dispatchEvent(Object.assign(event, { touches: down, targetTouches: down, changedTouches: [finger] }))
  }

  function move(event: PointerEvent) {
    dragged ||= Math.hypot(event.clientX - start!.clientX, event.clientY - start!.clientY) > slack
    touch('touchmove', event)
  }

  function release(event: PointerEvent) {
    removeEventListener('pointermove', move)
    touch('touchend', event)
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
    addEventListener('pointermove', move)
    addEventListener('pointerup', release, { once: true })
  })

  // A finger that moved doesn't tap, and drags neither pictures nor links out of the page.
  glass.addEventListener('click', ignoreAfterDrag, { capture: true })
  glass.addEventListener('dragstart', (event) => event.preventDefault())
}
