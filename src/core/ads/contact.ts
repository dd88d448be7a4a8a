import { openSystemAddress } from '@/kit/phone/device'
import { config } from '@/config'
import { api } from '@/config/api'
import { link, withQuery } from '@/config/link'
import { own } from '@/core/edition/edition'
import { editionHasNewerPages } from '@/core/edition/generations'
import { isReview } from '@/core/edition/review'
import { chosenPath } from '@/core/exam/chosenExam'
import { confirmOpenThird } from '@/core/messages/confirm'
import { layer } from '@/core/messages/layer'
import { route, routeModes } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useUserStore } from '@/core/stores/user'
import { click, hasLoginFor, type AdContent, type AdItem } from './adTrack'

export interface WxContact {
  needLogin?: boolean
  /** Leads to the page that introduces the contact, instead of straight to WeChat. */
  needMidPage?: boolean
  midPageSeat?: string
  midPageType?: string
  qwinfo?: { url?: string; classifyId?: string }
  adEc?: string
  adEn?: string
}

/** The pop-up with a QR code that an ad can open on the page it stands on. */
export interface AddWechatPopup {
  openQwMask(item: AdItem, seatId?: string | number, classifyId?: string): void
}

/** Leads the learner to an adviser on WeChat. */
export function openWxUrl(contact: WxContact = {}) {
  const { needLogin, needMidPage, midPageSeat = '', midPageType = '', qwinfo = {}, adEc, adEn } = contact
  if (needLogin && !userCache.isLoginSync()) {
    return route.toUrl(own('login') ?? link('/sub/my_zh/main/loginSms/loginSms'))
  }
  if (needMidPage) {
    const query = { seat: midPageSeat, pageType: midPageType, classifyId: qwinfo.classifyId || undefined }
    return route.toUrl(link('/sub/my/main/addWeChat/addWeChat', query), { adEc, adEn })
  }
  if (!qwinfo.url) return layer.info('微信信息有误，无法跳转！')
  openAdviserCard(qwinfo.url)
}

/** Enrolled learners have theirs. */
export const needsAdviser = () => useUserStore().userAuth.value !== 'L2'

/** Opens an adviser's contact card in WeChat, once the learner agrees to leave. */
export function openAdviserCard(url: string) {
  const { appId, version } = userCache.getAppInfo()
  const profile = `${config.wechat.profileLink}${encodeURI(url)}_${appId}_${version.marketId}`
  const openWechat = () => openSystemAddress(profile).catch(() => layer.info('请先安装微信'))
  void confirmOpenThird({ content: '即将打开微信，是否继续？', onConfirm: openWechat })
}

/** The adviser's mini program; in the store's review, a page with the adviser's code. */
export function consultAdviser() {
  if (isReview()) route.toUrl(link('/sub/course/kev/make/make'))
  else route.toLaunchMiniProgramWx()
}

/** The picture with the code of this learner's adviser. */
export function adviserCode(classifyId: string, seatName = '') {
  const token = { [config.env === 'pro' ? config.token : 'vqtkdev']: userCache.getUserInfo()?.token ?? '' }
  const query = { classifyId, ...token, qrRemark: seatName || undefined }
  return withQuery(`${config.reqHost}/${api.User.LIVE_CODE_IMGE}`, query)
}

export const isQiweiLink = (url: string) => url.includes(config.wechat.contactLink)

/** What a tap on an ad does, by the kind of its link. */
export function adCommonTap(seat: AdContent, popup?: AddWechatPopup, otherwise?: () => void, item?: AdItem) {
  tapAd(seat, popup, otherwise, item, (url) => route.toUrl(url))
}

/** As `adCommonTap`, but mini links lead to the newer pages, which report the ad. */
export function adCommonClick(seat: AdContent, popup?: AddWechatPopup, otherwise?: () => void, item?: AdItem) {
  tapAd(seat, popup, otherwise, item, (url, { _ec: adEc, _en: adEn }) => route.toUrlNew(url, { adEc, adEn }))
}

function tapAd(
  seat: AdContent,
  popup: AddWechatPopup | undefined,
  otherwise: (() => void) | undefined,
  item: AdItem | undefined = seat.content?.[0] as AdItem | undefined,
  openMini: (url: string, item: AdItem) => void,
) {
  if (!item) return
  click(item)
  if (item.isLogin === 'Y' && !hasLoginFor(item)) return
  const { url = '', linkType } = item
  if (linkType === 'qrpop') return popup?.openQwMask({}, seat.seatId, seat.classifyId || chosenPath())
  if (!url) return layer.info('暂无数据')
  if (linkType === 'mini') return openMini(url, item)
  if (linkType === 'cuslink') return openAdviserCard(url)
  if (linkType === 'common' || !otherwise) return adCommonUrl(item)
  otherwise()
}

/** Opens the link of an ad item. */
export function adCommonUrl({ url = '', title = '', _ec: adEc, _en: adEn }: AdItem) {
  const open = editionHasNewerPages() ? route.toUrlNew : route.toUrl
  if (title.includes('模考大赛')) open(url, { title, gtype: routeModes.web, adEc, adEn })
  else if (isQiweiLink(url)) openAdviserCard(url)
  else open(url, { adEc, adEn })
}
