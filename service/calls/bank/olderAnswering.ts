/*
 * Serves the older answering pages through the same sitting functions as the newer calls. These
 * pages treat a question as one Ask with one or more parts, while an attempt stores an answer for
 * each part under the part's id, so the handlers translate between the two. sourceOf decides
 * whether a sheet reads from an attempt or from the learner's latest answers, and keep stores and
 * judges what is submitted. CHECK_ZUOTI supplies the key for ZUOTI_STARTEXAM, whose testLogId
 * names the attempt in the calls after it.
 */
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import type { OlderSheet, ShitiFigures } from '@/features/answering/older/calls'
import { done, handlers, refuse } from '../../protocol/answers'
import { list, listOf, num } from '../../protocol/params'
import { isReadable } from '../../world/bank/access'
import { countedIn, isWorked, nextSequence, secondsLeft, type PaperLog } from '../../world/bank/attempts/attempt'
import { logsOf } from '../../world/bank/attempts/ownLogs'
import { paperLogs } from '../../world/bank/attempts/paperLogs'
import { readingOf } from '../../world/bank/attempts/runs'
import type { Section, Shiti } from '../../world/bank/attempts/shiti'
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
import { collections } from '../../world/bank/collections'
import { doneBy, latestIn, resetIfDone } from '../../world/bank/figures'
import { askOf, asksOf, bankIdOf, bodyOf, entryOf, solutionOf, type Ask } from '../../world/bank/older/asks'
import { averageOf, olderReportOf } from '../../world/bank/older/report'
import { codeOf, itemOf, wordOf } from '../../world/bank/older/types'
import { banks, crowdOf, sectionOf, wayTo } from '../../world/bank/papers/bank'
import { grouped, paperOf, scoreOf, typeNames, type PaperGroup } from '../../world/bank/papers/papers'
import { sitEntered } from '../../world/contests/contestEntries'
import { hasAddedTeacher } from '../../world/learning/helpGroups'
import { random } from '../../world/random'
import { paperProductOf, products } from '../../world/shop/products'
import { isFor } from '../../world/shop/sku'

const noShiti = () => refuse('NO_SHITI', '试题不存在')
const noRight = () => refuse('NO_AUTH', '您没有权限')

/**
 * Points belong to the parts, so a question with three parts of 2 points adds 6.
 */
const pointsOf = (asks: Ask[]) => asks.flatMap(({ parts }) => parts).reduce((sum, shiti) => sum + scoreOf(shiti), 0)

/** What a learner has to answer under one heading. */
function partOf(group: PaperGroup) {
  const { tigan, stIds, selectCount } = group
  const asks = asksOf(countedIn(group).map(({ id }) => id))
  // With five ids and a selectCount of 2 the heading reads 5题选做2题. Without a selectCount it counts
  // whole questions, so three parts of one question count as one.
  const count = selectCount ? `${stIds.length}题选做${selectCount}题` : `共${asks.length}题`
  return { asks, tigan: `${tigan}（${count}，${pointsOf(asks)}分）` }
}

/** The class or exam whose bank holds a knowledge point. */
function bankWith(sectionId: number) {
  // Searches the whole tree below each area, and the first bank with a match wins. A point found
  // in no bank gives an empty path.
  const holds = ({ id, children }: Section): boolean => id === sectionId || children.some(holds)
  return banks.find((bank) => bank.areas.some(holds))?.path ?? ''
}

/** Outside an attempt, a question that isn't free needs a purchase. */
const mayRead = ({ world, me }: Asking, { parts }: Ask) => parts.every((shiti) => isReadable(world, me, shiti))

interface Source {
  src?: string
  srcId: string
  classifyId?: string
}

/** What a sheet is made of: an attempt, or the questions that a kind of practice keeps with their latest answers. */
function sourceOf({ world, me }: Asking, { src = '', srcId, classifyId }: Source) {
  // For these two kinds srcId is the id of a section. Looking it up among the attempts could hit
  // an unrelated log that happens to have the same number.
  const isPoint = src === 'Section' || src === 'HighlyExam'
  // srcId is tried as the id of an attempt first. Without a src it may also be the dataId of a
  // paper, and then the last such attempt in the list is taken.
  const log = isPoint
    ? undefined
    : (paperLogs(world, me).byId(srcId) ??
      (src ? undefined : logsOf(world, me).findLast(({ dataId }) => dataId === num(srcId))))
  // Each question is judged from this one attempt, even if the learner answered it again
  // elsewhere.
  if (log) return { log, name: log.paperName, groups: log.groups, logOfShiti: () => log }

  // HighlyExam is read as Section here, because both point to a section.
  const paperType = codeOf(isPoint ? 'Section' : src)
  const name = sectionOf(srcId)?.name ?? typeNames[paperType] ?? ''
  const groups = grouped(readingOf(world, me, paperType, num(srcId), classifyId))
  // With no attempt to read from, each question brings up the log in which it was last answered.
  return { name, groups, logOfShiti: latestLogs({ world, me }) }
}

function latestLogs({ world, me }: Asking) {
  // Built once outside the returned function, so a long sheet doesn't gather the learner's answers
  // anew for each question.
  const latest = latestIn(doneBy(world, me))
  return ({ id }: Shiti) => latest.get(id)?.log
}

function figuresOf({ world, me }: Asking, { parts }: Ask): ShitiFigures {
  // The first part stands for the whole question in the path, the rate and the collection; only
  // the average takes in all parts.
  const [first] = parts
  return {
    sectionNames: wayTo(first)
      .map(({ name }) => name)
      .join('，'),
    avgScore: averageOf(parts),
    correctRate: crowdOf(first).rightRate,
    exerciseNum: random(first.id).int(800, 9000),
    isCollection: collections(world, me).some(({ stId }) => stId === first.id) ? 'Y' : 'N',
  }
}

/** Stores what was answered to each part of a question, and judges it. */
function keep(call: Asking, log: PaperLog, ask: Ask, answerTo: (at: number) => Given) {
  // map runs through all parts before the result is checked, so a part that is turned down doesn't
  // keep later ones from being stored.
  const areKept = ask.parts.map(({ id }, at) => takeAnswer(call, log, { stId: id, ...answerTo(at) }))
  // A failure has two readings: on an ended attempt it means too late, otherwise that the question
  // can't be answered there.
  if (areKept.includes(false)) return log.workState === 'End' ? handedIn() : noShiti()
  // Judged only after storing, because entryOf reads the answers back from this log.
  return { isRight: entryOf(call.world, ask, () => log).isRight }
}

/**
 * Derived from the third parameter of takeAnswer, so the two can't drift apart; keep adds the stId
 * for each part.
 */
type Given = Omit<Parameters<typeof takeAnswer>[2], 'stId'>

export default handlers({
  [api.Exam.CHECK_ZUOTI]: (call) => {
    const { classifyId, paperType, paperId } = call.params
    const key = keyFor(call, { subjectPath: classifyId, ...itemOf(call.world, paperType, paperId) })
    // The L2 product for this class is looked up whether or not a key was given, and skuId is 0 if
    // there is none.
    const sku = products(call.world).find((each) => each.level === 'L2' && isFor(each, classifyId ?? ''))
    return { auth: key ? 'Y' : 'N', key, skuId: sku?.id ?? 0, stuClassifyId: classifyId }
  },

  [api.Exam.LOAD_TEST_STATUS]: (call) => {
    const { classifyId, paperType, dataId: id } = call.params
    const log = unfinishedAt(call, { subjectPath: classifyId, ...itemOf(call.world, paperType, id) })
    // An empty object tells the page that there is nothing to go on with.
    if (!log) return {}
    // A practice over all knowledge points has the id 0, which would read as no attempt.
    const dataId = log.dataId || log.id
    // An attempt 57 with dataId 0 therefore sends 57 as its dataId. Models other than Exam are all
    // reported as Exercise.
    return { dataId, testLogId: log.id, testModel: log.testModel === 'Exam' ? 'Exam' : 'Exercise' }
  },

  [api.Exam.ZUOTI_STARTEXAM]: (call) => {
    const { classifyId, paperType, dataId, testModel, key, sectionIds } = call.params
    const item = {
      subjectPath: classifyId,
      sectionIds: list(sectionIds).map(Number),
      // To go on with a point is a call of its own.
      isAfresh: true,
      ...itemOf(call.world, paperType, dataId),
    }
    // keyFor can come back without a key, and a request without one would then match it, so the
    // key must also be present. A contest that fails this test goes on to startAttempt.
    const isContest = item.paperType === paperTypes.contest && Boolean(key) && key === keyFor(call, item)
    const log = isContest
      ? sitEntered(call.world, call.me, item.dataId)
      : startAttempt(call, item, testModel, key, num(call.params.num))
    // Runs once the attempt exists, so a start that is refused with an error resets nothing.
    if (paperType === 'Section') resetIfDone(call.world, call.me, item)
    return { testLogId: log.id }
  },

  [api.Exam.ZUOTI_KEEP]: (call) => setWorkState(call, call.params.testLogId, 'Testing'),

  [api.Exam.ZUOTI_SUSPEND]: (call) => setWorkState(call, call.params.testLogId, 'Suspend'),

  // Without an unfinished attempt, a point goes on with a new one over its open questions.
  [api.Exam.SECTION_KEEP]: (call) => {
    const { world, params } = call
    const item = itemOf(world, params.paperType, params.sectionId)
    // The subject isn't taken from the request here but from the bank that contains the point.
    const asked = { ...item, subjectPath: bankWith(item.dataId) }
    // The key is fetched and used in one step, since no CHECK_ZUOTI has to come first. isAfresh is
    // left out, unlike in ZUOTI_STARTEXAM, because the point is to be continued.
    const log = unfinishedAt(call, asked) ?? startAttempt(call, asked, 'Exercise', keyFor(call, asked))
    setWorkState(call, log.id, 'Testing')
    // Answers are stored for each part, so a question with three worked parts adds 3 to this
    // count.
    return { data: log.id, workStCnt: Object.values(log.answers).filter(isWorked).length }
  },

  [api.Exam.PAPER_SHITI_LOADINFO]: ({ world, params: { paperId } }) => {
    const paper = paperOf(world, paperId)
    if (!paper) return refuse('NO_PAPER', '试卷不存在')
    const { id, paperName: name, paperType, duration, groups } = paper
    // The product's price is in hundredths: 1990 becomes 19.9. A paper without a product costs 0.
    const price = (paperProductOf(world, id)?.price ?? 0) / 100
    const parts = groups.map(partOf)
    // Both totals below come from the questions partOf counted, so they agree with the headings.
    const asks = parts.flatMap((part) => part.asks)
    return {
      id,
      name,
      paperType: wordOf(paperType),
      duration,
      shitiNum: asks.length,
      paperScore: pointsOf(asks),
      datiList: parts.map(({ tigan }) => ({ tigan })),
      realPrice2Y: price,
      courseDiscountPriceYuanStr: String(price),
    }
  },

  [api.Exam.ZUOTI_LOADSCANTRON]: (call): OlderSheet => {
    const { world, params } = call
    const { log, name, groups, logOfShiti } = sourceOf(call, params)
    // With err set to Y only questions judged N stay. Headings that lose all their questions this
    // way are dropped from the reply.
    const scantronList = groups.map(({ tigan, stIds }) => ({
      tigan,
      shitiList: asksOf(stIds)
        .map((ask) => entryOf(world, ask, logOfShiti))
        .filter(({ isRight }) => params.err !== 'Y' || isRight === 'N'),
    }))
    // The log remembers a part, but the sheet lists whole questions, so this finds the question
    // which contains that part.
    const current = groups
      .flatMap(({ stIds }) => asksOf(stIds))
      .find(({ parts }) => parts.some(({ id }) => id === log?.currStId))
    // restTime is 0 for an ended attempt and when there is none; 90.7 seconds left go out as 90.
    // sequence stays undefined without an attempt.
    return {
      name,
      scantronList: scantronList.filter(({ shitiList }) => shitiList.length),
      restTime: log && log.workState !== 'End' ? Math.floor(secondsLeft(log, world.ms)) : 0,
      currStId: current?.id ?? 0,
      sequence: log && nextSequence(log, world.ms),
    }
  },

  // The reply is keyed by question id. Ids that lead to no question are left out, and two that
  // lead to the same one share an entry.
  [api.Exam.ZUOTI_LOADSHITIINFO]: ({ params: { stIds } }) =>
    Object.fromEntries(
      list(stIds)
        .flatMap((id) => askOf(id) ?? [])
        .map((ask) => [ask.id, bodyOf(ask)]),
    ),

  [api.Exam.ZUOTI_ANALYSIS]: (call) => {
    const ask = askOf(call.params.stId)
    if (!ask) return noShiti()
    const { log, logOfShiti } = sourceOf(call, call.params)
    // The first part is enough to tell whether the question belongs to the attempt.
    const isOwn = log?.groups.some(({ stIds }) => stIds.includes(ask.parts[0].id))
    // Questions of the learner's own attempt need no purchase; all others have to pass mayRead.
    if (!isOwn && !mayRead(call, ask)) return noRight()
    return { ...figuresOf(call, ask), shiti: solutionOf(call.world, ask, logOfShiti) }
  },

  [api.Exam.LOAD_SHITI_IFNO]: (call) => {
    const { world, params } = call
    const ask = askOf(params.stId)
    if (!ask) return noShiti()
    if (!mayRead(call, ask)) return noRight()
    // Body and solution are merged into one object, with the solution's fields winning. The
    // answers shown are the latest ones, as this call names no attempt.
    return { ...figuresOf(call, ask), shiti: { ...bodyOf(ask), ...solutionOf(world, ask, latestLogs(call)) } }
  },

  [api.Exam.SUBMIT_KEGUAN]: (call) => {
    const { testLogId, stId, myAnswer, sequence } = call.params
    const [log, ask] = [logOf(call, testLogId), askOf(stId)]
    // Holds one list of letters for each part: with A and C for the first and B for the second,
    // keep stores "A,C" and "B". Input that gives no list counts as no letters.
    const letters = listOf(myAnswer, ['']) ?? []
    if (!ask) return noShiti()
    // A sub-question that is still open there may have been answered before the page had loaded it.
    const known = (at: number) => (ask.parts.length > 1 && log.answers[ask.parts[at]!.id]?.answer) || ''
    return keep(call, log, ask, (at) => ({ answer: letters[at]?.join() || known(at), sequence: num(sequence) }))
  },

  [api.Exam.SUBMIT_ZHUGUAN]: (call) => {
    const { testLogId, stId, subjectiveAnswer, subjectiveAnswerImg, introduction, introductionImg } = call.params
    const [log, ask] = [logOf(call, testLogId), askOf(stId)]
    if (!ask) return noShiti()
    const written = { answer: subjectiveAnswer, imgUrl: subjectiveAnswerImg, introduction, introductionImg }
    // The same text and pictures are stored for each part of the question.
    return keep(call, log, ask, () => ({ ...written, sequence: num(call.params.sequence) }))
  },

  [api.Exam.ZUOTI_FLAYSHITI]: (call) => {
    const { testLogId, stId, type } = call.params
    const log = logOf(call, testLogId)
    // Goes through all parts and sets the mark on the one that stId names, so the others lose
    // theirs. An unknown question changes nothing.
    for (const { id } of askOf(stId)?.parts ?? []) setMark(log, id, type === 'Y' && id === bankIdOf(stId))
  },

  [api.Exam.ZUOTI_SUBMIT_EXAM]: (call) => {
    // This call takes no waiting answers along, so whatever is to count has to be submitted before
    // it.
    handIn(call, logOf(call, call.params.testLogId), call.params.auto)
    return done('交卷成功')
  },

  [api.Exam.TESTLOG_REPORT]: (call) => olderReportOf(call.world, logOf(call, call.params.testLogId)),

  [api.Exam.HAS_ADD_SSJ]: ({ world, me }) => ({ data: hasAddedTeacher(world, me) ? 'Y' : 'N' }),
})
