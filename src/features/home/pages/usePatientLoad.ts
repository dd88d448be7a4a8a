import { onMounted, ref } from 'vue'
import { sleep } from '@/kit/base/clock'
import { usePage } from '@/kit/pages/page'
import { isOffline } from '@/kit/phone/device'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'

interface Options {
  /** Tells whether it succeeded. */
  load: () => Promise<boolean>
  /** What the learner reads when nothing helped. */
  apology: { content: string; confirmText: string }
}

const title = '温馨提示'

function setNetwork(changed: { isStandbyHost?: true; isOptimizeOn?: true }) {
  const settings = userCache.getUserSet()
  userCache.setUserSet({ ...settings, network: { ...settings.network, ...changed } })
}

/** Without an exam the app can't go on: a list of exams that doesn't load is tried on every way there is. */
export function usePatientLoad({ load, apology }: Options) {
  const { alive } = usePage()
  const state = ref<'loading' | 'failed'>()

  async function start() {
    state.value = 'loading'
    const isLoaded = (await load()) || ((await findNetwork()) && (await tryHosts()))
    state.value = isLoaded ? undefined : 'failed'
  }
  onMounted(start)

  /** False when the learner gave up looking for a network. */
  async function findNetwork(): Promise<boolean> {
    if (!alive.value) return false
    if (!isOffline()) return true
    const content = '系统检测到你当前处于无网状态,请开启你的网络'
    const { confirm } = await layer.showModal({ title, content, showCancel: false, confirmText: '再次检测' })
    if (!confirm) return false
    await withLoading('网络检测中', sleep(1000))
    return findNetwork()
  }

  /**
   * The usual host once more, then the standby host, which is kept only where it answers; where the last try helps,
   * addresses are looked up from now on.
   */
  async function tryHosts(): Promise<boolean> {
    if (await load()) return true
    if (!userCache.getUserSet().network.isStandbyHost) {
      setNetwork({ isStandbyHost: true })
      if (await load()) return true
    }
    if (await load()) {
      setNetwork({ isOptimizeOn: true })
      return true
    }
    if (alive.value) void layer.showModal({ title, showCancel: false, ...apology })
    return false
  }

  return { state, start }
}
