import { ref, watch, type Ref } from 'vue'
import { sleep } from '@/kit/base/clock'
import { onBackPress, onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { chapterTypes } from '@/config/kinds'
import { isServedByNewer } from '@/core/edition/generations'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { ChapterNode } from '@/features/course/calls'
import { expandToCurrent } from '@/features/course/catalogTree'
import { newerDownloadTree, useCourseDownload } from '@/features/course/useCourseDownload'
import type { CourseNote } from '@/features/notes/calls'
import { underWay } from '@/features/player/logs/underWay'
import type { Engine, Item, LessonHandle } from '../parts/lesson'
import { usePlayback } from '../parts/usePlayback'
import { findItem, findNextItem, mergeCatalogTree } from './catalog'
import { loadPlayInfo } from './playInfo'

const FILM_FIRST = 30

/** A course's lessons, or with `videoId` in the query the replays of its classes, and which of them plays. */
export function useCoursePlay(player: Readonly<Ref<LessonHandle | null>>) {
  const { page, alive, rename, setBackSwipe } = usePage()
  const query = readQuery<'/subView/course/main/play/play'>(page.query)
  const numberAt = (key: keyof typeof query) => Number.parseInt(query[key] ?? '', 10) || 0
  const courseId = numberAt('courseId')
  const isReplay = numberAt('videoId') > 0
  const asked: Item = { id: numberAt('courseItemId'), resourceId: numberAt('videoId'), chapterTitle: '' }
  const catalogPath = isReplay ? api.NewCourse.COURSE_SHIPIN_LIST_TX : api.NewCourse.COURSE_SHIPIN_LIST

  const catalogList = ref<ChapterNode[]>([])
  const courseName = ref('')
  const state = ref<'loading' | 'failed' | undefined>('loading')
  const engine = ref<Engine>(isReplay || isServedByNewer() ? 'Tencent' : 'Ali')
  const isFull = ref(false)
  const download = useCourseDownload(courseId)
  let queryPoint = numberAt('point')

  const playback = usePlayback({
    player,
    loadingText: '玩命加载中...',
    loadPlayInfo: (item) => loadPlayInfo(item, isReplay),
    onLesson() {
      queryPoint = 0
      const { id, resourceId } = current.value!
      rename({ courseItemId: id, ...(isReplay && { videoId: resourceId }), point: undefined })
      expandToCurrent(catalogList.value, current.value?.id)
    },
    pausesWhenHidden: (isVideo) =>
      engine.value === 'Polyv' || (isVideo && !isServedByNewer()) || !userCache.isLoginSync(),
    reload: getShipinList,
  })
  const { current, pausePlayer } = playback

  async function getShipinList() {
    const item = current.value ?? asked
    if (item.id) playback.prepare(item)
    if (courseId && !(await loadCatalog(item))) return
    if (item.id) await playback.play(findItem(catalogList.value, item) ?? item, item.id === asked.id ? queryPoint : 0)
    else playback.fail('未找到可播放的视频')
    // The tabs take long to draw, so the film is sent for first.
    await sleep(FILM_FIRST)
    state.value = undefined
  }

  async function loadCatalog({ id }: Item) {
    state.value = 'loading'
    void download.loadExpiry()
    const { resultCode, resultMsg, model } = await request.post(catalogPath, { courseId })
    if (!alive.value) return false
    if (resultCode !== 'SUCCESS') {
      state.value = 'failed'
      playback.fail(resultMsg)
      return false
    }
    catalogList.value = model ?? []
    expandToCurrent(catalogList.value, id)
    void loadCourseName()
    return true
  }

  async function loadCourseName() {
    const course = await request.model(api.NewCourse.COURSE_DETAIL, { id: courseId })
    if (!course) return
    courseName.value = course.name
    download.setCourse({ name: course.name, tree: newerDownloadTree(catalogList.value), isReplay })
  }

  async function playItem(item: Item, point?: number) {
    await playback.play(item, point)
    if (alive.value && engine.value !== 'Polyv') await refreshShipinList()
  }

  async function refreshShipinList() {
    if (!courseId) return
    await underWay.answered()
    const fresh = await request.model(catalogPath, { courseId })
    if (fresh) catalogList.value = mergeCatalogTree(catalogList.value, fresh)
  }

  function onCatalogItemTap(node: ChapterNode) {
    const { chapterType: type, resourceId } = node
    if (type === chapterTypes.video || (type === chapterTypes.live && resourceId)) return playItem(node)
    if (type !== chapterTypes.heading && type !== chapterTypes.test) pausePlayer()
  }

  /** What was refused before is passed over. */
  function itemAfter(item: Item): Item | undefined {
    const next = findNextItem(catalogList.value, item, isReplay)
    return next && playback.isRefused(next) ? itemAfter(next) : next
  }

  function playNextItem() {
    const next = current.value && itemAfter(current.value)
    if (next) return playItem(next)
    layer.info('这是课程最后一集了哦')
    return refreshShipinList()
  }

  function notePlay({ srcDataItemId: id, dataId, lastViewPoint }: CourseNote, chapterTitle: string) {
    return playItem({ id, resourceId: dataId || 0, chapterTitle }, lastViewPoint)
  }

  onLoad(() => {
    if (!userCache.isLoginSync(true)) layer.info('请先登录')
    return getShipinList()
  })
  onBackPress(() => {
    const wasFull = isFull.value
    player.value?.leaveFullScreen()
    return wasFull
  })
  watch(isFull, (full) => setBackSwipe(!full))

  return {
    ...playback,
    courseId,
    courseName,
    isReplay,
    catalogList,
    state,
    engine,
    isFull,
    getShipinList,
    onCatalogItemTap,
    playNextItem,
    notePlay,
    startCourseDownload: () => download.downLoad(pausePlayer),
  }
}
