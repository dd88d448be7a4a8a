import { unlockOrientation } from '@/kit/phone/device'
import { turnScreen } from '@/kit/phone/tools'
import { gensee, polyvScenes, type GenseeRecord, type RoomResult } from '@/kit/video/liveRooms'
import { config } from '@/config'
import { api } from '@/config/api'
import { isServedByNewer } from '@/core/edition/generations'
import { expectHere } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'

/** What the maker's plug-in is given: its room, and the ids under which the visit is logged. */
export interface GenseeOptions extends GenseeRecord {
  mode: 2
  courseId?: Id
  courseItemId?: Id
  videoId?: Id
  userId?: Id
  viewLogId?: Id
  viewLogDetailId?: Id
  viewType?: string
}

/** With a `vid`, a replay of the channel. */
export interface PolyvOptions {
  channelId?: string
  vid?: string
  viewerAvatar?: string
}

const SCENE_TYPE = 1

/** Where the service puts a character that is no part of the secret. */
const fillers = [3, 11, 23]

function decodeSecret(encoded: string) {
  try {
    return [...atob(encoded)].filter((_, at) => !fillers.includes(at)).join('')
  } catch {
    return ''
  }
}

function complete({ isSuccess, errMsg }: RoomResult) {
  if (!isSuccess && errMsg) layer.info(errMsg)
  return isSuccess
}

async function getBlvSingInfo() {
  const answer = await expectHere('正在进入直播间', request.post(api.Course.BLV_PLATFORM_SIGN_INFO, {}))
  if (!answer) return null
  return answer.model ? { ...answer.model, appSecret: decodeSecret(answer.model.appSecret) } : config.polyv.account
}

function setViewerInfo(viewerAvatar = `${config.hosts.staticUrl}/files/toux.png`) {
  const { id, chatName, nickName, headImg } = userCache.getUserInfo() ?? {}
  const viewerName = chatName || nickName || ''
  return polyvScenes.setViewerInfo({ viewerId: String(id ?? ''), viewerName, viewerAvatar: headImg || viewerAvatar })
}

const toRoom = ({ channelId = config.polyv.channelId, vid }: PolyvOptions) =>
  vid === undefined
    ? polyvScenes.loginLiveRoom(SCENE_TYPE, { channelId })
    : polyvScenes.loginPlaybackRoom(SCENE_TYPE, { channelId, videoId: vid, vodType: 0 })

/** Enters a room of Polyv, and stops at the first step that fails. */
export async function blwLive(options: PolyvOptions) {
  const account = await getBlvSingInfo()
  return (
    !!account &&
    complete(setViewerInfo(options.viewerAvatar)) &&
    complete(polyvScenes.setMarqueeConfig({ code: '' })) &&
    complete(polyvScenes.setConfig(account)) &&
    complete(await toRoom(options))
  )
}

/** Opens the maker's plug-in and turns the phone as it asks. Resolves once it is upright again. */
export function zshdLive(options: GenseeOptions) {
  const isNew = isServedByNewer()
  const host = isNew ? config.newReqHost : config.reqHost
  const record = { ...options, isNewSystem: isNew, headers: request.getHeader(), host }
  if (userCache.getSystemInfo().isIos) unlockOrientation()

  return new Promise<boolean>((resolve) => {
    void gensee.show(record, (result) => {
      turnScreen(result.isFull === '1')
      if (result.isFull !== '1') resolve(complete(result))
    })
  })
}
