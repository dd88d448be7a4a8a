import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { liveHelper } from '@/features/live/liveHelper'
import type { OlderReplayInfo } from './calls'
import type { Choice } from './ChoiceList.vue'
import { liveWebPath } from './useLiveOpeners'

interface Item {
  courseId: Id
  courseItemId: Id
}

type HeldClass = Item & { planId: Id }

export const olderPlayPath = (query: Item & Record<string, Id>) => link('/sub/course/main/play/playtx', query)

/** The older services' ways into a live class and into what it left behind. */
export function useOlderLiveOpeners(offer: (title: string, choices: Choice[]) => void, useNewService: () => boolean) {
  const { isOnTop } = usePage()

  function enterLive({ courseId, courseItemId }: Item, platform?: string) {
    if (platform !== 'Tencent') return void liveHelper.startLive({ courseId, courseItemId }, useNewService())
    route.toUrl(liveWebPath(courseId, courseItemId), { title: '标题' })
  }

  function openReplay({ courseId, courseItemId, planId }: HeldClass, info: OlderReplayInfo) {
    const related = { relateCourseId: courseId, relateCourseItemId: courseItemId, planId }
    const play = (video: Item & Record<string, Id>) => route.openAuto(olderPlayPath({ ...related, ...video }))
    const [videoId] = info.videoIds?.split(',') ?? []
    if (videoId) return play({ courseId, courseItemId, resId: videoId, videoId })

    const lessons = (info.luboData ?? []).map(({ itemName: name, courseId, courseItemId, resId }) => ({
      name,
      open: () => play({ courseId, courseItemId, resId }),
    }))
    const replays = (info.playbackData ?? []).map(({ resName: name, resId }) => ({
      name,
      open: () => void liveHelper.toPlayback({ courseId, courseItemId, resId }, useNewService()),
    }))
    const only = [lessons, replays].find(({ length }) => length === 1)
    if (only) only[0]!.open()
    else if (replays.length) offer('选择回放', replays)
    else if (lessons.length) offer('录播列表', lessons)
    else layer.info('暂无数据')
  }

  async function playBack(held: HeldClass) {
    const call = request.post(api.Course.ZHIBOPLAN_LOADPLAYERINFO, { ...held, clickVersion: 'Y' })
    const answer = await expectSuccess('加载中,请稍候', call)
    if (answer && isOnTop()) openReplay(held, answer.model ?? {})
  }

  return { enterLive, playBack }
}

export type OlderLiveOpeners = ReturnType<typeof useOlderLiveOpeners>
