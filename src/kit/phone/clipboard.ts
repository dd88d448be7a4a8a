import { KitError } from '@/kit/base/error'

/** Browsers without a clipboard for scripts, as over plain http, still copy what is selected. */
function copySelected(text: string) {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  field.style.cssText = 'position: fixed; opacity: 0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  if (!copied) throw new KitError('the clipboard refused the text')
}

export async function writeClipboard(text: string) {
  await (navigator.clipboard?.writeText(text) ?? Promise.reject(new KitError('no clipboard'))).catch(() =>
    copySelected(text),
  )
}

/** Null when the learner or the browser doesn't allow it. */
export const readClipboard = async () => (await navigator.clipboard?.readText().catch(() => null)) ?? null
