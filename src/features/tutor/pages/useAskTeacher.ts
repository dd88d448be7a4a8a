import { onScopeDispose, ref, watch } from 'vue'
import { usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { useLeave } from '@/core/navigation/useLeave'
import { request } from '@/core/requests/request'
import { uChooseImage } from '@/core/requests/uploads'
import { useSubjectStore } from '@/core/stores/subject'

export const longestText = 500
export const mostPictures = 5

/** Hands a question over from the tutor to a teacher. */
export function useAskTeacher(hideKeyboard: () => void) {
  const { shitiId, convId = '' } = readQuery(usePage().page.query)
  const leave = useLeave()
  const content = ref('')
  const pictures = ref<string[]>([])
  /** On its way, or taken. */
  let isSent = false
  let leaving: number | undefined

  function keepWithinLimit(text: string, accepted: string) {
    if (text.length <= longestText) return
    content.value = accepted
    if (accepted) return
    hideKeyboard()
    layer.info('输入的问题内容超出了长度')
  }
  watch(content, keepWithinLimit, { flush: 'post' })

  async function addPictures() {
    const added = await uChooseImage(mostPictures - pictures.value.length, { module: 'question' })
    pictures.value = [...pictures.value, ...added].slice(0, mostPictures)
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
