import { profile } from '@/kit/frame/profile'
import { showModal } from '@/kit/ui/dialogs'

/** Asks whether WeChat may send the messages of these templates. A phone that can't ask says no. */
export async function requestSubscribeMessage(tmplIds: readonly string[]): Promise<boolean> {
  if (!profile.wechat || !tmplIds.length) return false
  const question = { title: '订阅消息', content: '允许通过微信接收活动进度提醒吗？' }
  const { confirm } = await showModal({ ...question, confirmText: '允许', cancelText: '拒绝' })
  return confirm
}
