/*
 * Serves the exam catalogue, each learner's list of exams, and the classes chosen within an exam.
 * Two groups of endpoints work on the same saved choice: one names classes by path, the other by
 * id and translates to paths before saving. Both save through choose, so a choice made in one
 * shows in the other.
 */
import { api, apiExtra } from '@/config/api'
import type { ExamNode } from '@/core/exam/examChoice'
import { handlers } from '../../protocol/answers'
import { list, num } from '../../protocol/params'
import { levelOf } from '../../world/courses/rights'
import { isNewer } from '../../world/exams/examRecords'
import {
  bankChoices,
  catalogue,
  choiceOf,
  classesOf,
  examOf,
  examsOf,
  hotExams,
  ownExams,
} from '../../world/exams/exams'
import type { Learner } from '../../world/people/people'
import type { World } from '../../world/world'

/**
 * Replaces the whole choice and doesn't merge with the earlier one. Updating the row in place
 * keeps a single row for each learner and exam.
 */
function choose(world: World, learner: Learner, examClassifyId: string, classifyIds: string[]) {
  const choice = choiceOf(world, learner, examClassifyId)
  if (choice) choice.classifyIds = classifyIds
  else bankChoices(world).add({ learnerId: learner.id, examClassifyId, classifyIds })
}

export default handlers({
  [api.ChooseTest.ALLTest]: ({ world }) => catalogue(world),

  [api.ChooseTest.HOT]: () => hotExams(),

  // Exams that the learner has enrolled for come first and stay.
  [api.ChooseTest.MY]: ({ world, me }) => {
    // Any level other than L0 counts as enrolled.
    const isEnrolled = ({ classifyId }: ExamNode) => levelOf(world, me, classifyId) !== 'L0'
    // Enrolled exams are marked as not deletable and taken out of the second part, so an exam that
    // is both enrolled and kept appears once. Kept ids that match no exam drop out through the
    // empty array.
    return [
      ...examsOf(world)
        .filter(isEnrolled)
        .map((exam) => ({ ...exam, canDel: 'N' as const })),
      ...ownExams(world, me)
        .flatMap(({ examId }) => examOf(world, examId) ?? [])
        .filter((exam) => !isEnrolled(exam)),
    ]
  },

  [api.ChooseTest.USER_COMMON_SAVE]: ({ world, me, params }) => {
    const examId = num(params.subjectFrontId)
    const isKept = ownExams(world, me).some((own) => own.examId === examId)
    // Keeping the same exam again adds nothing.
    if (!isKept) ownExams(world).add({ learnerId: me.id, examId })
  },

  // The records searched here are those of all learners, so the learner's id must be part of the
  // condition.
  [api.ChooseTest.USER_COMMON_DEL]: ({ world, me, params }) =>
    ownExams(world).remove((own) => own.learnerId === me.id && own.examId === num(params.subjectFrontId)),

  [api.NewUser.ADVINFO]: ({ params: { subjectPath } }) => ({ subjectPath }),

  // Exams whose paths begin so are served by the newer services.
  [api.ChooseTest.NEW_EXAM_LIST]: ({ world }) =>
    examsOf(world).flatMap(({ classifyId }) => (isNewer(classifyId) ? classifyId : [])),

  [api.Exam.TIKU_RES_CLASSIFY]: ({ world, params }) =>
    classesOf(examOf(world, num(params.classifyAppId))?.classifyId ?? ''),

  [api.Exam.TIKU_USER_RES_CLASSIFY]: ({ world, learner, params }) => {
    const classifyId = examOf(world, num(params.classifyAppId))?.classifyId ?? ''
    const chosen = choiceOf(world, learner, classifyId)?.classifyIds
    const all = classesOf(classifyId)
    // Follows the order in which the learner saved: C and A saved out of A, B, C come back as C,
    // A. Paths that match no class are dropped, and without a choice all classes are given.
    return chosen?.flatMap((path) => all.find((each) => each.classifyId === path) ?? []) ?? all
  },

  [api.Exam.SAVE_SUBJECTS]: ({ world, me, params }) => choose(world, me, params.classifyId, list(params.resClassifyId)),

  [api.User.VERITY_TIKU_RES_CLASSIFY]: ({ world, learner, params }) =>
    choiceOf(world, learner, params.classifyId) ? 'Y' : 'N',

  // Exams with schools name the same classes by their ids.
  [apiExtra.UserSubject.CHILDREN]: ({ params: { examSubjectPath } }) =>
    classesOf(examSubjectPath).map(({ id, name, classifyId }) => ({ id, name, subjectPath: classifyId })),

  // Without a saved choice this gives an empty list, where the call by classifyAppId gives all
  // classes.
  [apiExtra.UserSubject.MY_SUBJECTS]: ({ world, me, params: { examSubjectPath } }) =>
    classesOf(examSubjectPath)
      .filter(({ classifyId }) => choiceOf(world, me, examSubjectPath)?.classifyIds.includes(classifyId))
      .map(({ id }) => id),

  [apiExtra.UserSubject.SAVE_MY_SUBJECTS]: ({ world, me, params: { examSubjectPath, subjectSchoolIds } }) => {
    const ids = list(subjectSchoolIds)
    // The ids arrive as text, hence the String. The saved order is that of the classes and not
    // that of the ids sent.
    const chosen = classesOf(examSubjectPath)
      .filter(({ id }) => ids.includes(String(id)))
      .map(({ classifyId }) => classifyId)
    // If none of the ids fits, the earlier choice is left as it was.
    if (chosen.length) choose(world, me, examSubjectPath, chosen)
  },
})
