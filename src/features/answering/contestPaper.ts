import { api } from '@/config/api'
import { link } from '@/config/link'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { markPage } from '@/core/navigation/markPage'
import { route, routeModes } from '@/core/navigation/route'
import type { ParamsOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

/**
 * Opens the answering page over the current one, or in its place. `goBack` leaves that one when the paper can't start.
 * Who has left it meanwhile stays where they are.
 */
export async function startContestPaper(
  params: ParamsOf<typeof api.NewMock.STARTEXAM>,
  mode: number = routeModes.over,
  goBack = false,
) {
  const isStillHere = markPage()
  const call = request.post(api.NewMock.STARTEXAM, params)
  const { resultCode, resultMsg, model } = await withLoading('玩命加载中...', call)
  if (!isStillHere()) return
  if (resultCode === 'SUCCESS') {
    const paper = link('/subView/exam/main/test/test', { paperLogId: model, active: true, actId: params.actId })
    return route.openAuto(paper, { gtype: mode === routeModes.inPlace ? routeModes.inPlace : routeModes.over })
  }
  layer.info(resultMsg)
  if (goBack) setTimeout(() => isStillHere() && route.back(), 1000)
}
