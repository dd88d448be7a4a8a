import { onBeforeUnmount, onScopeDispose, ref, shallowRef, type Ref } from 'vue'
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
import { onAppEnd, watchClock } from '@/features/player/logs/watchClock'
import type { OlderAliPlayer, PositionEvent, StatusEvent } from '@/features/player/players'
import { ownerId, type DownVideo } from '../downHelper'
import { leavesOf, recordOf, type OfflineNode } from './offlineTree'
import { leafAfter, loadPlayable, reveal } from './playableTree'

const LAST_PLAYED = 'offline_video_id'

function useWatchRecords(courseId: number) {
  const uid = ownerId()
  const clock = watchClock()
  const offline = offlineLog()

  function log(leaf: OfflineNode | undefined, position: number, isLast = false) {
    const span = clock.take(position)
    if (!span || !leaf || !uid) return
    const watched = { uid, courseId, courseItemId: leaf.id, videoId: leaf.resId ?? leaf.videoId }
    void (isLast ? offline.keepForLater : offline.write)(watched, span)
  }

  return { clock, log }
}

export function useOlderOfflinePlay(player: Readonly<Ref<OlderAliPlayer | null>>) {
  const { page, alive } = usePage()
  const query = readQuery<'/sub/download/main/offlineInfo/offlineInfo'>(page.query)
  const courseId = parseInt(query.courseId ?? '') || 0
  const { clock, log } = useWatchRecords(courseId)

  const tree = ref<OfflineNode[]>()
  const current = shallowRef<OfflineNode>()
  const isFull = ref(false)
  let videos: DownVideo[] = []
  let vid = query.vid || String(getStorageSync(LAST_PLAYED) ?? '')
  let position = 0

  function settle() {
    log(current.value, position)
    clock.stop()
  }

  function play(leaf: OfflineNode) {
    const video = recordOf(leaf, videos)
    if (!video) return
    settle()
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
    if (position % 10 === 0) log(current.value, position)
  }

  function onPlayStatus({ detail: { playbackState } }: StatusEvent) {
    settle()
    if (playbackState === 'start') clock.start()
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
  onBeforeUnmount(settle)
  onScopeDispose(onAppEnd(() => log(current.value, position, true)))
  onUnload(() => void sqlHelper.closeComDB())

  return { tree, current, isFull, play, onPositionChange, onPlayStatus, downOther }
}
