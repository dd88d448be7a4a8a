import { shallowRef } from 'vue'
import { hasPieces } from '@/kit/data/pieces'
import type { DownStatus } from '@/core/database/sqlTables'
import { downHelper, ownerId, type DownVideo } from './downHelper'
import { aliReports, isTencent, onTxReport, txReports, type Report } from './downloaders'

const POLL = 5000

/** The records on show. */
const downVideoList = shallowRef<DownVideo[]>([])
let loads = 0
let isPolling = false
let timer: ReturnType<typeof setTimeout> | undefined

function statusAfter(now: DownStatus | null, { status, percent }: Report): DownStatus {
  if (status === 'error') return 'fail'
  if (status === 'complete' || (status && percent === 100)) return 'finish'
  if (now === 'stop') return 'stop'
  if (status === 'start') return 'download'
  return status === 'stop' && now === 'download' ? 'stop' : 'ready'
}

/** What a report, or the lack of one, changes in a record. */
export function changesBy(video: DownVideo, report?: Report): Partial<DownVideo> | undefined {
  if (video.downStatus === 'finish') return undefined
  if (!report) return video.downStatus === 'download' ? { downStatus: 'ready' } : undefined
  const downStatus = statusAfter(video.downStatus, report)
  const { percent: progress, size: fileSize, duration, savePath } = report
  const figures = { downStatus, progress, fileSize, duration: Math.floor(duration / 1000) }
  return downStatus === 'finish' ? { ...figures, savePath } : figures
}

const isSame = (one: DownVideo, other: DownVideo) =>
  one.vid === other.vid && one.chapterId === other.chapterId && one.userId === other.userId

async function change(video: DownVideo, how: (stored: DownVideo) => Partial<DownVideo> | undefined) {
  const changed = await downHelper.changeDownVideo(video, how)
  if (changed) downVideoList.value = downVideoList.value.map((each) => (isSame(each, changed) ? changed : each))
  return changed
}

/** A browser that runs short of space may throw files away. */
const hasVanished = async ({ downStatus, savePath }: DownVideo) =>
  downStatus === 'finish' && !(await hasPieces(savePath ?? ''))

/** Brings records in line with their downloaders and their files. One whose state has moved on meanwhile stays as it is. */
async function update(videos: DownVideo[]) {
  const [tx, ali] = await Promise.all([videos.some(isTencent) ? txReports() : [], aliReports()])
  const vanished = await Promise.all(videos.map(hasVanished))
  for (const [index, video] of videos.entries()) {
    const report = (isTencent(video) ? tx : ali).find(({ vid }) => vid === video.vid)
    const changes = vanished[index] ? ({ downStatus: 'fail', progress: 0 } as const) : changesBy(video, report)
    // The downloader still holds a vanished file for complete.
    const isStale = video.downStatus === 'fail' && changes?.downStatus === 'finish'
    if (changes && !isStale)
      await change(video, ({ downStatus }) => (downStatus === video.downStatus ? changes : undefined))
  }
}

async function loadDownVideoList(courseId: number) {
  const mine = ++loads
  await update(await downHelper.getDowningVideos(courseId))
  const videos = await downHelper.getDowningVideos(courseId)
  if (mine === loads) downVideoList.value = videos
}

async function follow(report: Report) {
  if (report.userId !== String(ownerId())) return
  const video = await downHelper.getDownVideoByType(report.vid, 'TXY')
  // Where another tab was quicker, nothing is left to change but the list on show.
  if (video) await change(video, (stored) => changesBy(stored, report) ?? {})
}

async function poll() {
  const videos = downVideoList.value.filter((video) => !isTencent(video))
  if (videos.length) await update(videos)
  isPolling &&= videos.length > 0
  clearTimeout(timer)
  if (isPolling) timer = setTimeout(() => void poll(), POLL)
}

/** Keeps the records, stored and shown, in line with what the downloaders report. */
export const downProgress = {
  downVideoList,
  /** Of one course, or with 0 of all. */
  loadDownVideoList,
  updateDownStatus: () => loadDownVideoList(0),
  update,
  txListen: () => onTxReport((report) => void follow(report)),

  /** Gives a record another state if it still has one of these, and then gives it back. */
  move: (video: DownVideo, from: DownStatus[], downStatus: DownStatus) =>
    change(video, (stored) => (from.includes(stored.downStatus!) ? { downStatus } : undefined)),

  /** Asks Aliyun's downloader again and again while one of its records is on show. */
  start() {
    if (isPolling) return
    isPolling = true
    void poll()
  },

  end() {
    isPolling = false
    clearTimeout(timer)
  },
}
