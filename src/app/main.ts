import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '@/components/look/theme.css'
import { afterStartRush, beginStartRush } from '@/kit/base/startRush'
import { keepEventsSteady } from '@/kit/base/steadyEvents'
import { getCurrentPages, installStack } from '@/kit/pages/stack'
import { launchApp } from '@/kit/phone/app'
import { installApp, profile } from '@/kit/phone/device'
import { pasteBareNumbers } from '@/kit/phone/pastedNumbers'
import { showToast } from '@/kit/ui/dialogs'
import { config, useEdition } from '@/config'
import { builtEdition, editions } from '@/config/editions'
import { pages } from '@/config/pages'
import { can } from '@/core/edition/edition'
import { secretKeys } from '@/core/navigation/address'
import { persistence } from '@/core/stores/persistence'
import App from './App.vue'
import { fillPorts } from './fillPorts'
import { startLifeCycle } from './lifeCycle'
import { loadView, readyPages } from './loadView'
import { isOutdated, keepOffline } from './offline/keepOffline'
import { outsideTarget } from './outsideTarget'
import { publishServices } from './services'

useEdition(profile.edition || builtEdition)
const { appName: name, icon, appId, versions } = config.appInfo
if (!can('seeMainLogo')) signPage()
document.documentElement.classList.remove('unsigned')

keepEventsSteady()
pasteBareNumbers()
const app = createApp(App)
app.config.errorHandler = (error) => console.error(error)
app.use(createPinia().use(persistence))
publishServices(app)
fillPorts()
startLifeCycle()

const channel = { android: '', ios: 'ios', harmonyos: 'harmony' }
const { version } = versions.find((each) => each.channel === channel[profile.platform]) ?? versions[0]!
installApp({ name, icon, appId, version, editions, channel, hosts: config.vendorHosts })

const firstPage = installStack({
  pages,
  loadView,
  secretKeys,
  outsideTarget,
  barTitle: config.appInfo.company,
  isOutdated,
  onLoadError() {
    showToast({ title: '页面加载失败，请重试' })
    // Without its first page the app has nothing to tap.
    if (!getCurrentPages().length) setTimeout(() => location.reload(), 3000)
  },
})
beginStartRush(firstPage)
app.mount('#app')
void launchApp()
keepOffline(afterStartRush().then(readyPages))

/** What the browser shows before any script runs is QUZO's. */
function signPage() {
  document.title = name
  document.querySelector<HTMLLinkElement>('link[rel=icon]')!.href = icon
  document.getElementById('splash')?.replaceChildren(Object.assign(new Image(80, 80), { src: icon, alt: '' }), name)
}
