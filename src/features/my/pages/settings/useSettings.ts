/*
 * Holds the state and actions of the settings page. Cache size and version are read once on load,
 * the login state each time the page is shown, and the learner's settings are written back when it
 * is unloaded. Two rows react only to a series of ten taps: one collects diagnostics into
 * `appData`, the other opens a dialog for entering an address.
 */
import { storeToRefs } from 'pinia'
import { ref } from 'vue'
import { clearCache, getCacheSize } from '@/kit/data/files'
import { onLoad, onShow, onUnload } from '@/kit/pages/page'
import { openPage } from '@/kit/pages/stack'
import { getAppProperties } from '@/kit/phone/app'
import { config } from '@/config'
import { link } from '@/config/link'
import { useIsNewerPage } from '@/core/edition/generations'
import { layer } from '@/core/messages/layer'
import { goBack } from '@/core/navigation/goBack'
import { route, routeModes } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useCommStore } from '@/core/stores/comm'
import { cacheText } from './cacheText'
import { everyTenthTap, readDiagnostics } from './hidden'

export function useSettings() {
  const isNewer = useIsNewerPage()
  // A ref into the store, so a switch on the page changes the store at once; the user cache gets
  // the value on unload.
  const { userSetData: userSet } = storeToRefs(useCommStore())
  const isLogin = ref(false)
  const isAndroidReview = ref(false)
  const cacheSize = ref('')
  const version = ref('')
  const appData = ref<Record<string, unknown>>()
  const showToWeb = ref(false)
  const openH5Url = ref('')

  onLoad(async () => {
    cacheSize.value = cacheText(await getCacheSize())
    version.value = (await getAppProperties()).version
  })
  onShow(() => {
    // Read on each show, since the learner may have logged in or out on another page and come
    // back.
    isLogin.value = userCache.isLoginSync()
    isAndroidReview.value = Boolean(userCache.getPageData('Login.ANDROID_AUDIT_STATUS'))
  })
  onUnload(() => userCache.setUserSet(userSet.value))

  function toWeb() {
    const host = isNewer ? config.reqHost : config.agreementHost
    route.toUrl(`${host}/dore/About.html`, { gtype: routeModes.web, title: '关于澜岳网' })
  }

  async function cleanCache() {
    await clearCache()
    layer.info('清除成功!')
    // The size is set to "0B" without measuring again.
    cacheSize.value = cacheText(0)
  }

  /** Both buttons open the address, one through the route helper and one past it: testers try either way. */
  function openH5(isConfirmed: boolean) {
    showToWeb.value = false
    // The dialog is closed already at this point, so after an empty input it has to be opened
    // again.
    if (!openH5Url.value) return layer.info('请输入链接')
    const target = link('/pages/main/comm/webload/webload', { url: openH5Url.value })
    if (isConfirmed) route.toUrl(target)
    else void openPage(target)
  }

  function loginOut() {
    // Comes before going back, so the page underneath finds the learner logged out when it shows.
    userCache.loginOut()
    goBack()
  }

  // Each of the two tap counters is its own. For `handleClick` a pause of more than a second
  // starts the count anew; `showWeb` has no limit, so its taps add up however far apart they are.
  return {
    isNewer,
    userSet,
    isLogin,
    isAndroidReview,
    cacheSize,
    version,
    appData,
    showToWeb,
    openH5Url,
    toWeb,
    cleanCache,
    openH5,
    loginOut,
    handleClick: everyTenthTap(async () => (appData.value = await readDiagnostics()), 1000),
    showWeb: everyTenthTap(() => (showToWeb.value = true)),
  }
}
