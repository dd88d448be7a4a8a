import { defineAsyncComponent } from 'vue'
import { confirmNative } from './dialogs'
import { KitError } from './error'
import { installedApp } from './frame/installedApp'
import { openOtherApp } from './frame/otherApp'
import { profile } from './frame/profile'
import { tellPage, type PageShare, type ShareScene } from './hostedPage'
import { topPage } from './stack'

export interface ShareOptions {
  provider: string
  scene?: ShareScene
  /** 0 is a link with title and picture, 1 a text, 2 a picture. */
  type?: number
  title?: string
  summary?: string
  imageUrl?: string
  href?: string
}

export interface MiniProgramOptions {
  id: string
  path?: string
  /** 0 the released build, 1 that of the developers, 2 the trial. */
  type?: number | string
}

const ShareSheet = defineAsyncComponent(() => import('./frame/ShareSheet.vue'))
const MiniProgram = defineAsyncComponent(() => import('./frame/MiniProgram.vue'))

/** The apps on this phone that take what others share. */
export const getShareServices = async () => (profile.wechat ? [{ id: 'weixin', description: '微信' }] : [])

async function findService(id: string) {
  const services = await getShareServices()
  if (!services.some((service) => service.id === id)) throw new KitError('this app is not installed', 'missing')
}

/** Resolves once it is sent and rejects when it isn't. */
export async function share(options: ShareOptions) {
  await findService(options.provider)
  const isSent = await openOtherApp<boolean>(ShareSheet, { ...options })
  if (!isSent) throw new KitError('the learner did not send it', 'cancel')
}

/** What a share button does: the page on top says what it has to share. Resolves and rejects as `share` does. */
export async function sharePage(scene: ShareScene = 'WXSceneSession') {
  const page = topPage.value!
  const [content] = tellPage(page, 'shareRequest', { scene }).filter(Boolean) as PageShare[]
  if (!content) throw new KitError('the page has nothing to share')
  const { path = page.fullPath, ...rest } = content
  await share({ provider: 'weixin', scene, href: `${location.origin}${location.pathname}#${path}`, ...rest })
}

/** Resolves when the mini program is in front. */
export async function launchMiniProgram({ id, path = '', type = 0 }: MiniProgramOptions) {
  await findService('weixin')
  void openOtherApp(MiniProgram, { id, path, type: Number(type) })
}

/** Asks whether the app may send a message later, and answers what the learner chose. */
export async function subscribeMessage() {
  if (!profile.wechat) return false
  const message = `${installedApp.name}想给你发送一次服务通知`
  return (await confirmNative({ title: '微信', message, buttons: ['拒绝', '允许'] })) === 1
}
