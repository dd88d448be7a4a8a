import { api } from '@/config/api'
import type { AskedQuestion } from '@/features/messages/calls'
import { done, handlers, refuse } from '../protocol/answers'
import { escaped } from '../protocol/document'
import { paged } from '../protocol/params'
import { examsOf } from '../world/exams'
import type { World } from '../world/world'
import { addQuestion, isResolved, questions, repliesTo, type Question } from '../world/writings/questions'
import { toQuestion } from '../world/writings/views'
import { anchorOf, isListed, kindOf, newestFirst } from '../world/writings/writing'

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
    return paged(params.resolved ? rows.filter(({ resolved }) => resolved === params.resolved) : rows, params)
  },

  /** The older pages name a class of the exam's bank, and send plain text. */
  [api.Course.QUESTION_ADD]: ({ world, me, params }) => {
    const { classifyId, dataType, content, imgUrl = '' } = params
    if (!content?.trim()) return refuse('NO_CONTENT', '请填写提问内容！')
    const subjectPath = examsOf(world).find((exam) => classifyId.startsWith(exam.classifyId))?.classifyId ?? classifyId
    const anchor = anchorOf({ ...params, subjectPath, dataType: dataType === 'Question' ? 'Authority' : dataType })
    const author = { learnerId: me.id, author: me.nickName, headImg: me.headImg }
    addQuestion(world, { ...anchor, ...author, content: `<p>${escaped(content)}</p>`, imgUrl, attachUrl: '' })
    return done('提问成功')
  },
})
