import type { BarcodeDetector } from 'qr/decode.js'
import { KitError } from '@/kit/base/error'
import { readFile } from '@/kit/data/files'
import { askPermission } from '@/kit/phone/permissions'

type Reader = typeof BarcodeDetector

/** The browser's own reader where there is one. Ours knows QR codes only. */
async function createReader() {
  const own = (globalThis as { BarcodeDetector?: Reader }).BarcodeDetector
  const isOwnReady = (await own?.getSupportedFormats())?.includes('qr_code')
  const Reader = own && isOwnReady ? own : (await import('qr/decode.js')).BarcodeDetector
  const known = await Reader.getSupportedFormats()
  return new Reader({ formats: (['qr_code', 'ean_8', 'ean_13'] as const).filter((kind) => known.includes(kind)) })
}

/** The text of the code in a picture; "" when there is none to be read. */
export async function scanPicture(path: string): Promise<string> {
  const reader = await createReader()
  const picture = await createImageBitmap(await readFile(path)).catch(() => null)
  const [code] = picture ? await reader.detect(picture) : []
  return code?.rawValue ?? ''
}

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/**
 * Shows what the camera sees and hands over the text of each code that comes into view, until the signal ends it.
 * Rejects when there is no camera or the learner refuses it, then with "denied".
 */
export async function scanCamera(video: HTMLVideoElement, signal: AbortSignal, onCode: (text: string) => void) {
  if ((await askPermission('camera')) !== 'authorized') throw new KitError('no permission for the camera', 'denied')
  const reader = await createReader()
  const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
  try {
    video.srcObject = stream
    await video.play()
    const seen = { text: '', time: 0 }
    while (!signal.aborted) {
      const [code] = await reader.detect(video)
      if (code && !signal.aborted) {
        if (code.rawValue !== seen.text || performance.now() - seen.time > 1500) onCode(code.rawValue)
        Object.assign(seen, { text: code.rawValue, time: performance.now() })
      }
      await pause(150)
    }
  } finally {
    for (const track of stream.getTracks()) track.stop()
  }
}
