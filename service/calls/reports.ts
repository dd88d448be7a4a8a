import { api } from '@/config/api'
import { handlers, refuse } from '../answers'
import { paperLogs } from '../world/bank/paperLogs'
import { reportOf } from '../world/bank/report'

export default handlers({
  [api.NewExam.PAPERLOGREPORT]: ({ world, me, params: { id } }) => {
    const log = paperLogs(world).byId(id)
    return log?.learnerId === me.id ? reportOf(world, log) : refuse('NO_PAPER_LOG', '没有找到这次测试的报告')
  },
})
