/*
 * Handles what learners write about bank questions and other study content: questions with
 * replies, notes, collected items and error reports. Reads take entries from the world's tables,
 * filter them by the content they belong to, turn them into the page's shape and return them in
 * pages, last added first. Changes to an existing entry first look it up among the caller's own,
 * then work on the stored object itself. New entries go into the table of the whole world with the
 * caller's id on them.
 */
import { api } from '@/config/api'
import type { UserNote, UserQuestion } from '@/features/notes/calls'
import { done, handlers, refuse } from '../protocol/answers'
import { num, paged } from '../protocol/params'
import { shitiOf } from '../world/bank/bank'
import { collections } from '../world/bank/collections'
import {
  errorReports,
  notes,
  questions,
  removeQuestion,
  replies,
  type Note,
  type Question,
  type Reply,
} from '../world/bank/writings'
import type { Learner } from '../world/people'
import { levelOf } from '../world/rights'
import type { World } from '../world/world'

const typeDescs = { Shiti: '试题', Course: '课程', EBook: '电子书', Authority: '' }

const relatedTo = ({ dataType, dataId }: Pick<Note, 'dataType' | 'dataId'>) => {
  // A type outside the table falls back to 'Authority': 'Other' gives type 'Authority' with an
  // empty typeDesc, so the page gets no undefined label.
  const type = (dataType in typeDescs ? dataType : 'Authority') as keyof typeof typeDescs
  return { type, typeDesc: typeDescs[type], relatedId: dataId, relatedName: shitiOf(dataId)?.tigan ?? '' }
}

/**
 * With no learner the right side is undefined, so an entry that has a learnerId counts as somebody
 * else's.
 */
const isBy = (learner: Learner | null, { learnerId }: Question | Reply) => learnerId === learner?.id

/**
 * Replies are picked from the whole world by quesId, so answers by other learners are included.
 * The `me` flag is worked out separately for the question and for its replies, because their
 * writers can differ.
 */
const toQuestion = (world: World, learner: Learner | null, question: Question): UserQuestion => ({
  ...relatedTo(question),
  quesId: question.id,
  author: question.author,
  questionHeadImg: question.headImg,
  me: isBy(learner, question) ? 'Y' : 'N',
  content: question.content,
  imgUrl: question.imgUrl,
  datetime: question.time,
  replyData: replies(world)
    .filter(({ quesId }) => quesId === question.id)
    .map((reply) => ({
      id: reply.id,
      quesId: reply.quesId,
      author: reply.author,
      toAuthor: reply.toAuthor,
      replyHeadImg: reply.headImg,
      me: isBy(learner, reply) ? 'Y' : 'N',
      content: reply.content,
      imgUrl: reply.imgUrl,
      datetime: reply.time,
    })),
})

const toNote = (note: Note, { nickName, headImg }: Learner): UserNote => ({
  ...relatedTo(note),
  noteId: note.id,
  author: nickName,
  questionHeadImg: headImg,
  content: note.content,
  imgUrl: note.imgUrl,
  createTime: note.time,
})

const missing = () => refuse('NOT_FOUND', '内容不存在或已删除')

export default handlers({
  [api.NewUser.MY_QUESTION_LIST]: ({ world, me, params }) => {
    // The parameter goes through `num` because stored ids are numbers and the comparison is
    // strict.
    const own = questions(world, me).filter(({ dataId }) => dataId === num(params.dataId))
    // `reverse` works in place, here on the filtered list and not on the table, and puts the last
    // added question first.
    return paged(
      own.reverse().map((question) => toQuestion(world, me, question)),
      params,
    )
  },

  [api.NewUser.PUBLIC_QUESTION_LIST]: ({ world, learner, params }) => {
    // The caller's own questions are left out because MY_QUESTION_LIST returns them. With no
    // learner nothing is left out.
    const others = questions(world).filter(
      (question) => question.dataId === num(params.dataId) && question.dataType === 'Shiti' && !isBy(learner, question),
    )
    return paged(
      others.reverse().map((question) => toQuestion(world, learner, question)),
      params,
    )
  },

  [api.NewExam.QUESTIONRACE]: ({ world, me, params: { subjectPath } }) =>
    levelOf(world, me, subjectPath) === 'L0' ? 'N' : 'Y',

  [api.NewUser.QUESTION_ADD]: ({ world, me, params }) => {
    const { dataType, content, imgUrl, attachUrl = '' } = params
    const about = { dataType, dataId: num(params.dataId), srcDataId: num(params.srcDataId) }
    // Name and picture are written into the question as they are now, and `toQuestion` reads them
    // from there, so a later change of profile doesn't show on old questions. Notes differ:
    // `toNote` takes both from the learner when the list is read.
    const who = { learnerId: me.id, author: me.nickName, headImg: me.headImg }
    questions(world).add({ ...about, ...who, content, imgUrl, attachUrl, time: world.now })
    return done('提问成功')
  },

  [api.NewUser.QUESTION_DEL]: ({ world, me, params: { questionId } }) => {
    // The search covers the caller's own questions, so the id of somebody else's question gets the
    // same NOT_FOUND as an unknown one.
    const question = questions(world, me).byId(questionId)
    if (!question) return missing()
    removeQuestion(world, question.id)
    return done('删除成功')
  },

  [api.NewUser.QUESTION_ANSWER_ADD]: ({ world, me, params: { quesId, answerId, content, imgUrl } }) => {
    const question = questions(world).byId(quesId)
    if (!question) return missing()
    // An answerId that matches a reply addresses its author; otherwise the new reply is addressed
    // to the asker. If Li asked and Wang replied, answering Wang's reply gives toAuthor Wang, and
    // answering without an answerId gives Li.
    const toAuthor = replies(world).byId(answerId)?.author ?? question.author
    const who = { learnerId: me.id, author: me.nickName, headImg: me.headImg }
    replies(world).add({ ...who, quesId: question.id, toAuthor, content, imgUrl, time: world.now })
    return done('回复成功')
  },

  [api.NewUser.QUESTION_ANSWER_DEL]: ({ world, me, params: { answerId } }) => {
    const reply = replies(world, me).byId(answerId)
    if (!reply) return missing()
    // Comparing by identity works because `byId` hands out the stored object. If it gave a copy,
    // nothing would be removed.
    replies(world).remove((each) => each === reply)
    return done('删除成功')
  },

  [api.NewCourse.SHITINOTELIST]: ({ world, me, params }) => {
    const own = notes(world, me).filter(({ dataId }) => dataId === num(params.dataId))
    return paged(
      own.reverse().map((note) => toNote(note, me)),
      params,
    )
  },

  [api.NewUser.NOTE_SAVE]: ({ world, me, params: { dataType, dataId, content, imgUrl } }) => {
    // A picture alone makes a valid note. Blank text such as '  ' without a picture is refused.
    if (!content?.trim() && !imgUrl) return refuse('NO_CONTENT', '请输入笔记内容')
    notes(world).add({ learnerId: me.id, dataType, dataId: num(dataId), content, imgUrl, time: world.now })
    return done('保存成功')
  },

  [api.NewUser.NOTE_UPDNOTE]: ({ world, me, params: { noteId, content, imgUrl } }) => {
    const note = notes(world, me).byId(noteId)
    if (!note) return missing()
    // Both fields are replaced together, so a caller who changes the text has to send the picture
    // again to keep it.
    Object.assign(note, { content, imgUrl })
    return done('修改成功')
  },

  [api.NewCourse.DEL]: ({ world, me, params: { id } }) => {
    const note = notes(world, me).byId(id)
    if (!note) return missing()
    notes(world).remove((each) => each === note)
    return done('删除成功')
  },

  [api.NewExam.ADDSC]: ({ world, me, params: { stId } }) => {
    const id = num(stId)
    // Collecting the same item twice leaves one entry, with the time of the first call.
    const isKnown = collections(world, me).some((each) => each.stId === id)
    if (!isKnown) collections(world).add({ learnerId: me.id, stId: id, time: world.now })
  },

  // An item that isn't collected matches nothing, so cancelling twice does no harm.
  [api.NewExam.CANCNESC]: ({ world, me, params: { stId } }) =>
    collections(world).remove((each) => each.learnerId === me.id && each.stId === num(stId)),

  [api.NewUser.ERRFIX_ADD]: ({ world, me, params: { dataType, dataId, content } }) => {
    // Words are required here, unlike in a note, and the picture field is stored empty.
    if (!content.trim()) return refuse('NO_CONTENT', '请填写纠错内容')
    errorReports(world).add({ learnerId: me.id, dataType, dataId: num(dataId), content, imgUrl: '', time: world.now })
    return done('提交成功，感谢您的反馈')
  },
})
