import { api } from '@/config/api'
import { usePageList, type RowOf } from '@/core/loading/usePageList'
import { agreesToDelete } from '@/core/messages/confirm'
import { layer } from '@/core/messages/layer'
import type { Envelope } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { noteFields, type Writing } from '@/features/notes/writing'
import { told } from '../parts/told'

type HandoutNote = RowOf<typeof api.Exam.STU_NOTE_DATALIST>

/** The learner's notes in all handouts of the exam. */
export function useHandoutNotes() {
  const paging = usePageList({
    url: api.Exam.STU_NOTE_DATALIST,
    param: { classifyId: userCache.getExamClass()?.classifyId ?? '', dataType: 'Ebook' },
    pageKey: 'page',
    sizeKey: 'limit',
    pageSize: 10,
  })

  async function change(call: Promise<Envelope>, done: string, failed: string) {
    const isDone = await told(call, { done, failed })
    if (isDone) void paging.getList()
    return isDone
  }

  const editNote = ({ id, content: text }: HandoutNote): Writing => ({
    ...noteFields,
    text,
    save: (content) =>
      content
        ? change(request.post(api.Exam.STU_NOTE_UPDATE, { id, content }), '更新成功', '跟新失败')
        : layer.info(noteFields.placeholder),
  })

  async function deleteNote({ id }: HandoutNote) {
    if (!(await agreesToDelete('笔记'))) return
    await change(request.post(api.Exam.STU_NOTE_DELETE, { pks: id }), '删除成功', '删除失败')
  }

  async function cleanNotes() {
    const call = request.post(api.Exam.STU_NOTE_DELETEALL, { dataType: 'Ebook', classifyId: '' })
    await change(call, '笔记已清空', '清空失败')
  }

  return { paging, editNote, deleteNote, cleanNotes }
}
