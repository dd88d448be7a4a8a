/*
 * Answers the older calls on writings that the newer ones share. Text coming in passes through
 * toHtml before it is stored, and notes pass through toText on their way out. Which rows a call
 * means is settled by askedFor, and where a new note belongs by olderAnchorOf. Ids of exam
 * questions are translated by bankIdOf or askOf before they meet stored rows.
 */
import { api } from '@/config/api'
import type { ShitiQuestion } from '@/features/answering/older/calls'
import type { OlderNote } from '@/features/notes/calls'
import { answer, done, handlers, refuse } from '../../protocol/answers'
import { list, paged } from '../../protocol/params'
import { collect, uncollect } from '../../world/bank/collections'
import { askOf, bankIdOf } from '../../world/bank/older/asks'
import type { Learner } from '../../world/people/people'
import { newestFirst } from '../../world/time'
import type { World } from '../../world/world'
import { addErrorReport } from '../../world/writings/errorReports'
import { addNote, notes, type Note } from '../../world/writings/notes'
import { askedFor, classNameOf, olderAnchorOf, toHtml, toText } from '../../world/writings/older'
import { addReply, questions, threadOf, type Question } from '../../world/writings/questions'
import { toNote } from '../../world/writings/views'

const missing = () => refuse('NOT_FOUND', '内容不存在或已删除')
/**
 * Used for notes, replies and error reports; these calls need text, as they take no picture.
 */
const empty = () => refuse('NO_CONTENT', '请输入内容')

/**
 * Renames the fields of a thread to those the older pages read. imgUrl is split into a list.
 */
function toShitiQuestion(world: World, question: Question): ShitiQuestion {
  const { author: nickName, headImg: userImg, answers } = threadOf(world, question)
  return {
    id: question.id,
    uid: question.learnerId,
    userImg,
    nickName,
    content: question.content,
    imgUrlList: list(question.imgUrl),
    createTime: question.time,
    answerList: answers.map(({ id, quesId, author, content, time }) => ({
      id,
      quesId,
      uidName: author,
      content,
      createTime: time,
    })),
  }
}

/**
 * Builds on toNote, so that names and pictures agree with the newer calls, and takes from the note
 * itself what that view isn't asked for. The writer's name goes out twice, as userName and uname.
 */
function toOlderNote(world: World, note: Note, me: Learner): OlderNote {
  const { uname, headImg: userImg, relatedName: courseName, createTime, dataId } = toNote(world, note, me)
  const { srcDataId, srcDataItemId } = note
  const about = { dataId, srcDataId, srcDataItemId, courseName, classifyName: classNameOf(world, note) }
  return { ...about, id: note.id, content: toText(note.content), userName: uname, uname, userImg, createTime }
}

/** The same notes, questions, collections and error reports as the newer calls have; these speak plain text. */
export default handlers({
  [api.Exam.STU_NOTE_DATALIST]: ({ world, me, params }) => {
    // The same filter serves the list, the count in TIKU_NOTE_NUM and STU_NOTE_DELETEALL, so the
    // three agree on which notes a call means.
    const own = newestFirst(notes(world, me)).filter(askedFor(world, params))
    return paged(
      own.map((note) => toOlderNote(world, note, me)),
      params,
    )
  },

  [api.Exam.TIKU_NOTE_NUM]: ({ world, me, params }) => ({
    data: notes(world, me).filter(askedFor(world, params)).length,
  }),

  [api.Course.STUNOTE_ADD]: ({ world, me, params }) => {
    if (!params.content?.trim()) return empty()
    const content = toHtml(params.content)
    addNote(world, { ...olderAnchorOf(world, params), learnerId: me.id, content, imgUrl: '' })
    return done('保存成功')
  },

  [api.Course.STUNOTE_UPDATE]: ({ world, me, params: { id, content } }) => {
    const note = notes(world, me).byId(id)
    if (!note) return missing()
    // The note is looked up first, so an unknown id is reported as missing even when the text is
    // empty too.
    if (!content?.trim()) return empty()
    note.content = toHtml(content)
    return done('修改成功')
  },

  [api.Exam.STU_NOTE_DELETE]: ({ world, me, params: { pks } }) => {
    // Ids that aren't among the learner's notes are dropped silently: of three ids with one
    // unknown, two notes go. Only when none is left does the call refuse.
    const own = list(pks).flatMap((id) => notes(world, me).byId(id) ?? [])
    if (!own.length) return missing()
    notes(world).remove((note) => own.includes(note))
    // The body is spelt out because this call answers with a model beside its message, where the
    // others use done.
    return answer({ resultMsg: '删除成功', model: { data: true } })
  },

  [api.Exam.STU_NOTE_DELETEALL]: ({ world, me, params }) => {
    // The learner's matching notes are picked first and then removed by identity from everyone's.
    // With no match nothing is removed and the call still succeeds.
    const own = notes(world, me).filter(askedFor(world, params))
    notes(world).remove((note) => own.includes(note))
    return done('删除成功')
  },

  [api.Exam.SHITI_QUESTION_LIST]: ({ world, params: { dataId } }) =>
    newestFirst(questions(world))
      .filter((question) => question.dataType === 'Shiti' && question.dataId === bankIdOf(dataId))
      .map((question) => toShitiQuestion(world, question)),

  [api.Course.QUESTION_REPLY]: ({ world, me, params }) => {
    if (!params.content?.trim()) return empty()
    // content stands after the spread so that the converted text replaces the plain one.
    return addReply(world, me, { ...params, content: toHtml(params.content) }) ? done('回复成功') : missing()
  },

  [api.Exam.ADD_SHIT_COLLECT]: ({ world, me, params: { stId } }) => {
    const ask = askOf(stId)
    if (!ask) return missing()
    // One older id can stand for several parts, and each is collected by its own id.
    for (const { id } of ask.parts) collect(world, me, id)
  },

  [api.Exam.CANCEL_SHITI_COLLECT]: ({ world, me, params: { stId } }) => {
    // An unknown id gives an empty list and no refusal, unlike in ADD_SHIT_COLLECT: there is then
    // nothing to take back.
    for (const { id } of askOf(stId)?.parts ?? []) uncollect(world, me, id)
  },

  [api.Exam.ADD_ERRFIX]: ({ world, me, params: { dataId, content } }) => {
    if (!content?.trim()) return empty()
    addErrorReport(world, { learnerId: me.id, dataId: bankIdOf(dataId), content: toHtml(content), imgUrl: '' })
    return done('提交成功，感谢您的反馈')
  },
})
