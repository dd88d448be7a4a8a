import { api } from '@/config/api'
import { handlers } from '../../protocol/answers'
import { paged } from '../../protocol/params'
import { daysToExam } from '../../world/exams/examTerms'
import { isProjectManagement } from '../../world/exams/exams'
import { livePlans, ownCourses, scheduleText, statusOf } from '../../world/courses/courses'
import { teacherOf } from '../../world/courses/teachers'
import { entriesOf } from '../../world/home/homeEntries'
import { productRow, products, productsFor } from '../../world/shop/products'
import { hasBought, mayStudy } from '../../world/courses/rights'
import type { World } from '../../world/world'

/** The exams of project management share what is on offer. */
const offeredFor = (world: World, path: string) =>
  isProjectManagement(path)
    ? products(world).filter(({ classifyId }) => isProjectManagement(classifyId))
    : productsFor(world, path)

export default handlers({
  [api.NewHome.GET_EXAMINFO_NEW]: ({ world }) => ({ model: 'Day', value: String(daysToExam(world)) }),

  [api.NewHome.INDEX_BANNER]: ({ world, params: { classifyId, seatId } }) => entriesOf(world, classifyId, seatId),

  [api.NewHome.PRODUCT_TAGLIST]: ({ world, params }) => {
    const listed = offeredFor(world, params.classifyId).filter(({ tags }) => tags.includes(params.productTag))
    return paged(listed.map(productRow), params)
  },

  [api.NewHome.PRODUCT_HOME_FREE]: ({ world, params }) =>
    paged(
      isProjectManagement(params.classifyId)
        ? products(world)
            .filter(
              ({ price, skuType, classifyId }) => !price && skuType === 'Video' && isProjectManagement(classifyId),
            )
            .map(productRow)
        : [],
      params,
    ),

  /** Newcomers who haven't bought anything. */
  [api.NewUser.XRLB_CANDRAW]: ({ world, me }) => ({ data: hasBought(world, me) ? 'N' : 'Y' }),

  [api.NewCourse.TODAY_ZHIBO_PLAN]: ({ world, learner, params: { startDate, classifyId } }) =>
    ownCourses(world, learner, classifyId)
      .filter(({ id }) => mayStudy(world, learner, id))
      .flatMap(({ id }) => livePlans(world).filter(({ courseId, day }) => courseId === id && day === startDate))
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
