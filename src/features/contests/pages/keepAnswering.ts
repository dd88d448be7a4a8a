import { api } from '@/config/api'
import { link } from '@/config/link'
import { expectHere } from '@/core/loading/withLoading'
import { route, routeModes, type RouteMode } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

/** Goes on with an attempt at a contest. */
export async function keepAnswering(actId: Id, paperLogId: Id, gtype: RouteMode = routeModes.over) {
  if (!(await expectHere('玩命加载中...', request.post(api.NewExam.KEEP, { paperLogId })))) return
  route.openAuto(link('/subView/exam/main/test/test', { paperLogId, actId }), { gtype })
}
