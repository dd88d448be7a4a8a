import { onBeforeUnmount, ref, shallowRef, type Ref } from 'vue'
import { getStorageSync, setStorageSync } from '@/kit/data/storage'
import { onBackPress, onHide, onLoad, onUnload, usePage } from '@/kit/pages/page'
import { useScreenOn } from '@/kit/pages/useScreenOn'
import { link } from '@/config/link'
import { sqlHelper } from '@/core/database/sqlHelper'
import { isServedByNewer } from '@/core/edition/generations'
import { readQuery } from '@/core/navigation/address'
import { route } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { offlineLog } from '@/features/player/logs/offlineLog'
import { watchLog } from '@/features/player/logs/watchLog'
import type { OlderAliPlayer, PositionEvent, StatusEvent } from '@/features/player/players'
import type { DownVideo } from '../downHelper'
import { leavesOf, recordOf, type OfflineNode } from './offlineTree'
import { leafAfter, loadPlayable, reveal } from './playableTree'

const LAST_PLAYED = 'offline_video_id'

export function useOlderOfflinePlay(player: Readonly<Ref<OlderAliPlayer | null>>) {
  const { page, alive } = usePage()
  const query = readQuery<'/sub/download/main/offlineInfo/offlineInfo'>(page.query)
  const courseId = parseInt(query.courseId ?? '') || 0

  const tree = ref<OfflineNode[]>()
  const current = shallowRef<OfflineNode>()
  const isFull = ref(false)
  let videos: DownVideo[] = []
  let vid = query.vid || String(getStorageSync(LAST_PLAYED) ?? '')
  let position = 0

  const writeOffline = offlineLog()
  const log = watchLog(
    () => position,
    (span) => {
      const { id, resId, videoId } = current.value!
      return writeOffline({ courseId, courseItemId: id, videoId: resId ?? videoId }, span)
    },
  )

  function play(leaf: OfflineNode) {
    const video = recordOf(leaf, videos)
    if (!video) return
    log.stop()
    current.value = leaf
    vid = video.vid!
    reveal(tree.value!, leaf)
    setStorageSync(LAST_PLAYED, vid)
    position = Number(getStorageSync(vid)) || 0
    player.value?.loadVideo({
      vid,
      playAuth: '',
      videoTitle: leaf.name,
      seek: position,
      savePath: video.savePath ?? '',
    })
  }

  function onPositionChange({ detail }: PositionEvent) {
    position = detail.currentPosition
    setStorageSync(vid, position)
    if (position % 10 === 0) log.write()
  }

  function onPlayStatus({ detail: { playbackState } }: StatusEvent) {
    log.onState(playbackState)
    if (playbackState !== 'complete' || !userCache.getUserSet().play.isAutoPlayNext) return
    const next = leafAfter(tree.value ?? [], current.value)
    if (next) play(next)
  }

  function downOther() {
    player.value?.pause()
    route.toUrl(link('/sub/download/main/downloadCourse/downloadCourse', { courseId }))
  }

  useScreenOn()
  onLoad(async () => {
    const playable = await loadPlayable(courseId, false)
    tree.value = playable.tree
    videos = playable.videos
    const leaves = leavesOf(tree.value)
    const first = leaves.findLast((leaf) => recordOf(leaf, videos)?.vid === vid) ?? leaves[0]
    if (first && alive.value) play(first)
  })
  onHide(() => userCache.getUserSet().play.isBackgroundPlay || isServedByNewer() || player.value?.pause())
  onBackPress(({ from }) => isFull.value || (from === 'system' && player.value?.backPress()))
  onBeforeUnmount(log.stop)
  onUnload(() => void sqlHelper.closeComDB())

  return { tree, current, isFull, play, onPositionChange, onPlayStatus, downOther }
}
