/*
 * Answers question bank lookups in the older row shapes, with classifyId naming the class where a
 * call is about one. A handler takes papers, sections or frequent points from the world, narrows
 * them by the request's parameters, and maps what is left to rows. Paper types are words in
 * requests and answers but codes in the bank, so codeOf translates on the way in and wordOf on the
 * way out. The condition list hands out the keys that the paper list later reads as filters.
 */
import { api } from '@/config/api'
import { audiences } from '@/config/kinds'
import type { OlderPaperType } from '@/features/answering/older/calls'
import type { FrequentErrorNode } from '@/features/practice/calls'
import type { CountedPoint, PaperCondition } from '@/features/practice/olderCalls'
import { answer, handlers, refuse } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { frequentErrorsIn } from '../../world/bank/attempts/runs'
import { treeOf } from '../../world/bank/figures'
import { frequentErrorsOf, frequentPointsOf } from '../../world/bank/frequent'
import { masterySummaryOf } from '../../world/bank/older/mastery'
import { olderPaperOf, sectionRowsOf } from '../../world/bank/older/rows'
import { codeOf, wordOf } from '../../world/bank/older/types'
import { areasOf, banks, sectionOf, shitisIn } from '../../world/bank/papers/bank'
import { essayOf, essayPapersOf, essaySectionsOf } from '../../world/bank/papers/essays'
import { isOfDay, kindNames, papersOf, pastYears } from '../../world/bank/papers/papers'
import { shitisWith } from '../../world/bank/papers/search'
import { levelOf } from '../../world/courses/rights'

/**
 * Choices come value first and name second, the order Object.entries gives, and are turned round
 * here: ['Y', '免费'] becomes { name: '免费', value: 'Y' }. The entry for all stands in front of them.
 */
const condition = (name: string, key: string, choices: [value: string, name: string][]): PaperCondition => ({
  name,
  key,
  valueList: [{ name: '全部', value: '' }, ...choices.map(([value, name]) => ({ name, value }))],
})

/** The older lists of the question bank: the same papers and knowledge points, asked for by class. */
export default handlers({
  [api.Exam.TIKU_HAS_SHITI_ICON]: ({ world, learner, params: { classifyId } }) => {
    const has = (rows: unknown[]) => (rows.length ? 'Y' : 'N')
    const papers = papersOf(world, classifyId)
    // The papers of the class are fetched once above and filtered again per type, so a type
    // without a single paper answers 'N'.
    const hasPapers = (type: OlderPaperType) => has(papers.filter(({ paperType }) => paperType === codeOf(type)))
    return {
      section: has(areasOf(classifyId)),
      zhenTi: hasPapers('ZhenTi'),
      dailyPractice: hasPapers('DailyPractice'),
      analog: hasPapers('Analog'),
      afterClassPractice: hasPapers('AfterClassPractice'),
      highExam: has(frequentPointsOf(world, learner, classifyId)),
      highError: has(frequentErrorsIn(world, learner, areasOf(classifyId).flatMap(shitisIn))),
      lunwen: has(essaySectionsOf(classifyId)),
      lanyueMustScore: hasPapers('MustScore'),
      lanyueYati: hasPapers('YaTi'),
    }
  },

  [api.Exam.APP_CONDITION_LIST]: ({ world, params: { paperType } }) => {
    // The value has to be text while the label carries the suffix: 2023 gives the value '2023' and
    // the name '2023年'.
    const byYear = condition(
      '年份',
      'paperYear',
      pastYears(world).map((year) => [String(year), `${year}年`]),
    )
    // The keys paperYear, paperShitiType and free must stay the parameter names that
    // PAPER_DATAlIST reads. The year is offered for ZhenTi alone.
    return [
      ...(paperType === 'ZhenTi' ? [byYear] : []),
      condition('题型', 'paperShitiType', Object.entries(kindNames)),
      condition('权限', 'free', Object.entries({ Y: '免费', N: '学员专用' })),
    ]
  },

  [api.Exam.PAPER_DATAlIST]: ({ world, learner, params }) => {
    const { classifyId, paperType, paperYear, paperShitiType, free } = params
    // A filter that is missing or empty lets every paper through. For free, both sides are
    // compared as booleans: with 'N', a paper for everybody gives true === false and drops out,
    // while a restricted one gives false === false and stays.
    const found = papersOf(world, classifyId)
      .filter((paper) => paper.paperType === codeOf(paperType))
      .filter(({ year, kind }) => (!paperYear || year === paperYear) && (!paperShitiType || kind === paperShitiType))
      .filter(({ yongtu }) => !free || (yongtu === audiences.everybody) === (free === 'Y'))
    // Filtering comes before paging, and rows are built for the requested page alone.
    const { datas, ...pages } = paged(found, params)
    return { ...pages, datas: datas.map((paper) => olderPaperOf(world, learner, classifyId, paper)) }
  },

  [api.Exam.DAILYPAPER_DATALIST]: ({ world, learner, params }) => {
    const { classifyId, paperDate } = params
    // The type is fixed here, and without a paperDate the papers of all days stay in.
    const found = papersOf(world, classifyId).filter(
      (paper) => paper.paperType === codeOf('DailyPractice') && (!paperDate || isOfDay(paper, paperDate)),
    )
    const { datas, ...pages } = paged(found, params)
    return { ...pages, datas: datas.map((paper) => olderPaperOf(world, learner, classifyId, paper)) }
  },

  [api.Exam.SECTION_DATALIST]: ({ world, learner, params: { classifyId, type } }) => {
    const areas = treeOf(world, learner, classifyId).sectionTreeResponseList
    const model = sectionRowsOf(world, learner, classifyId, areas)
    // With a type, the rows travel together with a mastery summary drawn from the same areas;
    // without one, the bare rows are the answer.
    return type ? answer({ model, extraDataMap: masterySummaryOf(areas) }) : model
  },

  [api.Exam.HIGHLY_EXAM_DATALIST]: ({ world, learner, params: { classifyId } }) =>
    sectionRowsOf(world, learner, classifyId, frequentPointsOf(world, learner, classifyId)),

  [api.Exam.HIGHLY_ERR_DATALIST]: ({ world, learner, params: { classifyId } }) => {
    // Calls itself for the children, so the tree keeps its depth and ends where children is empty.
    // Counts are copied, not added up: a node of 5 with a child of 3 stays 5. The nodes carry no
    // class of their own here, so classifyId comes from the request.
    const toPoint = ({ id, name, gcStCnt, children }: FrequentErrorNode): CountedPoint => ({
      id,
      name,
      classifyId,
      sectionTotalNum: gcStCnt,
      children: children.map(toPoint),
    })
    return frequentErrorsOf(world, learner, classifyId).sectionTreeResponseList.map(toPoint)
  },

  // parseInt keeps the leading digits of sectionPaths, so '12,34' would give 12. LUNWEN_SHITILIST
  // looks its area up by a sectionId.
  [api.Exam.LUNWEN_DATALIST]: ({ params: { classifyId } }) =>
    essaySectionsOf(classifyId).map(({ sectionName, sectionPaths, fanwenList }) => ({
      sectionId: Number.parseInt(sectionPaths),
      name: sectionName,
      fanwenVOList: fanwenList,
    })),

  [api.Exam.LUNWEN_SHITILIST]: ({ world, params: { classifyId, sectionId } }) => {
    const area = sectionOf(sectionId)
    // An unknown section yields an empty list instead of a refusal.
    const papers = area ? essayPapersOf(world, area, classifyId) : []
    return papers.map(({ id, paperName, paperType }) => ({ id, name: paperName, paperType: wordOf(paperType) }))
  },

  [api.Exam.LUNWEN_DETAIL]: ({ world, me, params }) => {
    const id = num(params.id)
    const essay = essayOf(id)
    if (!essay) return refuse('NOT_FOUND', '论文不存在')
    // The request names no class, so the essay counts as open if at least one bank where the level
    // isn't 'L0' lists it. The ids are compared strictly, which is why the parameter went through
    // num first.
    const isOpen = banks
      .filter(({ path }) => levelOf(world, me, path) !== 'L0')
      .flatMap(({ path }) => essaySectionsOf(path))
      .some(({ fanwenList }) => fanwenList.some((each) => each.id === id))
    return isOpen ? essay : refuse('NO_AUTH', '学员专用')
  },

  [api.Exam.ITEM_SEARCH]: ({ world, learner, params }) => {
    const maySearch = levelOf(world, learner, params.classifyId) !== 'L0'
    // Without the right to search, the bank isn't searched at all, and the empty result is still
    // paged so that the answer keeps its shape beside hasSearch 'N'.
    const found = maySearch ? shitisWith(params.tigan ?? '', params.classifyId) : []
    return {
      hasSearch: maySearch ? 'Y' : 'N',
      data: paged(
        found.map(({ id, tigan }) => ({ id, name: tigan })),
        params,
      ),
    }
  },
})
