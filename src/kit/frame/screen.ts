import { computed, reactive, watch, watchEffect } from 'vue'
import { profile } from './profile'

export type Orientation = 'portrait-primary' | 'landscape-primary'

const bodies = { phone: { width: 390, height: 844 }, pad: { width: 768, height: 1024 } }
/** What the window keeps for the frame around the phone and for the panel beside it. */
const margin = { width: 330, height: 56 }

const withMouse = matchMedia('(min-width: 700px) and (hover: hover) and (pointer: fine)')
const held = globalThis.screen?.orientation
const readWindow = () => ({
  width: innerWidth,
  height: innerHeight,
  hasMouse: withMouse.matches,
  angle: held?.angle ?? 0,
  /** Some browsers take the keyboard's room from the window, which may leave it wider than high. */
  isUpright: Boolean(held?.type?.startsWith('portrait')),
})
const browser = reactive(readWindow())
const followWindow = () => void Object.assign(browser, readWindow())
addEventListener('resize', followWindow)
held?.addEventListener?.('change', followWindow) // an iPhone tells it after the new size

/** What the app asked of the screen. */
export const wishes = reactive({
  orientation: '' as Orientation | '',
  /** A screen of the phone's own lies over the app, and isn't turned with it. */
  isCovered: false,
  fullScreen: false,
  /** From 0 to 1. A browser can't dim the lamp, so the picture is dimmed. */
  brightness: 1,
  /** Colour of the time and the signs in the status bar. */
  statusStyle: 'dark' as 'dark' | 'light',
})

interface Screen {
  framed: boolean
  landscape: boolean
  width: number
  height: number
  /** Degrees by which the app is turned within the window. */
  turn: 0 | 90 | -90
}

/**
 * The phone's own screen, whose size is what the app is told: drawn in a frame on a desktop, the whole window on a
 * phone.
 */
export const screen = computed(() => (browser.hasMouse ? drawScreen() : fillWindow()))

function heldOrientation() {
  if (!wishes.isCovered) return wishes.orientation
  return profile.deviceType === 'phone' ? 'portrait-primary' : ''
}

function drawScreen(): Screen {
  const landscape = heldOrientation() === 'landscape-primary'
  const { width, height } = bodies[profile.deviceType]
  return {
    framed: true,
    landscape,
    width: Math.min(landscape ? height : width, browser.width - margin.width),
    height: Math.min(landscape ? width : height, browser.height - margin.height),
    turn: 0,
  }
}

/** A window that doesn't turn with the orientation lock has the app turned within it. */
function fillWindow(): Screen {
  const { width, height, angle, isUpright } = browser
  const isWide = width > height && !isUpright
  const wanted = heldOrientation()
  const landscape = wanted ? wanted === 'landscape-primary' : isWide
  if (landscape === isWide) return { framed: false, landscape, width, height, turn: 0 }
  return { framed: false, landscape, width: height, height: width, turn: isWide && angle !== 270 ? -90 : 90 }
}

/** Room that the status bar and the home indicator take from a page, as CSS lengths. */
const bars = computed(() => {
  const { framed, landscape, turn } = screen.value
  if (turn) return ['0px', '0px']
  if (!framed) return ['env(safe-area-inset-top, 0px)', 'env(safe-area-inset-bottom, 0px)']
  if (profile.deviceType === 'pad') return ['24px', '20px']
  return landscape ? ['0px', '20px'] : ['47px', '34px']
})

/** Where a phone on its side has its notch, and what lies across from it: the app's left and right. */
const sides = computed(() => {
  const { framed, turn } = screen.value
  if (framed) return ['0px', '0px']
  const edges = { 0: ['left', 'right'], 90: ['top', 'bottom'], [-90]: ['bottom', 'top'] }[turn]
  return edges.map((edge) => `env(safe-area-inset-${edge}, 0px)`)
})

watchEffect(
  () => {
    const { style } = document.documentElement
    style.setProperty('--bar-left', sides.value[0]!)
    style.setProperty('--bar-right', sides.value[1]!)
    style.setProperty('--bar-top', bars.value[0]!)
    style.setProperty('--bar-home', bars.value[1]!)
  },
  { flush: 'sync' },
)

let sizes: { top: number; home: number } | undefined
watch([screen, bars], () => (sizes = undefined), { flush: 'sync' })

/** In pixels. Reading them makes the browser work out every style, so they are kept until the screen changes. */
export function readBars() {
  const read = (name: string) =>
    Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue(name)) || 0
  return (sizes ??= { top: read('--bar-top'), home: read('--bar-home') })
}

/** Where a finger lies within an element, along the app's own axes, however the app is turned in the window. */
export function pointIn(element: Element, { clientX, clientY }: { clientX: number; clientY: number }) {
  const { left, top, right, bottom } = element.getBoundingClientRect()
  if (screen.value.turn === 90) return { x: clientY - top, y: right - clientX }
  if (screen.value.turn === -90) return { x: bottom - clientY, y: clientX - left }
  return { x: clientX - left, y: clientY - top }
}
