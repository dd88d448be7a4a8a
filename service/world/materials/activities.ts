/*
 * Builds the catalogue of study materials that cost a favour or nothing, and finds single
 * activities in it. `activitiesFor` binds an exam path and gives back a builder, with which one
 * function for each of the two big exams, and one for the remaining records, put together their
 * lists. `activities` joins these lists, adds a gift for each exam and drops whatever has nothing
 * to give. The lookups below it all read that one list, so gifts lie among the ordinary activities
 * and are told apart only by `isGift`.
 */
import type { OlderPaperType } from '@/features/answering/older/calls'
import type { ActConf } from '@/features/materials/calls'
import { refuse } from '../../protocol/answers'
import { codeOf } from '../bank/older/types'
import { areasOf } from '../bank/papers/bank'
import { papersOf } from '../bank/papers/papers'
import { handoutTitle } from '../courses/ways'
import { lastDayOfOffer } from '../cycles'
import { bankingExam, examRecords, mainExam, type ExamRecord } from '../exams/examRecords'
import { familyTexts } from '../exams/families'
import { giftHandoutsFor } from '../people/gifts'
import { products } from '../shop/products'
import { published, type World } from '../world'

/** What an activity gives. A document is the handout of the same name. */
export type Resource = { name: string } & (
  | { kind: 'document' }
  | { kind: 'paper'; code: OlderPaperType; paperId: number }
  | { kind: 'set'; code: OlderPaperType }
  | { kind: 'course'; skuId: number; courseId: number }
)

/** Study materials that cost a favour or nothing. */
export interface Activity extends Pick<
  ActConf,
  'actConfId' | 'actTitle' | 'actType' | 'actDef' | 'needNum' | 'dataState'
> {
  /** Of the exam that it is for. */
  path: string
  /**
   * Holds at least one entry in whatever `activities` returns, because empty ones are filtered out
   * there. The descriptions read the first entry without checking.
   */
  resources: Resource[]
  /** The home page shows it. */
  isRecommended?: boolean
  /** Whoever receives it is invited to add an adviser on WeChat. */
  invitesToAdviser?: boolean
  /**
   * A day and a time, as in `${lastDay} 23:59:59`. Without it the activity has no end, and its row
   * shows a `remainTime` of 0.
   */
  endsAt?: string
  /** What newcomers get; no list shows it. */
  isGift?: boolean
}

const documents = (...names: string[]) => names.map((name): Resource => ({ kind: 'document', name }))

/**
 * `more` is spread last, so it overrides any default. Given only a title, the activity is online
 * and gives the document of that title; `{ resources: lectures }` replaces that document instead
 * of adding to it.
 */
const activitiesFor =
  (path: string) =>
  (actConfId: number, actTitle: string, actType: Activity['actType'], needNum = 0, more: Partial<Activity> = {}) =>
    ({
      ...{ actConfId, actTitle, actType, needNum, path, actDef: 'General', dataState: 'Online' },
      resources: documents(actTitle),
      ...more,
    }) as Activity

const recommended = { isRecommended: true }
const introduced = { actDef: 'Custom' }

/**
 * Takes up to two papers of each kind from each path, so one path yields at most 2 × 2 = 4 papers.
 * The two sets are added in any case, which means that a pack is never empty and its activity
 * always stays in the catalogue.
 */
function questionPack(world: World, paths: string[]): Resource[] {
  const papers = (['ZhenTi', 'Analog'] as const).flatMap((code) =>
    paths
      .flatMap((path) =>
        papersOf(world, path)
          .filter(({ paperType }) => paperType === codeOf(code))
          .slice(0, 2),
      )
      .map(({ id, paperName }): Resource => ({ kind: 'paper', code, paperId: id, name: paperName })),
  )
  return [
    ...papers,
    { kind: 'set', code: 'Section', name: '按章节练透全部考点' },
    { kind: 'set', code: 'HighlyError', name: '考生错得最多的题' },
  ]
}

/**
 * Gives one resource or none. Checking `courseIds.length` first is what makes `courseIds[0]!`
 * hold. With no free video on sale the list is empty, and the activity built on it disappears from
 * `activities`.
 */
const freeCourse = (world: World, path: string) =>
  products(world)
    .filter(({ price, skuType, state }) => !price && skuType === 'Video' && state === 'onSale')
    .filter(({ classifyId, courseIds }) => classifyId.startsWith(path) && courseIds.length)
    .slice(0, 1)
    .map(({ id, name, courseIds }): Resource => ({ kind: 'course', name, skuId: id, courseId: courseIds[0]! }))

function forMainExam(world: World) {
  // Without such a day, activity 7 is put offline rather than left without an end.
  const lastDay = lastDayOfOffer(world, 3)
  const activity = activitiesFor(mainExam.path)
  const lectures = documents(
    ...['项目章程', '工作分解结构', '关键路径法', '挣值分析'].map((name) => `${name} 课堂讲义`),
  )
  return [
    activity(3, '敏捷实践速记图谱', 'Share', 1, recommended),
    activity(1, '计算题公式一页纸', 'Other', 0, recommended),
    activity(2, '三大领域高频考点清单', 'Group', 3, { ...recommended, invitesToAdviser: true }),
    activity(4, '易混概念对照表', 'Collect', 3, recommended),
    activity(6, '考前一周复习安排', 'Share', 2, introduced),
    activity(7, '名师课堂讲义四讲', 'Group', 4, {
      resources: lectures,
      ...(lastDay ? { endsAt: `${lastDay} 23:59:59` } : { dataState: 'Offline' }),
    }),
    activity(8, '情景题答题口诀', 'GoodsCollect', 2, introduced),
    activity(5, '上一考期冲刺讲义', 'Share', 1, { ...recommended, dataState: 'Offline' }),
    activity(9, '历年真题与专项练习包', 'Other', 0, { resources: questionPack(world, [mainExam.path]) }),
    activity(10, '零基础入门视频课', 'Other', 0, { resources: freeCourse(world, mainExam.path) }),
  ]
}

function forBankStaff(world: World) {
  const activity = activitiesFor(bankingExam.path)
  return [
    activity(21, '银行法规数字考点速记', 'Other', 0, recommended),
    activity(22, '个人理财计算公式汇总', 'Share', 1, recommended),
    activity(23, '银行风险分类一览', 'GoodsCollect', 2, introduced),
    activity(24, '三科真题与专项练习包', 'Other', 0, {
      resources: questionPack(
        world,
        bankingExam.banks.map(({ path }) => path),
      ),
    }),
    activity(25, '银行从业导学视频课', 'Other', 0, { resources: freeCourse(world, bankingExam.path) }),
  ]
}

/** What there is for the other exams: two of its handouts, papers, and the free course. */
function forExam(world: World, { id, path, title, family, banks }: ExamRecord) {
  const activity = activitiesFor(path)
  // The path needs at least two areas: the second always names a handout, the first only where the
  // family has no title of its own.
  const areas = areasOf(path)
  const handout = familyTexts[family]?.handout.title ?? handoutTitle(areas[0]!, '图解入门')
  // Ids are the exam's id times 100 plus a small number, so that they stay unique across exams:
  // 5411 gives 541101 to 541104, and 541109 for the newcomers' gift.
  return [
    activity(id * 100 + 1, handout, 'Other', 0, recommended),
    activity(id * 100 + 2, handoutTitle(areas[1]!, '考前速记'), 'Share', 1, recommended),
    activity(id * 100 + 3, `${title} 真题与专项练习包`, 'Other', 0, {
      resources: questionPack(
        world,
        banks.map((bank) => bank.path),
      ),
    }),
    activity(id * 100 + 4, `${title} 导学视频课`, 'Other', 0, { resources: freeCourse(world, path) }),
  ]
}

/** Each newcomer gets it once, from the adviser. */
const newcomersGift = (exam: ExamRecord) =>
  activitiesFor(exam.path)(exam.id * 100 + 9, '新用户备考大礼包', 'Other', 0, {
    resources: documents(...giftHandoutsFor(exam).map(({ title }) => title)),
    isGift: true,
  })

/**
 * Compared by identity. The two exams have lists of their own above and would otherwise get a
 * second set here.
 */
const others = examRecords.filter((exam) => exam !== mainExam && exam !== bankingExam)

export const activities = published((world) =>
  [
    ...forMainExam(world),
    ...forBankStaff(world),
    ...others.flatMap((exam) => forExam(world, exam)),
    ...examRecords.map(newcomersGift),
  ].filter(({ resources }) => resources.length),
)

/** Those that are open to everybody. */
export const activitiesOf = (world: World, classifyId: string) =>
  activities(world).filter(({ path, isGift }) => classifyId.startsWith(path) && !isGift)

/**
 * A prefix match, so an activity for '1:103:' also serves '1:103:163:'. Undefined where no gift
 * fits.
 */
export const giftOf = (world: World, classifyId: string) =>
  activities(world).find(({ path, isGift }) => classifyId.startsWith(path) && isGift)

/**
 * Accepts the id as a number or a numeric string. Anything else becomes NaN, equals no id and is
 * refused. Gifts and offline activities are found too, so the caller has to check `dataState`
 * itself.
 */
export function askedActivity(world: World, id: unknown): Activity {
  const found = activities(world).find(({ actConfId }) => actConfId === Number(id))
  if (!found) throw refuse('NOT_FOUND', '活动不存在')
  return found
}
