import { ref } from 'vue'
import { sidewaysRow } from '@/kit/base/sidewaysRow'

export type SwipeDirection = '' | 'left' | 'right'

interface SwipeListeners {
  /** The distance to the right, 0 while the gesture isn't horizontal. */
  onSwipeMove?: (distance: number) => void
  onSwipeEnd?: (direction: SwipeDirection) => void
}

/**
 * Turns touches into a horizontal swipe: "right" goes to the next item (the finger moves left), "left" to the one
 * before. While a gesture is horizontal, the page holds its scrolling.
 */
export function useSwipe({ onSwipeMove, onSwipeEnd }: SwipeListeners = {}) {
  const swipeDirection = ref<SwipeDirection>('')
  const lockVerticalScroll = ref(false)
  const start = { x: 0, y: 0 }
  let isFree = true

  function handleTouchStart(event: TouchEvent) {
    const [touch, second] = event.touches
    // Two fingers want to enlarge something, not to turn the page.
    isFree = !second && !sidewaysRow(event.target as Element, event.currentTarget as Element)
    Object.assign(start, { x: touch!.clientX, y: touch!.clientY })
    lockVerticalScroll.value = false
  }

  function handleTouchMove(event: TouchEvent) {
    if (!isFree) return
    const [touch] = event.touches
    const dx = Math.abs(touch!.clientX - start.x)
    const dy = Math.abs(touch!.clientY - start.y)
    if (dx > dy && dx > 10) lockVerticalScroll.value = true
    else if (dy > dx && dy > 10) lockVerticalScroll.value = false
    onSwipeMove?.(lockVerticalScroll.value ? touch!.clientX - start.x : 0)
    // Or the browser takes a flick for a scroll, and the tap after it for the finger that ends it.
    if (lockVerticalScroll.value && event.cancelable) event.preventDefault()
  }

  function handleTouchEnd({ changedTouches: [touch] }: TouchEvent) {
    const travelled = start.x - touch!.clientX
    if (lockVerticalScroll.value && Math.abs(travelled) > 50) swipeDirection.value = travelled > 0 ? 'right' : 'left'
    lockVerticalScroll.value = false
    onSwipeEnd?.(swipeDirection.value)
    swipeDirection.value = ''
  }

  /** The browser has taken the finger for something of its own, such as to select a text. */
  function handleTouchCancel() {
    lockVerticalScroll.value = false
    onSwipeEnd?.('')
  }

  return {
    swipeDirection,
    lockVerticalScroll,
    handleTouchStart,
    handleTouchMove,
    handleTouchEnd,
    handleTouchCancel,
  }
}
