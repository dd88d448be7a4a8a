import { KitError } from '@/kit/base/error'
import { installedApp } from '@/kit/frame/apps/installedApp'
import { request } from '@/kit/network/http'

/** One definition of a video, as its cloud holds it. */
export interface VodMedium {
  definition: string
  url: string
  /** In milliseconds. */
  duration?: number
}

/** Asks the video cloud where a video lies, the best definition first. Rejects with the cloud's reason as `code`. */
export async function findMedia(vid: string, playAuth = ''): Promise<VodMedium[]> {
  const { data } = await request({ url: `${installedApp.hosts.vod}/vod/media.json`, data: { vid, playAuth } })
  const { model, resultCode = 'NO_ANSWER' } = (data ?? {}) as { model?: VodMedium[]; resultCode?: string }
  if (!model?.length) throw new KitError('the video cloud refused the video', resultCode)
  return model
}
