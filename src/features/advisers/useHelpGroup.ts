import { ref } from 'vue'
import { api } from '@/config/api'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'
import { markLearner } from '@/core/storage/markLearner'

/** The group in which a teacher looks after the learner on WeChat, and the code that leads to it. */
export function useHelpGroup(onNot: () => void, firstCode = '') {
  const isOpen = ref(false)
  const group = ref({ id: 0, classifyId: '' })
  const code = ref(firstCode)

  const open = () => void (isOpen.value = true)
  const close = () => void (isOpen.value = false)

  async function init() {
    const isSameLearner = markLearner()
    const { resultCode, resultMsg, model } = await request.post(api.NewUser.LOAD_BY_USER, {})
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    if (!isSameLearner()) return
    const [first] = model ?? []
    if (!first) return onNot()
    group.value = first
    await showCode(first.classifyId)
  }

  async function showCode(classifyId: string) {
    const { resultCode, resultMsg, model } = await request.post(api.NewUser.GET_MINI_QRCODE, { classifyId })
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg)
    if (!model?.data) return
    code.value = model.data
    open()
  }

  return { isOpen, group, code, init, open, close }
}
