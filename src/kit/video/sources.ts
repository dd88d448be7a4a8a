import { KitError } from '@/kit/base/error'
import { toUrl } from '@/kit/data/files'
import { wire } from '@/kit/network/wire'
import { isOffline } from '@/kit/phone/device'
import { findMedia, type VodMedium } from './vod'

/** Where a film comes from: a file of the phone, else the video cloud, else an address. */
export interface Source {
  file?: string
  vid?: string
  playAuth?: string
  url?: string
  /** The address or the file of its WebVTT subtitles. */
  subtitles?: string
}

export const isAddress = (place: string) => /^https?:/i.test(place)

/** What an element can load for an address or a file. */
export async function reach(place: string) {
  if (!isAddress(place)) return toUrl(place)
  const address = !isOffline() && wire(place)
  if (!address) throw new KitError('the address cannot be reached', 'UNREACHABLE')
  return address
}

let asked: { key: string; media: Promise<VodMedium[]> } | undefined

/** Asks the cloud while the page still has calls of its own to wait for. The next load of this video takes the answer. */
export function readyMedia(vid: string, playAuth: string) {
  asked = { key: `${vid} ${playAuth}`, media: findMedia(vid, playAuth) }
  asked.media.catch(() => {})
}

/** The definitions that a source offers, the best first. */
export async function mediaOf({ file, vid, playAuth, url }: Source): Promise<VodMedium[]> {
  const only = file || (vid && playAuth ? '' : url)
  if (only) return [{ definition: 'OD', url: only }]
  if (!vid) throw new KitError('there is nothing to play', 'NO_SOURCE')
  const ready = asked?.key === `${vid} ${playAuth}` ? asked.media : undefined
  asked = undefined
  return ready ?? findMedia(vid, playAuth)
}
