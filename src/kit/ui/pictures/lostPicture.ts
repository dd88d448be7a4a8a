import { watch } from 'vue'
import { sleep } from '@/kit/base/clock'
import { isOffline } from '@/kit/phone/device'

const MINUTE = 60_000

const arrives = (address: string) =>
  new Promise<boolean>((tell) => {
    const copy = new Image()
    copy.onload = () => tell(true)
    copy.onerror = () => tell(false)
    copy.src = address
  })

const backOnline = () => new Promise((go) => watch(isOffline, go, { once: true }))

/**
 * Whether a picture that was lost can be had after all. A phone in a tunnel often calls itself online, so the picture is
 * asked for again after a second, then after two, four and so on, while it is still there.
 */
export async function comesLater(picture: HTMLImageElement, address: string) {
  for (let pause = 1000; pause < 5 * MINUTE; pause *= 2) {
    await (isOffline() ? backOnline() : sleep(pause))
    if (!picture.isConnected) return false
    if (await arrives(address)) return true
  }
  return false
}
