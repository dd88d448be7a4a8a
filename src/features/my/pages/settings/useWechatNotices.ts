import { ref } from 'vue'
import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { onReturn } from '@/core/loading/onReturn'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { request } from '@/core/requests/request'

export function useWechatNotices() {
  const state = ref<'loading' | 'failed' | undefined>('loading')
  const isBound = ref(false)
  const code = ref('')
  const isAsking = ref(false)

  async function hasBindGongZhong() {
    const { model, resultMsg } = await request.post(api.User.WECHAT_HASBIND, {})
    if (!model) {
      state.value = 'failed'
      return layer.info(resultMsg)
    }
    isBound.value = model.data === 'Y'
    if (!isBound.value) await loadGongZhongImg()
    state.value = isBound.value || code.value ? undefined : 'failed'
  }

  async function loadGongZhongImg() {
    const model = await request.model(api.User.WECHAT_BINDQRCODE, {})
    if (model) code.value = model.data
  }

  async function cancelBindGongZhong() {
    const answer = await expectSuccess('', request.post(api.User.WECHAT_REMOVEBIND, { isLoad: true }))
    if (!answer?.model) return
    layer.info(answer.model.data ? '关闭成功' : '关闭失败')
    isAsking.value = false
    if (answer.model.data) isBound.value = false
    await hasBindGongZhong()
  }

  onLoad(hasBindGongZhong)
  onReturn(hasBindGongZhong) // the code is followed in WeChat
  return { state, isBound, code, isAsking, hasBindGongZhong, cancelBindGongZhong }
}
