import { adHelper } from '@/core/ads/adHelper'
import { appConfigService } from '@/core/edition/appConfigService'
import { layer } from '@/core/messages/layer'
import { ports } from '@/core/ports'

/** Connects the core with what stands above it. */
export function fillPorts() {
  Object.assign(ports, {
    startLogin,
    loadLevel: async () => (await import('@/features/account/loginHelper')).loginHelper.loadUserAuth(),
    onAnswer: adHelper.onAdResponse,
    openProtocol: (code) => void appConfigService.toProtocol(code),
    goLivingPage: async (card) => (await loadLiveHelper()).goLivingPage(card),
    goOpenLivePlay: async (card) => (await loadLiveHelper()).goOpenLivePlay(card),
  } satisfies Partial<typeof ports>)
}

const loadLiveHelper = async () => (await import('@/features/live/liveHelper')).liveHelper

/** The login is loaded when it is needed, since most starts do without. */
async function startLogin(options?: { isExpired: boolean }) {
  try {
    const { loginHelper } = await import('@/features/account/loginHelper')
    loginHelper.initiatePageLogin(options)
  } catch (error) {
    console.warn('The login could not be loaded', error)
    layer.info('登录页加载失败，请重试')
  }
}
