import { computed, ref, shallowRef } from 'vue'
import { api } from '@/config/api'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { Writing } from '@/features/notes/writing'
import type { TermInfo } from '../../calls'
import { told } from '../parts/told'
import { useSections } from './useSections'

/** What a learner does with the section on the screen: asks about a term, marks it, writes about it. */
export function useHandoutReader() {
  const sections = useSections()
  const { courseId, catalogue, section, setBookmark } = sections
  const article = computed(() => section.value && { ...section.value, byline: catalogue.value?.course.author })
  const termInfo = shallowRef<TermInfo | null>(null)
  const isTermInfoShow = ref(false)

  async function explain({ 'd-id': id }: Record<string, string>) {
    const answer = id && (await expectSuccess('', request.post(api.Course.EBOOK_TERMINFO, { id })))
    if (!answer) return
    termInfo.value = answer.model
    isTermInfoShow.value = true
  }

  async function addMark(chapterId: number) {
    const added = await withLoading('', request.model(api.Course.ADD_BOOKMARK, { courseId, chapterId }))
    if (added) setBookmark(chapterId, added.data)
    layer.info(added ? '标记添加成功' : '操作失败')
  }

  async function removeMark({ id, chapterId }: { id: number; chapterId: number }) {
    const words = { done: '标记删除成功', failed: '操作失败' }
    const isRemoved = await told(request.post(api.Course.DEL_BOOKMARK, { id }), words)
    if (isRemoved) setBookmark(chapterId, 0)
    return isRemoved
  }

  function mark() {
    const { id: chapterId, bookmarkId } = section.value!
    return bookmarkId ? removeMark({ id: bookmarkId, chapterId }) : addMark(chapterId)
  }

  const about = () => ({ dataType: 'Ebook', dataId: section.value!.id, srcDataId: courseId })

  function addNote(content: string) {
    const note = { ...about(), classifyId: userCache.getExamClass()?.classifyId ?? '', content, srcDataItemId: 0 }
    return told(request.post(api.Course.STUNOTE_ADD, note), { done: '笔记保存成功' })
  }

  function addQuestion(content: string, imgUrl: string) {
    const question = { ...about(), classifyId: '', srcDataItemId: section.value!.id, content, imgUrl }
    return told(request.post(api.Course.QUESTION_ADD, question), { done: '提问成功' })
  }

  // An empty form simply closes.
  const note: Writing = {
    title: '笔记内容',
    placeholder: '请输入笔记内容',
    button: '保存',
    save: (text) => !text || addNote(text),
  }

  const question: Writing = {
    title: '问题内容',
    placeholder: '请输入问题内容',
    button: '保存',
    takesPictures: true,
    save: (text, imgUrl) => (!text && !imgUrl) || addQuestion(text, imgUrl),
  }

  return { ...sections, article, termInfo, isTermInfoShow, explain, mark, removeMark, note, question }
}
