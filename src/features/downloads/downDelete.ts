import { layer } from '@/core/messages/layer'
import { downHelper, type DownVideo } from './downHelper'
import { deleteDownFile } from './downloaders'
import { subtitleDownHelper } from './subtitleDownHelper'

const BATCH = 3
const PAUSE = 1500

let isBusy = false
let timer: ReturnType<typeof setTimeout> | undefined

/** The file goes first: were the app to end in between, no record would be left to tell of it. */
async function purge(video: DownVideo) {
  if (!(await downHelper.existSameDownVideo(video))) await downDelete.deleteDown(video)
  await downHelper.deleteDownVideo(video)
}

/** Removes for good what was deleted more than a day ago, with the files that no other record uses. */
export const downDelete = {
  async start() {
    if (isBusy) return
    isBusy = true
    downDelete.end()
    try {
      const videos = await downHelper.getDownVideosByStatus('delete', BATCH)
      for (const video of videos) await purge(video)
      if (videos.length) timer = setTimeout(() => void downDelete.start(), PAUSE)
    } finally {
      isBusy = false
    }
  },

  end: () => clearTimeout(timer),

  /**
   * Deletes these by `mark`. A phone may be too full even to note that: then their files go first, but for those that
   * other courses use.
   */
  async discard(videos: DownVideo[], mark: () => Promise<boolean>) {
    if (await mark()) return
    const courseIds = new Set(videos.map(({ courseId }) => courseId))
    const others = (await downHelper.getDownVideos()).filter(({ courseId }) => !courseIds.has(courseId))
    const isFree = ({ vid }: DownVideo) => !others.some((other) => other.vid === vid)
    for (const video of videos.filter(isFree)) await downDelete.deleteDown(video)
    if (!(await mark())) layer.info('删除失败，请检查存储空间')
  },

  async deleteDown(video: DownVideo) {
    await subtitleDownHelper.deleteSubtitle(video.subtitlePath)
    await deleteDownFile(video)
  },
}
