import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { studyTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { isServedByNewer } from '@/core/edition/generations'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { Envelope, Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { liveHelper } from '@/features/live/liveHelper'
import type { LastStudy, RecordedLesson, ReplayInfo } from './calls'
import type { Choice } from './ChoiceList.vue'
import { lessonText } from './rowDetail'

/** A live class as lists know it. */
export interface LiveClass {
  courseId: Id
  chapterId: Id
  zhiboStatus?: string
  zhiboPlatform?: string
}

/** A replay that lies with the platform on which the class was held. */
export type Playback = { courseId: Id; courseItemId: Id; resId: Id }

export interface LiveOptions {
  /** The product that the course was bought as, for the play page. */
  skuId?: Id
  /** Says nothing where a class has an empty list of lessons and no replay. */
  quiet?: boolean
  /** Says how far a recorded lesson was watched. */
  lessonNote?: (lesson: RecordedLesson) => string
  /** Plays a platform's replay in another way than in the app's own live room. */
  playback?: (playback: Playback) => void
}

const GUARD = 2000

const firstOf = (ids: string) => ids.split(',')[0]!

/** The address of the play page. A video id makes it play a replay. */
export const playPath = (query: { courseId: Id; courseItemId: Id; videoId?: Id; skuId?: Id }) =>
  link('/subView/course/main/play/play', query)

/** The web page of a class that is held on Tencent's platform. */
export const liveWebPath = (courseId: Id, chapterId: Id) =>
  `-host/nlive/class/?courseId=${courseId}&chapterId=${chapterId}`

/** The ways into a live class and into what it left behind. `offer` lets the learner choose among several. */
export function useLiveOpeners(options: LiveOptions, offer: (title: string, choices: Choice[]) => void) {
  const { isOnTop } = usePage()
  let guardedUntil = 0

  function openPlayPage(courseId: Id, courseItemId: Id, videoId: Id = '') {
    route.openAuto(playPath({ courseId, courseItemId, videoId, skuId: options.skuId }))
  }

  function openPlayback(courseId: Id, courseItemId: Id, resId: Id) {
    if (options.playback) options.playback({ courseId, courseItemId, resId })
    else void liveHelper.toPlayback({ courseId, courseItemId, resId }, isServedByNewer())
  }

  /** A live room takes a moment to come up; a second tap meanwhile must not enter it again. */
  function enterLive({ courseId, chapterId, zhiboPlatform }: LiveClass) {
    if (performance.now() < guardedUntil) return
    guardedUntil = performance.now() + GUARD
    if (zhiboPlatform === 'Tencent') route.openAuto(liveWebPath(courseId, chapterId), { title: '标题' })
    else void liveHelper.startLive({ courseId, courseItemId: chapterId }, isServedByNewer())
  }

  async function ask<Model>(call: Promise<Envelope<Model>>) {
    const answer = await expectSuccess('加载中,请稍候', call)
    if (!answer || !isOnTop()) return null
    if (!answer.model) layer.info('暂无数据')
    return answer.model
  }

  function openOneOf(title: string, choices: Choice[]) {
    if (choices.length > 1) offer(title, choices)
    else choices[0]?.open()
  }

  const lessonChoice = (lesson: RecordedLesson, index: number): Choice => ({
    name: lesson.chapterTitle || `录播${index + 1}`,
    tag: '录播',
    note: (options.lessonNote ?? lessonText)(lesson),
    open: () => openPlayPage(lesson.courseId, lesson.chapterId),
  })

  function openReplay({ courseId, chapterId }: LiveClass, { videoIds, luboList, playbackId }: ReplayInfo) {
    const replayChoice = (id: string, index: number): Choice => ({
      name: `回放${index + 1}`,
      open: () => openPlayback(courseId, chapterId, id),
    })
    if (videoIds) openPlayPage(courseId, chapterId, firstOf(videoIds))
    else if (luboList?.length) openOneOf('录播列表', luboList.map(lessonChoice))
    else if (playbackId) openOneOf('选择回放', playbackId.split(',').map(replayChoice))
    else if (!(options.quiet && luboList)) layer.info('暂无数据')
  }

  async function openLiveReplay(live: LiveClass) {
    const params = { chapterId: live.chapterId, version: 'Y', clickVersion: 'Y' } as const
    const info = await ask(request.post(api.NewCourse.ZHIBOPLAN_LOADPLAYERINFO, params))
    if (info) openReplay(live, info)
  }

  function openLastStudy(chapterId: Id, last: LastStudy) {
    const { courseId, resId, zhiboStatus, zhiboPlatform, luboResponse } = last
    const type = Number(last.type)
    if (type === studyTypes.playback) return openPlayback(courseId, chapterId, resId)
    if (type === studyTypes.lesson) return openPlayPage(courseId, last.chapterId)
    if (type === studyTypes.replay) return openPlayPage(courseId, last.chapterId, resId)
    if (type !== studyTypes.liveClass) return layer.info('暂无数据')
    if (zhiboStatus !== 'Completed') return enterLive({ courseId, chapterId, zhiboPlatform })
    if (!luboResponse?.videoIds) return layer.info('暂无回放数据')
    openPlayPage(courseId, chapterId, firstOf(luboResponse.videoIds))
  }

  /** Goes on with a class where the learner left it, which only the service knows. */
  async function continueLive({ chapterId }: Pick<LiveClass, 'chapterId'>) {
    const last = await ask(request.post(api.NewCourse.ZHIBOPLAN_LOADLASTINFO, { chapterId, clickVersion: 'Y' }))
    if (last) openLastStudy(chapterId, last)
  }

  /** Does what suits the state of the class. */
  async function openLive(live: LiveClass, whenOver: (live: LiveClass) => Promise<void> = openLiveReplay) {
    if (live.zhiboStatus === 'Living') enterLive(live)
    else if (live.zhiboStatus === 'Expect') layer.info('敬请期待')
    else if (live.zhiboStatus === 'Completed') await whenOver(live)
  }

  return { openPlayPage, openPlayback, enterLive, openReplay, openLiveReplay, continueLive, openLive }
}
