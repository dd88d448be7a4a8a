import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { addInterceptor, getCurrentPages } from '@/kit/pages/stack'
import { routeCodeTable } from '@/config/pages'
import { act } from './act'
import { consumeArrive, consumeArriveEn } from '@/core/ads/adTrack'
import { getPageParames, type PageParams } from './pageInfo'
import { randomText } from './randomText'

type PageRecord = PageParams & { tmpid: string }

const navigations = ['open', 'redirect', 'reLaunch', 'switchTab', 'back'] as const

/** Turns changes of page, and moves of the app to the front and back, into page views and page leaves. */
export class PageTracker {
  /** One id from a page's view to its leave, across app hides and shows in between. */
  #visit = ''
  #shown: PageRecord | Record<string, never> = {}
  #interceptors: (() => void)[] = []

  startInterceptor() {
    const success = () => {
      this.setPid('pageHide')
      this.setPid('pageShow')
    }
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

  setPid(kind: 'pageShow' | 'pageHide' | 'appShow' | 'appHide') {
    if (kind === 'pageHide') return act.pageLeave(this.#shown)
    if (!this.#visit || kind === 'pageShow') this.#visit = `${Date.now()}_${randomText(6)}`
    const record: PageRecord = { ...getPageParames(currentPageCode()), tmpid: this.#visit }
    if (kind === 'appHide') {
      act.pageLeave(record)
      return setStorageSync('previousParameter', record)
    }
    this.#shown = record
    act.pageView({ ...record })
    if (kind === 'pageShow') this.#reportArrival(record)
  }

  /** The page that the app last hid on. */
  getBeforeParames(): { rurl: string } {
    const previous = getStorageSync('previousParameter') as PageRecord | ''
    return { rurl: previous ? previous.url : '' }
  }

  /** A page that an ad led to is reported once more with the ad's code, which its leave carries too. */
  #reportArrival(record: PageRecord) {
    const ec = consumeArrive()
    const en = consumeArriveEn()
    if (!ec) return
    Object.assign(record, { ec, en: en ?? '' })
    act.pageView({ ...record })
  }
}

const currentPageCode = () => getCurrentPages().at(-1)?.route || routeCodeTable.rout[0]!.path.slice(1)

export const pageTracker = new PageTracker()
