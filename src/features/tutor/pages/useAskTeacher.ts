import { onScopeDispose, ref } from 'vue'
import { api } from '@/config/api'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { usePageQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import { useSubjectStore } from '@/core/stores/subject'
import { withMorePictures } from '@/components/forms/problem'

/** Hands a question over from the tutor to a teacher. */
export function useAskTeacher() {
  const { shitiId, convId = '' } = usePageQuery<'/subView/ai/main/teacher/teacher'>()
  const leave = useLeave()
  const content = ref('')
  const pictures = ref<string[]>([])
  /** On its way, or taken. */
  let isSent = false
  let leaving: number | undefined

  async function addPictures() {
    pictures.value = await withMorePictures(pictures.value)
  }

  function send() {
    const { subjectPath } = useSubjectStore()
    return request.post(api.NewUser.QUESTION_ADD, {
      subjectPath,
      classifyId: subjectPath,
      dataType: 'Shiti',
      dataId: shitiId || '0',
      srcDataId: '0',
      srcDataItemId: '0',
      imgUrl: pictures.value.join(','),
      conversationId: convId,
      content: content.value,
    })
  }

  async function submit() {
    if (!content.value) return layer.info('请输入你的问题')
    if (isSent) return
    isSent = true
    isSent = Boolean(await expectSuccess('', send()))
    if (!isSent) return
    layer.info('提问成功')
    leaving = window.setTimeout(leave, 2000)
  }

  onScopeDispose(() => clearTimeout(leaving))

  return { content, pictures, addPictures, submit }
}
