/*
 * Lists a learner's questions in the shape that the older pages read, and takes new questions from
 * those pages. For the list, toAsked turns each stored question into a row before paging; a new
 * question goes the other way, with its place translated by olderAnchorOf and its text by toHtml.
 */
import { api } from '@/config/api'
import type { AskedQuestion } from '@/features/messages/calls'
import { done, handlers, refuse } from '../protocol/answers'
import { paged } from '../protocol/params'
import type { World } from '../world/world'
import { olderAnchorOf, toHtml } from '../world/writings/older'
import { addQuestion, isResolved, questions, repliesTo, signedBy, type Question } from '../world/writings/questions'
import { toQuestion } from '../world/writings/views'
import { isListed, kindOf, newestFirst } from '../world/writings/writing'

/**
 * Kinds without an entry here go out under the question's own dataType.
 */
const olderKinds: Record<string, string> = { Shiti: 'ShiTi', Authority: 'Question' }

/** A question as the older pages list it. */
const toAsked = (world: World, question: Question): AskedQuestion => ({
  id: question.id,
  createTime: question.time,
  resolved: isResolved(world, question) ? 'Y' : 'N',
  content: question.content,
  imgUrl: question.imgUrl,
  courseName: toQuestion(world, null, question).relatedName,
  answerList: repliesTo(world, question).map(({ author, toAuthor, time, content }) => ({
    uidName: author,
    tagUidName: toAuthor,
    createTime: time,
    content,
  })),
  dataType: olderKinds[kindOf(question)] ?? question.dataType,
  dataId: question.dataId,
  srcDataId: question.srcDataId,
  dataItemId: question.srcDataItemId,
})

export default handlers({
  [api.User.MY_QUESTION_DATALIST]: ({ world, me, params }) => {
    const rows = newestFirst(questions(world, me))
      .filter((question) => isListed(question, { subjectPath: params.classifyId }))
      .map((question) => toAsked(world, question))
    // This filter has to follow toAsked, which works out resolved, and precede paging, or pages
    // would come out short.
    return paged(params.resolved ? rows.filter(({ resolved }) => resolved === params.resolved) : rows, params)
  },

  [api.Course.QUESTION_ADD]: ({ world, me, params }) => {
    const { content, imgUrl = '' } = params
    // Text of nothing but spaces counts as empty too.
    if (!content?.trim()) return refuse('NO_CONTENT', '请填写提问内容！')
    addQuestion(world, { ...olderAnchorOf(world, params), ...signedBy(me), content: toHtml(content), imgUrl, attachUrl: '' })
    return done('提问成功')
  },
})
