import { ref } from 'vue'

export type SwipeDirection = '' | 'left' | 'right'

/**
 * Turns touches into a horizontal swipe: "right" goes to the next item (the finger moves left), "left" to the one
 * before. While a gesture is horizontal, the page holds its scrolling.
 */
export function useSwipe({ onSwipeEnd }: { onSwipeEnd?: (direction: SwipeDirection) => void } = {}) {
  const swipeDirection = ref<SwipeDirection>('')
  const lockVerticalScroll = ref(false)
  const start = { x: 0, y: 0 }

  function handleTouchStart({ touches: [touch] }: TouchEvent) {
    Object.assign(start, { x: touch!.clientX, y: touch!.clientY })
    lockVerticalScroll.value = false
  }

  function handleTouchMove({ touches: [touch] }: TouchEvent) {
    const dx = Math.abs(touch!.clientX - start.x)
    const dy = Math.abs(touch!.clientY - start.y)
    if (dx > dy && dx > 10) lockVerticalScroll.value = true
    else if (dy > dx && dy > 10) lockVerticalScroll.value = false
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
