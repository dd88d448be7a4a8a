import type { Ref } from 'vue'
import { glide } from '@/kit/base/glide'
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

  function touchstart(event: TouchEvent) {
    if (start && moved) return // another finger, while the first one holds the page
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
    event.stopPropagation()
    moved = Math.max(1, clientX - start.clientX)
    frame.value!.style.transform = `translateX(${moved}px)`
  }

  async function touchend(event: TouchEvent) {
    if (!start) return
    start = null
    if (!moved) return
    if (event.type === 'touchend' && moved > frame.value!.clientWidth / 3) await pressBack()
    if (page.alive) await glide(frame.value!, `translateX(${moved}px)`)
    await peeking // it may still be loading
    peekedPage.value = null
  }

  const { touchmove: touchmoveCapture, ...others } = keepingFinger({
    touchstart,
    touchmove,
    touchend,
    touchcancel: touchend,
  })
  // The page comes first: a question or a row in it would follow the same finger.
  return { ...others, touchmoveCapture }
}
