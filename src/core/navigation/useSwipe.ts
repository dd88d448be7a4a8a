import { ref } from 'vue'

export type SwipeDirection = '' | 'left' | 'right'

/** Whether the finger is on something that scrolls sideways itself, such as a wide table. */
function isOverScroller({ target, currentTarget }: Event) {
  for (let element = target as Element; element !== currentTarget; element = element.parentElement!)
    if (element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto') return true
  return false
}

/**
 * Turns touches into a horizontal swipe: "right" goes to the next item (the finger moves left), "left" to the one
 * before. While a gesture is horizontal, the page holds its scrolling.
 */
export function useSwipe({ onSwipeEnd }: { onSwipeEnd?: (direction: SwipeDirection) => void } = {}) {
  const swipeDirection = ref<SwipeDirection>('')
  const lockVerticalScroll = ref(false)
  const start = { x: 0, y: 0 }
  let isFree = true

  function handleTouchStart(event: TouchEvent) {
    const [touch] = event.touches
    isFree = !isOverScroller(event)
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

  return { swipeDirection, lockVerticalScroll, handleTouchStart, handleTouchMove, handleTouchEnd }
}
