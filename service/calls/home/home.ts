/*
 * Answers the calls behind the home page: days left to the exam, banners, two product lists, the
 * gift draw and the live classes of one day. Each handler takes what the world modules find,
 * narrows it by the params where needed and puts it in the shape the caller reads. Nothing is
 * stored here, so the handlers don't depend on an order of calls.
 */
import { api } from '@/config/api'
import { handlers } from '../../protocol/answers'
import { paged } from '../../protocol/params'
import { ownLives, scheduleText, statusOf } from '../../world/courses/courses'
import { teacherOf } from '../../world/courses/teachers'
import { daysToExam } from '../../world/exams/examTerms'
import { entriesOf } from '../../world/home/homeEntries'
import { hasReceivedGift } from '../../world/materials/receipts'
import { rowFor } from '../../world/shop/coupons'
import { productRow, productsFor, productsOfType } from '../../world/shop/products'

export default handlers({
  [api.NewHome.GET_EXAMINFO_NEW]: ({ world, params }) => ({
    model: 'Day',
    value: String(daysToExam(world, params.subjectPath)),
  }),

  [api.NewHome.INDEX_BANNER]: ({ world, params: { classifyId, seatId } }) => entriesOf(world, classifyId, seatId),

  [api.NewHome.PRODUCT_TAGLIST]: (call) => {
    const { world, params } = call
    const listed = productsFor(world, params.classifyId).filter(({ tags }) => tags.includes(params.productTag))
    return paged(listed.map(rowFor(call)), params)
  },

  [api.NewHome.PRODUCT_HOME_FREE]: ({ world, params }) =>
    paged(productsOfType(world, params.classifyId, 'free').map(productRow), params),

  // The learner may draw as long as no gift was received, so a true receipt turns into 'N'.
  [api.NewUser.XRLB_CANDRAW]: ({ world, me }) => ({ data: hasReceivedGift(world, me) ? 'N' : 'Y' }),

  // The day of a class has to equal startDate exactly; a day without classes gives an empty list.
  [api.NewCourse.TODAY_ZHIBO_PLAN]: ({ world, learner, params: { startDate, classifyId } }) =>
    ownLives(world, learner, classifyId)
      .filter(({ day }) => day === startDate)
      .map((each) => ({
        id: each.id,
        courseId: each.courseId,
        name: each.name,
        teacherImg: teacherOf(each.teacherId)!.headImg,
        currentStatus: statusOf(world, each),
        builderTime: scheduleText(each),
        startTime2HM: each.from,
        endTime2HM: each.to,
      })),
})
