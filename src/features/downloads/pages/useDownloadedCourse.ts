import { computed, ref, watch } from 'vue'
import { usePage } from '@/kit/pages/page'
import { readyPage } from '@/kit/pages/stack'
import { turnScreen } from '@/kit/phone/tools'
import { link } from '@/config/link'
import { can } from '@/core/edition/edition'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { connectionKind } from '@/core/requests/network'
import { keepOpen } from '@/features/course/catalogTree'
import { downHelper, type DownVideo } from '../downHelper'
import { isTencent } from '../downloaders'
import { downSchedule } from '../downSchedule'
import {
  chooserPath,
  downloadedTree,
  leavesOf,
  offlineTree,
  playQuery,
  recordOf,
  type OfflineNode,
} from './offlineTree'
import { readyPlayable } from './playableTree'
import { isFinished } from './sizes'
import { inState, useDownloadList } from './useDownloadList'
import { useTicks } from './useTicks'

function playPath(video: DownVideo, query?: ReturnType<typeof playQuery>) {
  const isNewer = can('watchDownloadsOnNewerPage') || video.isNew === 'Y' || isTencent(video)
  return isNewer
    ? link('/subView/course/main/offlineInfo/offlineInfo', query)
    : link('/sub/download/main/offlineInfo/offlineInfo', query)
}

export function useDownloadedCourse(askToDelete: () => void) {
  const { isOnTop } = usePage()
  const list = useDownloadList(buildTrees)
  const { courseId, videos } = list
  const name = ref('')
  const lessons = ref<OfflineNode[]>([])
  const replays = ref<OfflineNode[]>([])
  const isReplay = ref(false)
  const isEditing = ref(false)

  const tree = computed(() => (isReplay.value ? replays.value : lessons.value))
  const hasTabs = computed(() => lessons.value.length > 0 && replays.value.length > 0)
  const videoOf = (leaf: OfflineNode) => recordOf(leaf, videos.value)
  const shown = computed(() => leavesOf(tree.value).flatMap((leaf) => videoOf(leaf) ?? []))
  const ticks = useTicks(
    () => shown.value,
    ({ vid, chapterId }) => `${vid} ${chapterId}`,
  )
  watch(tree, ({ length }) => (isEditing.value &&= length > 0))
  watch(
    () => shown.value.find(isFinished),
    (video) => video && readyPage(playPath(video)),
  )

  async function buildTrees() {
    const course = await downHelper.getDownCourse(courseId)
    const treeOf = (ofReplays: boolean) =>
      offlineTree(downloadedTree(course, ofReplays, videos.value), (leaf) => videoOf(leaf) && leaf)
    name.value = course.name ?? ''
    lessons.value = keepOpen(lessons.value, treeOf(false))
    replays.value = keepOpen(replays.value, treeOf(true))
    // Without the tabs, the learner couldn't leave an empty one.
    if (list.state.value === 'loading' || !tree.value.length) isReplay.value = replays.value.length > 0
  }

  async function start(some: DownVideo[]) {
    if ((await connectionKind()) === 'none') return layer.info('当前网络不可用，请检查网络设置')
    await list.operate(() => list.requeue(some))
    void downSchedule.start(true)
  }

  async function play(leaf: OfflineNode, video: DownVideo) {
    turnScreen(false)
    await readyPlayable(courseId, isReplay.value, video)
    if (isOnTop()) route.openAuto(playPath(video, playQuery(courseId, leaf, video, isReplay.value)))
  }

  function choose(leaf: OfflineNode) {
    const video = videoOf(leaf)
    if (!video) layer.info('无下载视频')
    else if (isEditing.value) ticks.flip(video)
    else if (isFinished(video)) void list.operate(() => play(leaf, video))
  }

  const canPause = computed(() => tree.value.length > 0 && inState(videos.value, 'ready', 'download').length > 0)

  return {
    name,
    tree,
    hasTabs,
    isReplay,
    isEditing,
    ticks,
    space: list.space,
    state: computed(() => list.state.value ?? (tree.value.length ? undefined : 'empty')),
    load: list.load,
    canPause,
    canStart: computed(() => tree.value.length > 0 && !canPause.value && !videos.value.every(isFinished)),
    videoOf,
    choose,
    toggle: (video: DownVideo) => (inState([video], 'stop', 'fail').length ? start([video]) : list.pause([video])),
    startAll: () => start(inState(shown.value, 'stop')),
    pauseAll: () => list.pause(shown.value),
    addMore: () => route.toUrl(chooserPath(courseId, isReplay.value, 'offlineCourse')),
    remove: () => (ticks.ticked().length ? askToDelete() : layer.info('请先选择需要删除的视频')),
    removeTicked: () => list.remove(ticks.ticked(), courseId).then(ticks.clear),
  }
}
