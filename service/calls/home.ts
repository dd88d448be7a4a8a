import { api } from '@/config/api'
import type { HomeEntry } from '@/features/home/calls'
import { config } from '@/config'
import { handlers } from '../protocol/answers'
import { paged } from '../protocol/params'
import { sign } from '../pictures/pictures'
import { daysToExam } from '../world/examTerms'
import { isProjectManagement } from '../world/exams'
import { liveClasses, statusOf } from '../world/liveClasses'
import { levelOf } from '../world/people'
import { products } from '../world/products'

const entry = (title: string, icon: string, linkUrl: string): HomeEntry => ({
  title,
  linkUrl,
  imgUrl: sign(icon),
  login: 'N',
})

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

  [api.NewHome.PRODUCT_TAGLIST]: ({ world, params }) =>
    paged(
      isProjectManagement(params.classifyId)
        ? products(world).filter(({ tags }) => tags.includes(params.productTag))
        : [],
      params,
    ),

  [api.NewHome.PRODUCT_HOME_FREE]: ({ world, params }) =>
    paged(
      isProjectManagement(params.classifyId) ? products(world).filter(({ realPrice2Y }) => !realPrice2Y) : [],
      params,
    ),

  /** Newcomers who haven't bought anything. */
  [api.NewUser.XRLB_CANDRAW]: ({ me }) => ({ data: Object.keys(me.levels).length ? 'N' : 'Y' }),

  [api.NewCourse.TODAY_ZHIBO_PLAN]: ({ world, learner, params: { startDate, classifyId } }) =>
    liveClasses(world)
      .filter(({ day }) => day === startDate && levelOf(learner, classifyId) === 'L2')
      .map((each) => ({
        id: each.id,
        courseId: each.courseId,
        name: each.name,
        teacherImg: each.teacherImg,
        currentStatus: statusOf(world, each),
        builderTime: `${each.day} ${each.from}-${each.to}`,
      })),
})
