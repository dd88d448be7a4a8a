/*
 * Turns a paid order into the cards that lead its buyer onwards, each with a title, a note and a
 * link. `firstStepsOf` walks through the products of the order and picks cards by what each one
 * carries: courses, a level, a paper type, a parcel or a renewal. The helpers above it only build
 * single cards from the world's current state, so the same order can give other notes later, for
 * instance once a class has begun.
 */
import { config } from '@/config'
import { chapterTypes } from '@/config/kinds'
import { link } from '@/config/link'
import type { FirstStep } from '@/features/orders/calls'
import { chaptersOf, courseOf, nextClassOf, statusOf } from '../courses/courses'
import { addresses } from '../people/addresses'
import type { World } from '../world'
import { skusOf, tradeNoOf, type Order } from './orders'
import { examNameOf } from './paying'
import { presentNames } from './presents'
import { examsOf, type Sku } from './sku'

/**
 * Empty when no class is to come. Otherwise the year is cut off, so 2027-01-05 is shown as 01-05.
 */
function livesOf(world: World, courseId: number) {
  const next = nextClassOf(world, courseId)
  if (!next) return ''
  return statusOf(world, next) === 'Living' ? '正在直播' : `下一场直播：${next.day.slice(5)} ${next.from}`
}

const lessonsOf = (world: World, courseId: number) =>
  chaptersOf(world, courseId).filter(({ type }) => type === chapterTypes.video)

/** A recorded course begins at once, though it may have live classes, too. */
function intoCourse(world: World, courseId: number): FirstStep {
  // The course must exist: taking fields from undefined would throw.
  const { name, courseType } = courseOf(world, courseId)!
  return {
    title: name,
    note: courseType === 'Live' ? livesOf(world, courseId) : `共 ${lessonsOf(world, courseId).length} 节，随到随学`,
    url: link('/subView/course/main/detail/detail', { courseId }),
  }
}

/** What is for several exams says so itself. */
const examOf = (world: World, sku: Sku) =>
  sku.alsoFor.length ? {} : { exam: { classifyId: sku.classifyId, name: examNameOf(world, sku) } }

const intoBank = (sku: Sku): FirstStep => ({
  title: `${examsOf(sku)
    .map(({ title }) => title)
    .join('、')} 题库`,
  note: sku.alsoFor.length ? '全部试卷与解析已开放，切换考试即可看到' : '全部试卷与解析已开放',
  url: link('/pages/main/exam/index/index'),
})

const toPresents = (sku: Sku): FirstStep => ({
  title: '报班赠送资料',
  note: `${presentNames(sku).join('、')}，已放入${sku.alsoFor.length ? '每个考试的' : '你的'}资料`,
  url: link('/subView/course/main/myProfile/myProfile', { courIdx: 2 }),
})

const intoPapers: FirstStep = {
  title: '模拟试卷',
  note: '每一套都可以反复作答',
  url: link('/subView/exam/main/mockTestPaper/mockTestPaper'),
}

/**
 * Looks for addresses of the learner who placed the order. Until there is one, the card asks for
 * it instead of showing the parcel.
 */
const toParcel = (world: World, { id, learnerId }: Order): FirstStep =>
  addresses(world, { id: learnerId }).length
    ? {
        title: '快递信息',
        note: '仓库已接单，正在配货',
        url: link('/sub/my/main/logisticsInformation/logisticsInformation', { orderId: id }),
      }
    : { title: '填写收货地址', note: '填写后即可寄出', url: link('/subView/my/main/address/address') }

const toRenewal = (order: Order): FirstStep => ({
  title: '续证信息',
  note: '查看需要准备的材料',
  url: `${config.reqHost}/ucenter2/xuzheng/${tradeNoOf(order)}.html?cliType=app`,
})

/** Where a buyer can go at once with what a paid order has opened. What several of its products open stands there once. */
export function firstStepsOf(world: World, order: Order): FirstStep[] {
  // Only the bank, presents and paper cards name an exam. The paper type is checked apart from the
  // level, so an L0 product with papers still leads to them.
  const steps = skusOf(world, order).flatMap((sku) => [
    ...sku.courseIds.map((id) => intoCourse(world, id)),
    ...[sku.level === 'L0' ? [] : [intoBank(sku), toPresents(sku)], sku.paperType ? intoPapers : []]
      .flat()
      .map((step) => ({ ...step, ...examOf(world, sku) })),
    ...(sku.isVirtual ? [] : [toParcel(world, order)]),
    ...(sku.isRenewal ? [toRenewal(order)] : []),
  ])
  // Cards with the same title and note become one, such as the parcel card of two posted products.
  // It keeps the place of the first and the content of the last.
  return [...new Map(steps.map((step) => [`${step.title} ${step.note}`, step])).values()]
}
