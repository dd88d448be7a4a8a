import { ref, watch } from 'vue'
import { tellPage, type HostedPage } from './hostedPage'
import { keepingFinger } from './keepingFinger'

const enough = 60
const longest = 10_000 // for a page that never says when it is done

/** A page that is scrolled down, or a part of it that scrolls by itself or lies over it, takes the finger for itself. */
function startsAtTop(touched: Element, scroller: HTMLElement) {
  if (scroller.scrollTop > 0) return false
  for (let element: Element | null = touched; element && element !== scroller; element = element.parentElement) {
    if (element.scrollTop > 0 || getComputedStyle(element).position === 'fixed') return false
  }
  return true
}

export function usePullDown(page: HostedPage) {
  const pulled = ref(0)
  let start: Touch | null = null

  watch(
    () => page.refreshing,
    (refreshing, _, onCleanup) => {
      if (!refreshing) return
      const timer = setTimeout(() => (page.refreshing = false), longest)
      onCleanup(() => clearTimeout(timer))
    },
  )

  function touchstart(event: TouchEvent) {
    const isFree = event.touches.length === 1 && !page.refreshing
    start = isFree && startsAtTop(event.target as Element, page.scroller!) ? event.touches[0]! : null
  }

  function touchmove(event: TouchEvent) {
    if (!start) return
    const { clientX, clientY } = event.touches[0]!
    const down = clientY - start.clientY
    const aside = Math.abs(clientX - start.clientX)
    if (!pulled.value && (down < 0 || aside > Math.abs(down))) {
      start = null
      return
    }
    if (event.cancelable) event.preventDefault()
    pulled.value = Math.min(Math.max(0, down) * 0.5, enough * 1.5)
  }

  function touchend() {
    // A page that doesn't listen would never say that it is done: it just springs back.
    if (pulled.value >= enough && page.listeners.get('pullDownRefresh')?.size) {
      page.refreshing = true
      tellPage(page, 'pullDownRefresh')
    }
    start = null
    pulled.value = 0
  }

  function touchcancel() {
    start = null
    pulled.value = 0
  }

  return { pulled, ...keepingFinger({ touchstart, touchmove, touchend, touchcancel }) }
}
