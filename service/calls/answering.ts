/*
 * Answers the calls of a learner who works through a paper, from the request for a key to the
 * hand-in. DOAUTH stores a grant with a random key, STARTEXAM opens an attempt for that key, and
 * the paperLogId it returns names the attempt in later calls. The attempt is one mutable log that
 * the handlers look up for the learner who asks and change in place. Answers that waited on the
 * phone arrive as JSON with some calls and are stored before the rest of such a call reads the
 * log.
 */
import { randomUUID } from 'node:crypto'
import { api } from '@/config/api'
import type { AnswerSubmission } from '@/features/answering/calls'
import { done, handlers, refuse, type Context } from '../protocol/answers'
import { num, parsed } from '../protocol/params'
import { begin, end, isWorked, keepAnswer, secondsLeft, secondsSpent, see, shitisOf } from '../world/bank/attempt'
import { crowdOf, sectionOf, shitiOf, wayTo } from '../world/bank/bank'
import { resets } from '../world/bank/figures'
import { markOf } from '../world/bank/marking'
import { typeNames } from '../world/bank/papers'
import { giveUp, logsOf, paperLogs } from '../world/bank/paperLogs'
import { filmAddress, isFilm } from '../world/films'
import { grants, mayStart, readingOf, runOf } from '../world/bank/runs'
import { readingSheet, sheetOf } from '../world/bank/sheet'
import { announceMarking } from '../world/bank/markingNotice'
import { levelOf } from '../world/rights'

type Asking = Pick<Context, 'world' | 'me'>

/** An attempt of the learner who asks. */
function logOf({ world, me }: Asking, id: unknown) {
  const log = paperLogs(world, me).byId(id)
  // Throwing ends the whole handler, so callers can use the log without a check of their own.
  if (!log) throw refuse('NO_PAPER_LOG', '没有找到这次测试')
  return log
}

/** The same, while it can still be answered. */
function openLogOf(call: Asking, id: unknown) {
  const log = logOf(call, id)
  // KEEP and STOPDO rely on this check: without it they would set workState back to Testing or
  // Suspend on a paper that has been handed in.
  if (log.workState === 'End') throw refuse('EXAM_END', '已经交卷，不能再作答')
  return log
}

interface Item {
  paperType: number
  dataId: number
}

/**
 * The subject isn't compared here, so an item counts as the same under two subjects; grantFor adds
 * that comparison itself.
 */
const isSame = (one: Item, other: Item) => one.paperType === other.paperType && one.dataId === other.dataId

/** The key that a learner got for an item in this exam. */
const grantFor = ({ world, me }: Asking, item: Item & { subjectPath: string }) =>
  grants(world, me).find((grant) => grant.subjectPath === item.subjectPath && isSame(grant, item))

/** Stores answers that waited on the phone, and tells which are safe now. */
const keepAll = ({ world, me }: Asking, json: string | undefined) =>
  (parsed<AnswerSubmission[]>(json) ?? []).filter((sent) => {
    // The filter stores as it goes. An answer whose attempt isn't found, or that keepAnswer turns
    // down, drops out of the result without stopping the ones after it.
    const log = paperLogs(world, me).byId(sent.paperLogId)
    return log && keepAnswer(log, sent, world.ms)
  })

export default handlers({
  [api.NewExam.DOAUTH]: (call) => {
    const { world, me, params } = call
    // The numbers are parsed first because isSame compares with ===, and the text "3" would never
    // equal 3.
    const item = { subjectPath: params.subjectPath, paperType: num(params.paperType), dataId: num(params.dataId) }
    // A learner who may not start gets an ordinary reply with auth N, not a refusal.
    if (!mayStart(world, me, item)) return { auth: 'N', key: '' }
    // A repeated request finds the stored grant and returns its key again, so a key handed out
    // earlier goes on matching in STARTEXAM.
    const grant = grantFor(call, item) ?? grants(world).add({ ...item, learnerId: me.id, key: randomUUID() })
    return { auth: 'Y', key: grant.key }
  },

  [api.NewExam.QUERYTEST]: ({ world, me, params: { src, srcId } }) => {
    const item = { paperType: num(src), dataId: num(srcId) }
    // Ended attempts are passed over, and of several open ones the last in the list counts.
    const open = logsOf(world, me).findLast((log) => isSame(log, item) && log.workState !== 'End')
    return { paperLogId: open?.id ?? '' }
  },

  [api.NewExam.STARTEXAM]: (call) => {
    const { world, me, params } = call
    const item = { subjectPath: params.subjectPath, paperType: num(params.paperType), dataId: num(params.dataId) }
    const grant = grantFor(call, item)
    // The key has to belong to this very subject and item; one that was given for another paper is
    // refused.
    if (!grant || grant.key !== params.key) return refuse('NO_AUTH', '您没有权限')

    const { paperName, groups, duration } = runOf(world, me, item, num(params.num))
    const older = paperLogs(world, me)
    // Open attempts at the same item are given up before the new log is added, so the new one
    // can't be among them and QUERYTEST has just one left to find.
    for (const log of older) if (isSame(log, item) && log.workState !== 'End') giveUp(call.world, log)
    const { testModel } = params
    const log = begin({ ...item, learnerId: me.id, testModel, paperName, groups, duration }, world.ms)
    return { paperLogId: paperLogs(world).add(log).id }
  },

  [api.NewExam.KEEP]: (call) => {
    const log = openLogOf(call, call.params.paperLogId)
    // This runs before the state changes, while workState still tells what the attempt was doing
    // until now.
    see(log, call.world.ms)
    log.workState = 'Testing'
  },

  [api.NewExam.STOPDO]: (call) => {
    const log = openLogOf(call, call.params.paperLogId)
    see(log, call.world.ms)
    log.workState = 'Suspend'
  },

  [api.NewExam.REWORK]: ({ world, me, params: { sectionId } }) => {
    // No answer is touched: starting a section again is only a dated record for this learner.
    resets(world).add({ learnerId: me.id, sectionId: num(sectionId), time: world.ms })
  },

  [api.NewExam.DATIKA]: (call) =>
    sheetOf(call.world, call.me, logOf(call, call.params.paperLogId), call.params.err === 'Y'),

  [api.NewExam.TEMPORARYSHEET]: ({ world, me, params }) => {
    const [paperType, dataId] = [num(params.paperType), num(params.dataId)]
    // A dataId that is no section takes the name of its paper type, and an unknown type leaves the
    // name empty.
    const name = sectionOf(dataId)?.name ?? typeNames[paperType] ?? ''
    const sheet = readingSheet(
      world,
      me,
      name,
      readingOf(world, me, paperType, dataId, params.subjectPath),
      params.subjectPath,
    )
    // No attempt is looked up here that could tell the position, so the current question comes
    // from the request.
    return { ...sheet, currStId: num(params.stId) }
  },

  [api.NewExam.EXAMANY]: ({ world, learner, params: { paperLogId, stId } }) => {
    const shiti = shitiOf(stId)
    if (!shiti) return refuse('NO_SHITI', '试题不存在')
    // Looked up directly and not through logOf, since a missing attempt must not keep the
    // explanation from being shown.
    const log = paperLogs(world, learner).byId(paperLogId)
    const mark = log && markOf(world, log, shiti)
    // Without a mark its fields go out empty. The score is filled in only for the state Passed,
    // where a score of 12 reads 12分.
    return {
      ...crowdOf(shiti),
      answer: shiti.answer,
      analysis: shiti.analysis,
      videoId: shiti.videoId,
      sectionNames: wayTo(shiti)
        .map(({ name }) => name)
        .join('，'),
      remarkState: mark?.remarkState ?? '',
      myScoreStr: mark?.remarkState === 'Passed' ? `${mark.score}分` : '',
      remark: mark?.remark ?? '',
      teacherTame: mark?.teacher ?? '',
      remarkTime: mark?.time ?? '',
      userShitiLogId: shiti.id,
      correctApplyRecordId: log?.id ?? 0,
    }
  },

  [api.NewExam.VERIFY_LUNWEN_REMARK]: (call) => {
    // The subject is taken from the attempt, not from the request, and only level L2 there gets a
    // Y.
    const isMarked = levelOf(call.world, call.me, logOf(call, call.params.paperLogId).subjectPath) === 'L2'
    return isMarked
      ? { type: 'Y', errMsg: '' }
      : { type: 'N', errMsg: '论文批改是学员专享服务。您可以正常作答，交卷后对照参考范文自评。' }
  },

  [api.NewExam.SUBMITASW]: (call) => {
    const { uesdTime, sequence, ...sent } = call.params
    // An ended attempt isn't refused at this point: keepAnswer decides, and its false becomes the
    // refusal below.
    const log = logOf(call, sent.paperLogId)
    const isKept = keepAnswer(log, { ...sent, uesdTime: num(uesdTime), sequence: num(sequence) }, call.world.ms)
    return isKept ? 'Y' : refuse('EXAM_END', '已经交卷，不能再作答')
  },

  [api.NewExam.BATCHSUBMIT]: (call) =>
    keepAll(call, call.params.json)
      .map(({ stId }) => stId)
      .join(','),

  [api.NewExam.SETMARK]: (call) => {
    const { paperLogId, stId, type } = call.params
    const log = logOf(call, paperLogId)
    // Taking the id out first keeps it from being listed twice when a mark is set again. A type
    // other than Y stops after the removal.
    log.marked = log.marked.filter((id) => id !== num(stId))
    if (type === 'Y') log.marked.push(num(stId))
    return done(type === 'Y' ? '标记成功' : '已取消标记')
  },

  [api.NewExam.CALTIME]: (call) => see(logOf(call, call.params.paperLogId), call.world.ms),

  [api.NewExam.EXAMTIME]: (call) => {
    const log = logOf(call, call.params.paperLogId)
    // An Exam counts down and the other models count up, though both go out as restTime. 61.8
    // seconds are sent as 61.
    const seconds = log.testModel === 'Exam' ? secondsLeft(log, call.world.ms) : secondsSpent(log, call.world.ms)
    return { restTime: Math.floor(seconds), workState: log.workState }
  },

  [api.NewExam.HAVATIMU]: (call) => {
    // Stored before the open questions are counted, or answers still waiting on the phone would be
    // reported as not worked.
    keepAll(call, call.params.json)
    const log = logOf(call, call.params.paperLogId)
    const open = shitisOf(log).filter(({ id }) => !isWorked(log.answers[id]))
    return { type: open.length ? 'Y' : 'N', notWorkedStIs: open.map(({ id }) => id).join(',') }
  },

  // A hand-in that arrives again finds the paper handed in, and that is what it wanted.
  [api.NewExam.SUBMITEXAM]: (call) => {
    const { paperLogId, auto, json } = call.params
    keepAll(call, json)
    const log = logOf(call, paperLogId)
    // U gives the attempt up, Y ends it as out of time, and other values end it as the learner's
    // own act. An attempt that has ended passes both branches unchanged.
    if (log.workState !== 'End' && auto === 'U') giveUp(call.world, log)
    else if (log.workState !== 'End') end(log, auto === 'Y' ? 'time' : 'learner', call.world.ms)
    announceMarking(call.world, log)
    return done('交卷成功')
  },

  [api.NewExam.VIDEO_LOAD_INFO]: ({ params: { videoId } }) => {
    // An id that is no film and a film without an address both leave playUrl falsy, so one refusal
    // covers them.
    const playUrl = isFilm(videoId) && filmAddress(videoId)
    return playUrl ? { playUrl } : refuse('NO_VIDEO', '视频不存在')
  },

  // Nobody has the tutor yet.
  [api.AI.AI_HAS_DOUBT]: () => false,
})
