/*
 * Feeds the practice side of the question bank: the home tab, daily papers, paper lists, sections,
 * frequent points, question search and essays. Requests name a subject by subjectPath, and the
 * lists are filtered first, then paged, then turned into rows for the learner. Lookups by id check
 * that the thing exists before they build an answer, and question details also check access. A
 * search is the one call here that uses up an allowance, which happens before anything is looked
 * up.
 */
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import type { PracticeKind } from '@/features/practice/calls'
import { handlers, refuse } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { isReadable, opener } from '../../world/bank/access'
import { shitisOf } from '../../world/bank/attempts/attempt'
import { newlyMarked } from '../../world/bank/attempts/newMarks'
import { isDrawnFromPoints } from '../../world/bank/attempts/runs'
import { daysOf, estimateOf, treeOf } from '../../world/bank/figures'
import { frequentErrorsOf, frequentPointsOf } from '../../world/bank/frequent'
import { areasOf, sectionOf, shitiOf } from '../../world/bank/papers/bank'
import { checkInsOf, clockLogOf, dailyPaperOf, dailyPapersOf, pastDailyPapers } from '../../world/bank/papers/daily'
import { essayOf, essayPapersOf, essaySectionsOf } from '../../world/bank/papers/essays'
import { paperOf, papersOf, scoreOf, typeNames } from '../../world/bank/papers/papers'
import { detailOf, foundOf, shitisWith } from '../../world/bank/papers/search'
import { rowOf, stateOf } from '../../world/bank/rows'
import { spendSearch } from '../../world/bank/searches'
import { within } from '../../world/time'

/**
 * The type must have an entry in typeNames, since the exclamation mark silences the compiler and a
 * missing one would leave the name undefined.
 */
const kind = (type: number): PracticeKind => ({ type: String(type), name: typeNames[type]!, icon: '' })

/** In the order of the question bank's tab. */
const offered = [
  paperTypes.point,
  paperTypes.chapter,
  paperTypes.frequentErrors,
  paperTypes.mock,
  paperTypes.past,
  paperTypes.frequentPoint,
  paperTypes.classics,
  paperTypes.forecast,
  paperTypes.essay,
  paperTypes.daily,
]

export default handlers({
  [api.NewExam.TIKUHOMEMSG]: ({ world, learner, params: { subjectPath } }) => {
    const papers = papersOf(world, subjectPath)
    // A subject without papers leaves here with empty lists, even if it has sections or essays.
    if (!papers.length) return { paperType: [], paperLog: [], daily: [] }
    // What makes a type available depends on its source. Runs drawn from points need at least one
    // area, essays need a section, and the rest need a paper of exactly that type.
    const has = (type: number) => {
      if (isDrawnFromPoints({ paperType: type })) return areasOf(subjectPath).length > 0
      if (type === paperTypes.essay) return essaySectionsOf(subjectPath).length > 0
      return papers.some(({ paperType }) => paperType === type)
    }
    const { length } = newlyMarked(world, learner, subjectPath)
    // With 3 newly marked attempts the text reads '3 份新批改'; with none it stays empty.
    const text = length ? `${length} 份新批改` : ''
    // filter keeps the order of offered, so the tab's order is changed there and not here.
    return {
      paperType: offered.filter(has).map(kind),
      paperLog: [{ type: '0', name: '批阅记录', icon: '', text }],
      daily: [kind(paperTypes.daily)],
    }
  },

  [api.NewExam.DAILYCALENDAR]: ({ world, learner, params }) =>
    daysOf(checkInsOf(world, learner, params.subjectPath)).filter(within(params)),

  [api.NewExam.USERSECTIONLIST]: ({ world, learner, params: { subjectPath } }) =>
    treeOf(world, learner, subjectPath, true),

  [api.NewExam.ESTIMATE_CHART]: ({ world, learner, params: { subjectPath } }) =>
    estimateOf(world, learner, subjectPath),

  [api.NewExam.PAPERLIST]: ({ world, learner, params }) => {
    const { subjectPath, paperType, paperShitiType, paperYear } = params
    const isDaily = num(paperType) === paperTypes.daily
    // Daily papers have a list of their own, which takes the same arguments, so one chain serves
    // both. The type is still compared afterwards. The paper's kind is renamed to own because kind
    // is already the function above.
    const found = (isDaily ? dailyPapersOf : papersOf)(world, subjectPath)
      .filter((paper) => paper.paperType === num(paperType))
      .filter(
        ({ kind: own, year }) => (!paperShitiType || own === paperShitiType) && (!paperYear || year === paperYear),
      )
    const { datas, ...pages } = paged(found, params)
    return { ...pages, datas: datas.map((paper) => rowOf(world, learner, subjectPath, paper)) }
  },

  [api.NewExam.PAPERSTATE]: ({ world, learner, params: { paperId } }) => {
    const paper = paperOf(world, paperId)
    // An unknown paper isn't refused: it answers with the same two fields, both empty.
    if (!paper) return { workState: '', paperLogId: '' }
    const { workState, paperLogId } = stateOf(world, learner, paper)
    return { workState, paperLogId }
  },

  [api.NewExam.EXAMDETAIL]: ({ world, params: { id } }) => {
    const paper = paperOf(world, id)
    if (!paper) return refuse('NO_PAPER', '试卷不存在')
    // The number of questions and the total score come from the same list, so they can't disagree:
    // three questions worth 2, 2 and 10 give shitiNum 3 and score 14.
    const shitis = shitisOf(paper)
    return {
      id: paper.id,
      paperName: paper.paperName,
      paperType: paper.paperType,
      shitiNum: shitis.length,
      score: shitis.reduce((sum, shiti) => sum + scoreOf(shiti), 0),
      duration: paper.duration,
      paperDes: paper.description,
      hideBeitiMode: paper.kind === 'Thesis' ? 'Y' : 'N',
    }
  },

  [api.NewExam.USERCLOCKLOG]: ({ world, learner, params: { subjectPath, today } }) =>
    clockLogOf(world, learner, subjectPath, today),

  // A day without a paper is answered with id 0 and rate 0, so the caller gets an object in either
  // case.
  [api.NewExam.ISHAVEDAILYPAPER]: ({ world, params: { subjectPath, date } }) =>
    dailyPaperOf(world, subjectPath, date) ?? { id: 0, averageRate: 0 },

  [api.NewExam.OLDDAILYLIST]: ({ world, learner, params }) => {
    // The page fields are dropped here and the bare rows returned, unlike in PAPERLIST.
    const { datas } = paged(pastDailyPapers(world, params.subjectPath), params)
    return datas.map((paper) => rowOf(world, learner, params.subjectPath, paper))
  },

  [api.NewExam.HIGHERROR]: ({ world, learner, params: { subjectPath } }) =>
    frequentErrorsOf(world, learner, subjectPath),

  [api.NewExam.HIGHLY_EXAM_LIST]: ({ world, learner, params: { subjectPath } }) =>
    frequentPointsOf(world, learner, subjectPath),

  // The search is spent before the bank is asked, so one that finds nothing counts too. The &&
  // keeps spendSearch from being called without a learner.
  [api.NewExam.SHITILIST]: ({ world, learner, params }) => {
    // A guest isn't counted, and can open nothing that is found.
    if (learner && !spendSearch(world, learner, params.subjectPath, params.keyWrod))
      return refuse('SEARCH_LIMIT', '今日次数已用完')
    const found = shitisWith(params.keyWrod, params.subjectPath)
    // opener builds the test for this learner and subject once. It runs before paging, so
    // questions that can't be opened neither appear nor leave gaps on a page.
    return paged(found.filter(opener(world, learner, params.subjectPath)).map(foundOf), params)
  },

  [api.NewExam.SHITIDETDETAILS]: ({ world, me, params: { id } }) => {
    const shiti = shitiOf(id)
    if (!shiti) return refuse('NO_SHITI', '试题不存在')
    // Existence is settled first, so a wrong id and a locked question get different refusals.
    return isReadable(world, me, shiti) ? detailOf(world, me, shiti) : refuse('NO_AUTH', '开通题库后可查看该题')
  },

  [api.NewExam.FANWEN_LIST]: ({ params: { subjectPath } }) => essaySectionsOf(subjectPath),

  [api.NewExam.FANWEN_DETAIL]: ({ params: { id } }) => essayOf(num(id)) ?? refuse('NOT_FOUND', '范文不存在'),

  [api.NewExam.FANWEN_LOAD_PAPER]: ({ world, params: { subjectPath, sectionPaths } }) => {
    // parseInt takes the leading number of the path, so '12,34' would look up section 12. A
    // section that isn't found gives an empty list.
    const area = sectionOf(Number.parseInt(sectionPaths))
    return area ? essayPapersOf(world, area, subjectPath) : []
  },
})
