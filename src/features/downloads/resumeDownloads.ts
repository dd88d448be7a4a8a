import { downDelete } from './downDelete'
import { downHelper } from './downHelper'
import { downProgress } from './downProgress'
import { downSchedule } from './downSchedule'

/** Goes on with the learner's downloads. What was broken off goes back into the queue first. */
export async function resumeDownloads() {
  downProgress.txListen()
  const videos = await downHelper.getDownVideos()
  await downProgress.update(videos.filter(({ downStatus }) => downStatus === 'download'))
  await Promise.all([downSchedule.start(true), downDelete.start()])
}
