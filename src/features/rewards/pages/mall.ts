import { computed, watch } from 'vue'
import { onLoad, onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { useUserStore } from '@/core/stores/user'

/** The service names the mall and its coins. */
export function useCoinNames() {
  const { data, isFailed, load } = useAnswer(api.NewCoin.CONFIGINFO, () => ({}))
  onLoad(load)
  return {
    marketName: computed(() => data.value?.marketName ?? (isFailed.value ? '商城' : '')),
    coinName: computed(() => data.value?.coinName ?? ''),
    loadNames: load,
  }
}

/** The account as of the last show. It lives in the store, so a failed call leaves what was known. */
export function useCoinAccount() {
  const user = useUserStore()
  const { data, load } = useAnswer(api.NewCoin.ACCOUNTINFO, () => ({}))
  watch(data, (account) => account && user.setVipInfo(account))
  onShow(load)
  return { vipInfo: computed(() => user.vipInfo), loadAccount: load }
}
