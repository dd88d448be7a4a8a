import { computed, reactive, watchEffect } from 'vue'
import { profile } from './profile'

export type Orientation = 'portrait-primary' | 'landscape-primary'

const bodies = { phone: { width: 390, height: 844 }, pad: { width: 768, height: 1024 } }
/** What the window keeps for the frame around the phone and for the panel beside it. */
const margin = { width: 330, height: 56 }

const withMouse = matchMedia('(min-width: 700px) and (hover: hover) and (pointer: fine)')
const readWindow = () => ({
  width: innerWidth,
  height: innerHeight,
  hasMouse: withMouse.matches,
  angle: globalThis.screen?.orientation?.angle ?? 0,
})
const browser = reactive(readWindow())
addEventListener('resize', () => Object.assign(browser, readWindow()))

/** What the app asked of the screen. */
export const wishes = reactive({
  orientation: '' as Orientation | '',
  fullScreen: false,
  /** Colour of the time and the signs in the status bar. */
  statusStyle: 'dark' as 'dark' | 'light',
  brightness: 1,
})

/**
 * The phone's own screen: drawn in a frame on a desktop, the whole window on a phone. Its size is what the app is told
 * and follows an orientation lock; a browser that doesn't turn its window has the app turned within it.
 */
export const screen = computed(() => {
  const framed = browser.hasMouse
  const body = bodies[profile.deviceType]
  const isWide = !framed && browser.width > browser.height
  const landscape = wishes.orientation ? wishes.orientation === 'landscape-primary' : isWide
  if (framed) {
    const [width, height] = landscape ? [body.height, body.width] : [body.width, body.height]
    const room = { width: browser.width - margin.width, height: browser.height - margin.height }
    return { framed, landscape, turn: 0, width: Math.min(width, room.width), height: Math.min(height, room.height) }
  }
  if (landscape === isWide) return { framed, landscape, turn: 0, width: browser.width, height: browser.height }
  const turn = isWide && browser.angle !== 270 ? -90 : 90
  return { framed, landscape, turn, width: browser.height, height: browser.width }
})

/** Room that the status bar and the home indicator take from a page, as CSS lengths. */
const bars = computed(() => {
  const { framed, landscape, turn } = screen.value
  if (turn) return ['0px', '0px']
  if (!framed) return ['env(safe-area-inset-top, 0px)', 'env(safe-area-inset-bottom, 0px)']
  if (profile.deviceType === 'pad') return ['24px', '20px']
  return landscape ? ['0px', '20px'] : ['47px', '34px']
})

watchEffect(
  () => {
    const { style } = document.documentElement
    style.setProperty('--bar-top', bars.value[0]!)
    style.setProperty('--bar-home', bars.value[1]!)
  },
  { flush: 'sync' },
)

export function readBars() {
  const style = getComputedStyle(document.documentElement)
  const read = (name: string) => Number.parseFloat(style.getPropertyValue(name)) || 0
  return { top: read('--bar-top'), home: read('--bar-home') }
}
