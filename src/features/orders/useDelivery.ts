import { computed } from 'vue'
import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'

/** The learner's address, asked for again when they come back from changing it. */
export function useDelivery() {
  const { data: address, isFailed, load } = useAnswer(api.User.ADDRESS_NOW, () => ({}))
  onShow(load)
  return { address, noAddress: computed(() => (isFailed.value ? '收货地址加载失败' : '目前没有可用地址')), load }
}
