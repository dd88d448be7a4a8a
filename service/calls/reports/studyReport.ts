/*
 * Answers the calls behind the study report: days studied, days since registration, practice and
 * viewing figures, a poster to share, and study plans. The poster is built from the same functions
 * as the single figures, so both show the same numbers. Nothing is stored here.
 */
import { api } from '@/config/api'
import { sheet } from '../../pictures/pictures'
import { handlers } from '../../protocol/answers'
import { recordAt } from '../../world/exams/examRecords'
import { studyDaysOf } from '../../world/learning/checkIns'
import { planAddress, studyPlansFor } from '../../world/learning/studyPlans'
import { tutoringAgreements } from '../../world/learning/tutoring'
import { bankFiguresOf, watchFiguresOf } from '../../world/reports/studyReport'
import { daysBetween } from '../../world/time'

export default handlers({
  [api.User.STUDYDAY]: ({ world, me }) => ({ data: studyDaysOf(world, me) }),

  [api.User.REGISTERDAY]: ({ world, me }) => ({
    data: daysBetween((me.registeredAt || world.now).slice(0, 10), world.today) + 1,
  }),

  [api.User.TIKUDATA]: ({ world, me, params }) => bankFiguresOf(world, me, params.classifyId),
  [api.User.LOGDATA]: ({ world, me, params }) => watchFiguresOf(world, me, params.classifyId),

  [api.User.SHARE_IMG]: ({ world, me, params: { classifyId } }) => {
    const { total, rightRate } = bankFiguresOf(world, me, classifyId)
    const { totalDuration } = watchFiguresOf(world, me, classifyId)
    // An empty rightRate means there is no rate to show, so that part is dropped; a rate of 0
    // would still be printed.
    const lines = [
      `累计学习 ${studyDaysOf(world, me)} 天`,
      `看课 ${totalDuration} 小时`,
      `做题 ${total} 道${rightRate === '' ? '' : `，正确率 ${rightRate}%`}`,
    ]
    // The lines travel as one text, with a bar between them.
    return {
      data: sheet('poster', { over: `${me.nickName} · ${world.today}`, title: '我的学习周报', lines: lines.join('|') }),
    }
  },

  [api.User.STUDY_LEARNING]: ({ world, me }) => {
    const signed = tutoringAgreements(world, me).filter(({ signedAt }) => signedAt)
    // The set keeps an exam once even if several signed agreements lead to the same record, so its
    // plans aren't listed twice. An agreement whose exam isn't found adds nothing.
    const exams = new Set(signed.flatMap(({ classifyId }) => recordAt(classifyId) ?? []))
    return [...exams]
      .flatMap(studyPlansFor)
      .map((plan) => ({ tmplName: plan.title, studyPlanContent: planAddress(plan), fileType: plan.ending }))
  },
})
