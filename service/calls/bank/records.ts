/*
 * Keeps a learner's records by subject: the error book, the collection, past attempts, marked
 * answers and error reports. The small helpers at the top fetch the entries of a subject, and the
 * handlers filter, sort and page them into rows. Attempts are logs held by the world; a log
 * becomes a test record or a marking row, and MARKDETAILS opens its written questions one by one.
 * SUBMITASW_UPDATE changes such a log in place, so the order of its checks matters.
 */
import { api } from '@/config/api'
import type { ErrorReportRow, ErrorRow, ErrorSort, TestRecord } from '@/features/records/calls'
import { done, handlers, refuse, type Context } from '../../protocol/answers'
import { list, num, paged } from '../../protocol/params'
import { isRunningExam, secondsSpent, type PaperLog } from '../../world/bank/attempts/attempt'
import { deleteAttempts } from '../../world/bank/attempts/deleting'
import {
  answerIdOf,
  markedQuestionOf,
  markingRowOf,
  paperKindOf,
  writtenIn,
} from '../../world/bank/attempts/markedAnswers'
import { markOf } from '../../world/bank/attempts/marking'
import { announceMarking } from '../../world/bank/attempts/markingNotice'
import { noteLook } from '../../world/bank/attempts/newMarks'
import { logsIn, logsOf } from '../../world/bank/attempts/ownLogs'
import { checkStateOf, resultOf } from '../../world/bank/attempts/report'
import { finishedLogOf } from '../../world/bank/attempts/sitting'
import { clearCollection, collectedBy } from '../../world/bank/collections'
import { errorsOf, setThreshold, takeOut, thresholdOf, type ErrorEntry } from '../../world/bank/errorBook'
import { doneBy } from '../../world/bank/figures'
import { wayTo } from '../../world/bank/papers/bank'
import { tagOf, typeNames } from '../../world/bank/papers/papers'
import { isUnder, pointsOver } from '../../world/bank/papers/points'
import { hasCome, turnAfter } from '../../world/staff'
import { newestFirst, timeText } from '../../world/time'
import type { World } from '../../world/world'
import { dealContents, errorReports } from '../../world/writings/errorReports'

/**
 * Just the parts of a call the helpers need, so a handler can pass its whole call on.
 */
type Asking = Pick<Context, 'world' | 'me'>
type InSubject = Asking & { params: { subjectPath: string } }

const errorsIn = ({ world, me, params }: InSubject) => errorsOf(world, me, params.subjectPath)
const collectedIn = ({ world, me, params }: InSubject) => collectedBy(world, me, params.subjectPath)

/**
 * Ranks are sorted ascending, so the descending orders negate their value. Under ErrorNumDesc, 5
 * and 2 errors rank as -5 and -2, which puts the 5 first.
 */
const orders: Record<ErrorSort, (entry: ErrorEntry) => number> = {
  ErrorTimeDesc: ({ time }) => -time,
  ErrorTimeAsc: ({ time }) => time,
  ErrorNumDesc: ({ errorNum }) => -errorNum,
  ErrorNumAsc: ({ errorNum }) => errorNum,
}

const toErrorRow = ({ shiti, log, time, num, errorNum }: ErrorEntry): ErrorRow => ({
  id: shiti.id,
  stId: shiti.id,
  shitiType: tagOf(shiti),
  tigan: shiti.tigan,
  num,
  errorNum,
  srcName: log.paperName,
  createTime: timeText(new Date(time)),
})

/**
 * An attempt that hasn't ended gets no endTime at all, because spreading false adds no field, and
 * its errRedo is 'N'. A running exam reports checkState 'N' whatever its result says. Time spent
 * is measured against the world's clock and rounded down to whole seconds. Months count from 0, so
 * 1 is added: a start in February 2024 gives '2024年2月'.
 */
function toTestRecord(world: World, log: PaperLog): TestRecord {
  const result = resultOf(world, log)
  // What goes out as rightNum is the result's rightShare.
  const { totalNum, rightShare: rightNum, errorNum } = result
  const start = new Date(log.startedAt)
  const isEnded = log.workState === 'End'
  const paperTypeName = typeNames[log.paperType] ?? ''
  return {
    id: log.id,
    dataId: log.dataId,
    paperType: log.paperType,
    paperTypeName,
    subjectPath: log.subjectPath,
    // What draws on all points is named by its type, which stands there already.
    name: log.paperName === paperTypeName ? '全部知识点' : log.paperName,
    workState: log.workState,
    uesdTime: Math.floor(secondsSpent(log, world.ms)),
    totalNum,
    rightNum,
    checkState: isRunningExam(log) ? 'N' : checkStateOf(result),
    createTime: timeText(start),
    ...(isEnded && { endTime: timeText(new Date(log.endedAt)) }),
    errRedo: isEnded && errorNum ? 'Y' : 'N',
    testTime: `${start.getFullYear()}年${start.getMonth() + 1}月`,
  }
}

function errorReportsOf({ world, me, params }: Asking & { params: object }) {
  const rows = newestFirst(errorReports(world, me)).map((report): ErrorReportRow => {
    const { id, dataId, content, imgUrl, time: createTime, dealTime, dealResult } = report
    const row = { id, dataId, content, imgUrl, createTime }
    // The outcome is held back until its time has come. Before that the row says 'Checking' and
    // carries no deal fields, although the report may already hold them.
    if (!hasCome(world, dealTime)) return { ...row, checkState: 'Checking' }
    return { ...row, checkState: 'Passed', dealTime, dealResult, dealContent: dealContents[dealResult] }
  })
  return paged(rows, params)
}

export default handlers({
  [api.NewExam.ERRSET]: ({ world, me }) => thresholdOf(world, me),

  [api.NewExam.ERRSAVE]: ({ world, me, params }) => {
    setThreshold(world, me, num(params.num))
    return done('设置成功')
  },

  [api.NewExam.ERRSELECT]: (call) => pointsOver(errorsIn(call).map(({ shiti }) => shiti)),

  [api.NewExam.ERRLIST]: (call) => {
    const { sectionPath, sortType } = call.params
    // The cast checks nothing at run time, so a missing or unknown sortType falls back to the
    // latest error first.
    const rank = orders[sortType as ErrorSort] ?? orders.ErrorTimeDesc
    const found = errorsIn(call).filter(({ shiti }) => isUnder(shiti, sectionPath))
    // The sort works in place, which is fine because filter has just made a new array.
    return paged(found.sort((one, other) => rank(one) - rank(other)).map(toErrorRow), call.params)
  },

  // A question that has left the book meanwhile is where the learner wants it.
  [api.NewExam.DELETEONEERR]: (call) => {
    // An id that isn't in the book gives an empty list, which is passed on like any other.
    const entries = errorsIn(call).filter(({ shiti }) => shiti.id === num(call.params.id))
    takeOut(call.world, call.me, entries)
  },

  [api.NewExam.ERRBOOK_REMOVE]: (call) => takeOut(call.world, call.me, errorsIn(call)),

  [api.NewExam.ZSDTIAOJIAN]: (call) => pointsOver(collectedIn(call).map(({ shiti }) => shiti)),

  [api.NewExam.COLLLISTS]: (call) => {
    // The answers are fetched once and then counted for each collected question.
    const answers = doneBy(call.world, call.me)
    // Answers are matched to a question by object identity, so both lists must hold the same
    // question objects; copies would bring every count to 0. The source name is the last step on
    // the way to the question, or empty if there is none.
    const rows = collectedIn(call)
      .filter(({ shiti }) => isUnder(shiti, call.params.sectionPath))
      .map(({ shiti, time }) => ({
        stId: shiti.id,
        tigan: shiti.tigan,
        zuotiNum: answers.filter((answer) => answer.shiti === shiti).length,
        srcName: wayTo(shiti).at(-1)?.name ?? '',
        createTime: time,
      }))
    // Turns the collection's order round before the page is cut. map made a new array, so the
    // collection itself keeps its order.
    return paged(rows.reverse(), call.params)
  },

  [api.NewExam.CLERASC]: ({ world, me, params }) => clearCollection(world, me, params.subjectPath),

  [api.NewExam.TESTRECORD]: (call) => {
    const [paperType, dataId] = [num(call.params.paperType), num(call.params.dataId)]
    // A course of any exam may lead to the attempts at one of its papers.
    const own = dataId ? logsOf(call.world, call.me) : logsIn(call.world, call.me, call.params.subjectPath)
    // A paperType or dataId of 0 doesn't filter. With dataId 7 and no type, all attempts at 7 stay
    // in, the latest start first.
    const found = own
      .filter((log) => (!paperType || log.paperType === paperType) && (!dataId || log.dataId === dataId))
      .sort((one, other) => other.startedAt - one.startedAt)
    const { datas, ...pages } = paged(found, call.params)
    return { ...pages, datas: datas.map((log) => toTestRecord(call.world, log)) }
  },

  [api.NewExam.DELETETEST]: ({ world, me, params }) => deleteAttempts(world, me, list(params.ids)),

  [api.NewExam.RWVIEWLIST]: (call) => {
    const { world, params } = call
    // The look is noted for the whole subject, even if the filter below leaves no row to show.
    noteLook(world, call.me, params.subjectPath)
    // The kind is tested on the log, before it becomes a marking row. Rows with a totalNum of 0 go
    // before paging, so that pages stay full.
    const rows = logsIn(world, call.me, params.subjectPath)
      .filter((log) => !params.paperShitiType || paperKindOf(world, log) === params.paperShitiType)
      .sort((one, other) => other.endedAt - one.endedAt)
      .map((log) => markingRowOf(world, log))
      .filter(({ totalNum }) => totalNum)
    return paged(rows, params)
  },

  [api.NewExam.MARKDETAILS]: (call) => {
    const { world } = call
    const log = finishedLogOf(call, call.params.paperLogId)
    const shitiDTOList = writtenIn(log).map((shiti) => markedQuestionOf(world, log, shiti))
    // paperId and the questions are written after the spread, so they win over fields of the same
    // name in the marking row.
    return { ...markingRowOf(world, log), paperId: log.dataId, shitiDTOList }
  },

  [api.NewExam.SUBMITASW_UPDATE]: ({ world, me, params: { id, myAnswer, introduction, imgUrl } }) => {
    // The sent id belongs to an answer, not to a question or a log, so it is worked out again for
    // each answer until one matches. The search covers what doneBy returns for me, and other ids
    // end as not found.
    const found = doneBy(world, me).find(({ log, shiti }) => answerIdOf(log, shiti) === num(id))
    if (!found) return refuse('NOT_FOUND', '没有找到这份答案')
    const { log, shiti } = found
    const kept = log.answers[shiti.id]!
    // 'Corrected' means still waiting to be marked, the one state in which an answer may change.
    // This must be tested before anything is written.
    if (markOf(world, log, shiti).remarkState !== 'Corrected') return refuse('MARKING', '老师已开始批阅，不能再修改')
    // Text or a picture is enough, but an introduction alone is not.
    if (!myAnswer && !imgUrl) return refuse('NO_CONTENT', '提交答案不能为空')
    // kept is the object inside the log, so this alters the stored answer. Fields that weren't
    // sent overwrite too: a picture without text replaces the earlier text with undefined. The
    // turn is taken anew from the present time, and it has to be set before the marking is
    // announced.
    Object.assign(kept, { answer: myAnswer, introduction, imgUrl, turn: turnAfter(world.ms) })
    announceMarking(world, log)
    return done('提交成功')
  },

  [api.NewUser.ERRFIX_LIST]: errorReportsOf,
  [api.User.ERRFIX_LIST]: errorReportsOf,
})
