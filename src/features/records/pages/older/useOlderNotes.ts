import { nextTick, shallowRef } from 'vue'
import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { formModels, type AnswerFormData, type FormAnswer, type FormHandle } from '@/components/forms/answerForm'
import type { OlderNote } from '@/features/notes/calls'
import { useOlderWritings } from './useOlderWritings'

interface Edited {
  noteId: number
}

export function useOlderNotes(form: () => FormHandle | null) {
  const { paging, classes, classId } = useOlderWritings(api.Exam.STU_NOTE_DATALIST)
  const formData = shallowRef<AnswerFormData<Edited>>({ model: formModels.note })

  async function editNote({ id, content }: OlderNote) {
    const items = [{ eles: [{ textValue: content, placeholder: '请输入你的笔记' }] }]
    formData.value = { model: formModels.note, items, busParam: { noteId: id } }
    await nextTick()
    form()?.show()
  }

  /** The form stays until the service has the text. */
  async function onConfirm({ content: { txt = '' } = {}, busParam }: FormAnswer<Edited>) {
    if (!txt.trim()) return layer.info('请输入你的笔记')
    const call = request.post(api.Course.STUNOTE_UPDATE, { classifyId: classId(), content: txt, id: busParam!.noteId })
    if ((await withLoading('', call)).resultCode !== 'SUCCESS') return layer.info('笔记修改失败')
    form()?.close()
    layer.info('笔记修改成功')
    await paging.getList()
  }

  async function deleteNote(note: OlderNote) {
    const { resultCode } = await withLoading('', request.post(api.Exam.STU_NOTE_DELETE, { pks: note.id }))
    if (resultCode !== 'SUCCESS') return layer.info('删除失败')
    paging.removeRow(note)
    layer.info('删除成功')
  }

  return { paging, classes, formData, editNote, onConfirm, deleteNote }
}
