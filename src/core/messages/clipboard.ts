import { writeClipboard } from '@/kit/phone/clipboard'
import { showToast } from '@/kit/ui/dialogs'

/** Says whether it worked, and gives it too. */
export async function copyText(text: string, done = '复制成功') {
  const isCopied = await writeClipboard(text).then(
    () => true,
    () => false,
  )
  showToast({ title: isCopied ? done : '复制失败' })
  return isCopied
}
