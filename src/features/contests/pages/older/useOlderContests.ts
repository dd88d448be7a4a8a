import { onShow } from '@/kit/pages/page'
import { api } from '@/config/api'
import { link } from '@/config/link'
import { useAnswer } from '@/core/loading/useAnswer'
import { expectSuccess } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { reportPath } from '@/features/answering/older/olderPages'
import { EXAM } from '@/features/answering/older/paperTypes'
import { useOlderPaperStart } from '@/features/answering/older/useOlderPaperStart'
import type { ContestClass, OlderContest } from '../../olderCalls'

const itemOf = ({ paperId, name }: OlderContest) => ({ id: paperId, name, paperType: 'MockExam' }) as const

async function enter({ id, paperId }: OlderContest) {
  const entry = await request.post(api.User.MOKAO_TESTMKTIME, { mkid: id })
  return entry.resultCode === 'SUCCESS' ? request.post(api.User.MOKAO_LOADPAPER, { tcId: paperId }) : entry
}

export function toClasses({ newDetail, zhiboId, classifyId }: ContestClass) {
  const query = { skuId: zhiboId, classifyId }
  if (newDetail === 'Y') route.toUrl(link('/sub/course/main/productInfoNew/productInfoNew', query))
  else route.toUrl(link('/sub/course/main/productInfo/productInfo', query))
}

/** The contests of the chosen exam and the classes that explain them. The service says what can be done with each. */
export function useOlderContests() {
  const params = () => ({ classifyId: userCache.getExamClass()?.classifyId ?? '' })
  const contests = useAnswer(api.User.LOAD_MK_APP_LIST, params)
  const classes = useAnswer(api.User.LOAD_MKZB_APP_LIST, params)
  // A contest that still offered its start after the learner's return would throw the begun attempt away.
  onShow(contests.load)
  // One that the learner has signed up for says so.
  onShow(classes.load)

  const paper = useOlderPaperStart()

  async function startMokao(contest: OlderContest) {
    if (await expectSuccess('', enter(contest))) await paper.start(itemOf(contest), EXAM)
    void contests.load() // the paper may have begun although the answer was lost
  }

  const actions: Record<string, (contest: OlderContest) => unknown> = {
    K: startMokao,
    Z: (contest) => paper.resume(itemOf(contest), { testLogId: contest.paperLogId, testModel: 'Exam' }),
    S: ({ paperLogId, paperId }) =>
      route.toUrl(reportPath({ testLogId: paperLogId, isHideBottomBtn: true, tcId: paperId })),
    G: () => layer.info('考试开始半个小时后，不可进入考场'),
  }

  return {
    contests,
    classes,
    doPractice: (contest: OlderContest) => actions[contest.ucState]?.(contest),
    viewAnalysis: (contest: OlderContest) => paper.viewAnalysis(itemOf(contest), contest.paperLogId),
  }
}
