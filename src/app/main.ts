import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '@/components/look/theme.css'
import { config, editions, useEdition } from '@/config'
import { pages } from '@/config/pages'
import { secretKeys } from '@/core/address'
import { pubHelper } from '@/core/pubHelper'
import { persistence } from '@/core/stores/persistence'
import { launchApp, onLaunch } from '@/kit/app'
import { installApp, profile } from '@/kit/device'
import { showToast } from '@/kit/dialogs'
import { installStack } from '@/kit/stack'
import App from './App.vue'
import { keepOffline } from './offline/keepOffline'
import { loadView } from './views'

useEdition(profile.edition)

const app = createApp(App)
app.config.errorHandler = (error) => console.error(error)
app.use(createPinia().use(persistence))

const { appName: name, appId, version } = config.appInfo
installApp({ name, icon: '/icon.svg', appId, version: version.version, editions })
onLaunch(() => pubHelper.startApp())

void installStack({
  pages,
  loadView,
  secretKeys,
  barTitle: config.appInfo.company,
  onLoadError: () => showToast({ title: '页面加载失败，请重试' }),
})
app.mount('#app')
void launchApp()
keepOffline()
