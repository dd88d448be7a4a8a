/*
 * Answers the calls that list a learner's own questions and the one that asks a new one. Both
 * lists narrow the questions in their own way, then share pageOf for order, shape and paging.
 */
import { api } from '@/config/api'
import { done, handlers, refuse } from '../../protocol/answers'
import { paged } from '../../protocol/params'
import { newestFirst } from '../../world/time'
import type { World } from '../../world/world'
import { askedFor, olderAnchorOf, toHtml } from '../../world/writings/older'
import { addQuestion, questions, signedBy, type Question } from '../../world/writings/questions'
import { toAsked } from '../../world/writings/views'
import { isListed } from '../../world/writings/writing'

/**
 * The resolved filter comes after toAsked, because it reads a field of the converted row, and
 * before paging, so that pages are cut from matching rows only.
 */
function pageOf(world: World, asked: Question[], params: { resolved?: string }) {
  const rows = newestFirst(asked).map((question) => toAsked(world, question))
  return paged(params.resolved ? rows.filter(({ resolved }) => resolved === params.resolved) : rows, params)
}

export default handlers({
  [api.User.MY_QUESTION_DATALIST]: ({ world, me, params }) =>
    pageOf(
      world,
      questions(world, me).filter((question) => isListed(question, { subjectPath: params.classifyId })),
      params,
    ),

  [api.Exam.QUESTION_DATALIST]: ({ world, me, params }) =>
    pageOf(world, questions(world, me).filter(askedFor(world, params)), params),

  [api.Course.QUESTION_ADD]: ({ world, me, params }) => {
    const { content, imgUrl = '' } = params
    // A picture alone is enough; blank text without one is refused.
    if (!content?.trim() && !imgUrl) return refuse('NO_CONTENT', '请填写提问内容！')
    addQuestion(world, {
      ...olderAnchorOf(world, params),
      ...signedBy(me),
      content: toHtml(content),
      imgUrl,
      attachUrl: '',
    })
    return done('提问成功')
  },
})
