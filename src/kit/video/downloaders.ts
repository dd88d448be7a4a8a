import { freeSpace } from '@/kit/data/pieces'
import { tools } from '@/kit/phone/tools'
import { downloadEngine, pathOf, type Download } from './downloadEngine'

/** One download as a downloader tells of it, in the JSON text of `detail`. */
export interface DownloadItem {
  vid: string
  userId: string
  status: string
  progress: number
  size: number
  duration: number
  savePath: string
}

type Words = Record<Download['status'], string>

/** Only a file that is whole has reached all of it. */
const shareOf = ({ status, stored, size }: Download) =>
  status === 'complete' ? 1 : Math.min(size && stored / size, 0.999)

function itemOf(download: Download, words: Words, progress: number): DownloadItem {
  const { vid, owner: userId, status, size, duration } = download
  return { vid, userId, status: words[status], progress, size, duration, savePath: pathOf(download) }
}

const detail = (value: unknown) => ({ detail: JSON.stringify(value) })

async function getSize() {
  const bytes = await freeSpace()
  if (bytes === undefined) return { detail: '' }
  const megabytes = bytes / 1024 ** 2
  return { detail: megabytes > 1024 ? `${(megabytes / 1024).toFixed(2)}G` : `${megabytes.toFixed(2)}M` }
}

const txWords = { running: 'start', paused: 'pause', broken: 'interrupted', complete: 'complete', error: 'error' }
const txItem = (download: Download) => itemOf(download, txWords, shareOf(download))

type OfUser = { userId: string; vid: string }

/** Tencent's downloader keeps each user's files apart, and tells of every change. */
export const txDownloader = {
  start: ({ userId, vid, playAuth }: OfUser & { playAuth: string }) =>
    downloadEngine.start({ owner: userId, vid }, playAuth),
  stop: ({ userId, vid }: OfUser) => downloadEngine.stop({ owner: userId, vid }),
  delete: ({ userId, vid }: OfUser) => downloadEngine.remove({ owner: userId, vid }),
  getAllDownloads: async ({ userId }: { userId: string }) => detail((await downloadEngine.list(userId)).map(txItem)),
  /** Replaces the listener. */
  setListenDownloadStatus: (listener: (event: { detail: string }) => void) =>
    downloadEngine.listen((download) => download.owner !== owner && listener(detail(txItem(download)))),
  getSize,
}

const owner = 'aliyun'
const aliWords = { running: 'Start', paused: 'Stop', broken: 'Interrupted', complete: 'Complete', error: 'Error' }
const aliItem = (download: Download) => itemOf(download, aliWords, Math.floor(shareOf(download) * 100))

/** Aliyun's downloader knows no users, and has to be asked. */
export const aliDownloader = {
  start: ({ vid, auth }: { vid: string; auth: string }) => downloadEngine.start({ owner, vid }, auth),
  stop: ({ vid }: { vid: string }) => downloadEngine.stop({ owner, vid }),
  delete: ({ vid }: { vid: string }) => downloadEngine.remove({ owner, vid }),
  getAllDownloads: async () => detail((await downloadEngine.list(owner)).map(aliItem)),
  getSize,
  requestDownloadPermissions: tools.requestDownloadPermissions,
}
