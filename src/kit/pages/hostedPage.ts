import { shallowReactive, type Component } from 'vue'
import { callEach } from '@/kit/base/callEach'

/** Values stand as the link has them, not decoded. */
export type Query = Record<string, string>

/** A page as the page table declares it. */
export interface PageOptions {
  /** Without a leading "/". */
  path: string
  /** The label that the page has as a tab. */
  tab?: string
  /** Pulling the page down reloads it. */
  pullDown?: boolean
  /** The system draws the navigation bar; without this the page draws its own. */
  bar?: 'system'
  title?: string
  titleColor?: string
  /** The page gives way when it is scrolled past its ends, unless this is false. */
  bounce?: boolean
  /** A swipe from the edge goes back, unless this is false. */
  backSwipe?: boolean
  orientation?: 'landscape'
  /** Pages that lie over this one and live as long as it does. */
  sideWindows?: { id: string; path: string }[]
  /** Is itself such a page, and never opened by its path. */
  sideWindow?: boolean
}

export interface PageEvents {
  load: (query: Query) => unknown
  show: () => unknown
  ready: () => unknown
  hide: () => unknown
  unload: () => unknown
  pullDownRefresh: () => unknown
  reachBottom: () => unknown
  pageScroll: (event: { scrollTop: number }) => unknown
  backPress: (event: { from: BackSource }) => unknown
  share: () => ShareContent
}

/** The card that friends get of a page. */
export interface ShareContent {
  title: string
  /** The page that it opens, with a leading "/" and its query. */
  path: string
  imageUrl?: string
}

/** `system` is the phone's own back button or gesture, `call` a call of `navigateBack`. */
export type BackSource = 'system' | 'call'

/** A page as everybody may see it. */
export interface Page {
  readonly id: number
  /** Without a leading "/" and without the query. */
  readonly route: string
  /** With a leading "/" and the query, as it was opened. */
  readonly fullPath: string
  readonly query: Query
  readonly options: PageOptions
}

/** A page as the kit holds it. */
export interface HostedPage extends Page {
  view: Component | null
  sideWindows: SideWindow[]
  listeners: Map<keyof PageEvents, Set<(...args: any[]) => unknown>>
  loaded: boolean
  ready: boolean
  visible: boolean
  alive: boolean
  title: string
  refreshing: boolean
  scroller: HTMLElement | null
  scrollTop: number
  /** How many pop-ups are open over it. */
  popups: number
  backSwipe: boolean
}

export interface SideWindow {
  id: string
  page: HostedPage
  shown: boolean
}

let lastId = Date.now() // above every id that an older history entry knows

export function hostPage(options: PageOptions, path: string, id = ++lastId, title = ''): HostedPage {
  return shallowReactive<HostedPage>({
    id,
    route: options.path,
    fullPath: path.replace(/^\/?/, '/'),
    query: queryOf(path),
    options,
    view: null,
    sideWindows: [],
    listeners: new Map(),
    loaded: false,
    ready: false,
    visible: false,
    alive: true,
    title,
    refreshing: false,
    scroller: null,
    scrollTop: 0,
    popups: 0,
    backSwipe: options.backSwipe !== false,
  })
}

export const routeOf = (path: string) => path.replace(/^\//, '').replace(/\?.*$/s, '')

export function queryOf(path: string): Query {
  const [, query = ''] = path.match(/\?(.*)$/s) ?? []
  const pairs = query.split('&').filter(Boolean)
  return Object.fromEntries(pairs.map((pair) => [pair.replace(/=.*$/s, ''), pair.replace(/^[^=]*=?/, '')]))
}

/** Gives the page another query, as if it had been opened with it; empty values take their key out. */
export function changeQuery(page: HostedPage, changes: Record<string, string | number | undefined>) {
  const given = Object.entries(changes).map(([key, value]) => [key, value ? encodeURIComponent(value) : ''])
  const pairs = Object.entries({ ...page.query, ...Object.fromEntries(given) }).filter(
    ([key, value]) => value || !(key in changes),
  )
  const query = pairs.map(([key, value]) => `${key}=${value}`).join('&')
  Object.assign(page, { query: Object.fromEntries(pairs), fullPath: `/${page.route}${query && `?${query}`}` })
}

export function tellPage<E extends keyof PageEvents>(page: HostedPage, event: E, ...args: Parameters<PageEvents[E]>) {
  return callEach(page.listeners.get(event), ...args)
}

export function setVisible(page: HostedPage, visible: boolean) {
  if (page.visible === visible) return
  page.visible = visible
  tellPage(page, visible ? 'show' : 'hide')
}

const loadListeners = new Set<(page: Page) => void>()

/** Runs once for every page that is opened, after the page's own listeners. */
export const onPageLoad = (listener: (page: Page) => void) => void loadListeners.add(listener)

/** Between the page's setup and its first drawing. */
export function loadPage(page: HostedPage) {
  page.loaded = true
  tellPage(page, 'load', page.query)
  if (!page.options.sideWindow) callEach(loadListeners, page)
}
