import { api } from '@/config/api'
import { act } from '@/core/analytics/act'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Envelope, Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { noteFields, type Writing } from '@/features/notes/writing'
import { anchorOf, type Item } from '../parts/lesson'

/** Where a writing goes, and what the learner is told. */
interface Sending extends Omit<Writing, 'save'> {
  emptyText: string
  savedText: string
  /** In place of the service's own reason. */
  failedText?: string
  send: (content: string, imgUrl: string) => Promise<Envelope>
}

const toWriting = ({ emptyText, savedText, failedText, send, ...fields }: Sending): Writing => ({
  ...fields,
  async save(text, imgUrl) {
    if (!text) {
      if (!fields.takesPictures || imgUrl) layer.info(emptyText)
      return false
    }
    const answer = await withLoading('提交中...', send(text, imgUrl))
    const isSaved = answer.resultCode === 'SUCCESS'
    layer.info(isSaved ? savedText : (failedText ?? answer.resultMsg))
    return isSaved
  },
})

const examId = () => userCache.getExamClass()?.classifyId ?? ''
const noteForm = { ...noteFields, emptyText: '请填写笔记' }

export function newNote(courseId: Id, item?: Item): Writing | void {
  act.click({ key: 'COURSE_PLAY_ADDBIJI' })
  if (!item) return layer.info('请选择需要做笔记的视频')
  const about = { classifyId: examId(), ...anchorOf(courseId, item) }
  return toWriting({
    ...noteForm,
    savedText: '提交成功',
    send: (content) => request.post(api.Course.STUNOTE_ADD, { ...about, content, imgUrl: '' }),
  })
}

export function newQuestion(courseId: Id, item?: Item): Writing | void {
  act.click({ key: 'COURSE_PLAY_TIWEN' })
  if (!item) return layer.info('请选择需要提问的视频')
  const about = { classifyId: examId(), ...anchorOf(courseId, item) }
  return toWriting({
    title: '提问',
    placeholder: '请输入你的问题',
    takesPictures: true,
    emptyText: '请输入你的问题',
    savedText: '提交成功！',
    send: (content, imgUrl) => request.post(api.Course.QUESTION_ADD, { ...about, content, imgUrl }),
  })
}

/** To the question itself, or to one of its replies. */
export const newReply = (quesId: Id, answerId: Id = 0) =>
  toWriting({
    title: '回复',
    placeholder: '请输入你的回复',
    emptyText: '请输入你的回复！',
    savedText: '回复成功！',
    send: (content) => request.post(api.Course.QUESTION_REPLY, { quesId, answerId, content }),
  })

export const changedNote = (id: Id, text: string, texts: Pick<Sending, 'savedText'> & Partial<Sending>) =>
  toWriting({
    ...noteForm,
    ...texts,
    text,
    send: (content) => request.post(api.Course.STUNOTE_UPDATE, { id, content }),
  })

/** The list of what was written on one lesson. */
export const listOn = (srcDataId: Id, srcDataItemId: Id) =>
  ({
    param: { classifyId: examId(), dataType: 'Video', srcDataId, srcDataItemId },
    pageKey: 'page',
    sizeKey: 'limit',
    pageSize: 10,
    endText: '',
  }) as const
