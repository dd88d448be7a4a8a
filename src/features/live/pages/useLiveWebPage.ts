import { ref, type Ref } from 'vue'
import { onBackPress, onHide, onLoad, onShow, usePage } from '@/kit/pages/page'
import { useScreenOn } from '@/kit/pages/useScreenOn'
import { tools } from '@/kit/phone/tools'
import { showModal } from '@/kit/ui/dialogs'
import { endFloating } from '@/kit/video/floating'
import { isServedByNewer } from '@/core/edition/generations'
import { goBack } from '@/core/navigation/goBack'
import { route } from '@/core/navigation/route'
import { openWebPage } from '@/core/navigation/webPage'
import { userCache } from '@/core/storage/userCache'
import type { TxPlayer } from '@/features/player/players'
import { useFullScreen } from '@/features/player/useFullScreen'

const notifications = { pows: 'android.permission.POST_NOTIFICATIONS' }

/** Plays the class's sound while the app is in the background. */
function useBackgroundSound(player: Readonly<Ref<TxPlayer | null>>) {
  const { alive, visible } = usePage()
  const { isIos } = userCache.getSystemInfo()
  const streamUrl = ref('')

  let heard = ''

  function play() {
    if (!alive.value || visible.value) return
    heard = streamUrl.value
    player.value?.load({ vid: '', url: heard })
  }

  /** The class may go on at another address. One that has ended doesn't begin again. */
  const playOn = () => heard !== streamUrl.value && play()

  async function askOnce() {
    const settings = userCache.getUserSet()
    userCache.setUserSet({ ...settings, play: { ...settings.play, isLiveBackgroundPlay: true } })
    const { confirm } = await showModal({
      title: '温馨提示',
      content: '后台播放需要开启权限（消息通知），请点击允许权限',
    })
    if (confirm && alive.value) await tools.checkPermissions(notifications)
  }

  onHide(async () => {
    if (!streamUrl.value) return
    if (isIos) return play()
    const { detail: isGranted } = await tools.checkPermissionsGroup(notifications)
    if (!alive.value) return
    if (isGranted) await tools.requestForegroundServicePermissions()
    if (isGranted || userCache.getUserSet().play.isLiveBackgroundPlay) play()
    else await askOnce()
  })
  onShow(() => (isIos ? player.value?.pause() : player.value?.destroy()))

  return { streamUrl, playOn }
}

export function useLiveWebPage(player: Readonly<Ref<TxPlayer | null>>) {
  const { setBackSwipe } = usePage()
  const path = ref('')
  const isPageLoad = ref(true)
  const { streamUrl, playOn } = useBackgroundSound(player)
  const { isFull, turn } = useFullScreen(() => {})
  useScreenOn()

  onLoad((query) => {
    const below = route.getCurrentPages().slice(0, -1)
    if (below.some((page) => page.route.includes('weblive'))) return route.back()
    path.value = `${openWebPage(query).path}${isServedByNewer() ? '' : '&oldSystem=Y'}&backPlay=Y`
    // It can't hear a web page begin to play, and would talk over the class.
    endFloating()
  })
  onBackPress(({ from }) => from === 'system' && isFull.value)

  function onMessage([first]: unknown[]) {
    const message = Object(first) as { action?: string; streamUrl?: string }
    if (message.action === 'changeToLand') turn(true)
    if (message.action === 'changeToPortrait') turn(false)
    if (message.action === 'changeStreamUrl') streamUrl.value = String(message.streamUrl ?? '')
    if (message.action === 'back') goBack()
    if (message.action !== 'load') return
    isPageLoad.value = false
    setBackSwipe(false)
  }

  return { path, isPageLoad, isFull, streamUrl, playOn, onMessage }
}
