import { ref } from 'vue'
import { chooseImage } from '@/kit/media/media'
import { scanPicture } from '@/kit/media/scanner'
import { onReady, onShow } from '@/kit/pages/page'
import { layer } from '@/core/messages/layer'
import { useLeave } from '@/core/navigation/useLeave'
import { userCache } from '@/core/storage/userCache'
import { albumAndReadStoragePop, scanCodePop } from '@/components/permissions/permissionPops'
import { getPermissionState } from '@/components/permissions/permissionStates'
import { loginHelper } from '../../loginHelper'

const camera = { android: 'android.permission.CAMERA', ios: 'camera' }

/** Signs the web site in with the code that it shows. A second kind of code carries a login for this phone. */
export function useScanToLogin() {
  const leave = useLeave()
  const isAllowed = ref(false)
  const isBroken = ref(false)
  const showPop = ref(false)
  let pending = { code: '', isTestLoginToken: false }

  onReady(async () => {
    if (await scanCodePop.open()) isAllowed.value = true
  })

  // The learner may come back from the phone's settings, where the camera was allowed.
  onShow(async () => {
    isBroken.value = false
    if ((await getPermissionState(camera)) === 'granted') isAllowed.value = true
  })

  async function toLogin(text: string) {
    const [kind, code, ...more] = text.split(':')
    if (showPop.value || !code || more.length) return
    const isTestLoginToken = kind === 'TEST_LOGIN_TOKEN'
    if (isTestLoginToken || (kind === 'LOGIN_TOKEN' && (await loginHelper.loginScan({ code })))) {
      pending = { code, isTestLoginToken }
      showPop.value = true
    }
  }

  async function scanAlbum() {
    if (!(await albumAndReadStoragePop.open())) return
    const [path] = await chooseImage({ count: 1 }).catch(() => [])
    if (!path) return
    const text = await scanPicture(path)
    if (text) await toLogin(text)
    else layer.info('未识别到二维码')
  }

  async function enter({ code, isTestLoginToken }: typeof pending) {
    if (isTestLoginToken) {
      const isKnown = Boolean(await loginHelper.adoptToken(code))
      if (!isKnown) layer.info('获取信息失败')
      return isKnown
    }
    const token = userCache.getUserInfo()?.token
    return token ? loginHelper.loginScanEnter({ code, token }) : false
  }

  async function confirmLogin() {
    showPop.value = false
    if (await enter(pending)) leave()
  }

  function cancelLogin() {
    showPop.value = false
    leave()
  }

  return { isAllowed, isBroken, showPop, toLogin, scanAlbum, confirmLogin, cancelLogin }
}
