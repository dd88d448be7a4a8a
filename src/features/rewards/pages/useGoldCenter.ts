import { computed } from 'vue'
import { onLoad, onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useIsNewerPage } from '@/core/edition/generations'
import { coverOf } from '@/core/loading/coverOf'
import { oneAtATime } from '@/core/loading/oneAtATime'
import { useAnswer } from '@/core/loading/useAnswer'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'

const links = {
  newer: {
    details: link('/subView/course/main/scoreDetail/scoreDetail'),
    exchange: link('/subView/course/main/goldExchange/goldExchange'),
  },
  older: {
    details: link('/sub/gold/tessaro/comm/scoreDetail/scoreDetail'),
    exchange: link('/sub/doc/tessaro/gold/gold'),
  },
}

export function useGoldCenter() {
  const isNewer = useIsNewerPage()
  const account = useAnswer(api.NewUser.MYACCOUNT, () => ({}), layer.info)
  const check = useAnswer(api.NewUser.CHECKSIGNIN, () => ({}), layer.info)
  const load = () => Promise.all([account.load(), check.load()])

  if (isNewer) onLoad(load)
  else onShow(load)

  /** Asks again whatever the answer: one that was lost may have signed in all the same. */
  const signIn = oneAtATime()(async () => {
    const { resultCode, resultMsg } = await withLoading('', request.post(api.NewUser.SIGNIN, {}))
    await load()
    layer.info(resultCode === 'SUCCESS' || check.data.value === 'Y' ? '签到成功' : resultMsg)
  })

  return {
    account: account.data,
    state: coverOf(account),
    isSignedIn: computed(() => check.data.value === 'Y'),
    load,
    signIn,
    open: (page: 'details' | 'exchange') => route.toUrl(links[isNewer ? 'newer' : 'older'][page]),
  }
}
