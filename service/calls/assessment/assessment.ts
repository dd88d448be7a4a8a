/*
 * Serves the learner's own estimate of an exam score and the choice of a school. ESTIMATE_START
 * finds or creates the estimate for a paper and gives each question a log id, ESTIMATE_SUBMIT
 * turns such an id back into estimate and question to store a score, and ESTIMATE_COMPLETE closes
 * the estimate until ESTIMATE_RETRY removes it. Submitting before the start or after completion is
 * refused. The school calls work on one saved choice per learner, whose zxNum limits how often it
 * may change.
 */
import { apiExtra } from '@/config/api'
import type { EstimatePaper, SchoolChoice } from '@/features/assessment/calls'
import { cover, examIcon } from '../../pictures/pictures'
import { answer, handlers, refuse, type Context } from '../../protocol/answers'
import { list, num, paged } from '../../protocol/params'
import {
  estimatePaperOf,
  estimateReminders,
  estimates,
  FULL_MARKS,
  isOpen,
  nextOpening,
  questionsOf,
  scoreOf,
  type Estimate,
  type Paper,
} from '../../world/assessment/estimates'
import {
  analysisOf,
  choices,
  learnWays,
  majorOf,
  majors,
  schoolOf,
  schoolsFor,
  type Choice,
} from '../../world/assessment/schools'
import { underExam } from '../../world/exams/examRecords'
import { leadingExam } from '../../world/exams/families'
import { areasBelow } from '../../world/people/areas'
import { sendMessage } from '../../world/people/messages'
import type { World } from '../../world/world'

type Asking = Pick<Context, 'world' | 'learner'>

/**
 * Truthiness decides, so paperRow can pass the estimate itself to ask whether there is one.
 */
const yesNo = (fact: unknown) => (fact ? 'Y' : 'N')

/**
 * Ids without a paper are dropped silently, because flatMap unfolds the empty list to nothing.
 */
const papersOf = (ids: string) => list(ids).flatMap((id) => estimatePaperOf(id) ?? [])

function openPaper(world: World, id: string) {
  const paper = estimatePaperOf(id)
  // An unknown paper gets the same refusal as one that hasn't opened yet.
  if (!paper || !isOpen(world, paper)) throw refuse('NOT_OPEN', '估分还未开始')
  return paper
}

const estimateOf = ({ world, learner }: Asking, paper: Paper) =>
  estimates(world, learner).find(({ paperId }) => paperId === paper.id)

/**
 * Hands back the stored object and no copy, so callers change the estimate through it. Refusing a
 * finished one keeps its scores fixed until a retry.
 */
function unfinished(estimate: Estimate | undefined) {
  if (!estimate) throw refuse('NOT_FOUND', '估分记录不存在')
  if (estimate.isFinished) throw refuse('FINISHED', '已估分')
  return estimate
}

const isReminded = ({ world, learner }: Asking, paper: Paper, type: string) =>
  estimateReminders(world, learner).some(({ paperId, remindType }) => paperId === paper.id && remindType === type)

const paperRow = (call: Asking, paper: Paper): EstimatePaper => ({
  actConfId: paper.id,
  actTitle: paper.title,
  actSmalImg: cover({ title: paper.title }),
  hasRes: yesNo(isOpen(call.world, paper)),
  hasEstimate: yesNo(estimateOf(call, paper)),
  estimateFinished: yesNo(estimateOf(call, paper)?.isFinished),
  subscribe: yesNo(isReminded(call, paper, 'Estimate_Appoint')),
})

/**
 * The lookups assume that the saved way, school and major exist, and would throw otherwise.
 * ESTIMATE_ZEXIAO_SAVE stores only combinations that schoolsFor offers.
 */
const choiceRow = ({ schoolId, classifyId, learnWay, areaCode }: Choice): SchoolChoice => ({
  schoolId,
  classifyId,
  learnWay,
  learnWayName: learnWays.find(({ value }) => value === learnWay)!.text,
  areaCode,
  otherData: { schoolName: schoolOf(schoolId)!.schoolName, classifyName: majorOf(classifyId)!.name },
})

/** A log's id is that of its estimate, followed by two digits for the position of its question. */
const LOGS = 100

export default handlers({
  [apiExtra.User.ESTIMATE_CONFLIST]: (call) => ({
    5: papersOf(call.params.actConfId).map((paper) => paperRow(call, paper)),
  }),

  [apiExtra.User.ESTIMATE_ACTREMIND]: (call) => {
    const { world, me, params } = call
    const { remindType } = params
    // Papers that already have a reminder of this type are left out, so a repeated call adds no
    // second record.
    const papers = papersOf(params.actConfId).filter((paper) => !isReminded(call, paper, remindType))
    for (const paper of papers) estimateReminders(world).add({ learnerId: me.id, paperId: paper.id, remindType })
    // For an empty list every is true, so a repeated request also ends here and sends no second
    // message.
    if (remindType !== 'Estimate_Appoint' || papers.every((paper) => isOpen(world, paper))) return
    // One message covers all the papers and is dated at the next opening, not at the time of the
    // request.
    sendMessage(world, me.id, {
      kind: 'Activity',
      title: '联考估分已开放',
      content: `现在可以在应用第一页的“联考估分”中对照答案，估算本次联考的分数${underExam(leadingExam('joint').path)}。`,
      time: nextOpening(world),
    })
  },

  [apiExtra.User.ESTIMATE_START]: (call) => {
    const { world, me, params } = call
    const paper = openPaper(world, params.actConfId)
    // Starting again returns the existing estimate with its scores, so a learner can go on where
    // they stopped.
    const { id, scores } =
      estimateOf(call, paper) ??
      estimates(world).add({ learnerId: me.id, paperId: paper.id, isFinished: false, scores: {} })
    // In estimate 37 the question at position 4 gets the id 3704. Positions must stay below 100,
    // since position 100 would give 3800, the first id of estimate 38. A question without a saved
    // score goes out with 0 and Non.
    const actEstimateLogs = questionsOf(paper).map((question, at) => ({
      id: id * LOGS + at,
      ...question,
      ...(scores[question.stId] ?? { myScore: 0, dataState: 'Non' as const }),
    }))
    return { id, actEstimateLogs }
  },

  [apiExtra.User.ESTIMATE_SUBMIT]: ({ world, me, params }) => {
    const logId = num(params.estimateLogId)
    // Reverses the numbering of ESTIMATE_START: 3704 divided by 100 and rounded down is estimate
    // 37, and the remainder 4 is the position.
    const estimate = unfinished(estimates(world, me).byId(Math.floor(logId / LOGS)))
    const question = questionsOf(estimatePaperOf(estimate.paperId)!)[logId % LOGS]
    const myScore = num(params.score)
    // A position past the last question finds nothing and is refused just like a score above the
    // question's maximum. The full score itself passes.
    if (!question || myScore > question.stScore) return refuse('PARAM_ERROR', '分数不正确')
    // Scores are keyed by question, so a second submission replaces the first. States other than
    // Right are stored as Error.
    estimate.scores[question.stId] = { myScore, dataState: params.estimateState === 'Right' ? 'Right' : 'Error' }
  },

  // This tells whether the paper itself is complete, not how far the learner has come.
  [apiExtra.User.ESTIMATE_PAPER_COMPLETE]: ({ world, params }) =>
    yesNo(!openPaper(world, params.actConfId).isIncomplete),

  [apiExtra.User.ESTIMATE_COMPLETE]: ({ world, me, params }) => {
    unfinished(estimates(world, me).byId(params.estimateId)).isFinished = true
  },

  [apiExtra.User.ESTIMATE_DETAIL]: (call) => {
    const paper = openPaper(call.world, call.params.actConfId)
    const estimate = estimateOf(call, paper)
    return {
      actName: paper.name,
      totalScore: scoreOf(estimate, questionsOf(paper)),
      ravelinTotalScore: FULL_MARKS,
      datiSocreList: paper.parts.map(({ name, questions }) => ({ tigan: name, score: scoreOf(estimate, questions) })),
    }
  },

  [apiExtra.User.ESTIMATE_RETRY]: ({ world, me, params }) => {
    // The ids come as text while paperId is a number, and includes compares strictly.
    const paperIds = list(params.actConfId).map(Number)
    // The table is opened without a learner here, so the condition has to compare learnerId, or
    // other learners' estimates of these papers would go as well.
    estimates(world).remove(({ learnerId, paperId }) => learnerId === me.id && paperIds.includes(paperId))
  },

  [apiExtra.User.SELECTORS]: () => ({
    projectList: majors.map(({ name, classifyId }) => ({ text: name, value: classifyId, classifyId })),
    learnWayList: learnWays,
  }),

  [apiExtra.User.AREA_SELECT]: ({ params }) => areasBelow(params.parentCode),

  [apiExtra.User.SELECT_SCHOOL]: ({ params }) => {
    // zxCode takes the place that classifyId has in ESTIMATE_ZEXIAO_SAVE.
    const schools = schoolsFor(params.zxCode, params.learnWay)
    return paged(
      schools.map(({ id, schoolName }) => ({ id, schoolName, selectImg: examIcon(schoolName) })),
      params,
    )
  },

  [apiExtra.User.ESTIMATE_ZEXIAO_LOAD]: ({ world, learner, params }) => {
    const [choice] = choices(world, learner)
    if (!choice) return null
    // The analysis and zxNum are added only on request; otherwise the plain row is the whole
    // reply.
    if (params.detail !== 'Y') return choiceRow(choice)
    const scInfo = analysisOf(world, choice, num(params.zhScore), num(params.foreignScore))
    return answer({ model: choiceRow(choice), extraDataMap: { zxNum: choice.zxNum, scInfo } })
  },

  /** The same choice again, as after a lost reply, doesn't use up the one change. */
  [apiExtra.User.ESTIMATE_ZEXIAO_SAVE]: ({ world, me, params: { classifyId, learnWay, areaCode, ...params } }) => {
    const schoolId = num(params.schoolId)
    // The school is checked against the major and way sent with it, since each may exist while the
    // combination doesn't.
    const isOffered = schoolsFor(classifyId, learnWay).some(({ id }) => id === schoolId)
    if (!isOffered) return refuse('NOT_OFFERED', '该院校不招收所选专业，请重新选择院校')
    const wish = { schoolId, classifyId, learnWay, areaCode }
    const [saved] = choices(world, me)
    // The first choice starts the count at 1, and void keeps the stored record out of the reply.
    if (!saved) return void choices(world).add({ learnerId: me.id, ...wish, zxNum: 1 })
    // The area isn't compared, so a new areaCode alone is saved without counting as a change.
    const isChange = saved.schoolId !== schoolId || saved.classifyId !== classifyId || saved.learnWay !== learnWay
    // A first choice has zxNum 1 and one change makes it 2; from then on another change is
    // refused, while the same school, major and way still pass.
    if (isChange && saved.zxNum >= 2) return refuse('NO_CHANGE_LEFT', '每人仅有一次更换院校的机会')
    Object.assign(saved, wish, { zxNum: saved.zxNum + Number(isChange) })
  },
})
