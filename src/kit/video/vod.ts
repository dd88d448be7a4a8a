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
  const url = `${installedApp.hosts.vod}/vod/media.json`
  const { statusCode, data } = await request({ url, data: { vid, playAuth } })
  if (statusCode >= 500) throw new KitError('the video cloud has no server now', 'unreachable')
  const { model, resultCode = 'NO_ANSWER' } = (data ?? {}) as { model?: VodMedium[]; resultCode?: string }
  if (!model?.length) throw new KitError('the video cloud refused the video', resultCode)
  return model
}
