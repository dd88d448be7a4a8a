import { defineAsyncComponent } from 'vue'
import { hideToast, showToast } from '@/kit/ui/dialogs'
import { openOtherApp } from './otherApp'

const HomeScreen = defineAsyncComponent(() => import('./HomeScreen.vue'))
const pause = 2000
let asked = -pause

/** What the back button does on the last page: the second press leads to the phone's home screen. */
export function leaveApp() {
  const isSecond = performance.now() - asked < pause
  asked = isSecond ? -pause : performance.now()
  hideToast()
  if (isSecond) void openOtherApp(HomeScreen)
  else showToast({ title: '再按一次退出应用', duration: pause })
}
