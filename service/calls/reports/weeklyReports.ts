/*
 * Answers the calls for weekly and total study reports. Class reports first pass through memberIn,
 * which finds the class among the learner's own and throws a refusal otherwise; the reports by
 * subject need no class. The figures are computed in the report modules.
 */
import { api } from '@/config/api'
import { handlers, refuse, type Context } from '../../protocol/answers'
import { num } from '../../protocol/params'
import { courses } from '../../world/courses/courses'
import { classesOf } from '../../world/learning/studyClasses'
import { taskCountsOf, totalOf, weekOf, type Member } from '../../world/reports/classReport'
import { statisticsOf, viewingOf } from '../../world/reports/weeklyFigures'

/** The class 0 stands for the learner's first. */
function memberIn({ world, me, params }: Context<typeof api.NewExam.REPORT_CLASSTASK>): Member {
  const classId = num(params.classId)
  // A missing number counts like 0 here: the condition then holds for the first class in the list.
  const studyClass = classesOf(world, me).find(({ id }) => !classId || id === classId)
  if (!studyClass) throw refuse('NO_CLASS', '您还没有加入这个班级')
  return { world, learner: me, studyClass }
}

export default handlers({
  [api.NewExam.REPORT_CLASSTASK]: (call) => taskCountsOf(memberIn(call)),

  [api.NewExam.REPORT_WEEK]: (call) => weekOf(memberIn(call)),

  [api.NewExam.REPORT_TOTAL]: (call) => totalOf(memberIn(call)),

  [api.NewExam.REPORT_WEEKPLAYCLASS]: (call) => viewingOf(call.world, call.me, memberIn(call).studyClass.courseIds),

  [api.NewExam.REPORT_WEEKPLAY]: ({ world, me, params: { subjectPath } }) => {
    // A course belongs to the subject when its classifyId begins the asked path, so courses filed
    // under a broader path count as well.
    const courseIds = courses(world).flatMap(({ id, classifyId }) => (subjectPath.startsWith(classifyId) ? id : []))
    return viewingOf(world, me, courseIds)
  },

  [api.NewExam.REPORT_TIKU]: ({ world, me, params }) => statisticsOf(world, me, params.subjectPath),
})
