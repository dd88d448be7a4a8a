/*
 * Serves the older screens for errors, collected questions, attempts and marks, narrowed to a
 * class where the request names one. Reading handlers fetch entries or logs from the world, then
 * either count them over knowledge points or turn them into rows. Writing handlers hand the change
 * to the error book, the collection or the attempts, so this code keeps no state of its own. The
 * marks come in two steps: the review list gives testLogId, and the review detail takes it back to
 * show the written answers.
 */
import { api } from '@/config/api'
import type { RemarkState } from '@/features/answering/calls'
import type { ReviewedQuestion, TestLogRow } from '@/features/records/olderCalls'
import { answer, handlers } from '../../protocol/answers'
import { list, num, paged } from '../../protocol/params'
import { shitisOf, type PaperLog } from '../../world/bank/attempts/attempt'
import { deleteAttempts } from '../../world/bank/attempts/deleting'
import { markedQuestionOf, markingRowOf } from '../../world/bank/attempts/markedAnswers'
import { logsIn } from '../../world/bank/attempts/ownLogs'
import { hasScore, resultOf } from '../../world/bank/attempts/report'
import { isWritten, type Shiti } from '../../world/bank/attempts/shiti'
import { finishedLogOf } from '../../world/bank/attempts/sitting'
import { clearCollection, collectedBy } from '../../world/bank/collections'
import { errorsOf, setThreshold, takeOut, thresholdOf } from '../../world/bank/errorBook'
import { countedPointsOver } from '../../world/bank/older/rows'
import { wordOf } from '../../world/bank/older/types'
import { typeNames } from '../../world/bank/papers/papers'
import { timeText } from '../../world/time'
import type { World } from '../../world/world'

/**
 * Score and end time are filled in for an ended attempt and are empty text before that. A score
 * also needs hasScore to agree, so an ended attempt can still show none. A testModel other than
 * 'Exam' is reported as 'Exercise'.
 */
function toTestLog(world: World, log: PaperLog): TestLogRow {
  const result = resultOf(world, log)
  const isEnded = log.workState === 'End'
  return {
    id: log.id,
    dataId: log.dataId,
    paperType: wordOf(log.paperType),
    name: log.paperName,
    testTypeName: typeNames[log.paperType] ?? '',
    testModel: log.testModel === 'Exam' ? 'Exam' : 'Exercise',
    paperScore: result.paperScore,
    myScore: isEnded && hasScore(result) ? result.myScore : '',
    workState: log.workState,
    endTime2S: isEnded ? timeText(new Date(log.endedAt)).slice(0, 16) : '',
  }
}

/**
 * The Record type makes the compiler demand a label for each state. Mind that 'Corrected' is the
 * state of an answer still waiting to be marked, as its label says.
 */
const stateNames: Record<RemarkState, string> = {
  Corrected: '待批阅',
  Process: '批阅中',
  Passed: '已批阅',
  Non: '未申请批阅',
}

/**
 * Nearly everything comes from the marked question, but the pictures of the introduction are read
 * from the log's own answers by question id. That lookup is optional because a question may have
 * no answer kept.
 */
function toReviewed(world: World, log: PaperLog, shiti: Shiti): ReviewedQuestion {
  const marked = markedQuestionOf(world, log, shiti)
  const { remarkState, tigan, question, introduction, myScore, remark, remarkTime } = marked
  return {
    stType: marked.shitiTagName,
    remarkState,
    remarkStateName: stateNames[remarkState],
    tigan,
    question,
    introduction,
    introductionImgArr: list(log.answers[shiti.id]?.introductionImg),
    subjectiveAnswer: marked.myAnswer,
    subjectiveAnswerImgArr: list(marked.imgUrl),
    myScore,
    remark,
    teacherAttachs: [],
    remarkTime,
  }
}

/** The older view of a learner's errors, collection, attempts and marks, by class. */
export default handlers({
  [api.Exam.TIKU_ERRO_COLLECTION_NUM]: ({ world, me, params: { classifyId } }) => ({
    errBookCount: errorsOf(world, me, classifyId).length,
    shouCangCount: collectedBy(world, me, classifyId).length,
  }),

  // The counting needs the bare questions, so the error entries are stripped down to them first.
  [api.Exam.ERRORBOOK_LIST]: ({ world, me, params: { classifyId } }) =>
    countedPointsOver(
      errorsOf(world, me, classifyId).map(({ shiti }) => shiti),
      classifyId,
    ),

  [api.Exam.ERRBOOK_REMOVE]: ({ world, me, params }) => takeOut(world, me, errorsOf(world, me, params.classifyId)),

  [api.Exam.STUSETTING_ERRCNT]: ({ world, me }) => ({ data: thresholdOf(world, me) }),

  [api.Exam.STUSETTING_SETERRCNT]: ({ world, me, params }) => {
    setThreshold(world, me, num(params.errCnt))
    // The threshold is read back after setting, so the answer shows the value in force rather than
    // the one that was sent.
    return { data: thresholdOf(world, me) }
  },

  [api.Exam.SHITICOLLECT_DATALIST]: ({ world, me, params: { classifyId } }) => {
    const shitis = collectedBy(world, me, classifyId).map(({ shiti }) => shiti)
    // The total is the length of the flat list, taken before the questions are spread over the
    // points of the tree.
    return answer({ model: countedPointsOver(shitis, classifyId), extraDataMap: { sectionTotalNum: shitis.length } })
  },

  [api.Exam.SHITICOLLECT_REMOVE]: ({ world, me, params }) => clearCollection(world, me, params.classifyId),

  [api.Exam.TESTLOG_LIST]: ({ world, me, params }) => {
    // Without a testType all attempts stay in. The latest start comes first, and this order must
    // stand before the page is cut.
    const found = logsIn(world, me, params.classifyId)
      .filter(({ paperType }) => !params.testType || paperType === num(params.testType))
      .sort((one, other) => other.startedAt - one.startedAt)
    const { datas, ...pages } = paged(found, params)
    return { ...pages, datas: datas.map((log) => toTestLog(world, log)) }
  },

  [api.Exam.TESTLOG_DELETE]: ({ world, me, params }) => deleteAttempts(world, me, list(params.pks)),

  [api.Exam.TESTlOG_REVIEW_LIST]: ({ world, me, params }) => {
    // Sorting uses the raw endedAt, so it has to come before the logs become marking rows. Rows
    // whose totalNum is 0 are dropped before paging, otherwise they would take up places on a
    // page. The last step renames fields to the older names and leaves the others as they are.
    const rows = logsIn(world, me, params.classifyId)
      .sort((one, other) => other.endedAt - one.endedAt)
      .map((log) => markingRowOf(world, log))
      .filter(({ totalNum }) => totalNum)
      .map(({ paperLogId, paperTypeName, endTime, ...row }) => ({
        ...row,
        testLogId: paperLogId,
        testTypeName: paperTypeName,
        testCreateTime: endTime,
      }))
    return paged(rows, params)
  },

  // Gives one data list per group of the paper. shitisOf works on all groups of what it gets, so
  // it is handed a copy of the log with a single group, while toReviewed still receives the whole
  // log. Groups without written questions vanish: 0, 2 and 1 written questions give two lists, of
  // 2 and 1.
  [api.Exam.TESTLOG_REVIEW_DETAIL]: (call) => {
    const log = finishedLogOf(call, call.params.testLogId)
    return log.groups
      .map((group) => shitisOf({ ...log, groups: [group] }).filter(isWritten))
      .filter((written) => written.length)
      .map((written) => ({ data: written.map((shiti) => toReviewed(call.world, log, shiti)) }))
  },
})
