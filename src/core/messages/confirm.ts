import { confirmNative, showModal } from '@/kit/ui/dialogs'

interface ConfirmOptions {
  title?: string
  content?: string
  cancelText?: string
  confirmText?: string
  onConfirm?: () => void
  onCancel?: () => void
}

/** Asks before the learner leaves for another app. A new question replaces an open one, which then never answers. */
export async function confirmOpenThird(options: ConfirmOptions = {}) {
  const { title = '温馨提示', content = '', cancelText = '取消', confirmText = '确认', onConfirm, onCancel } = options
  const answer = await confirmNative({ title, message: content, buttons: [cancelText, confirmText] })
  if (answer === 1) onConfirm?.()
  else if (answer === 0) onCancel?.()
}

export async function agrees(content: string, confirmText: string, cancelText = '取消') {
  const { confirm } = await showModal({ title: '温馨提示', content, confirmText, cancelText })
  return confirm
}

export const agreesToDelete = (what: string) => agrees(`是否确认删除${what}？`, '删除')
