import { computed, ref } from 'vue'
import { onHide, onLoad, onShow, onUnload, usePage } from '@/kit/pages/page'
import { sqlHelper } from '@/core/database/sqlHelper'
import type { DownStatus } from '@/core/database/sqlTables'
import { refreshOnPull } from '@/core/loading/refreshOnPull'
import { downDelete } from '../downDelete'
import { downHelper, type DownVideo } from '../downHelper'
import { downProgress } from '../downProgress'
import { downSchedule } from '../downSchedule'
import { finishedSize, useFreeSpace } from './sizes'

export const inState = (videos: DownVideo[], ...states: DownStatus[]) =>
  videos.filter(({ downStatus }) => states.includes(downStatus!))

/** Those that were still in one of the states `from`, as they are now. */
async function moveAll(videos: DownVideo[], from: DownStatus[], to: DownStatus) {
  const moved = await Promise.all(inState(videos, ...from).map((video) => downProgress.move(video, from, to)))
  return moved.filter((video) => !!video)
}

/** The records of the course that the page's query names, or of all, and what a learner can do to them. */
export function useDownloadList(afterLoad?: () => Promise<void>) {
  const { page, visible } = usePage()
  const courseId = parseInt(page.query['courseId'] ?? '') || 0
  const videos = downProgress.downVideoList
  const { measure, spaceText } = useFreeSpace()
  const state = ref<'loading' | 'failed' | undefined>('loading')
  let isOperate = false

  async function load() {
    void measure()
    await downProgress.loadDownVideoList(courseId)
    await afterLoad?.()
    state.value = (await sqlHelper.openDB()) ? undefined : 'failed'
    if (visible.value) downProgress.start()
  }

  /** One action at a time; taps meanwhile are ignored. */
  async function operate(action: () => Promise<unknown>) {
    if (isOperate) return
    isOperate = true
    await action().finally(() => (isOperate = false))
  }

  /** Puts paused and failed videos back into the queue; a failed one begins anew. */
  async function requeue(some: DownVideo[]) {
    for (const video of inState(some, 'fail')) await downDelete.deleteDown(video)
    return moveAll(some, ['stop', 'fail'], 'ready')
  }

  const pause = (some: DownVideo[]) =>
    operate(async () => downSchedule.stopDown(await moveAll(some, ['ready', 'download'], 'stop')))

  /** Deletes them in one course, or with 0 in all. */
  const remove = (some: DownVideo[], inCourse: number) =>
    operate(async () => {
      const vids = some.map(({ vid }) => vid!)
      await downDelete.discard(some, () => downHelper.deleteDownVideos(inCourse, vids))
      downSchedule.stopDown(inState(some, 'ready', 'download'))
      await load()
    })

  onLoad(() => void downSchedule.start())
  onShow(load)
  onHide(downProgress.end)
  onUnload(downProgress.end)
  refreshOnPull(load)

  const space = computed(() => spaceText(finishedSize(videos.value)))
  return { courseId, videos, state, load, space, operate, requeue, pause, remove }
}
