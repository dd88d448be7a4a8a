import { computed, shallowRef } from 'vue'
import { getPlainItem, removePlainItem } from '@/kit/data/storage'
import { wire } from '@/kit/network/wire'
import { isOffline } from '@/kit/phone/device'
import { createWebView } from '@/kit/ui/web/webview'
import { config } from '@/config'
import { api } from '@/config/api'
import { adHelper } from '@/core/ads/adHelper'
import type { AdItem } from '@/core/ads/adTrack'
import { isOwnMiniProgram, withoutToken } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'

interface Options {
  seatId: string
  /** Left out while no exam is chosen. */
  envId?: string
  /** Hears, when the advertisement has gone, whether the learner tapped it or skipped it. */
  onChoice?: (choice: 'click' | 'skip') => void
}

const duration = 4000

/**
 * Lays the start advertisement over the app for four seconds, unless the learner closes it; it outlives the component
 * that opened it. Gives the advertisement, which is empty until it has come.
 */
export function useStartAd({ seatId, envId, onChoice }: Options) {
  const startAd = shallowRef<AdItem>({})
  if (isOffline()) return { startAd, isOpen: computed(() => false) } // there is nothing to show

  const { appName: name, icon } = config.appInfo
  const url = `/advertise/advertise.html?${new URLSearchParams({ name, icon })}`
  const page = createWebView({ id: 'advertise', url, sign: icon, z: 9999 })

  async function load() {
    const seat = await request.model(api.NewComm.LOAD_CONTENT, envId ? { seatId, envId } : { seatId })
    const [ad] = seat?.content || []
    if (!ad) return page.hide()
    startAd.value = ad
    const { imgUrl = '', url = '' } = ad
    page.evaluate('setImgUrl', wire(imgUrl) ?? '', url, route.isTabBar(url) ? '2' : '0', commonParams(url))
  }

  function finish() {
    page.hide()
    const choice = getPlainItem('startAct')
    removePlainItem('startAct')
    if (choice === 'click') adHelper.click(startAd.value)
    if (choice) onChoice?.(choice === 'click' ? 'click' : 'skip')
  }

  void load()
  setTimeout(finish, duration)
  return { startAd, isOpen: computed(page.isShown) }
}

/** They follow the learner into a mini program; the login goes with them into our own only. */
function commonParams(link: string) {
  const params = route.setUrlCommParam('')
  const [, id] = /\bid:([^|]*)/.exec(link) ?? []
  return isOwnMiniProgram(id) ? params : withoutToken(params)
}
