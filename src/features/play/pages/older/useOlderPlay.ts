import { computed, ref, shallowRef, type Ref } from 'vue'
import { onBackPress, onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { can } from '@/core/edition/edition'
import { isServedByNewer } from '@/core/edition/generations'
import { withLoading } from '@/core/loading/withLoading'
import { readQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { OlderChapter } from '@/features/course/calls'
import { expandToCurrent, flatten, isSame, keepOpen } from '@/features/course/catalogTree'
import { liveHelper } from '@/features/live/liveHelper'
import { underWay } from '@/features/player/logs/underWay'
import type { PlaybackEntry } from '../../calls'
import { keyOf, type Engine, type Item, type LessonHandle } from '../parts/lesson'
import { usePlayback } from '../parts/usePlayback'
import { getVideoInfo } from './playInfo'
import { useOlderDownload } from './useOlderDownload'
import { useOlderLog } from './useOlderLog'

const catalogKeys = ['skuId', 'courseId', 'courseItemId', 'relateCourseId', 'relateCourseItemId', 'planId'] as const

/** The older play page. Its path and the edition choose the player; `onCourseEnd` follows the last lesson. */
export function useOlderPlay(player: Readonly<Ref<LessonHandle | null>>, onCourseEnd: () => void) {
  const { page, alive, rename } = usePage()
  const query = readQuery<'/sub/course/main/play/play'>(page.query)
  const numberAt = (key: keyof typeof query) => Number(query[key]) || 0
  const isTx = page.route.endsWith('playtx')
  const videoKey = isTx ? 'videoId' : 'resId'
  const engine: Engine = isTx ? 'Tencent' : can('watchInPlainPlayer') ? 'Kit' : 'Ali'

  const catalogList = ref<OlderChapter[]>([])
  const courseName = ref('')
  const playbackData = shallowRef<PlaybackEntry[]>([])
  const isPageLoad = ref(true)
  const isFailed = ref(false)
  const hasPlay = ref(false)
  const isFull = ref(false)
  const log = useOlderLog()

  const playback = usePlayback({
    player,
    loadingText: '视频加载中',
    networkQuestion: '您正在使用移动数据网络,播放将消耗流量,是否播放？',
    loadPlayInfo: (item) => getVideoInfo({ ...item, resourceId: item.resourceId || numberAt('dataId') }, engine),
    onLesson(lesson) {
      hasPlay.value = true
      rename({ courseItemId: current.value!.id, [videoKey]: current.value!.resourceId, point: undefined })
      log.load(lesson)
      expandToCurrent(catalogList.value, current.value?.id)
    },
    pausesWhenHidden: (isVideo) =>
      isTx ? !userCache.isLoginSync() : isVideo || !userCache.getUserSet().play.isBackgroundPlay,
    reload: firstPlay,
  })
  const { current, pausePlayer } = playback
  const { setDownCourse, ...download } = useOlderDownload(pausePlayer)

  const itemOf = ({ id, resId, title }: OlderChapter): Item => ({ id, resourceId: resId || 0, chapterTitle: title })
  const keyOfNode = (node: OlderChapter) => keyOf(itemOf(node))
  const leaves = computed(() => flatten(catalogList.value).filter(({ children }) => !children?.length))

  /** The recordings of one live class share their id. */
  function findNode({ id, resourceId }: Item) {
    const namesakes = leaves.value.filter((node) => isSame(node.id, id))
    return namesakes.find(({ resId }) => isSame(resId, resourceId)) ?? namesakes[0]
  }

  /** A chapter may leave it to the service to name its video. */
  const keyOfCurrent = computed(() => {
    const node = current.value && findNode(current.value)
    return node && keyOfNode(node)
  })

  const catalogParams = () => Object.fromEntries(catalogKeys.flatMap((key) => (query[key] ? [[key, query[key]]] : [])))

  async function getCourseCatalog() {
    const call = request.post(api.Course.SHIPIN_CATALOG, catalogParams())
    const { model, extraDataMap } = await withLoading('目录加载中', call)
    isPageLoad.value = false
    isFailed.value = !model
    if (!model) return
    catalogList.value = model.courseItemList ?? []
    courseName.value = model.name
    playbackData.value = (isTx && extraDataMap?.playbackData) || []
    expandToCurrent(catalogList.value, current.value?.id ?? numberAt('courseItemId'))
    setDownCourse(model.name, catalogList.value)
  }

  /** What the lesson before has added to the progress. */
  async function refreshCatalog() {
    const playing = current.value
    await underWay.answered()
    const fresh = await request.model(api.Course.SHIPIN_CATALOG, catalogParams())
    if (fresh && playing === current.value) catalogList.value = keepOpen(catalogList.value, fresh.courseItemList ?? [])
  }

  async function firstPlay() {
    await getCourseCatalog()
    if (!alive.value) return
    const asked = { id: numberAt('courseItemId'), resourceId: numberAt(videoKey), chapterTitle: '' }
    const item = current.value ?? asked
    if (!item.id) return playback.fail('未找到可播放的视频')
    const node = findNode(item)
    await playback.play(node ? itemOf(node) : item, hasPlay.value ? 0 : numberAt('point'))
  }

  async function startPayler(node: OlderChapter) {
    if (node.itemResType !== 'Video') return
    pausePlayer()
    await playback.play(itemOf(node))
    if (alive.value) await refreshCatalog()
  }

  /** What was refused before is passed over. Tencent's page does so with what is no video, too; the other stops there. */
  function playNext() {
    if (!userCache.getUserSet().play.isAutoPlayNext || !current.value) return
    const row = leaves.value.filter(({ itemResType }) => !isTx || itemResType === 'Video')
    const index = row.indexOf(findNode(current.value)!)
    const next = index >= 0 && row.slice(index + 1).find((node) => !playback.isRefused(itemOf(node)))
    if (next) return startPayler(next)
    onCourseEnd()
    return refreshCatalog()
  }

  function openPlayback(entry: PlaybackEntry) {
    pausePlayer()
    const courseId = query.relateCourseId || entry.courseId
    const courseItemId = query.relateCourseItemId || entry.courseItemId
    return liveHelper.toPlayback({ ...entry, courseId, courseItemId }, isServedByNewer())
  }

  onLoad(firstPlay)
  onBackPress(() => isFull.value)

  return {
    ...playback,
    ...download,
    log,
    engine,
    courseId: query.courseId ?? '',
    /** Handouts and papers are those of the live class, where the lesson stands in for one. */
    studyCourseId: query.relateCourseId || query.courseId || '',
    courseName,
    catalogList,
    playbackData,
    isPageLoad,
    isFailed,
    hasPlay,
    isFull,
    keyOfNode,
    keyOfCurrent,
    firstPlay,
    startPayler,
    playNext,
    openPlayback,
  }
}
