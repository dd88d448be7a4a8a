/*
 * Answers the calls of word learning, with figures worked out afresh from the world's progress,
 * sittings and collections. A handler first turns the ids it is sent into rows, and an unknown one
 * ends the call through found. Learning goes from START, whose taskId names the group, to REPORT,
 * which saves the marks, and REPORTLIST, which shows the group word by word. Reviews have no such
 * id: REVIEW_START and REVIEW_SAVE meet by plan and date.
 */
import { config } from '@/config'
import { api } from '@/config/api'
import type { DateRange, WordPlan } from '@/features/vocabulary/calls'
import { handlers, refuse } from '../../protocol/answers'
import { list, listOf, num, paged } from '../../protocol/params'
import type { Learner } from '../../world/people/people'
import { wordOf, wordsIn } from '../../world/vocabulary/books'
import {
  collected,
  dueWords,
  inBook,
  learn,
  learntToday,
  planOf,
  plans,
  progress,
  unlearntWords,
  type Plan,
} from '../../world/vocabulary/progress'
import {
  groups,
  missesOf,
  nextWords,
  savedGroup,
  savedSittings,
  saveGroup,
  saveReview,
  sittingsAt,
  startGroup,
  startReview,
  unmarked,
} from '../../world/vocabulary/sittings'
import type { World } from '../../world/world'

/**
 * PLANDETAIL offers these amounts and SAVEPLAN accepts no others, so both must read the same list.
 */
const dailyCounts = [5, 10, 15, 20, 30, 40, 50]

/**
 * Throws instead of returning the refusal, so that callers can use the row in the same expression.
 */
function found<Row>(row: Row | undefined, what: string) {
  if (!row) throw refuse('NOT_FOUND', `${what}不存在`)
  return row
}

/**
 * Looks only among the plans listed for this learner; an id outside them ends as NOT_FOUND.
 * SORT_SAVE and SAVEPLAN write straight into the row it returns.
 */
const ownPlan = (world: World, me: Learner, planId: unknown) => found(plans(world, me).byId(planId), '学习计划')

/**
 * The sample shows listOf which fields a row has and of what type. An empty list is truthy and
 * passes; only a failed reading is refused.
 */
function wordsSent<Word>(data: string, sample: Word) {
  const words = listOf(data, sample)
  if (!words) throw refuse('PARAM_ERROR', '学习记录格式不正确')
  return words
}

/**
 * A sitting without seconds counts as 0, and no sittings give 0.
 */
const secondsOf = (sittings: { seconds?: number }[]) => sittings.reduce((sum, { seconds = 0 }) => sum + seconds, 0)

/**
 * Compares with ===, so the id must be a number; callers pass the id of a found word, not the raw
 * parameter.
 */
const collectionOf = (world: World, me: Learner, wordId: number) =>
  collected(world, me).some((row) => row.wordId === wordId) ? 'Y' : 'N'

/**
 * The id must belong to a known word, since nothing is checked here. Both callers take it from a
 * group or a review, not from the call.
 */
function cardOf(world: World, me: Learner, wordId: number) {
  const { wordBookId, wordName } = wordOf(wordId)!
  return { wordId, wordBookId, wordName, collection: collectionOf(world, me, wordId) } as const
}

/**
 * The order of the checks decides. A saved group wins even when no further words are left, and
 * Finish wins over a group already done today. Sittings without a groupId don't lead to Next.
 */
function taskStateOf(world: World, plan: Plan): WordPlan['taskState'] {
  if (savedGroup(world, plan)) return 'Process'
  if (!nextWords(world, plan).length) return 'Finish'
  return savedSittings(world, plan).some(({ groupId, day }) => groupId && day === world.today) ? 'Next' : 'Non'
}

/** Newest day first, within the days that the call names. */
function dated<Row extends { wordId: number; dateStr: string }>(rows: Row[], params: DateRange) {
  // Dates are compared as text, so both sides need the same year-first, zero-padded form. Both
  // ends belong to the range, and a missing one leaves that side open.
  const { startDate, endDate } = params
  const within = rows
    .filter(({ dateStr }) => (!startDate || dateStr >= startDate) && (!endDate || dateStr <= endDate))
    .map((row) => ({ ...row, wordName: wordOf(row.wordId)!.wordName }))
  // Sorting comes before paging, or each page would be in order only within itself. The sort is
  // stable: rows of one day keep the order they came in.
  return paged(
    within.toSorted((one, other) => other.dateStr.localeCompare(one.dateStr)),
    params,
  )
}

export default handlers({
  [api.Word.RAVELIN]: ({ world, me, params }) => {
    const book = wordsIn(params.wordBookId)
    // A book is known by having words. Stopping here on an empty one also keeps book.length above
    // zero for the division in planRate.
    const plan = planOf(world, me, found(book[0], '词库').wordBookId)
    const left = unlearntWords(world, plan).length
    const sittings = savedSittings(world, plan)
    // With 200 words, 50 of them left and 20 a day, reciteCnt is 150, planRate 75 and planDay 3.
    // Seconds are rounded up to minutes, so 61 give 2. The escaped dollar sign in audio leaves a
    // literal placeholder for the word in the address.
    return {
      planId: plan.id,
      wordBookId: plan.wordBookId,
      sortType: plan.sortType,
      taskState: taskStateOf(world, plan),
      audio: `${config.hosts.staticUrl}/words/\${word}.mp3`,
      reciteDayCnt: new Set(sittings.map(({ day }) => day)).size,
      reciteNum: learntToday(world, plan).length,
      planReciteNum: plan.planReciteNum,
      duration: Math.ceil(secondsOf(sittings) / 60),
      planDay: Math.ceil(left / plan.planReciteNum),
      planRate: Math.round((1 - left / book.length) * 100),
      reciteCnt: book.length - left,
      wordCnt: book.length,
      reviewNum: dueWords(world, plan).length,
      collectionCnt: inBook(collected(world, me), plan.wordBookId).length,
    }
  },

  [api.Word.SORT_SAVE]: ({ world, me, params }) => {
    // Whatever isn't Disorder is stored as Order, so no third value gets into a plan.
    ownPlan(world, me, params.planId).sortType = params.sortType === 'Disorder' ? 'Disorder' : 'Order'
  },

  [api.Word.PLANDETAIL]: ({ world, me, params }) => {
    const plan = ownPlan(world, me, params.planId)
    const residueReciteNum = unlearntWords(world, plan).length
    const planSelect = dailyCounts.map((planReciteNum) => {
      // A part of a day counts as a whole one: 45 words at 10 a day take 5 days. With no words
      // left it is 0.
      const day = Math.ceil(residueReciteNum / planReciteNum)
      return { planReciteNum, day, time: world.date(day) }
    })
    return { planSelect, residueReciteNum, alertTime: plan.alertTime }
  },

  [api.Word.SAVEPLAN]: ({ world, me, params: { planId, planReciteNum, alertTime } }) => {
    // Besides holding to the offered amounts, this keeps zero out of the plan, by which RAVELIN
    // divides.
    if (!dailyCounts.includes(num(planReciteNum))) return refuse('PARAM_ERROR', '请选择每天背单词数')
    // The amount is stored as a number even if it came as text. alertTime is overwritten too, so a
    // call without it clears it.
    Object.assign(ownPlan(world, me, planId), { planReciteNum: num(planReciteNum), alertTime })
  },

  [api.Word.START]: ({ world, me, params }) => {
    const plan = ownPlan(world, me, params.planId)
    const group = startGroup(world, plan)
    // Only what unmarked gives is sent, not the whole group; REPORTLIST shows all of its words.
    const datas = unmarked(group).map(({ wordId, isNew, mark }) => {
      return { ...cardOf(world, me, wordId), wordType: isNew ? 'Recite' : 'Review', wordState: mark }
    })
    const reciteNum = learntToday(world, plan).length
    return { taskId: group.id, datas, reciteNum, planReciteNum: plan.planReciteNum, reviewNum: 0 }
  },

  [api.Word.REPORT]: ({ world, me, params: { taskId, data, duration, report } }) => {
    const group = found(groups(world, me).byId(taskId), '学习任务')
    // The plan comes from the group itself, so the call can't pair a group with another plan.
    const plan = ownPlan(world, me, group.planId)
    // Saving comes before the counts below, which read the marks from the group. The words sent
    // are parsed before saveGroup is entered, so malformed data saves nothing.
    saveGroup(
      world,
      plan,
      group,
      wordsSent(data, { wordId: 0, wordState: '', unknowNum: 0 }),
      num(duration),
      report === 'Y',
    )
    // Words without a mark are in neither count: of 10 words with 8 marked, 5 of those new,
    // reciteNum is 5 and reviewNum 3. The misses are summed over all 10.
    const marked = group.words.filter(({ mark }) => mark)
    return {
      wordBookId: plan.wordBookId,
      reciteNum: marked.filter(({ isNew }) => isNew).length,
      reviewNum: marked.filter(({ isNew }) => !isNew).length,
      unkownNum: group.words.reduce((sum, { wordId }) => sum + missesOf(world, group, wordId), 0),
      duration: secondsOf(sittingsAt(world, group)),
    }
  },

  [api.Word.REPORTLIST]: ({ world, me, params }) => {
    const group = found(groups(world, me).byId(params.taskId), '学习任务')
    // Lists marked and unmarked words alike, and saves nothing.
    const rows = group.words.map(({ wordId, isNew }) => {
      const { wordName, translation } = wordOf(wordId)!
      return {
        wordId,
        wordName,
        translation,
        wordType: isNew ? 'Recite' : 'Review',
        unknowNum: missesOf(world, group, wordId),
      }
    })
    return paged(rows, params)
  },

  [api.Word.REVIEW_START]: ({ world, me, params: { planId, reviewDate } }) => {
    // The review is named by plan and date alone, and REVIEW_SAVE must send the same two.
    const words = startReview(world, ownPlan(world, me, planId), reviewDate)
    return { datas: words.map(({ wordId }) => ({ ...cardOf(world, me, wordId), wordType: 'Review' })) }
  },

  [api.Word.REVIEW_SAVE]: ({ world, me, params: { planId, reviewDate, data, duration } }) => {
    // An unknown plan or malformed data throws while the arguments are worked out, before anything
    // is saved.
    const isSaved = saveReview(
      world,
      ownPlan(world, me, planId),
      reviewDate,
      wordsSent(data, { wordId: 0, wordState: '', know: '' }),
      num(duration),
    )
    if (!isSaved) return refuse('NOT_FOUND', '复习任务不存在')
  },

  [api.Word.WORD_DETAIL]: ({ world, me, params }) => {
    const word = found(wordOf(params.wordId), '单词')
    // Asks with word.wordId, because the parameter may be text and would never equal a stored
    // number.
    return { ...word, collection: collectionOf(world, me, word.wordId) }
  },

  [api.Word.SEARCH]: ({ params: { wordBookId, name } }) => {
    const sought = name.trim().toLowerCase()
    // An empty search finds nothing; without that check startsWith would match every word. Marks
    // such as "n." or "adj." are cut from the translation first, or a search for "n" would find
    // each noun.
    return wordsIn(wordBookId)
      .filter(
        ({ wordName, translation }) =>
          sought && (wordName.startsWith(sought) || translation.replaceAll(/\w+\./g, '').includes(sought)),
      )
      .map(({ wordId, wordName }) => ({ id: wordId, name: wordName }))
  },

  [api.Word.COLLECT]: ({ world, me, params }) => {
    const { wordId } = found(wordOf(params.wordId), '单词')
    // Removing first means that collecting twice leaves one row, with the newer day. The removal
    // runs on everyone's rows, hence the test for the learner.
    collected(world).remove((row) => row.learnerId === me.id && row.wordId === wordId)
    if (params.collection === 'Y') collected(world).add({ learnerId: me.id, wordId, day: world.today })
  },

  [api.Word.COLLECTIONLIST]: ({ world, me, params }) =>
    dated(
      inBook(collected(world, me), params.wordBookId).map(({ wordId, day }) => ({ wordId, dateStr: day })),
      params,
    ),

  [api.Word.STUDYLOG]: ({ world, me, params }) => {
    // An entry is dated by the day its word was learnt, which is what the range and the order in
    // dated go by.
    const rows = inBook(progress(world, me), params.wordBookId)
      .filter(({ state }) => state === params.wordState)
      .map(({ wordId, learntOn, reviewNum, knowStreak }) => ({ wordId, dateStr: learntOn, reviewNum, knowStreak }))
    return dated(rows, params)
  },

  [api.Word.MARKWORD]: ({ world, me, params: { wordIds, wordState } }) => {
    // All ids are looked up before the first change, so one unknown id leaves the progress as it
    // was.
    const ids = list(wordIds).map((id) => found(wordOf(id), '单词').wordId)
    // Any state other than Easy drops this learner's progress on the words.
    if (wordState === 'Easy') for (const wordId of ids) learn(world, me.id, wordId, 'Easy')
    else progress(world).remove(({ learnerId, wordId }) => learnerId === me.id && ids.includes(wordId))
  },
})
