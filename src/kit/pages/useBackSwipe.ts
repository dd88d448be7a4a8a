import type { Ref } from 'vue'
import { profile } from '@/kit/phone/device'
import type { HostedPage } from './hostedPage'
import { keepingFinger } from './keepingFinger'
import { getCurrentPages, peekedPage, peekBelow, pressBack } from './stack'

const edge = 24

/** The gesture of an iPhone: the page follows a finger from the left edge and shows the one beneath. */
export function useBackSwipe(page: HostedPage, frame: Readonly<Ref<HTMLElement | null>>) {
  if (profile.platform !== 'ios') return {}
  let start: Touch | null = null
  let moved = 0
  let peeking: Promise<void> | undefined

  function moveTo(distance: number, milliseconds = 0) {
    const { style } = frame.value!
    style.transition = milliseconds ? `transform ${milliseconds}ms ease-out` : ''
    style.transform = distance ? `translateX(${distance}px)` : ''
    return new Promise((resolve) => setTimeout(resolve, milliseconds))
  }

  function touchstart(event: TouchEvent) {
    const touch = event.touches[0]!
    const isAtEdge = touch.clientX - frame.value!.getBoundingClientRect().left < edge
    const mayGo = page.backSwipe && getCurrentPages().length > 1 && event.touches.length === 1
    start = isAtEdge && mayGo ? touch : null
    moved = 0
  }

  function touchmove(event: TouchEvent) {
    if (!start) return
    const { clientX, clientY } = event.touches[0]!
    if (!moved && Math.abs(clientY - start.clientY) > clientX - start.clientX) {
      start = null
      return
    }
    if (!moved) peeking = peekBelow()
    if (event.cancelable) event.preventDefault()
    moved = Math.max(1, clientX - start.clientX)
    void moveTo(moved)
  }

  async function touchend(event: TouchEvent) {
    if (!start) return
    start = null
    if (!moved) return
    const width = frame.value!.clientWidth
    if (event.type === 'touchend' && moved > width / 3) {
      await moveTo(width, 160)
      await pressBack()
    }
    if (page.alive) await moveTo(0, 160)
    await peeking // it may still be loading
    peekedPage.value = null
  }

  return keepingFinger({ touchstart, touchmove, touchend, touchcancel: touchend })
}
