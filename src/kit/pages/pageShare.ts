import { installedApp } from '@/kit/frame/apps/installedApp'
import { share, tellMissingApp } from '@/kit/phone/share'
import { showActionSheet } from '@/kit/ui/dialogs'
import { tellPage, type ShareContent } from './hostedPage'
import { currentPage } from './page'

const scenes = ['WXSceneSession', 'WXSceneTimeline'] as const

/** Gives what shares the page with a chat or the timeline: its `onShare` content, or else its title and route. */
export function usePageShare() {
  const page = currentPage()

  return async function sharePage() {
    const scene = scenes[await showActionSheet(['发送给朋友', '分享到朋友圈'])]
    if (!scene) return
    const [own] = tellPage(page, 'share') as ShareContent[]
    const { path, ...card } = own ?? { title: page.title || installedApp.name, path: `/${page.route}` }
    await share({ provider: 'weixin', scene, type: 0, href: path, ...card }).catch(tellMissingApp)
  }
}
