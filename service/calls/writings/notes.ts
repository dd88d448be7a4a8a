/*
 * Answers the newer calls for questions, replies, notes, collected questions and error reports.
 * Lists are filtered and put newest first, then converted for the reader and paged. Changes look
 * up the row among those the learner may touch and refuse with missing otherwise; removals then
 * run on the full table, matching that very row.
 */
import { api } from '@/config/api'
import { done, handlers, refuse } from '../../protocol/answers'
import { num, paged } from '../../protocol/params'
import { collect, uncollect } from '../../world/bank/collections'
import { levelOf } from '../../world/courses/rights'
import { newestFirst } from '../../world/time'
import { turnsIn } from '../../world/tutor/conversations'
import { addErrorReport } from '../../world/writings/errorReports'
import { addNote, notes } from '../../world/writings/notes'
import { bookNotesOf, courseNotesOf, noteCountsOf } from '../../world/writings/noteTrees'
import { toHtml } from '../../world/writings/older'
import {
  addQuestion,
  addReply,
  isResolved,
  questions,
  removeQuestion,
  replies,
  signedBy,
} from '../../world/writings/questions'
import { toNote, toQuestion } from '../../world/writings/views'
import { anchorOf, isListed } from '../../world/writings/writing'

/**
 * One answer for rows that don't exist and rows of somebody else, so a caller can't tell which it
 * was.
 */
const missing = () => refuse('NOT_FOUND', '内容不存在或已删除')

export default handlers({
  [api.NewUser.MY_QUESTION_LIST]: ({ world, me, params }) => {
    // Without resolved both kinds are listed; Y keeps the resolved ones and any other value the
    // open ones.
    const own = newestFirst(questions(world, me))
      .filter((question) => isListed(question, params))
      .filter((question) => !params.resolved || isResolved(world, question) === (params.resolved === 'Y'))
    return paged(
      own.map((question) => toQuestion(world, me, question)),
      params,
    )
  },

  [api.NewUser.PUBLIC_QUESTION_LIST]: ({ world, learner, params }) => {
    // The reader's own questions are left out, as MY_QUESTION_LIST has them. Without a login
    // learner is undefined, which equals no learnerId, so nothing is left out.
    const others = newestFirst(questions(world)).filter(
      ({ dataType, dataId, learnerId }) =>
        dataType === 'Shiti' && dataId === num(params.dataId) && learnerId !== learner?.id,
    )
    return paged(
      others.map((question) => toQuestion(world, learner, question)),
      params,
    )
  },

  // Every level but L0 gives Y.
  [api.NewExam.QUESTIONRACE]: ({ world, me, params: { subjectPath } }) =>
    levelOf(world, me, subjectPath) === 'L0' ? 'N' : 'Y',

  [api.NewUser.QUESTION_ADD]: ({ world, me, params }) => {
    const { content, imgUrl = '', attachUrl = '', conversationId = '' } = params
    // A talk with the tutor may be about another question than the page from which it was taken up.
    const [talk] = turnsIn(world, me, conversationId)
    // A found talk replaces only dataId; the other parameters still describe the page. The id is
    // turned into text, the form in which parameters arrive.
    const about = anchorOf(talk ? { ...params, dataId: String(talk.shitiId) } : params)
    addQuestion(world, { ...about, ...signedBy(me), content, imgUrl, attachUrl })
    return done('提问成功')
  },

  [api.NewUser.QUESTION_DEL]: ({ world, me, params: { questionId } }) => {
    const question = questions(world, me).byId(questionId)
    if (!question) return missing()
    // Goes through removeQuestion rather than the table's own remove, as replies hang on a
    // question by its id.
    removeQuestion(world, question.id)
    return done('删除成功')
  },

  [api.NewUser.QUESTION_ANSWER_ADD]: ({ world, me, params }) =>
    addReply(world, me, params) ? done('回复成功') : missing(),

  [api.NewUser.QUESTION_ANSWER_DEL]: ({ world, me, params: { answerId } }) => {
    const reply = replies(world).byId(answerId)
    // A reply may be deleted by its writer or by whoever asked the question it belongs to. The
    // second is tested by looking for quesId among the learner's own questions.
    const isWriterOrAsker = reply && (reply.learnerId === me.id || questions(world, me).byId(reply.quesId))
    if (!isWriterOrAsker) return missing()
    replies(world).remove((each) => each === reply)
    return done('删除成功')
  },

  [api.NewCourse.SHITINOTELIST]: ({ world, me, params }) => {
    // type stands after the spread, so it overrides any type in the call and the list holds notes
    // on questions only.
    const own = newestFirst(notes(world, me)).filter((note) => isListed(note, { ...params, type: 'Shiti' }))
    return paged(
      own.map((note) => toNote(world, note, me)),
      params,
    )
  },

  [api.NewCourse.COURSENOTECOUNTLIST]: ({ world, me, params }) => noteCountsOf(world, me, 'Video', params.subjectPath),

  [api.NewCourse.COURSENOTELIST]: ({ world, me, params }) => courseNotesOf(world, me, params.id),

  [api.NewCourse.EBOOKNOTECOUNTLIST]: ({ world, me, params }) => noteCountsOf(world, me, 'EBook', params.subjectPath),

  [api.NewCourse.EBOOKDETAILTREE]: ({ world, me, params }) => bookNotesOf(world, me, num(params.id)),

  [api.NewUser.NOTE_SAVE]: ({ world, me, params }) => {
    const { content, imgUrl = '' } = params
    // Text or a picture will do, but not neither; NOTE_UPDNOTE keeps the same rule.
    if (!content?.trim() && !imgUrl) return refuse('NO_CONTENT', '请输入笔记内容')
    const lastViewPoint = num(params.lastViewPoint)
    addNote(world, { ...anchorOf(params), learnerId: me.id, content, imgUrl, lastViewPoint })
    return done('保存成功')
  },

  [api.NewUser.NOTE_UPDNOTE]: ({ world, me, params: { noteId, content, imgUrl } }) => {
    const note = notes(world, me).byId(noteId)
    if (!note) return missing()
    // Missing text becomes empty, while a missing picture keeps the old one. An empty imgUrl isn't
    // missing and takes the picture away.
    const changed = { content: content ?? '', imgUrl: imgUrl ?? note.imgUrl }
    // The outcome is tested, not the call: empty text passes if the note still has its picture. A
    // refusal comes before the assignment and leaves the note unchanged.
    if (!changed.content.trim() && !changed.imgUrl) return refuse('NO_CONTENT', '请输入笔记内容')
    Object.assign(note, changed)
    return done('修改成功')
  },

  [api.NewCourse.DEL]: ({ world, me, params: { id } }) => {
    const note = notes(world, me).byId(id)
    if (!note) return missing()
    // The note was found among the learner's own, so matching by identity in the full table can't
    // hit another's.
    notes(world).remove((each) => each === note)
    return done('删除成功')
  },

  [api.NewExam.ADDSC]: ({ world, me, params: { stId } }) => collect(world, me, num(stId)),

  [api.NewExam.CANCNESC]: ({ world, me, params: { stId } }) => uncollect(world, me, num(stId)),

  [api.NewUser.ERRFIX_ADD]: ({ world, me, params: { dataId, content } }) => {
    if (!content.trim()) return refuse('NO_CONTENT', '请填写纠错内容')
    // The text goes through toHtml here, unlike in NOTE_SAVE, which stores content as it comes.
    addErrorReport(world, { learnerId: me.id, dataId: num(dataId), content: toHtml(content), imgUrl: '' })
    return done('提交成功，感谢您的反馈')
  },
})
