/*
 * Answers the calls about open classes: lists of coming and past ones, the detail of one, and
 * signing up. Most handlers go the same way: `classesFor` picks and orders the classes for the
 * asked exam, `heldOf` joins each with its product, plan and state, and one of three shapers turns
 * that into the row a page expects. Filtering by teacher works on the joined form, so it has to
 * come before the shaping.
 */
import { api } from '@/config/api'
import { openClassTypes } from '@/config/kinds'
import type { OlderOpenClass, OpenClass, OpenLive } from '@/features/live/calls'
import { answer, handlers, refuse, type Context, type Handler } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { plansOf, statusOf } from '../../world/courses/courses'
import { teacherOfPlan } from '../../world/courses/liveRooms'
import { openClasses, openClassOf, type ScheduledClass } from '../../world/courses/openSchedule'
import { ownProducts, signUp } from '../../world/courses/rights'
import { isNewer, recordAt } from '../../world/exams/examRecords'
import { random } from '../../world/random'
import { coverOf, productOf } from '../../world/shop/products'
import type { World } from '../../world/world'

type Asking = Pick<Context, 'world' | 'learner'> & { params: { classifyId: string } }

const states = { Expect: 'NOT_STARTED', Living: 'LIVING', Completed: 'FINISHED' } as const
const stateNames = { NOT_STARTED: '未开始', LIVING: '直播中', FINISHED: '已结束' }

/**
 * Relies on each open class being a product whose first course has a plan; only that first plan is
 * read. `start` puts the day before the hour, so that starts sort correctly as text.
 */
function heldOf(world: World, { id }: ScheduledClass, isBooked: boolean) {
  const sku = productOf(world, id)!
  const plan = plansOf(world, sku.courseIds[0]!)[0]!
  const state = states[statusOf(world, plan)]
  const start = `${plan.day} ${plan.from}:00`
  return { sku, plan, state, isBooked, start, today: world.today === plan.day }
}

/**
 * The open classes of an exam, or with "0" of all: those to come in their order, then the past ones, latest first. What
 * explains a contest is found there, and here only once it is booked.
 */
function classesFor({ world, learner, params: { classifyId } }: Asking) {
  // Matches in both directions: asking for `1.2` finds classes of `1.2.3` below it and of `1`
  // above it.
  const isAsked = (exam: string) => classifyId === '0' || classifyId.startsWith(exam) || exam.startsWith(classifyId)
  // A class has the same id as its product, so owning the product means that the class is booked.
  const booked = new Set(ownProducts(world, learner).map(({ id }) => id))
  // The inner `classifyId` is that of the class and hides the asked one, which `isAsked` still
  // holds.
  const all = openClasses(world)
    .filter(({ id, classifyId, isLecture }) => isAsked(classifyId) && (!isLecture || booked.has(id)))
    .map((each) => heldOf(world, each, booked.has(each.id)))
    .sort((one, other) => one.start.localeCompare(other.start))
  const isOver = ({ state }: (typeof all)[number]) => state === 'FINISHED'
  // `past` is reversed from the ascending order, so the latest comes first.
  return { coming: all.filter((each) => !isOver(each)), past: all.filter(isOver).reverse() }
}

type Held = ReturnType<typeof heldOf>

const isRecommended = ({ plan }: Held) => plan.teacherId === 1002

/**
 * The fields that the two newer rows share; the older row names its own.
 */
const base = ({ sku, plan }: Held) => ({
  skuId: sku.id,
  skuType: openClassTypes[isNewer(sku.classifyId) ? 'newer' : 'older'],
  classifyId: sku.classifyId,
  planId: plan.id,
  productName: sku.name,
  teacherName: teacherOfPlan(plan).name,
})

/**
 * A finished class is always announced with a playback, and `currentStatus` is filled only while
 * the class is live. A price of zero counts as free.
 */
const asLive = (held: Held): OpenLive => ({
  ...base(held),
  teacherImg: teacherOfPlan(held.plan).headImg,
  startTime: held.start,
  endTime: `${held.plan.day} ${held.plan.to}:00`,
  liveStatus: held.state === 'FINISHED' ? 'FINISHED_HAS_PLAYBACK' : held.state,
  currentStatus: held.state === 'LIVING' ? 'Living' : '',
  appoint: held.isBooked ? 'Y' : 'N',
  isFree: !held.sku.price,
  isRecom: isRecommended(held),
  today: held.today,
})

/**
 * Cutting five characters drops the year: a class on `2030-05-01` from 19:00 to 21:00 reads `05-01
 * 19:00-21:00`.
 */
const asClass = (held: Held): OpenClass => ({
  ...base(held),
  courseId: held.plan.courseId,
  courseItemId: held.plan.id,
  classifyName: recordAt(held.sku.classifyId)!.title,
  labelList: [{ name: '免费' }, ...(isRecommended(held) ? [{ name: '名师推荐' }] : [])],
  teacherHead: teacherOfPlan(held.plan).headImg,
  timeRangeShort: `${held.plan.day.slice(5)} ${held.plan.from}-${held.plan.to}`,
  liveStatus: held.state,
  appointed: held.isBooked ? 'Y' : 'N',
})

/**
 * Turns the states back into the words of the older pages and cuts the seconds off the start.
 */
const asOlder = ({ sku, plan, state, start, isBooked }: Held): OlderOpenClass => ({
  skuId: sku.id,
  planId: plan.id,
  packId: 0,
  classifyId: sku.classifyId,
  courseName: sku.name,
  banner: coverOf(sku),
  startTime: start.slice(0, 16),
  currentStatus: ({ NOT_STARTED: 'Expect', LIVING: 'Living', FINISHED: 'Completed' } as const)[state],
  appoint: isBooked ? 'Y' : 'N',
})

type ByDay = Handler<typeof api.NewCourse.LATELY_OPEN_LIST>
const coming: ByDay = (call) => paged(classesFor(call).coming.map(asLive), call.params)
const past: ByDay = (call) => paged(classesFor(call).past.map(asLive), call.params)

export default handlers({
  /** The older pages sign up for every free product by this call. */
  [api.Course.OPENLIVE_APPOINT_ADD]: ({ world, me, params }) => {
    const sku = productOf(world, params.skuId)
    // The optional access makes an unknown product fail the same test as one that isn't on sale.
    if (sku?.state !== 'onSale') return refuse('NO_PRODUCT', '课程不存在或已下架')
    signUp(world, me, sku)
  },

  [api.Course.OPENLIVE_DETAIL]: ({ world, params: { skuId } }) => {
    const openClass = openClassOf(world, num(skuId))
    if (!openClass) return refuse('NO_PRODUCT', '公开课不存在或已下架')
    // Whether it is booked isn't part of this answer, so false is passed without asking.
    const { sku, plan, state } = heldOf(world, openClass, false)
    const product = {
      showName: teacherOfPlan(plan).name,
      currentStatusName: stateNames[state],
      productName: sku.name,
      virtViewNum: random(sku.id).int(2000, 9000),
      stuBelongClassifyId: sku.classifyId,
    }
    // The pages that ask keep naming it in later years.
    const day = plan.day.startsWith(world.today.slice(0, 4)) ? plan.day.slice(5) : plan.day
    // In 2030 a class on `2030-05-01` is shown as `05-01` with its hour, while one from 2029 keeps
    // its year.
    const zhiboInfo = { startTimeStr4: `${day} ${plan.from}`, endTimeStr3: plan.to }
    return answer({ model: { banner: coverOf(sku), product }, extraDataMap: { zhiboInfo } })
  },

  /** The fixed ones are shown with their hours alone, so they are of today. */
  [api.NewCourse.HOME_OPEN_LIVE_AGGR]: (call) => {
    // The first three go to the carousel whatever their day. Places four and five are cut out
    // before the test for today, so a later class leaves its place empty.
    const classes = classesFor(call).coming.map(asLive)
    return { carouselList: classes.slice(0, 3), fixedList: classes.slice(3, 5).filter(({ today }) => today) }
  },

  [api.NewCourse.LATELY_OPEN_LIST_NEW]: coming,
  [api.NewCourse.LATELY_OPEN_LIST]: coming,
  [api.NewCourse.PAST_OPEN_LIST_NEW]: past,
  [api.NewCourse.PAST_OPEN_LIST]: past,
  [api.User.NOW_CLASS]: (call) => paged(classesFor(call).coming.map(asOlder), call.params),
  [api.User.ALL_CLASS]: (call) => paged(classesFor(call).past.map(asOlder), call.params),
  // Coming classes stand before past ones in the joined list, so past ones only fill up what is
  // left of the three.
  [api.NewCourse.RECOMMEND_OPEN_LIST]: (call) =>
    Object.values(classesFor(call)).flat().filter(isRecommended).slice(0, 3).map(asLive),

  [api.NewCourse.ZHIBO_OPEN_NEW]: (call) => {
    // Without a wanted value both booked and unbooked classes are listed. The filter runs before
    // paging, so pages count only what matches.
    const wanted = call.params.appointed
    const all = Object.values(classesFor(call)).flat().map(asClass)
    return paged(
      all.filter(({ appointed }) => !wanted || appointed === wanted),
      call.params,
    )
  },
})
