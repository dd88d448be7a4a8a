import { api } from '@/config/api'
import { link } from '@/config/link'
import { expectSuccess } from '@/core/loading/withLoading'
import { markPage } from '@/core/navigation/markPage'
import { route } from '@/core/navigation/route'
import type { ParamsOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

/** Opens the attempt that is under way, or a new one. Tells whether it did. */
export async function startEvaluation(params: ParamsOf<typeof api.NewExam.EXAMTESTACTSTARTEXAM>) {
  const isStillHere = markPage()
  const started = await expectSuccess('玩命加载中...', request.post(api.NewExam.EXAMTESTACTSTARTEXAM, params))
  if (!started || !isStillHere()) return false
  route.openAuto(
    link('/subView/exam/main/test/test', { paperLogId: started.model, fromEvaluation: true, actId: params.actId }),
  )
  return true
}
