import { api } from '@/config/api'
import { usePageList, type RowOf } from '@/core/loading/usePageList'
import { failedPage, usePaging } from '@/core/loading/usePaging'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { noteFields, type Writing } from '@/features/notes/writing'
import { told } from '../parts/told'

type Note = RowOf<typeof api.Course.EBOOK_NOTELIST>

/** These come in one answer, and are asked for without a page. */
function useWholeList<Row>(ask: () => Promise<Envelope<Row[]>>) {
  async function query() {
    const answer = await ask()
    return answer.resultCode === 'SUCCESS' ? { datas: answer.model ?? [] } : failedPage(answer)
  }
  return usePaging(query, { endRule: 'onePage', endText: '' })
}

/** The learner's notes and bookmarks in a handout, and the questions on any handout of the exam. */
export function useOwnLists(courseId: number) {
  const notes = useWholeList(() => request.post(api.Course.EBOOK_NOTELIST, { courseId }))
  const marks = useWholeList(() => request.post(api.Course.LOADBOOKMARK_LIST, { courseId }))
  const questions = usePageList({
    url: api.Course.QUESTION_DATALIST,
    param: { classifyId: userCache.getExamClass()?.classifyId ?? '', dataType: 'Ebook', resolved: '' },
    pageKey: 'page',
    sizeKey: 'limit',
    endRule: 'shortPage',
    endText: '',
  })

  async function changeNote(note: Note, content: string) {
    const isSaved = await told(request.post(api.Course.STUNOTE_UPDATE, { id: note.id, content }), {
      done: '修改成功！',
    })
    if (isSaved) notes.changeRow(note, { content })
    return isSaved
  }

  const editing = (note: Note): Writing => ({
    ...noteFields,
    text: note.content,
    save: (text) => (text ? changeNote(note, text) : layer.info(noteFields.placeholder)),
  })

  async function removeNote(note: Note) {
    const removed = await withLoading('', request.model(api.Course.STUNOTE_DELETE, { pks: note.id }))
    if (removed?.data) notes.removeRow(note)
    layer.info(removed?.data ? '笔记删除成功' : '操作失败')
  }

  return { notes, questions, marks, editing, removeNote }
}
