/*
 * Lists exams and keeps each learner's choice of question-bank classes within an exam. Reading,
 * saving and checking a choice all go through choiceOf, which expects at most one row for a
 * learner and exam.
 */
import { api } from '@/config/api'
import { handlers } from '../answers'
import { list, num } from '../params'
import { bankChoices, catalogue, classesOf, examOf } from '../world/exams'
import type { Learner } from '../world/people'
import type { World } from '../world/world'

/**
 * A guest has no id to compare, so no learner's row is matched.
 */
const choiceOf = (world: World, learner: Learner | null, classifyId: string) =>
  bankChoices(world).find((each) => each.learnerId === learner?.id && each.examClassifyId === classifyId)

export default handlers({
  [api.ChooseTest.ALLTest]: ({ world }) => catalogue(world),

  // Exams whose paths begin so are served by the newer services.
  [api.ChooseTest.NEW_EXAM_LIST]: ({ world }) =>
    catalogue(world).flatMap(({ classifyId, children }) =>
      classifyId === '1:103:' ? children.map((exam) => exam.classifyId) : [],
    ),

  [api.Exam.TIKU_RES_CLASSIFY]: ({ world, params }) =>
    classesOf(examOf(world, num(params.classifyAppId))?.classifyId ?? ''),

  [api.Exam.TIKU_USER_RES_CLASSIFY]: ({ world, learner, params }) => {
    const classifyId = examOf(world, num(params.classifyAppId))?.classifyId ?? ''
    const chosen = choiceOf(world, learner, classifyId)?.classifyIds
    // With no saved choice all classes are returned, but a saved empty list returns none.
    return classesOf(classifyId).filter((each) => !chosen || chosen.includes(each.classifyId))
  },

  [api.Exam.SAVE_SUBJECTS]: ({ world, me, params }) => {
    const classifyIds = list(params.resClassifyId)
    const choice = choiceOf(world, me, params.classifyId)
    // Overwrites an existing row instead of adding another, since choiceOf would go on finding the
    // older one.
    if (choice) choice.classifyIds = classifyIds
    else bankChoices(world).add({ learnerId: me.id, examClassifyId: params.classifyId, classifyIds })
  },

  [api.User.VERITY_TIKU_RES_CLASSIFY]: ({ world, learner, params }) =>
    choiceOf(world, learner, params.classifyId) ? 'Y' : 'N',
})
