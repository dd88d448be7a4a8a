import { taskQueue } from '@/kit/base/queue'
import { downHelper, ownerId, type DownVideo } from './downHelper'
import { getPayAuth, startDownFile, stopDownFile } from './downloaders'
import { downProgress } from './downProgress'

const PAUSE = 3000
/** More than anybody lets wait. */
const ALL = 10_000

const inTurn = taskQueue()
let passes = 0
let timer: ReturnType<typeof setTimeout> | undefined
/** How far each video was when it was last started. One that gets no further goes behind all others, or none would come. */
const startedAt = new Map<string | null, number | null>()

function lookAgain() {
  downSchedule.end()
  timer = setTimeout(() => void downSchedule.start(), PAUSE)
}

/** Passes never overlap. One that finds nothing to do answers false, and the scheduler sleeps. */
async function pass(work: () => Promise<boolean>) {
  passes++
  downSchedule.end()
  const goesOn = await inTurn(work).catch(() => true)
  passes--
  if (goesOn) lookAgain()
}

async function startOne(video: DownVideo) {
  startedAt.set(video.vid, video.progress)
  const auth = await getPayAuth(video)
  if (video.userId !== ownerId()) return
  // It may have been paused or deleted meanwhile. Without an authorisation it is saved all the same, to give way to others.
  const saved = await downProgress.move(video, [video.downStatus!], auth ? 'download' : 'ready')
  if (saved && auth) startDownFile(saved, auth)
}

async function nextInTurn() {
  const waiting = await downHelper.getDownVideosByStatus('ready', ALL)
  const next = waiting.find(({ vid, progress }) => startedAt.get(vid) !== progress)
  if (!next) startedAt.clear()
  return next ?? waiting[0]
}

async function startNext() {
  if ((await downHelper.getDownVideosByStatus('download', 1)).length) return true
  const next = await nextInTurn()
  if (next) await startOne(next)
  return !!next
}

/** Hands the waiting videos to the downloaders, one at a time. */
export const downSchedule = {
  async start(force = false) {
    if (force || !passes) await pass(startNext)
  },

  /** Starts these at once, past the queue. */
  startDown: (videos: DownVideo[]) =>
    pass(async () => {
      for (const video of videos) await startOne(video)
      return true
    }),

  /** Their records are left to the caller. */
  stopDown(videos: DownVideo[]) {
    videos.forEach(stopDownFile)
    lookAgain()
  },

  end: () => clearTimeout(timer),
}
