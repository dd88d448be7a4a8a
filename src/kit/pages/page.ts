import { inject, onScopeDispose, readonly, shallowReactive, toRef, watch, type InjectionKey } from 'vue'
import { guardBack } from './backGuards'
import type { HostedPage, Page, PageEvents } from './hostedPage'
import { scrollPage } from './scrollPage'
import { drawnPages, renamePage, topPage } from './stack'

export const pageKey: InjectionKey<HostedPage> = Symbol('page')

/** What the app itself lays over all pages. */
export const overAllPages = shallowReactive({ popups: 0 })

export function currentPage() {
  const page = inject(pageKey)
  if (!page) throw new Error('Only a component inside a page has page events')
  return page
}

/** Events reach the page's own component and all components in it, until these go. */
function listen<E extends keyof PageEvents>(event: E, listener: PageEvents[E]) {
  const { listeners } = currentPage()
  const all = listeners.get(event) ?? new Set()
  listeners.set(event, all.add(listener))
  onScopeDispose(() => all.delete(listener))
}

/** A component that is set up after its page was loaded gets the query at once. */
export function onLoad(listener: PageEvents['load']) {
  listen('load', listener)
  const page = currentPage()
  if (page.loaded) listener(page.query)
}

export const onShow = (listener: PageEvents['show']) => listen('show', listener)
export const onReady = (listener: PageEvents['ready']) => listen('ready', listener)
export const onHide = (listener: PageEvents['hide']) => listen('hide', listener)
export const onUnload = (listener: PageEvents['unload']) => listen('unload', listener)
export const onPullDownRefresh = (listener: PageEvents['pullDownRefresh']) => listen('pullDownRefresh', listener)
/** Once per arrival at the end of the page. */
export const onReachBottom = (listener: PageEvents['reachBottom']) => listen('reachBottom', listener)
export const onPageScroll = (listener: PageEvents['pageScroll']) => listen('pageScroll', listener)
/** Return true to keep the page open. */
export const onBackPress = (listener: PageEvents['backPress']) => listen('backPress', listener)

/**
 * While something lies open over its page, the back button closes it, and the page stays. Out of sight it lets the button
 * pass, but keeps its place: after a pause of the app, a dialog over it still comes first.
 */
export function closeOnBack(isOpen: () => boolean, close: () => void) {
  const page = inject(pageKey, null)
  const guard = () => {
    if (page && !page.visible) return false
    close()
    return true
  }
  watch(isOpen, (open, _, onCleanup) => open && onCleanup(guardBack(guard)), { immediate: true })
}

/** Asked when the learner shares the page. */
export const onShare = (listener: PageEvents['share']) => listen('share', listener)

export function stopPullDownRefresh() {
  for (const page of drawnPages) page.refreshing = false
}

export function usePage() {
  const page = currentPage()
  return {
    page: page as Page,
    /** False as soon as the page is closed: look at it after each `await`. */
    alive: readonly(toRef(page, 'alive')),
    visible: readonly(toRef(page, 'visible')),
    /** Whether no other page lies over it, even while the app is in the background. */
    isOnTop: () => topPage.value === page,
    /** Changes the page's address to what it shows now. */
    rename: (changes: Parameters<typeof renamePage>[1]) => void renamePage(page, changes),
    /** Scrolls to a distance from the top, or brings an element there. */
    scrollTo: (target: number | Element, milliseconds = 300) => scrollPage(page.scroller, target, milliseconds),
    /** Whether a swipe from the edge goes back. */
    setBackSwipe: (isOn: boolean) => void (page.backSwipe = isOn),
    /** For a page that is itself a side window. */
    hideSideWindow() {
      const own = drawnPages.flatMap((host) => host.sideWindows).find((window) => window.page === page)
      if (own) own.shown = false
    },
    /** Undefined when the page declares no such window. */
    getSideWindow: (id: string) => {
      const window = page.sideWindows.find((each) => each.id === id)
      return window && { show: () => void (window.shown = true), hide: () => void (window.shown = false) }
    },
  }
}
