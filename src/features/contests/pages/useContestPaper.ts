import { onLoad, usePage } from '@/kit/pages/page'
import { api } from '@/config/api'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectSuccess, withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { readQuery } from '@/core/navigation/address'
import { routeModes } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { startContestPaper } from '@/features/answering/contestPaper'
import { askToContinue } from '@/features/answering/start/startDialogs'
import { keepAnswering } from './keepAnswering'

/** A contest's paper before it begins. `warn` tells that the contest can't be paused, and leads on to `start`. */
export function useContestPaper(warn: () => void) {
  const { page, isOnTop } = usePage()
  const query = readQuery<'/subView/exam/main/assessmentDetails/assessmentDetails'>(page.query)
  const { actId = '0', paperId = '0', jointPaperId, paperName = '', subjectPath = '', status, againExam } = query
  const both = () => ({
    actId,
    subjectPath,
    paperIds: Number(jointPaperId) > 0 ? `${paperId},${jointPaperId}` : paperId,
  })

  const tell = (message: string) => layer.info(message || '系统繁忙')
  const {
    data: paper,
    state,
    load,
  } = useAnswer(api.NewExam.EXAMDETAIL, () => ({ actId, id: paperId, paperName }), tell)
  onLoad(load)

  function start() {
    const item = { actId, paperId, subjectPath, paperName: paper.value?.paperName ?? paperName }
    return startContestPaper(againExam === '1' ? { ...item, isRedo: 'Y' } : item, routeModes.inPlace)
  }

  /** A joint paper that follows in the contest is in "continue". */
  const begin = () => (status === 'exam' || status === 'continue' ? warn() : start())

  async function offer(paperLogId: number): Promise<void> {
    const answer = await askToContinue()
    if (answer === '继续答题') return keepAnswering(actId, paperLogId, routeModes.inPlace)
    if (!answer) return
    const ended = await expectSuccess('玩命加载中...', request.post(api.NewExam.ACTTESTEND, both()))
    if (isOnTop()) await (ended ? begin() : offer(paperLogId))
  }

  /** After a failed look-up nothing is lost: the start hands back the attempt that is open. */
  async function open() {
    const found = await withLoading('玩命加载中...', request.model(api.NewExam.ACTQUERYTEST, both()))
    if (isOnTop()) await (found?.paperLogId ? offer(found.paperLogId) : begin())
  }

  return { paper, state, load, open, start }
}
