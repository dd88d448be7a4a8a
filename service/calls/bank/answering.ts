/*
 * Translates the answering calls into operations on attempts and shapes the results into replies.
 * The handlers parse text parameters and find the attempt, while starting, storing, marking and
 * handing in are left to the sitting functions. DOAUTH supplies the key that is passed to
 * STARTEXAM, whose paperLogId names the attempt in later calls up to SUBMITEXAM. Where a call
 * brings answers that waited on the phone, keepAll stores them first.
 */
import { api } from '@/config/api'
import type { AnswerSubmission } from '@/features/answering/calls'
import { done, handlers, refuse } from '../../protocol/answers'
import { listOf, num } from '../../protocol/params'
import { isReadable } from '../../world/bank/access'
import { isWorked, secondsLeft, secondsSpent, see, shitisOf } from '../../world/bank/attempts/attempt'
import { markOf } from '../../world/bank/attempts/marking'
import { paperLogs } from '../../world/bank/attempts/paperLogs'
import { readingOf } from '../../world/bank/attempts/runs'
import { readingSheet, sheetOf } from '../../world/bank/attempts/sheet'
import {
  handedIn,
  handIn,
  keyFor,
  logOf,
  setMark,
  setWorkState,
  startAttempt,
  takeAnswer,
  unfinishedAt,
  type Asking,
} from '../../world/bank/attempts/sitting'
import { resets } from '../../world/bank/figures'
import { crowdOf, sectionOf, shitiOf, wayTo } from '../../world/bank/papers/bank'
import { typeNames } from '../../world/bank/papers/papers'
import { filmAddress, isFilm } from '../../world/courses/films'
import { explanationVid } from '../../world/courses/playing'
import { levelOf } from '../../world/courses/rights'
import { playAuthOf } from '../../world/courses/vod'

/**
 * Picks out three fields, so callers can pass their whole params without other values slipping
 * into the item.
 */
const itemOf = ({ subjectPath, paperType, dataId }: Record<'subjectPath' | 'paperType' | 'dataId', string>) => ({
  subjectPath,
  paperType: num(paperType),
  dataId: num(dataId),
})

/**
 * Goes to listOf along with the JSON, as the pattern of one answer. Because of Required, a field
 * added to AnswerSubmission fails to compile until it has a default here.
 */
const answer: Required<Omit<AnswerSubmission, 'errTip'>> = {
  paperLogId: 0,
  stId: 0,
  answer: '',
  uesdTime: 0,
  workStartTime: '',
  imgUrl: '',
  introduction: '',
  sequence: 0,
}

/** Stores answers that waited on the phone, and tells which are safe now. */
const keepAll = (call: Asking, json: string | undefined) =>
  (listOf(json, answer) ?? []).filter((sent) => {
    const log = paperLogs(call.world, call.me).byId(sent.paperLogId)
    // The answer is stored inside the filter, so what remains is the list of answers that were
    // taken. One that fails doesn't hold up the others.
    return log && takeAnswer(call, log, sent)
  })

export default handlers({
  [api.NewExam.DOAUTH]: (call) => {
    // The reply depends on the key alone: when keyFor gives none, auth is N.
    const key = keyFor(call, itemOf(call.params))
    return { auth: key ? 'Y' : 'N', key }
  },

  [api.NewExam.QUERYTEST]: (call) => {
    // This call names the pair src and srcId, so both are renamed for itemOf.
    const { subjectPath, src: paperType, srcId: dataId } = call.params
    return { paperLogId: unfinishedAt(call, itemOf({ subjectPath, paperType, dataId }))?.id ?? '' }
  },

  [api.NewExam.STARTEXAM]: (call) => {
    const { params } = call
    return { paperLogId: startAttempt(call, itemOf(params), params.testModel, params.key, num(params.num)).id }
  },

  [api.NewExam.KEEP]: (call) => setWorkState(call, call.params.paperLogId, 'Testing'),

  [api.NewExam.STOPDO]: (call) => setWorkState(call, call.params.paperLogId, 'Suspend'),

  [api.NewExam.REWORK]: ({ world, me, params: { sectionId } }) => {
    // Adds a dated record and leaves the earlier answers in place.
    resets(world).add({ learnerId: me.id, sectionId: num(sectionId), time: world.ms })
  },

  [api.NewExam.DATIKA]: (call) =>
    sheetOf(call.world, call.me, logOf(call, call.params.paperLogId), call.params.err === 'Y'),

  [api.NewExam.TEMPORARYSHEET]: ({ world, me, params }) => {
    const [paperType, dataId] = [num(params.paperType), num(params.dataId)]
    // Sections have names of their own; other ids fall back to the name of the paper type, or to
    // an empty one.
    const name = sectionOf(dataId)?.name ?? typeNames[paperType] ?? ''
    const sheet = readingSheet(world, me, paperType, name, readingOf(world, me, paperType, dataId, params.subjectPath))
    // currStId follows the spread, so the question named in the request wins over one the sheet
    // may carry.
    return { ...sheet, currStId: num(params.stId) }
  },

  [api.NewExam.EXAMANY]: ({ world, me, params: { paperLogId, stId } }) => {
    const shiti = shitiOf(stId)
    if (!shiti) return refuse('NO_SHITI', '试题不存在')
    // This has to come before the reply is built, because the reply contains the answer and the
    // analysis.
    if (!isReadable(world, me, shiti)) return refuse('NO_AUTH', '暂时不能查看解析')
    // An explanation can be opened outside an attempt, so a missing log isn't refused as logOf
    // would do.
    const log = paperLogs(world, me).byId(paperLogId)
    const mark = log && markOf(world, log, shiti)
    // Fields of a missing mark go out empty. The score needs both a remark state and a truthy
    // right; 45 then reads 45分.
    return {
      ...crowdOf(shiti),
      answer: shiti.answer,
      analysis: shiti.analysis,
      videoId: shiti.videoId,
      sectionNames: wayTo(shiti)
        .map(({ name }) => name)
        .join('，'),
      remarkState: mark?.remarkState ?? '',
      myScoreStr: mark?.remarkState && mark.right ? `${mark.score}分` : '',
      remark: mark?.remark ?? '',
      teacherTame: mark?.teacher ?? '',
      remarkTime: mark?.time ?? '',
      userShitiLogId: shiti.id,
      correctApplyRecordId: log?.id ?? 0,
    }
  },

  [api.NewExam.VERIFY_LUNWEN_REMARK]: (call) => {
    // What counts is the learner's level in the subject of the attempt, which the request doesn't
    // name.
    const isMarked = levelOf(call.world, call.me, logOf(call, call.params.paperLogId).subjectPath) === 'L2'
    return isMarked
      ? { type: 'Y', errMsg: '' }
      : { type: 'N', errMsg: '论文批改是学员专享服务。您可以正常作答，交卷后对照参考范文自评。' }
  },

  [api.NewExam.SUBMITASW]: (call) => {
    const { uesdTime, sequence, ...sent } = call.params
    const log = logOf(call, sent.paperLogId)
    // The two numbers arrive as text and are parsed apart from the rest, which is passed on as
    // sent.
    const isKept = takeAnswer(call, log, { ...sent, uesdTime: num(uesdTime), sequence: num(sequence) })
    return isKept ? 'Y' : handedIn()
  },

  [api.NewExam.BATCHSUBMIT]: (call) =>
    keepAll(call, call.params.json)
      .map(({ stId }) => stId)
      .join(','),

  [api.NewExam.SETMARK]: (call) => {
    const { paperLogId, stId, type } = call.params
    // Only Y sets the mark; any other type takes it off.
    setMark(logOf(call, paperLogId), num(stId), type === 'Y')
    return done(type === 'Y' ? '标记成功' : '已取消标记')
  },

  [api.NewExam.CALTIME]: (call) => see(logOf(call, call.params.paperLogId), call.world.ms),

  [api.NewExam.EXAMTIME]: (call) => {
    const log = logOf(call, call.params.paperLogId)
    // restTime holds the seconds left in an Exam but the seconds spent in other models, rounded
    // down, so 59.9 goes out as 59.
    const seconds = log.testModel === 'Exam' ? secondsLeft(log, call.world.ms) : secondsSpent(log, call.world.ms)
    return { restTime: Math.floor(seconds), workState: log.workState }
  },

  [api.NewExam.HAVATIMU]: (call) => {
    // Has to run before the log is examined, so that answers just brought along no longer count as
    // open.
    keepAll(call, call.params.json)
    const log = logOf(call, call.params.paperLogId)
    const open = shitisOf(log).filter(({ id }) => !isWorked(log.answers[id]))
    return { type: open.length ? 'Y' : 'N', notWorkedStIs: open.map(({ id }) => id).join(',') }
  },

  [api.NewExam.SUBMITEXAM]: (call) => {
    const { paperLogId, auto, json } = call.params
    // The answers go in ahead of the hand-in, while the attempt can still take them.
    keepAll(call, json)
    handIn(call, logOf(call, paperLogId), auto)
    return done('交卷成功')
  },

  [api.NewExam.VIDEO_LOAD_INFO]: ({ world, params: { videoId, playLink } }) => {
    // Ids that are no film are turned away before an address or a playAuth is looked up for them.
    if (!isFilm(videoId)) return refuse('NO_VIDEO', '视频不存在')
    const vid = explanationVid(videoId)
    const videoUrl = filmAddress(videoId)
    // playUrl is filled only if the request has playLink, while videoUrl carries the address in
    // either case. playAuth belongs to the same vid that videoMeta names.
    return {
      playUrl: playLink ? videoUrl : '',
      videoUrl,
      videoMeta: { videoId: vid },
      playAuth: playAuthOf(world, vid),
    }
  },
})
