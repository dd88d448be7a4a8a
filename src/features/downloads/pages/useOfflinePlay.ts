import { reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { onBackPress, onLoad, usePage } from '@/kit/pages/page'
import { useScreenOn } from '@/kit/pages/useScreenOn'
import { link } from '@/config/link'
import { isServedByNewer } from '@/core/edition/generations'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { route, routeModes } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { useOfflinePlayRecordStore } from '@/features/player/logs/waiting'
import type { AliPlayer, StatusEvent, TxPlayer } from '@/features/player/players'
import type { DownVideo } from '../downHelper'
import { chooserPath, leavesOf, playQuery, recordOf, type OfflineNode } from './offlineTree'
import { leafAfter, loadPlayable, reveal } from './playableTree'

type Playable = Partial<Pick<DownVideo, 'vid' | 'savePath' | 'videoId' | 'subtitlePath'>>

/** Who stopped fewer seconds than these before the end begins again. */
const NEARLY_THROUGH = 5

export function useOfflinePlay(tx: Readonly<Ref<TxPlayer | null>>, ali: Readonly<Ref<AliPlayer | null>>) {
  const { page, alive, setBackSwipe } = usePage()
  const query = readQuery<'/subView/course/main/offlineInfo/offlineInfo'>(page.query)
  const courseId = parseInt(query.courseId ?? '') || 0
  const videoType = query.videoType ?? ''
  const isReplay = query.isTxLive === '1'
  const store = useOfflinePlayRecordStore()

  const tree = ref<OfflineNode[]>([])
  const current = shallowRef<OfflineNode>()
  const itemId = ref(parseInt(query.courseItemId ?? '') || 0)
  const isFull = ref(false)
  const isEmpty = ref(false)
  /** By the key of a leaf. They stand still while its video plays. */
  const points = reactive(new Map<string, number>())
  let videos: DownVideo[] = []

  const player = () => tx.value ?? ali.value

  function notePoint(leaf?: OfflineNode) {
    const point = store.pointOf(leaf && recordOf(leaf, videos)?.vid)
    if (leaf) points.set(leaf.key, point)
    return point
  }

  function load(title: string, video: Playable, point: number) {
    const { vid, savePath, videoId, subtitlePath } = video
    const film = { vid: vid ?? '', url: savePath ?? '', videoId: videoId ?? 0, subtitleUrl: subtitlePath ?? '' }
    player()?.load({ ...film, title, point, isReplay, offline: true })
  }

  /** The page holds one kind of player for life; a video of the other kind takes a new page. */
  function reopen(leaf: OfflineNode, video: DownVideo) {
    player()?.changeToPortrait()
    const path = link('/subView/course/main/offlineInfo/offlineInfo', playQuery(courseId, leaf, video, isReplay))
    route.openAuto(path, { gtype: routeModes.inPlace })
  }

  function play(leaf: OfflineNode) {
    const video = recordOf(leaf, videos)
    if (!video || leaf.hasChild) return
    if ((video.videoType ?? '') !== videoType) return reopen(leaf, video)
    notePoint(current.value)
    current.value = leaf
    itemId.value = Number(leaf.id)
    reveal(tree.value, leaf)
    const point = notePoint(leaf)
    load(leaf.name ?? '', video, point === leaf.duration ? 0 : point)
  }

  function start() {
    const ofChapter = leavesOf(tree.value).filter(({ id }) => Number(id) === itemId.value)
    const leaf = ofChapter.find((each) => recordOf(each, videos)?.vid === query.vid) ?? ofChapter[0]
    if (leaf) play(leaf)
    else if (itemId.value) load(query.title ?? '', { vid: query.vid, savePath: query.savePath }, 0)
    else layer.info('未找到可播放的视频')
  }

  function resume({ detail }: StatusEvent) {
    if (detail.playbackState !== 'start' || !current.value) return
    const point = notePoint(current.value)
    if (point && (current.value.duration ?? Infinity) - point >= NEARLY_THROUGH) player()?.setStartTime(point)
  }

  function playNext() {
    notePoint(current.value)
    if (!userCache.getUserSet().play.isAutoPlayNext && !isServedByNewer()) return
    const next = leafAfter(tree.value, current.value)
    if (next) play(next)
    else layer.info('这是课程最后一集了哦')
  }

  function addMore() {
    player()?.pause()
    route.toUrl(chooserPath(courseId, isReplay, 'offlineInfo'))
  }

  useScreenOn()
  onLoad(async () => {
    const playable = await loadPlayable(courseId, isReplay)
    isEmpty.value = !playable.tree.length
    if (!alive.value || !playable.hasRecords) return
    tree.value = playable.tree
    videos = playable.videos
    leavesOf(tree.value).forEach(notePoint)
    start()
  })
  onBackPress(() => isFull.value)
  watch(isFull, (full) => setBackSwipe(!full))

  const retry = () => (current.value ? play(current.value) : start())
  const isTx = videoType === 'TXY'
  return {
    courseId,
    itemId,
    isTx,
    isReplay,
    tree,
    isEmpty,
    current,
    points,
    isFull,
    play,
    resume,
    playNext,
    retry,
    addMore,
  }
}
