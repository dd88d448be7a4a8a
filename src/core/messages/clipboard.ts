import { writeClipboard } from '@/kit/phone/clipboard'
import { showToast } from '@/kit/ui/dialogs'

/** `msg` tells of the success only. */
export async function setClipboard({ txt, msg, success }: { txt: string; msg?: string; success?: () => void }) {
  try {
    await writeClipboard(txt)
  } catch {
    return showToast({ title: '复制失败' })
  }
  showToast({ title: msg || '复制成功' })
  success?.()
}
