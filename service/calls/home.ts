/*
 * Fills the home page: days to the exam, shortcuts, products by tag, free videos, the newcomers'
 * offer and today's live lessons. Shortcuts and products are kept for project management exams,
 * and other exams get empty results in the same shape. Live lessons instead start from the
 * learner's own courses.
 */
import { api } from '@/config/api'
import type { HomeEntry } from '@/features/home/calls'
import { config } from '@/config'
import { handlers } from '../protocol/answers'
import { paged } from '../protocol/params'
import { sign } from '../pictures/pictures'
import { daysToExam } from '../world/examTerms'
import { isProjectManagement } from '../world/exams'
import { livePlans, ownCourses, scheduleText, statusOf } from '../world/courses/courses'
import { teacherOf } from '../world/courses/teachers'
import { productRow, products } from '../world/products'
import { hasBought, mayStudy } from '../world/rights'

/**
 * Every shortcut is marked as needing no login; icon is the name that sign turns into a picture's
 * address.
 */
const entry = (title: string, icon: string, linkUrl: string): HomeEntry => ({
  title,
  linkUrl,
  imgUrl: sign(icon),
  login: 'N',
})

/**
 * Built once when the module loads, in the order given to the page. One entry leads to a web host
 * from the config, the others to pages inside the app.
 */
const entries = [
  entry('章节练习', 'chapters', '/sub/exam/main/chapterExercise/chapterExercise'),
  entry('历年真题', 'past', '/sub/exam/main/pastExamPaper/pastExamPaper'),
  entry('模拟试卷', 'mock', '/sub/exam/main/mockTestPaper/mockTestPaper'),
  entry('模考大赛', 'contest', `${config.hosts.wxH5Url}/mokao/index.html`),
  entry('备考资料', 'materials', '/sub/doc/main/doc/doc'),
]

export default handlers({
  [api.NewHome.GET_EXAMINFO_NEW]: ({ world }) => ({ model: 'Day', value: String(daysToExam(world)) }),

  [api.NewHome.INDEX_BANNER]: ({ params: { classifyId } }) => (isProjectManagement(classifyId) ? entries : []),

  // The empty list goes through paged as well, so the client can read the reply in the same way
  // for any exam.
  [api.NewHome.PRODUCT_TAGLIST]: ({ world, params }) =>
    paged(
      isProjectManagement(params.classifyId)
        ? products(world)
            .filter(({ tags }) => tags.includes(params.productTag))
            .map(productRow)
        : [],
      params,
    ),

  // Free means a price of 0 or none. The product's own classifyId is checked here too, so a free
  // video of another exam stays out even though the request fits.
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

  // Takes the learner's courses, keeps those they may study now, and gathers each one's plans for
  // the day. startDate must be written exactly as a plan's day is, since the two are compared as
  // they stand. Each plan's teacher must exist, because the picture is read without a check.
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
