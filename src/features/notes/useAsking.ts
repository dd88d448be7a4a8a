import { ref } from 'vue'
import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import {
  formModels,
  formShapes,
  type AnswerFormData,
  type FormAnswer,
  type FormHandle,
} from '@/components/forms/answerForm'

/** The tabs of an older list of questions. */
export const solvedFilters = [
  { name: '全部', resolved: '' },
  { name: '待解决', resolved: 'N' },
  { name: '已解决', resolved: 'Y' },
] as const

export const questionForm: AnswerFormData = {
  model: formModels.illustrated,
  showType: formShapes.popup,
  items: [{ title: '问题内容', eles: [{ placeholder: '请输入问题内容', maxlength: '500' }] }],
}

interface Asking {
  classId: () => string
  form: () => FormHandle | null
  onAsked: () => void
  /** Said in place of the service's own reason. */
  failedText?: string
  /** Said in place of the offer to enrol. */
  refusedText?: string
}

/** Enrolled learners ask an expert; all others are told how to become one of them. */
export function useAsking({ classId, form, onAsked, failedText, refusedText }: Asking) {
  const authorityShow = ref(false)
  let isSending = false

  async function ask() {
    const params = { stuClassifyId: classId(), isErrorAlert: true }
    const { resultCode, model } = await request.post(api.Exam.USER_IS_STUDENT, params)
    if (resultCode !== 'SUCCESS') return
    if (model?.data === 'Y') form()?.show()
    else if (refusedText) layer.info(refusedText)
    else authorityShow.value = true
  }

  async function send({ content: { txt = '', imgs } = {} }: FormAnswer) {
    if (!txt.trim()) return layer.info('请填写提问内容！')
    if (isSending) return
    isSending = true
    const about = { classifyId: classId(), dataType: 'Question', dataId: 0, srcDataId: '0', srcDataItemId: '0' }
    const written = { content: txt, ...(imgs && { imgUrl: imgs.join(',') }) }
    const { resultCode, resultMsg } = await withLoading(
      '',
      request.post(api.Course.QUESTION_ADD, { ...about, ...written, isLoad: true }),
    )
    isSending = false
    if (resultCode !== 'SUCCESS') return layer.info(failedText ?? resultMsg)
    form()?.close()
    onAsked()
  }

  return { authorityShow, ask, send }
}
