import { showModal } from '@/kit/ui/dialogs'
import { connectionKind } from '@/core/requests/network'
import { userCache } from '@/core/storage/userCache'

/** Asks before a film costs mobile data. One yes holds for good. */
export async function mayUseNetwork(question = '您正在使用移动数据网络,播放将消耗流量,是否允许播放?') {
  const settings = userCache.getUserSet()
  if (settings.play.isAllowNonWifi || (await connectionKind()) !== 'move') return true

  const { confirm } = await showModal({ title: '温馨提示', content: question, cancelText: '取消', confirmText: '确定' })
  if (confirm) userCache.setUserSet({ ...settings, play: { ...settings.play, isAllowNonWifi: true } })
  return confirm
}
