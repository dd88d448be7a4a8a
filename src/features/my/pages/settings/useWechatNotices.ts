/*
 * Lets a learner bind WeChat for notices and cancel it again. It asks first whether an account is
 * bound, and loads the QR code only if none is. Cancelling ends with the same question, so the
 * page then shows a code to bind anew.
 */
import { computed, ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

export function useWechatNotices() {
  const bound = useAnswer(api.User.WECHAT_HASBIND, () => ({}), layer.info)
  const isBound = computed(() => bound.data.value?.data === 'Y')
  const qrCode = useAnswer(api.User.WECHAT_BINDQRCODE, () => ({}))
  const isAsking = ref(false)

  async function hasBindGongZhong() {
    await bound.load()
    // Without an answer it isn't known whether a code is needed, so none is asked for.
    if (bound.data.value && !isBound.value) await qrCode.load()
  }

  async function cancelBindGongZhong() {
    const answer = await expectSuccess('', request.post(api.User.WECHAT_REMOVEBIND, { isLoad: true }))
    // Without a result the dialog stays open, and the learner can try again.
    if (!answer?.model) return
    layer.info(answer.model.data ? '关闭成功' : '关闭失败')
    isAsking.value = false
    // Shows the account as unbound at once, before the service is asked again.
    if (answer.model.data) bound.data.value = { data: 'N' }
    await hasBindGongZhong()
  }

  onLoad(hasBindGongZhong)

  return {
    state: computed(() => bound.state.value ?? (isBound.value ? undefined : qrCode.state.value)),
    isBound,
    code: computed(() => qrCode.data.value?.data ?? ''),
    isAsking,
    hasBindGongZhong,
    cancelBindGongZhong,
  }
}
