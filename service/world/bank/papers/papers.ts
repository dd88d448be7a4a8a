import { audiences, paperTypes, shitiTypes } from '@/config/kinds'
import type { ShitiType } from '@/features/answering/calls'
import type { PaperRow } from '@/features/practice/calls'
import type { Bank } from '../../exams/examRecords'
import { isYearly } from '../../exams/examTerms'
import { random } from '../../random'
import { dayName, dayText } from '../../time'
import { printed, type World } from '../../world'
import { idOf, isEssay, isWritten, type Shiti } from '../attempts/shiti'
import { banks, banksAt, contestShitisOn, crowdOf, sectionOf, shitisIn } from './bank'

/** What belongs together under one heading of a paper. */
export interface PaperGroup {
  tigan: string
  descp: string
  /** How many of its questions the learner chooses to answer; 0 for all. */
  selectCount: number
  stIds: number[]
}

export interface Paper {
  id: number
  paperType: number
  paperName: string
  yongtu: PaperRow['yongtu']
  necessary: boolean
  kind: keyof typeof kindNames
  year: string
  /** Minutes. */
  duration: number
  description: string
  groups: PaperGroup[]
}

export const kindNames = { Objective: '客观题', Subjective: '主观题', Multiple: '综合题', Thesis: '论文题' }

export const typeNames: Record<number, string> = {
  [paperTypes.attemptErrors]: '错题重做',
  [paperTypes.fiveADay]: '每日五题',
  [paperTypes.past]: '历年真题',
  [paperTypes.chapter]: '章节练习',
  [paperTypes.mock]: '模拟试卷',
  [paperTypes.daily]: '每日一练',
  [paperTypes.essay]: '论文练习',
  [paperTypes.frequentPoint]: '高频考点',
  [paperTypes.errorBook]: '错题练习',
  [paperTypes.frequentErrors]: '高频错题',
  [paperTypes.point]: '知识点练习',
  [paperTypes.collection]: '收藏练习',
  [paperTypes.pointErrors]: '错题重做',
  [paperTypes.classics]: '经典母题',
  [paperTypes.forecast]: '押题卷',
  [paperTypes.evaluation]: '上岸测评',
  [paperTypes.afterLesson]: '课后练习',
  [paperTypes.contest]: '模考大赛',
}

const tagNames: Record<ShitiType, string> = {
  [shitiTypes.single]: '单选题',
  [shitiTypes.multiple]: '多选题',
  [shitiTypes.indefinite]: '不定项选择题',
  [shitiTypes.judgement]: '判断题',
  [shitiTypes.written]: '案例分析题',
  [shitiTypes.essay]: '论文题',
}

const points: Record<ShitiType, number> = {
  [shitiTypes.single]: 2,
  [shitiTypes.multiple]: 3,
  [shitiTypes.indefinite]: 3,
  [shitiTypes.judgement]: 1,
  [shitiTypes.written]: 15,
  [shitiTypes.essay]: 50,
}
export const scoreOf = ({ shitiType, score = points[shitiType] }: Shiti) => score
export const tagOf = ({ shitiType, tag = tagNames[shitiType] }: Shiti) => tag

const numerals = '一二三四五六七八九十'

/** Questions under the headings of their kinds; those about one text stay together. */
export function grouped(shitis: Shiti[]): PaperGroup[] {
  const headingOf = (shiti: Shiti) => (shiti.material ? '材料题' : tagOf(shiti))
  const headings = new Set([...Object.values(tagNames), '材料题', ...shitis.map(headingOf)])
  return [...headings]
    .map((heading) => ({ heading, own: shitis.filter((shiti) => headingOf(shiti) === heading) }))
    .filter(({ own }) => own.length)
    .map(({ heading, own }, at) => ({
      tigan: `${numerals[at]}、${heading}`,
      descp: '',
      selectCount: 0,
      stIds: own.map(({ id }) => id),
    }))
}

/** Of what there is, so that each paper leaves others some questions of their own. */
const LARGEST_SHARE = 0.6

/** What is out of date stands in its chapter only. */
const isUpToDate = ({ isExpired }: Shiti) => !isExpired

/** What the papers of an exam or class are drawn from. */
interface Pool {
  bank: Bank
  choices: Shiti[]
  /** Those that need no text to read first. */
  plain: Shiti[]
  cases: Shiti[]
  written: Shiti[]
  essays: Shiti[]
  ofContests: Shiti[]
  /** The same questions each time for the same name. */
  draw: (shitis: Shiti[], count: number, name: string) => Shiti[]
  paper: (draft: Draft) => Paper
}

type Draft = Pick<Paper, 'paperName' | 'paperType' | 'groups'> & Partial<Paper>

function poolOf(bank: Bank): Pool {
  const { areas, drills } = bank
  const sections = drills && !areas.length ? [drills] : areas
  const all = sections.flatMap(shitisIn)
  const choices = all.filter((shiti) => !isWritten(shiti))
  return {
    bank,
    choices,
    plain: choices.filter(({ material }) => !material),
    cases: all.filter(({ material }) => material),
    written: all.filter((shiti) => isWritten(shiti) && !shiti.material && !isEssay(shiti)),
    essays: all.filter(isEssay),
    ofContests: sections.flatMap(contestShitisOn),
    draw: (shitis, count, name) =>
      random(bank.mark + name)
        .draw(shitis)
        .filter(isUpToDate)
        .slice(0, Math.min(count, Math.ceil(shitis.length * LARGEST_SHARE))),
    paper: (draft) => ({
      id: idOf(bank.mark + draft.paperName),
      yongtu: audiences.everybody,
      necessary: false,
      kind: 'Objective',
      year: '',
      duration: 30,
      description: '',
      ...draft,
    }),
  }
}

/** All that is asked about the same text, in its order; a question without a text stands alone. */
const aboutTextOf = (shitis: Shiti[], shiti: Shiti) =>
  shiti.material ? shitis.filter(({ material }) => material?.id === shiti.material!.id) : [shiti]

/** One text with its questions. */
const caseFor = ({ cases, draw }: Pool, name: string) =>
  draw(cases, 1, name).flatMap((first) => aboutTextOf(cases, first))

/** So many of the choices. A text comes with all of its questions, or not at all. */
function drawWhole({ bank, choices }: Pool, count: number, name: string) {
  const size = Math.min(count, Math.ceil(choices.length * LARGEST_SHARE))
  const drawn = new Set<Shiti>()
  for (const shiti of random(bank.mark + name).draw(choices)) {
    const own = aboutTextOf(choices, shiti)
    if (!drawn.has(shiti) && drawn.size + own.length <= size) own.forEach((each) => drawn.add(each))
  }
  return [...drawn]
}

const mixed = (pool: Pool, name: string, count: number) =>
  grouped([...pool.draw(pool.plain, count, name), ...caseFor(pool, name)])

const chapters = ({ bank, paper }: Pool) =>
  bank.areas.map((area, at) =>
    paper({
      paperName: `第${numerals[at]}章 ${area.name}`,
      paperType: paperTypes.chapter,
      groups: grouped(shitisIn(area)),
      kind: 'Multiple',
      duration: 60,
      necessary: at % 3 === 0,
      yongtu: at < 4 ? audiences.everybody : at === 4 ? audiences.enrolled : audiences.buyers,
      description: `本章考查${area.children.map(({ name }) => name).join('、')}。建议先做练习模式，看懂解析后再用考试模式检验。`,
    }),
  )

const exercises = ({ bank, paper, draw }: Pool) =>
  bank.areas.map((area) => {
    const paperName = `${area.name} 课后小练`
    const plain = shitisIn(area).filter((shiti) => !isWritten(shiti) && !shiti.material)
    return paper({
      paperName,
      paperType: paperTypes.afterLesson,
      groups: grouped(draw(plain, 10, paperName)),
      duration: 20,
    })
  })

/** Of the past papers, the latest first. None is ever dropped: a learner may be half-way through its papers. */
export function pastYears(world: World, first = 2020) {
  const thisYear = world.clock.getFullYear()
  return Array.from({ length: thisYear - first + 1 }, (_, back) => thisYear - back)
}

/** Two exams a year, in May and November, each with a paper for every way of asking. */
function pastPapers(world: World, pool: Pool) {
  const { plain, cases, written, essays, draw, paper } = pool
  const [thisYear, thisMonth] = world.today.split('-').map(Number) as [number, number]
  const seasons = pastYears(world, 2022).flatMap((year) => [
    { year, half: '下半年', month: 12 },
    { year, half: '上半年', month: 6 },
  ])
  return seasons
    .filter(({ year, month }) => year < thisYear || month <= thisMonth)
    .flatMap(({ year, half }, at) => {
      const name = `${year}年${half}`
      const common = {
        paperType: paperTypes.past,
        year: String(year),
        yongtu: at < 2 ? audiences.enrolled : audiences.everybody,
      }
      const knowledge = paper({
        ...common,
        paperName: `${name} 综合知识真题`,
        groups: grouped(draw(plain, 40, name)),
        duration: 75,
        necessary: at < 4,
        description: '题目选自样例题库。限时作答，中途可以暂停。',
      })
      const choice = {
        tigan: '二、选做题',
        descp: '请从下列题目中任选两题作答，多答不计分。',
        selectCount: 2,
        stIds: draw(written, 3, name).map(({ id }) => id),
      }
      const ownCase = caseFor(pool, name)
      const study = paper({
        ...common,
        paperName: `${name} 案例分析真题`,
        groups: [...grouped(ownCase), ...(choice.stIds.length > 2 ? [choice] : [])],
        kind: choice.stIds.length > 2 || ownCase.some(isWritten) ? 'Subjective' : 'Objective',
        duration: 90,
        description:
          choice.stIds.length > 2
            ? '第一部分必答，第二部分三题选做两题。课程含主观题批改的，交卷后由老师批改；其他学员对照参考答案自评。'
            : '先读材料，再回答问题。',
      })
      const thesis = paper({
        ...common,
        paperName: `${name} 论文真题`,
        groups: grouped(draw(essays, 1, name)),
        kind: 'Thesis',
        duration: 120,
        description: '摘要不超过 500 字，正文建议 2000 字以上，须结合亲身参与的项目。',
      })
      return [knowledge, ...(cases.length ? [study] : []), ...(essays.length ? [thesis] : [])]
    })
}

const mocks = (pool: Pool) =>
  ['一', '二', '三', '四', '五', '六'].map((number, at) =>
    pool.paper({
      paperName: `全真模拟卷（${number}）`,
      paperType: paperTypes.mock,
      groups: mixed(pool, `模拟${number}`, 50),
      kind: 'Multiple',
      duration: 100,
      yongtu: at < 2 ? audiences.everybody : at < 4 ? audiences.enrolled : audiences.buyers,
      description: '各章混合出题，限时作答，适合考前两周使用。',
    }),
  )

/** They take turns, so each leaves out a few choices. */
const contestPapers = ({ bank, paper }: Pool, series: string, asked: Shiti[]) =>
  ['一', '二', '三', '四', '五', '六'].map((number) => {
    const paperName = `${series}（${number}）`
    const choices = asked.filter((shiti) => !isWritten(shiti))
    const drawn = random(bank.mark + paperName).draw(choices, Math.ceil(choices.length * 0.8))
    return paper({
      paperName,
      paperType: paperTypes.contest,
      groups: grouped([...drawn, ...asked.filter(isWritten)]),
      kind: 'Multiple',
    })
  })

const drilling = ({ bank, paper }: Pool) =>
  bank.drills
    ? paper({
        paperName: '计算题强化 200 题',
        paperType: paperTypes.mock,
        groups: grouped(shitisIn(bank.drills)),
        duration: 240,
        description: '挣值、三点估算和沟通渠道的集中训练，每题都可以在一分钟内算完。',
      })
    : []

/** What most learners get wrong, and what comes up again and again. */
function highFrequency(pool: Pool) {
  const hardest = pool.plain
    .filter(isUpToDate)
    .toSorted((one, other) => crowdOf(one).rightRate - crowdOf(other).rightRate)
  return [
    ...['上', '中', '下'].map((part, at) =>
      pool.paper({
        paperName: `经典母题（${part}）`,
        paperType: paperTypes.classics,
        groups: grouped(hardest.slice(at * 20, at * 20 + 20)),
        yongtu: at ? audiences.enrolled : audiences.everybody,
        description: '每一题代表一类考法。做错的题请连同解析一起收藏。',
      }),
    ),
    ...['A', 'B'].map((letter) =>
      pool.paper({
        paperName: `考前押题 ${letter} 卷`,
        paperType: paperTypes.forecast,
        groups: mixed(pool, `押题${letter}`, 30),
        kind: 'Multiple',
        duration: 60,
        yongtu: audiences.enrolled,
        description: '各章混合出题，适合考前一周使用。',
      }),
    ),
  ].filter(({ groups }) => groups.length)
}

const evaluations = ({ plain, draw, paper }: Pool) =>
  Object.entries({ 入门摸底测评: 15, 强化阶段测评: 30, 考前通关测评: 50 }).map(([paperName, count]) =>
    paper({
      paperName,
      paperType: paperTypes.evaluation,
      groups: grouped(draw(plain, count, paperName)),
      duration: count * 2,
    }),
  )

const datedId = (paperType: number, day: string) => paperType * 1e8 + Number(day.replaceAll('-', ''))

export const latestFirst = (one: Paper, other: Paper) => (other.id % 1e8) - (one.id % 1e8)

/** Ids of dated papers begin with the exam's or class's own, but for the first exam. */
const DATED = 1e10

export const datedName = (paperType: number, day: string) => `${typeNames[paperType]} ${dayName(day)}`

type Draw = (pool: Pool, count: number, name: string) => Shiti[]

const drawPlain: Draw = ({ plain, draw }, count, name) => draw(plain, count, name)

/** A short paper that belongs to a date. */
function dated(pool: Pool, paperType: number, date: Date, drawFrom: Draw) {
  const { bank, paper } = pool
  const day = dayText(date)
  const id = (bank === banks[0] ? 0 : bank.id * DATED) + datedId(paperType, day)
  return paper({
    id,
    paperName: datedName(paperType, day),
    paperType,
    year: day.slice(0, 4),
    groups: grouped(drawFrom(pool, paperType === paperTypes.daily ? 10 : 5, `${paperType} ${day}`)),
    duration: paperType === paperTypes.daily ? 15 : 8,
  })
}

/** So many days are kept. */
export const DAYS = 45

const lastDays = (world: World) =>
  Array.from({ length: DAYS }, (_, back) => {
    const date = world.clock
    date.setDate(date.getDate() - back)
    return date
  })

const early = (pool: Pool) => [...chapters(pool), ...exercises(pool)]
const late = (pool: Pool) => [
  ...mocks(pool),
  // On Sundays there are prizes, so what is asked then is asked in no other contest.
  ...['模考卷', '大赛卷'].flatMap((series, half) => {
    const asked = pool.ofContests.filter((_, at) => at % 2 === half)
    return contestPapers(pool, series, asked)
  }),
  ...[drilling(pool)].flat(),
  ...highFrequency(pool),
  ...evaluations(pool),
]

/** The papers of an exam that the newer services serve, newest first within their kind. */
const papersOfExam = (world: World, pool: Pool): Paper[] => [
  ...early(pool),
  ...pastPapers(world, pool),
  ...late(pool),
  ...lastDays(world).flatMap((date) => [
    dated(pool, paperTypes.daily, date, drawPlain),
    dated(pool, paperTypes.fiveADay, date, drawPlain),
  ]),
]

function papersOfClass(world: World, pool: Pool): Paper[] {
  const { essays, paper } = pool
  const { name } = pool.bank
  const drawn = (paperName: string, paperType: number, more: Partial<Paper> = {}) =>
    paper({ paperName, paperType, groups: grouped(drawWhole(pool, 20, paperName)), duration: 30, ...more })
  const halves = isYearly(pool.bank.path) ? [''] : ['下半年', '上半年']
  const years = pastYears(world).slice(1).map(String)
  const essayPaper = (shiti: Shiti, at: number) => {
    const { tag = '论述题' } = shiti
    const before = essays.slice(0, at).filter((each) => each.tag === shiti.tag).length
    return paper({
      paperName: `${name} ${tag}专练${before ? `（${numerals[before]}）` : ''}`,
      paperType: paperTypes.mock,
      kind: 'Thesis',
      groups: grouped([shiti]),
      duration: 60,
    })
  }
  return [
    ...chapters(pool),
    ...years.flatMap((year, at) =>
      halves.map((half) => drawn(`${year}年${half} ${name}真题`, paperTypes.past, { year, necessary: at === 0 })),
    ),
    ...[...'一二三'].map((number, at) =>
      drawn(`${name} 模拟卷（${number}）`, paperTypes.mock, {
        yongtu: at < 2 ? audiences.everybody : audiences.enrolled,
      }),
    ),
    ...contestPapers(pool, `${name} 模考卷`, pool.ofContests),
    ...essays.map(essayPaper),
    drawn(`${name} 经典母题`, paperTypes.classics),
    drawn(`${name} 考前押题卷`, paperTypes.forecast, { yongtu: audiences.enrolled }),
    drawn(`${name} 随堂小测`, paperTypes.afterLesson),
    ...lastDays(world).map((date) => dated(pool, paperTypes.daily, date, drawWhole)),
  ]
}

/** Each bank's papers are made when they are first asked for: there are many, and a learner looks at one or two. */
const papersOfBank = new Map(
  banks.map((bank) => {
    const pool = poolOf(bank)
    const papersIn = bank.path === bank.exam ? papersOfExam : papersOfClass
    return [bank.path, printed((world) => (pool.choices.length ? papersIn(world, pool) : []))]
  }),
)

/** The papers of an exam or a class. */
export const papersOf = (world: World, path: string): Paper[] =>
  banksAt(path).flatMap((bank) => papersOfBank.get(bank.path)!(world))

/** The exam or class whose paper it is. A phone names the class last looked at. */
export const pathOfPaper = (world: World, paperId: number) =>
  banks.find(({ path }) => papersOfBank.get(path)!(world).some(({ id }) => id === paperId))?.path

/** Whether it is the short paper of this date, in whichever class. */
export const isOfDay = ({ id, paperType }: Paper, day: string) =>
  (paperType === paperTypes.daily || paperType === paperTypes.fiveADay) && id % DATED === datedId(paperType, day)

const papersById = printed(
  (world) => new Map(banks.flatMap(({ path }) => papersOf(world, path)).map((each) => [each.id, each])),
)

/** A practice run names a knowledge point in the same way. */
export const paperOf = (world: World, id: unknown): Paper | undefined =>
  sectionOf(id) ? undefined : papersById(world).get(Number(id))
