import { computed, ref } from 'vue'
import { layer } from '@/core/messages/layer'
import { downDelete } from '../downDelete'
import type { DownVideo } from '../downHelper'
import { downSchedule } from '../downSchedule'
import { isFinished } from './sizes'
import { inState, useDownloadList } from './useDownloadList'
import { useTicks } from './useTicks'

/** So many of the videos that were begun go on side by side. */
const AT_ONCE = 3

export function useUnfinishedDownloads() {
  const list = useDownloadList()
  const videos = computed(() => list.videos.value.filter((video) => !isFinished(video)))
  const ticks = useTicks(
    () => videos.value,
    ({ vid }) => vid,
  )

  const resume = async (video: DownVideo) => downSchedule.startDown(await list.requeue([video]))

  const startAll = () =>
    list.operate(async () => {
      const waiting = await list.requeue(inState(videos.value, 'stop'))
      void downSchedule.startDown(waiting.filter(({ progress }) => progress).slice(0, AT_ONCE))
    })

  async function remove() {
    if (!ticks.ticked().length) return layer.info('请先选择需要删除的视频')
    await list.remove(ticks.ticked(), 0)
    ticks.clear()
    await downDelete.start()
  }

  return {
    videos,
    state: computed(() => list.state.value ?? (videos.value.length ? undefined : 'empty')),
    load: list.load,
    space: list.space,
    isEditing: ref(false),
    ticks,
    toggle: (video: DownVideo) => (video.downStatus === 'download' ? list.pause([video]) : resume(video)),
    startAll,
    pauseAll: () => list.pause(videos.value),
    remove,
  }
}
