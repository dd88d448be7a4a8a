/*
 * Lets a learner into a live class or its playback and sends what the player needs to connect.
 * Both paths find the plan, have `visit` admit the learner and record the visit, then add a ticket
 * made for that learner's seat in that room.
 */
import { api } from '@/config/api'
import type { RoomAnswer } from '@/features/live/calls'
import { handlers, type Context } from '../../protocol/answers'
import { admit, onAir, polyvSecret, recorded, seatOf } from '../../world/courses/liveRooms'
import type { LivePlan } from '../../world/courses/outline'
import { playAuthOf } from '../../world/courses/vod'
import { DAY } from '../../world/time'

type Asking = Pick<Context, 'world' | 'me'>

const site = 'vod.example'

/** In the fields of both generations. */
function visit({ world, me }: Asking, plan: LivePlan, viewType: string) {
  // Admits the learner first, because the record ids it returns are sent twice: whole, and as the
  // older log fields.
  const recordIdDTO = admit(world, me, plan)
  const { id, courseId, platform } = plan
  const older = { courseId, courseItemId: id, videoId: id, viewType }
  const { recordId: viewLogId, recordDetailId: viewLogDetailId } = recordIdDTO
  return { platform, zhiplanId: id, recordIdDTO, ...older, viewLogId, viewLogDetailId }
}

/** Holds for as long as the longest class. */
const ticketOf = ({ world, me }: Asking, room: string) => playAuthOf(world, seatOf(room, me.id), DAY / 1000)

function liveRoom(call: Asking, planId: unknown) {
  // The plan id serves as channel, room number and ticket room, so these must stay the same value.
  // One code goes out under two names.
  const plan = onAir(call.world, planId)
  const number = String(plan.id)
  const code = ticketOf(call, number)
  const room = { zhiboChannelId: number, zhiboNumber: number, zhiboSite: site }
  return { ...visit(call, plan, 'Live'), ...room, studentClientToken: code, zhiboClientAuthCode: code }
}

function playbackRoom(call: Asking, playbackId: string): RoomAnswer {
  // The ticket is made for the playback id, not the plan id, and has to match `playbackNumber`.
  const plan = recorded(call.world, playbackId)
  return {
    ...visit(call, plan, 'Playback'),
    playbackChannelId: String(plan.id),
    playbackVideoPoolId: playbackId,
    playbackNumber: playbackId,
    playbackAuthCode: ticketOf(call, playbackId),
    playbackSite: site,
  }
}

/** The app cuts the three fillers out again. */
const encoded = (secret: string) => btoa(secret.replace(/^(.{3})(.{7})(.{11})/, '$1e$27$3c'))

export default handlers({
  // The calls differ only in the parameter that carries the plan id.
  [api.NewCourse.ZHIBO_LIVEPLAYER]: (call) => liveRoom(call, call.params.chapterId),
  [api.Course.ZHIBO_LIVEPLAYER]: (call) => liveRoom(call, call.params.courseItemId),
  [api.NewMock.VIEWLIVE]: (call) => liveRoom(call, call.params.planId),
  [api.NewCourse.ZHIBO_PLAYBACKPLAYER]: (call) => playbackRoom(call, String(call.params.playbackId)),
  [api.Course.ZHIBO_PLAYBACKPLAYER]: (call) => playbackRoom(call, String(call.params.playbackId)),

  // The fillers go in after 3, 7 and 11 characters, so a secret under 21 characters would be sent
  // without them. In the replacement `$27` means group 2 and then a 7, as there are only three
  // groups.
  [api.Course.BLV_PLATFORM_SIGN_INFO]: ({ world, me }) => ({
    appId: 'quzo-live',
    userId: `quzo-${me.id}`,
    appSecret: encoded(polyvSecret(world, me.id)),
  }),
})
