import { onUnmounted, ref, shallowRef, watch, type Ref } from 'vue'
import { sleep } from '@/kit/base/clock'
import { onHide, onUnload, usePage } from '@/kit/pages/page'
import { withPageHidden } from '@/kit/pages/stack'
import { profile } from '@/kit/phone/device'
import { tools } from '@/kit/phone/tools'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { userCache } from '@/core/storage/userCache'
import { useUserStore } from '@/core/stores/user'
import { underWay } from '@/features/player/logs/underWay'
import { useOfflinePlayRecordStore } from '@/features/player/logs/waiting'
import { logFloating } from '@/features/player/popPlayHelper'
import { keyOf, type Item, type Lesson, type LessonHandle, type Refusal } from './lesson'
import { mayUseNetwork } from './mobileData'

interface Options<Found extends Lesson> {
  player: Readonly<Ref<LessonHandle | null>>
  loadingText: string
  networkQuestion?: string
  loadPlayInfo: (item: Item) => Promise<Found | Refusal>
  /** Runs just before the player gets the lesson. */
  onLesson: (lesson: Found) => void
  pausesWhenHidden: (isVideo: boolean) => boolean
  /** Loads the page anew, for another learner. */
  reload: () => void
}

const LOG_PATIENCE = 500

/** Which item of a course plays, and the way from choosing one to its film. Both generations of the page stand on it. */
export function usePlayback<Found extends Lesson>({ player, ...page }: Options<Found>) {
  const { alive, visible } = usePage()
  const user = useUserStore()
  /** Once a film is loaded this is always its item: marks and notes belong to what is seen. */
  const current = shallowRef<Item>()
  /** What the service doesn't let the learner play. */
  const refused = new Set<string>()
  /** Why the player is empty. */
  const failure = ref('')
  const mayRetry = ref(true)
  const learnerId = ref(userCache.getUserInfo()?.id)
  let isVideo = true
  let hasFilm = false
  let newest = 0
  let prepared: { key: string; answer: Promise<Found | Refusal> } | undefined

  /**
   * Logs that wait, as after a reload, and that of the floating window go first: they tell the service where the lesson
   * goes on.
   */
  async function ask(item: Item) {
    const waiting = useOfflinePlayRecordStore().pushVideoStreaming()
    await Promise.race([Promise.all([logFloating(), waiting]), sleep(LOG_PATIENCE)])
    return page.loadPlayInfo(item)
  }

  /** Asks for the first item while the catalogue is still on its way. */
  function prepare(item: Item) {
    prepared = { key: keyOf(item), answer: ask(item) }
  }

  function answerFor(item: Item) {
    const isPrepared = [keyOf(item), keyOf({ ...item, resourceId: 0 })].some((key) => key === prepared?.key)
    const answer = isPrepared ? prepared!.answer : ask(item)
    prepared = undefined
    return visible.value ? withLoading(page.loadingText, answer) : answer
  }

  /** An empty player says it itself: a toast would lie over its button. */
  function fail(reason: string, isWorthRetrying = true) {
    if (hasFilm) return reason ? layer.info(reason) : undefined
    failure.value = reason || '暂无视频'
    mayRetry.value = isWorthRetrying
  }

  /** `point` wins over the service's. What plays already goes on where it is. */
  async function play(item: Item, point = 0) {
    const mine = ++newest
    if (!hasFilm) current.value = item
    const isAllowed = await mayUseNetwork(page.networkQuestion)
    const lesson = isAllowed ? await answerFor(item) : undefined
    if (mine !== newest || !alive.value) return
    if (!lesson) return hasFilm ? undefined : fail('正在使用移动数据网络')
    if ('refusal' in lesson) {
      if (!lesson.mayRetry) refused.add(keyOf(item))
      return fail(lesson.refusal, Boolean(lesson.mayRetry))
    }

    refused.delete(keyOf(item))
    const next = { ...item, resourceId: lesson.videoId }
    const isSame = hasFilm && keyOf(next) === keyOf(current.value!)
    const wanted = lesson.engine === 'Polyv' ? 0 : point || (isSame && player.value?.getCurrentPosition())
    current.value = next
    hasFilm = true
    failure.value = ''
    page.onLesson(lesson)
    await player.value?.load({ ...lesson, title: item.chapterTitle, point: wanted || lesson.point })
    if (!visible.value) pauseIfHidden()
  }

  const retryPlay = () => (current.value ? play(current.value) : layer.info('请选择视频'))
  const pausePlayer = () => player.value?.pause()
  const pauseIfHidden = () => page.pausesWhenHidden(isVideo) && pausePlayer()

  async function changeToVideoOrAudio(toVideo: boolean) {
    if (!toVideo && profile.platform !== 'ios' && !(await tools.requestForegroundServicePermissions()).detail) {
      player.value?.showPicture()
      return layer.info('为了更好的体验音频播放，需要开启前台通知权限')
    }
    isVideo = toVideo
    await retryPlay()
  }

  /** The film was opened under the former learner's records. The page keys its player by `learnerId`, which ends it. */
  function followLearner() {
    const present = userCache.getUserInfo()?.id
    // The next learner's lesson waits until the page is seen.
    const id = visible.value || present === learnerId.value ? present : undefined
    if (id === learnerId.value) return
    newest++
    refused.clear()
    hasFilm = false
    isVideo = true
    failure.value = id ? '' : '请先登录'
    mayRetry.value = true
    learnerId.value = id
    if (id) page.reload()
  }

  watch([() => user.userInfo.id, visible], followLearner)
  onHide(pauseIfHidden)
  onUnload(() => player.value?.stop())
  // The page beneath asks for its progress when it hears that it shows: not before the last log is in.
  onUnmounted(() => underWay.any() && withPageHidden(underWay.answered))

  return {
    current,
    isRefused: (item: Item) => refused.has(keyOf(item)),
    failure,
    mayRetry,
    learnerId,
    prepare,
    play,
    fail,
    retryPlay,
    pausePlayer,
    changeToVideoOrAudio,
  }
}
