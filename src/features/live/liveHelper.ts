import { api } from '@/config/api'
import { openClassTypes } from '@/config/kinds'
import { expectHere, withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { OpenLiveCard } from '@/core/ports'
import type { Envelope, Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { RoomAnswer } from './calls'
import { blwLive, zshdLive, type GenseeOptions } from './liveRoads'
import { productPath } from './openLive'

interface Entry {
  courseId: Id
  courseItemId: Id
}

/** Books open classes, and enters live classes and their replays on the platform that the service names. */
export const liveHelper = {
  /** The button of an open class. `afterBooking` follows the booking of one that isn't over. */
  async openLiveBtnClick(card: OpenLiveCard = {}, afterBooking?: () => void) {
    if (card.appointed !== 'Y') {
      if (!userCache.isLoginSync(true) || !(await liveHelper.goAppointment(card))) return
      if (card.liveStatus !== 'FINISHED') return afterBooking?.()
    }
    if (card.liveStatus === 'NOT_STARTED') layer.info('您已预约，敬请期待')
    if (card.liveStatus === 'LIVING') await liveHelper.goLivingPage(card)
    if (card.liveStatus === 'FINISHED') liveHelper.goOpenLivePlay(card)
  },

  /** Tells whether the class was booked, and then marks the card. A refusal is shown. */
  async goAppointment(card: OpenLiveCard) {
    const call = request.post(api.Course.OPENLIVE_APPOINT_ADD, {
      skuId: card.skuId,
      planId: card.planId ?? '',
      classifyId: card.classifyId,
      fcode: userCache.getSystemInfo().isIos ? '_h93' : '_h59',
      fromUrl: route.getHistoryPage()?.fullPath ?? '',
    })
    const { resultCode, resultMsg } = await withLoading('', call)
    if (resultCode === 'SUCCESS') {
      card.appointed = 'Y'
    } else layer.info(resultMsg)
    return resultCode === 'SUCCESS'
  },

  goLivingPage: ({ courseId = '', courseItemId = '', skuType }: OpenLiveCard): Promise<void> =>
    liveHelper.startLive({ courseId, courseItemId }, Number(skuType) !== openClassTypes.older),

  goOpenLivePlay: (card: OpenLiveCard) => route.openAuto(productPath(card)),

  async startLive(entry: Entry & { viewerAvatar?: string }, useNewService = true) {
    const { courseId, courseItemId, viewerAvatar } = entry
    const call = useNewService
      ? request.post(api.NewCourse.ZHIBO_LIVEPLAYER, { courseId, courseItemId, chapterId: courseItemId })
      : request.post(api.Course.ZHIBO_LIVEPLAYER, { courseId, courseItemId })
    const room = await askRoom('正在进入直播间', call)
    if (!room) return

    if (room.platform === 'Tencent') route.openAuto(`-host/nlive/class?courseId=${courseId}&chapterId=${courseItemId}`)
    else if (room.platform === 'Polyv') await blwLive({ channelId: room.zhiboChannelId, viewerAvatar })
    else await zshdLive(liveOptions(entry, room, useNewService))
  },

  async toPlayback(entry: Entry & { resId: Id }, useNewService = true) {
    const { courseId, courseItemId, resId: playbackId } = entry
    const call = useNewService
      ? request.post(api.NewCourse.ZHIBO_PLAYBACKPLAYER, { courseId, chapterId: courseItemId, playbackId })
      : request.post(api.Course.ZHIBO_PLAYBACKPLAYER, { courseId, courseItemId, playbackId })
    const room = await askRoom('加载中,请稍候', call)
    if (!room) return

    if (room.platform !== 'Polyv') await zshdLive(playbackOptions(entry, room, useNewService))
    else await blwLive({ channelId: room.playbackChannelId, vid: room.playbackVideoPoolId ?? '' })
  },
}

/** Null where there is no room, or the learner has gone to another page meanwhile. */
async function askRoom(title: string, call: Promise<Envelope<RoomAnswer>>) {
  const answer = await expectHere(title, call)
  if (!answer) return null
  if (!answer.model) layer.info('暂未获取到直播间信息，请稍后重试')
  return answer.model
}

function visitOf({ courseId, courseItemId }: Entry, room: RoomAnswer, isNewer: boolean, isLive: boolean) {
  const { id: userId, chatName, nickName, phone } = userCache.getUserInfo() ?? {}
  const viewer = { mode: 2, isLive, userId, userName: chatName || nickName || phone } as const
  if (!isNewer) {
    const { videoId, viewLogId, viewLogDetailId, viewType } = room
    const place = { courseId: room.courseId, courseItemId: room.courseItemId }
    return { ...viewer, ...place, videoId, viewLogId, viewLogDetailId, viewType }
  }
  return {
    ...viewer,
    courseId,
    courseItemId,
    videoId: room.zhiplanId ?? 0,
    viewLogId: room.recordIdDTO?.recordId,
    viewLogDetailId: room.recordIdDTO?.recordDetailId,
    viewType: isLive ? 'Live' : 'Playback',
  }
}

const liveOptions = (entry: Entry, room: RoomAnswer, isNewer: boolean): GenseeOptions => ({
  ...visitOf(entry, room, isNewer, true),
  zhiboClientAuthCode: isNewer ? room.studentClientToken : room.zhiboClientAuthCode,
  zhiboNumber: room.zhiboNumber,
  zhiboSite: room.zhiboSite,
})

function playbackOptions(entry: Entry, room: RoomAnswer, isNewer: boolean): GenseeOptions {
  const { playbackAuthCode, playbackNumber, playbackSite } = room
  const options = { ...visitOf(entry, room, isNewer, false), playbackAuthCode, playbackNumber, playbackSite }
  if (!isNewer) return options
  // For a replay of the newer services, the plug-in takes its ids as texts.
  return {
    ...options,
    userId: String(options.userId),
    viewLogId: String(options.viewLogId),
    viewLogDetailId: String(options.viewLogDetailId),
    playbackNumber: String(playbackNumber),
  }
}
