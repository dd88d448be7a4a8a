import { downDelete } from './downDelete'
import { downHelper } from './downHelper'
import { downProgress } from './downProgress'
import { downSchedule } from './downSchedule'

/** For every show of the app. What was being downloaded when it ended goes back into the queue first. */
export async function resumeDownloads() {
  downProgress.txListen()
  const videos = await downHelper.getDownVideos()
  await downProgress.update(videos.filter(({ downStatus }) => downStatus === 'download'))
  await Promise.all([downSchedule.start(true), downDelete.start()])
}
