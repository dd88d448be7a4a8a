import { link } from '@/config/link'
import { isSelectPackName } from '@/core/edition/edition'
import { isReview } from '@/core/edition/review'
import { route, routeModes, type RouteOptions } from '@/core/navigation/route'
import { click, code, hasLoginFor, onAdResponse, track, type AdContent, type AdItem } from './adTrack'
import { isQiweiLink, openAdviserCard, openWxUrl, type WxContact } from './contact'

export interface AdOptions extends RouteOptions {
  /** Opens this link instead of the item's own. */
  url?: string
  /** Launches the consultation mini program in the editions named. */
  openWx?: boolean | { pack?: string | string[]; noMake?: boolean }
  wxUrl?: WxContact
  /** The link is an adviser's contact card. */
  qiwei?: boolean
}

/** Opens what an ad seat, or one of its items, leads to. */
function go(ad: AdContent | AdItem, options: AdOptions = {}) {
  const seat = ad as AdContent
  const item = (seat.content === undefined ? ad : seat.content[0]) as AdItem | undefined
  if (!item) return
  stamp(item, seat)
  const url = options.url || item.url
  if (isReview() && url?.includes('http')) return
  click(item)
  if (url) follow(item, url, options)
}

/** Leads to an adviser, in whichever way the page wants it, or else to where the link points. */
function follow(item: AdItem, url: string, options: AdOptions) {
  const { openWx, wxUrl, qiwei, isNew, url: _url, ...routeOptions } = options
  const { _ec: adEc, _en: adEn } = item
  if (openWx) return launchConsultation(openWx === true ? {} : openWx, { adEc, adEn })
  if (wxUrl) {
    if (item.isLogin === 'Y' && !hasLoginFor(item)) return
    return openWxUrl({ needLogin: false, midPageType: '', ...wxUrl, adEc, adEn, qwinfo: item as WxContact['qwinfo'] })
  }
  if (qiwei) return openAdviserCard(item.url ?? url)
  if (isQiweiLink(url)) return openAdviserCard(url)

  const title = item.title || item.text
  const open = isNew ? route.toUrlNew : route.toUrl
  open(url, {
    ...routeOptions,
    isLogin: routeOptions.isLogin ?? (item.isLogin === 'Y' ? 1 : undefined),
    title: routeOptions.title || title,
    gtype: title?.includes('模考大赛') ? routeModes.web : routeOptions.gtype,
    adEc: routeOptions.adEc || adEc,
    adEn: adEn || routeOptions.adEn,
  })
}

function stamp(item: AdItem, seat: AdContent) {
  const seatId = seat.seatId || item.seatId
  if (item._ec || !seatId) return
  item._ec = code(seatId, item.adId || seat.adId)
  item._en ||= seat.seatName ?? ''
}

function launchConsultation(
  { pack = [], noMake }: { pack?: string | string[]; noMake?: boolean },
  ad: Pick<RouteOptions, 'adEc' | 'adEn'>,
) {
  if (isSelectPackName([pack].flat()) && !isReview()) return route.toLaunchMiniProgramWx()
  if (!noMake) route.toUrl(link('/sub/course/kev/make/make'), ad)
}

export const adHelper = {
  track,
  click,
  go,
  hasLoginFor,
  onAdResponse,
  popupShow: (seatId: string | number, adId: string | number, name: string) =>
    track('PopupShow', code(seatId, adId), name),
  btnClick: (seatId: string | number, adId: string | number, name: string) =>
    track('AddBtnClick', code(seatId, adId), name),
}
