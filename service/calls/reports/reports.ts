/*
 * Answers the calls about test reports, contest results, the exam's knowledge areas, evaluations
 * and their questionnaires. Reports read finished attempts only, while evaluations also look at
 * open ones, to show their state or resume them. An evaluation runs from list to detail to start:
 * the detail gives the questionnaire and the latest attempt, and the start resumes an open attempt
 * or adds a new one. The contest calls then find that attempt by its id and actId once it has
 * ended.
 */
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import type { WenjuanItem } from '@/features/reports/calls'
import { handlers, refuse, type Context } from '../../protocol/answers'
import { listOf, num } from '../../protocol/params'
import { begin, latestAmong, see } from '../../world/bank/attempts/attempt'
import { allLogsOf, logsOf } from '../../world/bank/attempts/ownLogs'
import { paperLogs } from '../../world/bank/attempts/paperLogs'
import { fieldOf } from '../../world/bank/attempts/ranking'
import { reportOf, resultOf } from '../../world/bank/attempts/report'
import { evaluationsOf, filledIn, questionnaireFor, TARGET_SHARE } from '../../world/bank/evaluations'
import { lessonsOf, materialsOf, toModelSection } from '../../world/bank/examModel'
import { treeOf } from '../../world/bank/figures'
import { banks, sectionOf } from '../../world/bank/papers/bank'
import { paperOf } from '../../world/bank/papers/papers'
import { recordAt } from '../../world/exams/examRecords'
import type { Learner } from '../../world/people/people'
import type { World } from '../../world/world'

/**
 * The sample that listOf gets along with the submitted content. The handler takes what comes back
 * as a list of such items, or as nothing when the content won't do.
 */
const questionnaireItem: WenjuanItem = {
  title: '',
  isMustTodo: 'N',
  selectionType: 'single',
  selection: [{ text: '' }],
}

/**
 * The learner's earlier answers to this questionnaire. Saving looks here first, which keeps them
 * to one entry per questionnaire.
 */
const filledInBy = (world: World, me: Learner, id: number) =>
  filledIn(world, me).find(({ questionnaireId }) => questionnaireId === id)

/** There is nothing to report of an attempt before it is handed in. */
const finishedBy = (world: World, me: Learner) => logsOf(world, me).filter(({ workState }) => workState === 'End')

/**
 * Shared by both contest reports. The attempt must be the learner's own, be finished, and match
 * both ids; otherwise the refusal is thrown, so callers get a log for certain.
 */
function finishedAt({ world, me, params }: Context<typeof api.NewMock.ACTREPORT>) {
  const log = finishedBy(world, me).find(
    ({ id, actId }) => id === num(params.paperLogId) && actId === num(params.actId),
  )
  if (!log) throw refuse('NO_PAPER_LOG', '没有找到这场考试的成绩')
  return log
}

function evaluationOf(world: World, actId: unknown) {
  const evaluation = paperOf(world, actId)
  // The optional chaining lets an unknown id fail the same test as a paper of another type, so
  // both end in one refusal.
  if (evaluation?.paperType !== paperTypes.evaluation) throw refuse('NO_ACT', '没有找到这次测评')
  return evaluation
}

/**
 * Open and finished attempts alike. The learner may be null, since the evaluation list passes on a
 * learner who may be missing.
 */
const attemptsAt = (world: World, learner: Learner | null, actId: number) =>
  logsOf(world, learner).filter((log) => log.actId === actId)

const latestAt = (world: World, learner: Learner | null, actId: number) =>
  latestAmong(attemptsAt(world, learner, actId))

export default handlers({
  [api.NewExam.PAPERLOGREPORT]: ({ world, me, params }) => {
    const log = finishedBy(world, me).find(({ id }) => id === num(params.id))
    return log ? reportOf(world, log) : refuse('NO_PAPER_LOG', '没有找到这次测试的报告')
  },

  [api.NewMock.ACTREPORT]: (call) => {
    const { maxScore, avgScore, rangeScoreList } = fieldOf(call.world, finishedAt(call))
    // The fields are picked by name, so the place that fieldOf also gives isn't sent with this
    // answer.
    return { maxScore, avgScore, rangeScoreList }
  },

  [api.NewExam.EXAM_MODEL_LIST]: ({ world, learner, params }) =>
    treeOf(world, learner, params.subjectPath).sectionTreeResponseList.map(toModelSection),

  // Exams of a family share their areas. The call doesn't name the chosen one, but this header begins with it.
  [api.NewExam.EXAM_MODEL_DETAIL]: ({ world, learner, params, headers }) => {
    // Several banks can hold the same area, so the area id alone may not settle which exam is
    // meant.
    const holding = banks.filter(({ areas }) => areas.some(({ id }) => id === num(params.sectionId)))
    // A bank with path 12 is chosen when the header begins with s12. Without the header or a match
    // the first holding bank is used; with no bank at all the list of areas stays empty and the
    // call ends in NO_SECTION.
    const bank = holding.find(({ path }) => headers['market']?.startsWith(`s${path}`)) ?? holding[0]
    // The area is taken from the learner's tree and not from the bank, because the worked count
    // and the right rate are the learner's own.
    const areas = bank ? treeOf(world, learner, bank.path).sectionTreeResponseList : []
    const area = areas.find(({ id }) => id === num(params.sectionId))
    if (!area) return refuse('NO_SECTION', '知识点不存在')
    const { name, stTotal, workedCnt, rightRate, children } = toModelSection(area)
    return { name, stTotal, workedCnt, rightRate, sectionList: children }
  },

  [api.NewExam.SECTION_VIDEO_COURSE]: ({ world, learner, params }) => {
    const [exam, area] = [recordAt(params.subjectPath), sectionOf(params.sectionId)]
    // Both the exam and the area must be known; if either is missing the list is empty and nothing
    // is refused.
    return exam && area ? lessonsOf(world, learner, exam, area) : []
  },

  [api.NewExam.SECTION_MATERIAL]: ({ params }) => {
    const [exam, area] = [recordAt(params.subjectPath), sectionOf(params.sectionId)]
    return exam && area ? materialsOf(exam, area) : []
  },

  [api.NewExam.EXAMTESTLIST]: ({ world, learner, params: { subjectPath } }) => {
    // The state is that of the latest attempt, and an empty text when there has been none.
    const examTestResponseList = evaluationsOf(world, subjectPath).map(({ id, paperName }) => ({
      id,
      title: paperName,
      subjectPath,
      workState: latestAt(world, learner, id)?.workState ?? ('' as const),
    }))
    // Without evaluations the group is left out too, so no heading appears over an empty list.
    return examTestResponseList.length ? [{ subjectName: '综合知识', examTestResponseList }] : []
  },

  [api.NewExam.EXAMTESTDETAIL]: ({ world, me, params: { id, subjectPath } }) => {
    // The id in the answer comes from the paper found, not from the call, and also serves to look
    // up the attempts.
    const { id: paperId } = evaluationOf(world, id)
    const { id: wenjuanId, content } = questionnaireFor(subjectPath)
    return {
      paperId,
      subjectPath,
      paperLogId: latestAt(world, me, paperId)?.id ?? '',
      wenjuanId,
      userWenjuanLogId: filledInBy(world, me, wenjuanId)?.id ?? '',
      content,
    }
  },

  [api.NewExam.WENJUANSAVE]: ({ world, me, params }) => {
    // The content is checked before anything is stored, so bad input leaves earlier answers as
    // they were.
    const content = listOf(params.content, questionnaireItem)
    if (!content) return refuse('BAD_CONTENT', '问卷内容有误')
    const questionnaireId = num(params.wenjuanId)
    const own = filledInBy(world, me, questionnaireId)
    // A second submission replaces the content of the first in place; only the first one adds an
    // entry.
    if (own) own.content = content
    else filledIn(world).add({ learnerId: me.id, questionnaireId, content })
  },

  // The answering page follows at once, so an attempt that was put aside runs again from here on.
  [api.NewExam.EXAMTESTACTSTARTEXAM]: ({ world, me, params: { actId, subjectPath } }) => {
    const { id, paperType, paperName, groups, duration } = evaluationOf(world, actId)
    // Any attempt not yet ended is resumed, so starting twice gives the same id twice and no
    // second log.
    const open = attemptsAt(world, me, id).find(({ workState }) => workState !== 'End')
    if (open) {
      // see runs while the attempt still has its former workState; after the next line it would
      // find 'Testing' instead.
      see(open, world.ms)
      open.workState = 'Testing'
      return open.id
    }
    // The attempt takes its name, groups and duration from the paper at the start.
    const item = { learnerId: me.id, subjectPath, paperType, dataId: id, paperName, groups, duration }
    // Ranked only if no attempt at this paper has ended before: the first run gives true, a repeat
    // after it false. This is worked out over allLogsOf, not over the logsOf list used for
    // resuming.
    const isRanked = !allLogsOf(world, me).some(({ actId, workState }) => actId === id && workState === 'End')
    return paperLogs(world).add(begin({ ...item, testModel: 'Exam', actId: id, isRanked }, world.ms)).id
  },

  [api.NewMock.SHANGANACTREPORT]: (call) => {
    const log = finishedAt(call)
    const { maxScore, avgScore, place, rangeScoreList } = fieldOf(call.world, log)
    // The target is a share of the paper's full score, rounded to a whole number: a paper of 150
    // with a share of 0.6 would give 90. The ranges shrink to their head counts, in the same
    // order, so ranges with 3 and 5 learners become [3, 5].
    return {
      targetLine: Math.round(resultOf(call.world, log).paperScore * TARGET_SHARE),
      maxScore,
      avgScore,
      myRank: place,
      rangeList: rangeScoreList.map(({ userNum }) => userNum),
    }
  },
})
