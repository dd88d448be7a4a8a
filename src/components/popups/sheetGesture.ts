/** What a host asks of its sheet; each new record is one command. */
export interface SheetState {
  active: 'open' | 'expand' | 'init' | 'close' | ''
  windowWidth: number
  windowHeight?: number
  /** Stands for the sheet's height until a touch has measured it. */
  contentH?: number
}

/** How much of the sheet shows, in px. */
export interface SheetHeight {
  h: number
  stata?: 'open'
}

const flingDistance = 200
const flingSpeed = 0.25
/** What a collapsed sheet still shows: 230 design units. On a pad it's as high as on a large phone, or it would rise. */
const collapsedHeight = (windowWidth: number) => (Math.min(windowWidth, 450) * 230) / 750

/** Moves the element itself, so that a drag draws nothing anew. An open sheet lies `openPart` of its height down. */
function sheetGesture(sheet: HTMLElement, openPart: number, report: (height: SheetHeight) => void) {
  let state: SheetState = { active: '', windowWidth: 0 }
  let height = 0
  let offset = 0
  let start = { time: 0, offset: 0, y: 0, floor: 0, fingers: 0 }

  function place(down: string, ms: number) {
    sheet.style.transition = ms ? `all ease ${ms}ms` : 'none'
    sheet.style.transform = `translateY(${down})`
  }

  function moveTo(to: number, ms: number) {
    offset = Math.max(0, to)
    place(`${offset}px`, ms)
  }

  function changeWindow(next: SheetState) {
    state = next
    const { active, contentH = 0 } = next
    if (active === 'expand') moveTo(0, 200)
    else if (active === 'open') {
      moveTo((height || contentH) * openPart, 250)
      report({ h: height * (1 - openPart), stata: 'open' })
    } else if (active) {
      place('100%', active === 'close' ? 300 : 0)
      report({ h: height * 0.6 })
    }
  }

  function touchstart({ timeStamp, touches }: TouchEvent) {
    const box = sheet.getBoundingClientRect()
    height = box.height
    start = { time: timeStamp, offset, y: touches[0]!.clientY, floor: box.bottom - offset, fingers: touches.length }
  }

  function touchmove({ touches }: TouchEvent) {
    if (start.fingers === 1) moveTo(start.offset + touches[0]!.clientY - start.y, 0)
  }

  function touchend({ timeStamp, changedTouches }: TouchEvent) {
    const distance = Math.abs(offset - start.offset)
    const isFling = distance > flingDistance || distance / (timeStamp - start.time) > flingSpeed
    moveTo(isFling ? restOfFling(changedTouches[0]!.clientY) : Math.min(start.offset, collapsed()), 200)
    report({ h: height - offset })
  }

  const collapsed = () => height - collapsedHeight(state.windowWidth)

  function restOfFling(y: number) {
    const open = height * openPart
    // From the floor, since on a desktop the phone doesn't begin at the top of the window.
    const endsHigh = start.floor - y >= (state.windowHeight ?? 0) / 2
    if (offset < start.offset) return endsHigh ? 0 : open
    return endsHigh && open ? open : collapsed()
  }

  return { changeWindow, touchstart, touchmove, touchend }
}

/** Rests fully open, open or collapsed, and tells how much of it shows. */
export const sheetDragGesture = (sheet: HTMLElement, setBotHeight: (height: SheetHeight) => void) =>
  sheetGesture(sheet, 0.3, setBotHeight)

/** Rests fully open or collapsed. */
export const sheetDragGesture1 = (sheet: HTMLElement) => sheetGesture(sheet, 0, () => {})
