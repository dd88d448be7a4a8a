import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { addInterceptor, getCurrentPages, type Page } from '@/kit/pages/stack'
import { routeCodeTable } from '@/config/pages'
import { consumeArrive, consumeArriveEn } from '@/core/ads/adTrack'
import { act } from './act'
import { getPageParames, type PageParams } from './pageInfo'
import { randomText } from './randomText'

type PageRecord = PageParams & { tmpid: string }

const navigations = ['open', 'redirect', 'reLaunch', 'switchTab', 'back'] as const

/** Turns changes of page, and moves of the app to the front and back, into page views and page leaves. */
export class PageTracker {
  /** One id from a page's view to its leave, across app hides and shows in between. */
  #visit = ''
  /** The page whose leave is still to be reported. */
  #shown?: { page: Page | undefined; record: PageRecord }
  #interceptors: (() => void)[] = []

  startInterceptor() {
    const success = () => this.setPid('pageShow')
    this.#interceptors = navigations.map((navigation) => addInterceptor(navigation, { success }))
  }

  /** For the page that the app starts with, which no navigation opens. */
  showFirst() {
    if (!this.#visit) this.setPid('pageShow')
  }

  removeInterceptor() {
    this.#interceptors.forEach((remove) => remove())
    this.#interceptors = []
  }

  /** Tab bodies tell of a change that the interceptors tell of too; it is reported once, whoever comes first. */
  setPid(kind: 'pageShow' | 'pageHide' | 'appShow' | 'appHide') {
    if (kind === 'pageShow') this.#showPage()
    else if (kind === 'appShow') this.#view()
    else this.#leave()
    if (kind === 'appHide') setStorageSync('previousParameter', this.#record())
  }

  /** The page that the app last hid on. */
  getBeforeParames(): { rurl: string } {
    const previous = getStorageSync('previousParameter') as PageRecord | ''
    return { rurl: previous ? previous.url : '' }
  }

  #showPage() {
    if (!this.#shown || this.#shown.page !== topPage()) {
      this.#leave()
      this.#visit = ''
      this.#view()
    }
    // A page that an ad led to is reported once more with the ad's code, which its leave carries too.
    const [ec, en] = [consumeArrive(), consumeArriveEn()]
    if (ec) this.#view({ ec, en })
  }

  #view(ad: { ec?: string; en?: string } = {}) {
    this.#shown = { page: topPage(), record: { ...this.#record(), ...ad } }
    act.pageView(this.#shown.record)
  }

  #leave() {
    if (this.#shown) act.pageLeave(this.#shown.record)
    this.#shown = undefined
  }

  #record(): PageRecord {
    this.#visit ||= `${Date.now()}_${randomText(6)}`
    const pageCode = topPage()?.route || routeCodeTable.rout[0]!.path.slice(1)
    return { ...getPageParames(pageCode), tmpid: this.#visit }
  }
}

const topPage = () => getCurrentPages().at(-1)

export const pageTracker = new PageTracker()
