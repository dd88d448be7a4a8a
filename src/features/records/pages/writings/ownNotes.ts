import { api } from '@/config/api'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import type { UserNote } from '@/features/notes/calls'
import type { Writing } from '@/features/notes/useWriting'

/** Tells the learner how it went, and gives whether the note is gone. */
export async function deleteNote({ noteId }: UserNote) {
  const deleted = await expectSuccess('加载中...', request.post(api.NewCourse.DEL, { id: noteId }))
  if (deleted) layer.info(deleted.resultMsg || '删除成功')
  return Boolean(deleted)
}

export const changeOf = (examData: UserNote): Writing => ({ popTitle: '修改试题笔记', examData, isUpdate: true })
