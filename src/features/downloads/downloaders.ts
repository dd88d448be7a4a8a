/*
 * Puts two downloaders behind one set of functions, choosing between them by the `videoType` of a
 * record. Their answers arrive as JSON text and leave as Reports with a common status and a whole
 * percentage. A start needs the authorisation from `getPayAuth`, while stopping and deleting need
 * only the owner and the vid.
 */
import { aliDownloader, txDownloader, type DownloadItem } from '@/kit/video/downloaders'
import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import { ownerId, type DownVideo } from './downHelper'
import { subtitleDownHelper } from './subtitleDownHelper'

/** What either downloader says of a video, in one form. */
export interface Report extends Omit<DownloadItem, 'status' | 'progress'> {
  status?: 'start' | 'stop' | 'complete' | 'error'
  percent: number
}

const statuses: Record<string, Report['status']> = {
  start: 'start',
  pause: 'stop',
  stop: 'stop',
  complete: 'complete',
  error: 'error',
}

/** Only records of earlier releases lie with Aliyun. */
export const isTencent = ({ videoType }: DownVideo) => videoType === 'TXY'

/**
 * A record without an owner counts as that of user 0, as `ownerId` has it while nobody is logged
 * in. The vid must be set.
 */
const placeOf = ({ userId, vid }: DownVideo) => ({ userId: String(userId ?? 0), vid: vid! })

/**
 * Takes one item or a list. With `toPercent` 100 a progress of 0.375 becomes 37; with 1 it is only
 * rounded down. A status word missing from the table becomes undefined, and text that can't be
 * parsed gives no reports.
 */
function reportsIn({ detail }: { detail: string }, toPercent: number): Report[] {
  try {
    return [JSON.parse(detail) as DownloadItem | DownloadItem[]].flat().map(({ status, progress, ...item }) => ({
      ...item,
      status: statuses[status.toLowerCase()],
      percent: Math.floor(progress * toPercent),
    }))
  } catch {
    return []
  }
}

export const txReports = async () => reportsIn(await txDownloader.getAllDownloads({ userId: String(ownerId()) }), 100)
export const aliReports = async () => reportsIn(await aliDownloader.getAllDownloads(), 1)

export const onTxReport = (listener: (report: Report) => void) =>
  txDownloader.setListenDownloadStatus((event) => reportsIn(event, 100).forEach(listener))

/** Empty where the service gives none. */
export async function getPayAuth(video: DownVideo) {
  const { vid } = placeOf(video)
  const answer = isTencent(video)
    ? await request.model(api.Course.TX_SHIPIN_PLAYAUTH, { vid, authInfoTimeout: 30 })
    : await request.model(api.Course.SHIPIN_PLAYAUTH, { vid })
  return answer?.playAuth ?? ''
}

/**
 * Subtitles are fetched for Tencent's videos only, beside the download and without waiting for
 * them.
 */
export function startDownFile(video: DownVideo, auth: string) {
  if (!isTencent(video)) return aliDownloader.start({ vid: video.vid!, auth })
  txDownloader.start({ ...placeOf(video), playAuth: auth })
  void subtitleDownHelper.downloadForVideo(video)
}

export const stopDownFile = (video: DownVideo) => (isTencent(video) ? txDownloader : aliDownloader).stop(placeOf(video))

export const deleteDownFile = (video: DownVideo) =>
  (isTencent(video) ? txDownloader : aliDownloader).delete(placeOf(video))
