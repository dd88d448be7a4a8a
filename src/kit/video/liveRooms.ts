import { sleep } from '@/kit/base/clock'
import { newKey } from '@/kit/base/newKey'
import { installedApp } from '@/kit/frame/apps/installedApp'
import { request } from '@/kit/network/http'
import { topPage, withPageHidden } from '@/kit/pages/stack'
import { setFullScreen } from '@/kit/phone/device'
import { turnScreen } from '@/kit/phone/tools'
import { showLoading } from '@/kit/ui/dialogs'
import { levels, openLayer } from '@/kit/ui/layers'
import { secondsPlayed } from './playedTime'

/** What a room shows, as its platform tells it. */
export interface Broadcast {
  title: string
  teacher: string
  isLive: boolean
  url: string
  subtitles: string
  /** The second that a live class has reached. */
  position: number
  /** An extra: how long it lasts from now. */
  secondsLeft?: number
}

export interface RoomResult {
  isSuccess: boolean
  errMsg?: string
}

export interface GenseeRecord {
  isLive: boolean
  userId?: string | number
  userName?: string
  zhiboNumber?: string | number
  zhiboClientAuthCode?: string
  zhiboSite?: string
  playbackNumber?: string | number
  playbackAuthCode?: string
  playbackSite?: string
}

interface Visitor {
  viewer?: string
  marquee?: string
  onTurn: (isFull: boolean) => void
}

const success: RoomResult = { isSuccess: true }

const ask = <Data>(path: string, data: Record<string, unknown>) =>
  request<Data>({ url: `${installedApp.hosts.vod}/live/${path}`, data })

/** A slow platform holds nobody back for long. */
const PATIENCE = 1500

/** Tells the platform how long the viewer watches, now and then and at the end, which resolves once it has heard. */
function countVisit(ticket: Record<string, unknown>) {
  const [visit, before] = [newKey(), secondsPlayed()]
  const tell = () =>
    ask('stay.json', { ...ticket, visit, seconds: Math.ceil(secondsPlayed() - before) }).catch(() => {})
  const ticking = setInterval(() => void tell(), 10_000)
  return () => {
    clearInterval(ticking)
    return Promise.race([tell(), sleep(PATIENCE)])
  }
}

/**
 * Lays a room over the app, which takes no tap until it is there. Who goes back meanwhile doesn't enter. `left` resolves
 * when the viewer has gone.
 */
async function openRoom(ticket: Record<string, unknown>, { onTurn, ...visitor }: Visitor) {
  const page = topPage.value
  const hideLoading = showLoading({ title: '正在进入直播间', mask: true })
  try {
    const [answer, { default: LiveRoom }] = await Promise.all([
      ask<{ model?: Broadcast; resultMsg?: string }>('room.json', ticket),
      import('./LiveRoom.vue'),
    ])
    if (page !== topPage.value) return { isSuccess: false }
    const { model: broadcast, resultMsg = '' } = answer.data
    if (!broadcast) return { isSuccess: false, errMsg: decodeURIComponent(resultMsg) || '进入直播间失败' }
    const props = { broadcast, ...visitor, onTurn: (isFull: boolean) => (setFullScreen(isFull), onTurn(isFull)) }
    const endVisit = countVisit(ticket)
    // The page beneath asks for the learner's progress when it shows.
    const left = withPageHidden(() => openLayer(LiveRoom, props, { z: levels.screen }).answer.finally(endVisit))
    return { ...success, left }
  } catch {
    return { isSuccess: false, errMsg: '进入直播间失败，请检查网络' }
  } finally {
    hideLoading()
  }
}

/** The maker's plug-in. It leaves the turning of the phone to its caller, whom it tells of each turn and of its end. */
export const gensee = {
  async show(record: GenseeRecord, report: (result: RoomResult & { isFull: '0' | '1' }) => void) {
    const ticket = record.isLive
      ? { room: record.zhiboNumber, code: record.zhiboClientAuthCode }
      : { playback: record.playbackNumber, code: record.playbackAuthCode }
    const onTurn = (isFull: boolean) => report({ ...success, isFull: isFull ? '1' : '0' })
    const room = await openRoom({ ...ticket, viewer: record.userId }, { viewer: record.userName, onTurn })
    if ('left' in room) await room.left
    report({ isFull: '0', isSuccess: room.isSuccess, errMsg: room.errMsg })
  },
}

const scene = { id: '', viewer: '', marquee: '', secret: '' }

function set(changes: Partial<typeof scene>) {
  Object.assign(scene, changes)
  return success
}

const enterScene = (ticket: Record<string, string>): Promise<RoomResult> =>
  openRoom(
    { ...ticket, viewer: scene.id, secret: scene.secret },
    { viewer: scene.viewer, marquee: scene.marquee, onTurn: turnScreen },
  )

/** Polyv's rooms: told who watches and under which account, they answer as soon as they are open. */
export const polyvScenes = {
  setViewerInfo: (viewer: { viewerId: string; viewerName: string; viewerAvatar: string }) =>
    set({ id: viewer.viewerId, viewer: viewer.viewerName }),
  setMarqueeConfig: ({ code }: { code: string }) => set({ marquee: code }),
  setConfig: ({ appId, userId, appSecret }: { appId: string; userId: string; appSecret: string }): RoomResult =>
    appId && userId && appSecret ? set({ secret: appSecret }) : { isSuccess: false, errMsg: '直播账号未配置' },
  loginLiveRoom: (_sceneType: number, { channelId }: { channelId: string }) => enterScene({ room: channelId }),
  loginPlaybackRoom: (_sceneType: number, { videoId }: { channelId: string; videoId: string; vodType: number }) =>
    enterScene({ playback: videoId }),
}
