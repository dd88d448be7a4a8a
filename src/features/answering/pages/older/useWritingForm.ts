import { shallowRef } from 'vue'
import { api } from '@/config/api'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import {
  formModels,
  formShapes,
  type AnswerFormData,
  type FormAnswer,
  type FormEntry,
} from '@/components/forms/answerForm'
import type { OlderNote } from '@/features/notes/calls'
import type { PaperAsk } from './askDetails'
import type { OlderPaper } from './useOlderPaper'

const forms = {
  saveNote: { title: '笔记', placeholder: '请输入你的笔记', missing: '请输入你的笔记', done: '笔记新增成功' },
  saveQuestion: { title: '提问', placeholder: '请输入你的提问', missing: '请输入你的问题', done: '提问成功' },
  saveReply: { title: '回复', placeholder: '请输入你的回复', missing: '请输入你的回复', done: '回复成功' },
  errorCorrection: { title: '纠错', placeholder: '请输入内容', missing: '请输入内容', done: '提交纠错成功' },
}

type Action = keyof typeof forms

export interface WritingParam {
  action: Action
  noteId?: number
  quesId?: number
}

declare module '@/core/storage/userCache' {
  interface PageData {
    /** What was written and cancelled, for whichever question comes next. */
    'Exam.TEST_ASK': Partial<Record<Action, FormEntry>>
  }
}

const drafts = () => userCache.getPageData('Exam.TEST_ASK') ?? {}

/** The change of a note is none: it would take the place of a new note that waits. */
function setDraft({ action, noteId }: WritingParam, draft?: FormEntry) {
  if (!noteId) userCache.setPageData('Exam.TEST_ASK', { ...drafts(), [action]: draft })
}

function post({ stId }: PaperAsk, { action, noteId, quesId }: WritingParam, entry: FormEntry): Promise<Envelope> {
  const { txt: content = '', imgs } = entry
  const about = { classifyId: '', dataType: 'ShiTi', dataId: stId, srcDataId: '0', srcDataItemId: '0', content }
  if (noteId) return request.post(api.Course.STUNOTE_UPDATE, { ...about, id: noteId })
  if (quesId) return request.post(api.Course.QUESTION_REPLY, { quesId, answerId: 0, content })
  if (action === 'saveQuestion')
    return request.post(api.Course.QUESTION_ADD, { ...about, ...(imgs && { imgUrl: imgs.join() }) })
  return request.post(action === 'saveNote' ? api.Course.STUNOTE_ADD : api.Exam.ADD_ERRFIX, about)
}

/** Notes, questions, replies and error reports. The form stays open until the service has taken the text. */
export function useWritingForm({ list: { cAsk }, details }: OlderPaper) {
  const formData = shallowRef<AnswerFormData<WritingParam>>()
  const doomedNote = shallowRef<OlderNote>()
  let about: PaperAsk

  function write(busParam: WritingParam, { txt = '', imgs = [] } = drafts()[busParam.action] ?? {}) {
    const { title, placeholder } = forms[busParam.action]
    const text = { placeholder, textValue: txt }
    const hasPictures = busParam.action === 'saveQuestion'
    const item = { ...(!busParam.noteId && { title }), eles: hasPictures ? [text, { imgs }] : [text] }
    about = cAsk.value!
    formData.value = {
      showType: formShapes.popup,
      model: hasPictures ? formModels.illustrated : formModels.note,
      items: [item],
      busParam,
    }
  }

  const editNote = ({ id, content }: OlderNote) => write({ action: 'saveNote', noteId: id }, { txt: content })

  function cancel({ content = {}, busParam }: FormAnswer<WritingParam>) {
    setDraft(busParam!, content)
    formData.value = undefined
  }

  async function confirm({ content = {}, busParam }: FormAnswer<WritingParam>) {
    const [ask, { action, noteId }] = [about, busParam!]
    if (!content.txt?.trim()) return layer.info(forms[action].missing)
    if (!(await expectSuccess('', post(ask, busParam!, content)))) return
    formData.value = undefined
    setDraft(busParam!)
    layer.info(noteId ? '笔记修改成功' : forms[action].done)
    if (action === 'saveNote') await details.loadNotes(ask)
    else if (action !== 'errorCorrection') await details.loadQuestions(ask)
  }

  async function deleteNote() {
    const [ask, note] = [cAsk.value!, doomedNote.value]
    if (!note) return
    doomedNote.value = undefined
    // Who left before the answer would find the note in the list beneath.
    const { resultCode } = await withLoading('', request.post(api.Exam.STU_NOTE_DELETE, { pks: note.id }))
    layer.info(resultCode === 'SUCCESS' ? '删除成功' : '删除失败')
    if (resultCode === 'SUCCESS') await details.loadNotes(ask)
  }

  return { formData, doomedNote, write, editNote, cancel, confirm, deleteNote }
}
