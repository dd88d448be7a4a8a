import { api } from '@/config/api'
import { link } from '@/config/link'
import type { ParamsOf } from '@/core/requests/calls'
import { layer } from '@/core/messages/layer'
import { withLoading } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'
import { route } from '@/core/navigation/route'

/** Mode 1 puts the answering page in the place of the current one. `goBack` leaves that page when the paper can't start. */
export async function startContestPaper(params: ParamsOf<typeof api.NewMock.STARTEXAM>, mode = 2, goBack = false) {
  const call = request.post(api.NewMock.STARTEXAM, params)
  const { resultCode, resultMsg, model } = await withLoading('玩命加载中...', call)
  if (resultCode === 'SUCCESS') {
    const page = link('/subView/exam/main/test/test', { paperLogId: model, active: true, actId: params.actId })
    return route.openAuto(page, { gtype: mode === 1 ? 1 : 0 })
  }
  layer.info(resultMsg)
  const page = route.getHistoryPage()
  if (goBack) setTimeout(() => page === route.getHistoryPage() && route.back(), 1000)
}
