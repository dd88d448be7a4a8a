/*
 * Opens videos for playing and records how much of them was watched. A play call begins a viewing
 * and returns its record ids; the player sends these back with its logs, and addSpan adds the
 * reported stretch to that record. Logs kept while offline arrive in a batch without record ids,
 * so their records are reached through the chapter and video instead. Newer and older endpoints
 * write to the same records and differ in parameter names, reply shapes and the isOlder flag.
 */
import { api } from '@/config/api'
import type { OfflineLog, PlayInfo } from '@/features/course/calls'
import { answer, handlers, refuse, type Context, type Handler } from '../../protocol/answers'
import { list, listOf, num } from '../../protocol/params'
import { chapterOf, videoOf, videosOf } from '../../world/courses/courses'
import { filmAddress, subtitleAddress } from '../../world/courses/films'
import {
  authOf,
  authorise,
  explanationOf,
  explanationVid,
  openVideo,
  openVideoById,
  platformOf,
  vidIn,
} from '../../world/courses/playing'
import { rightToCourse } from '../../world/courses/rights'
import { addSpan, beginViewing, keepRecord, markOf, marksPassed, watchRecords } from '../../world/courses/watching'
import { msOf } from '../../world/time'

/**
 * Kept this narrow so that the helpers can take a whole call as it comes, or just these two parts.
 */
type Asking = Pick<Context, 'world' | 'me'>

/**
 * A chapter without a video gives an empty object, and no viewing is begun for it. The platform
 * asked for is passed to platformOf, which has the last word; vid and playAuth must then follow
 * from that same platform, or the player would get an id it can't match.
 */
function playInfo({ world, me }: Asking, chapterId: unknown, videoId?: unknown, wanted?: string): PlayInfo {
  const { chapter, video } = openVideo(world, me, chapterId, videoId)
  if (!video) return {}
  const platform = platformOf(world, video, wanted)
  const vid = vidIn(platform, video)
  return {
    videoDTO: {
      videoId: video.id,
      platform,
      vid,
      playAuth: authOf(world, video, vid),
      playLink: '',
      subtitleUrl: video.fault ? '' : subtitleAddress(video.film),
    },
    recordIdDTO: beginViewing(world, me, chapter, video),
  }
}

/**
 * Looks the id up among this learner's records. It throws where other places return a refusal, so
 * callers can use the result without checking it.
 */
function ownRecord({ world, me }: Asking, id: unknown) {
  const record = watchRecords(world, me).byId(id)
  if (!record) throw refuse('NO_RECORD', '没有找到观看记录')
  return record
}

/** A log tells when it was written, by the phone's clock. */
const log: Handler<typeof api.NewCourse.VIDEOLOG_ADD> = (call) => {
  const { recordId, recordDetailId, duration, watchPoint, viewPoint, endTime } = call.params
  // Without a usable endTime the span ends at the world's present time.
  const endedAt = num(endTime, call.world.ms)
  const span = { endedAt, seconds: num(duration), point: num(watchPoint), viewing: num(recordDetailId) }
  // The mark comes from viewPoint, while the position within the video comes from watchPoint: two
  // separate parameters in the newer call.
  addSpan(call.world, ownRecord(call, recordId), span, [markOf(num(viewPoint))])
}

/**
 * The older call has no viewPoint, so the one watchPoint serves both as the position and as the
 * mark.
 */
const olderLog: Handler<typeof api.Course.SHIPIN_LOGREFRESH> = (call) => {
  const { logId, detailLogId, duration, watchPoint, endTime } = call.params
  const endedAt = num(endTime, call.world.ms)
  const span = { endedAt, seconds: num(duration), point: num(watchPoint), viewing: num(detailLogId) }
  addSpan(call.world, ownRecord(call, logId), { ...span, isOlder: true }, [markOf(span.point)])
}

const viewPoints: Handler<typeof api.NewCourse.VIDEOLOG_LOADVIEWPOINT> = (call) => {
  const record = ownRecord(call, call.params.recordId)
  // Marks go back as one comma-separated text. The duration falls to 0 if the record's video can't
  // be found.
  return { viewPoint: marksPassed(record).join(), totalDuration: videoOf(call.world, record.videoId)?.seconds ?? 0 }
}

/**
 * The fields that a sent row is read into, with the value that shows each one's type. Using
 * satisfies checks the names against OfflineLog while keeping every field here non-optional, which
 * the loop below relies on.
 */
const offlineLog = {
  uid: 0,
  chapterId: 0,
  courseItemId: 0,
  videoId: 0,
  watchPoint: 0,
  duration: 0,
  viewpoint: '',
  startTime: '',
  endTime: '',
} satisfies Partial<OfflineLog>

/** A row that fits nothing of the learner's is passed over: refusing it would hold up the others for good. */
function logOffline({ world, me }: Asking, sent: string, isOlder = false) {
  // An unreadable batch is refused as a whole, before the first row is written.
  const rows = listOf(sent, offlineLog)
  if (!rows) return refuse('BAD_LOG', '学习记录格式有误')

  for (const row of rows) {
    // Rows name their chapter in one of two fields; a 0 in the first passes on to the second.
    const chapter = chapterOf(world, row.chapterId || row.courseItemId)
    // A row counts if it carries this learner's uid, names a known chapter and belongs to a course
    // the learner has a right to. The chapter must be tested before its courseId is read.
    if (row.uid !== me.id || !chapter || !rightToCourse(world, me, chapter.courseId)) continue
    const videos = videosOf(world, chapter.id)
    // An unknown videoId falls back to the chapter's first video. With no videos at all the record
    // is kept under video id 0.
    const video = videos.find(({ id }) => id === row.videoId) ?? videos[0]
    const endedAt = msOf(row.endTime) || world.ms
    // Offline rows carry no id of a viewing, hence the 0.
    const span = { endedAt, seconds: row.duration, point: row.watchPoint, viewing: 0 }
    // The point where watching stopped is marked too: two points in viewpoint and a watchPoint of
    // 150 make three marks.
    const marks = [...list(row.viewpoint), span.point].map((point) => markOf(num(point)))
    addSpan(world, keepRecord(world, me, chapter, video?.id ?? 0), { ...span, begunAt: row.startTime, isOlder }, marks)
  }
}

const playAuth: Handler<typeof api.NewCourse.SHIPIN_VIDEOAUTH> = ({ world, learner, params: { vid } }) => ({
  vid,
  playAuth: authorise(world, learner, vid),
})

export default handlers({
  // Names no particular video, hence the 0, but lets the caller ask for a platform. The live call
  // below does the reverse.
  [api.NewCourse.SHIPIN_VIDEOPLAYER]: (call) => playInfo(call, call.params.chapterId, 0, call.params.platform),
  [api.NewCourse.ZHIBO_CLICK_PLAYER]: (call) => playInfo(call, call.params.chapterId, call.params.videoId),

  [api.Course.SHIPIN_VIDEOPLAYER]: ({ world, me, params }) => {
    const { chapter, video } = openVideo(world, me, params.courseItemId, params.videoId)
    // Unlike playInfo, this refuses when there is no video. It has to come before beginViewing,
    // which needs one.
    if (!video) return refuse('NO_VIDEO', '暂无视频')
    const { recordId, recordDetailId, lastViewPoint } = beginViewing(world, me, chapter, video)
    const vid = vidIn('Tencent', video)
    // A caller asking for Tencent gets a single vid with its authorisation; any other gets the Ali
    // and Polyv ids without one. The film's address is filled in just when playLink is 'Y' and the
    // video has no fault.
    return {
      videoId: video.id,
      viewLogId: recordId,
      viewLogDetailId: recordDetailId,
      lastViewPoint,
      viewType: video.isReplay ? 'Zhibo' : 'Video',
      platformRes:
        params.platform === 'Tencent'
          ? { vid, playAuth: authOf(world, video, vid) }
          : { Ali: vidIn('Ali', video), Polyv: vidIn('Polyv', video) },
      playLink: { playUrl: params.playLink === 'Y' && !video.fault ? filmAddress(video.film) : '' },
    }
  },

  [api.NewCourse.SHIPIN_LOADVID]: ({ world, learner, params: { id } }) => {
    // The id may belong to an explanation film instead of a course video. These are tried first
    // and answered without going through openVideoById.
    const film = explanationOf(id)
    if (film) return answer({ model: explanationVid(film), extraData: { playLink: filmAddress(film) } })
    const video = openVideoById(world, learner, id)
    const playLink = video.fault ? '' : filmAddress(video.film)
    return answer({ model: vidIn(platformOf(world, video, 'Ali'), video), extraData: { playLink } })
  },

  [api.NewCourse.SHIPIN_VIDEOAUTH]: playAuth,
  [api.Course.SHIPIN_PLAYAUTH]: playAuth,
  [api.Course.TX_SHIPIN_PLAYAUTH]: playAuth,

  [api.NewCourse.VIDEOLOG_ADD]: log,
  [api.NewCourse.ZHIBO_LOG_CLICKADD]: log,
  [api.Course.SHIPIN_LOGREFRESH]: olderLog,
  [api.Course.ZHIBO_LOGREFRESH]: olderLog,
  // The two calls differ in the parameter that holds the batch, log here and logs in the older
  // one, which also sets isOlder.
  [api.NewCourse.OFFLINE_VIDEOSAVE]: (call) => logOffline(call, call.params.log),
  [api.Course.OFFLINE_VIDEOSAVE]: (call) => logOffline(call, call.params.logs, true),

  // What a player reports of its failures is only taken note of.
  [api.NewCourse.HAS_POLYV]: () => null,

  [api.NewCourse.VIDEOLOG_LOADVIEWPOINT]: viewPoints,
  [api.NewCourse.ZHIBO_LOG_LOADVIEWPOINT]: viewPoints,
})
