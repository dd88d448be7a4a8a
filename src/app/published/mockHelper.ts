/*
 * Covers a mock contest from signing up to its report, its live class and its playback. Sign-up
 * and the live class post a request behind a loading mask, then go on only if the service reports
 * success and the user is still on the page they started from.
 */
import { api } from '@/config/api'
import { link } from '@/config/link'
import { isServedByNewer } from '@/core/edition/generations'
import { withLoading } from '@/core/loading/withLoading'
import { markPage } from '@/core/navigation/markPage'
import { route } from '@/core/navigation/route'
import type { EnvelopeOf, Id, ParamsOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { startContestPaper } from '@/features/answering/contestPaper'
import { liveHelper } from './liveHelper'

const masked = <Answer>(call: Promise<Answer>) => withLoading('玩命加载中...', call)

/** What can be done with a mock contest. */
export const mockHelper = {
  /** Leads on to the page that confirms it. The contest's own page signs up by itself and stays. */
  async signup(
    params: ParamsOf<typeof api.NewMock.SIGNUP>,
    callback?: (isDone: boolean, answer: EnvelopeOf<typeof api.NewMock.SIGNUP>) => void,
  ) {
    // Must be taken before the request, so that the check after it compares with the page the user
    // was on at the start.
    const isStillHere = markPage()
    const answer = await masked(request.post(api.NewMock.SIGNUP, params))
    const isDone = answer.resultCode === 'SUCCESS'
    // Runs on failure too, and even when the page has been left; only the step to the next page
    // depends on both.
    callback?.(isDone, answer)
    if (isDone && isStillHere())
      route.openAuto(link('/subView/exam/main/signUpSuccess/signUpSuccess', { id: params.actId }))
  },

  startExam: startContestPaper,

  examEnd: ({ actId, paperLogId }: { actId: Id; paperLogId: Id }) =>
    route.openAuto(link('/subView/exam/main/testReport/testReport', { active: true, actId, id: paperLogId })),

  /** Enters the class that explains a contest while it is on air. */
  async viewLive(params: ParamsOf<typeof api.NewMock.VIEWLIVE>) {
    const isStillHere = markPage()
    const { resultCode, model } = await masked(request.post(api.NewMock.VIEWLIVE, params))
    // A refusal, an answer without a model, or a page left meanwhile all end here silently.
    if (resultCode !== 'SUCCESS' || !model || !isStillHere()) return
    const { id, chatName, nickName, phone } = userCache.getUserInfo() ?? {}
    // The plan's id goes in as `courseItemId`, and a missing `zhiplanId` becomes 0. The name falls
    // back from chat name to nickname to phone, passing over empty strings as well.
    await liveHelper.zshdLive({
      mode: 2,
      courseId: params.courseId,
      courseItemId: params.planId,
      videoId: model.zhiplanId || 0,
      isLive: true,
      userId: String(id),
      userName: chatName || nickName || phone,
      viewLogId: String(model.recordIdDTO.recordId),
      viewType: 'Live',
      viewLogDetailId: String(model.recordIdDTO.recordDetailId),
      zhiboClientAuthCode: model.studentClientToken,
      zhiboNumber: model.zhiboNumber,
      zhiboSite: model.zhiboSite,
    })
  },

  viewPlayback({ chapterId, playbackId, ...rest }: { courseId: Id; chapterId: Id; playbackId: Id; actId: Id }) {
    // Renames two ids for the live helper, while the course and contest ids travel in `rest`. It
    // is not awaited, so the caller cannot tell when the playback has opened.
    void liveHelper.toPlayback({ ...rest, courseItemId: chapterId, resId: playbackId }, isServedByNewer())
  },

  toWeb: (title: string, address: string) => route.toUrl(address, { title }),
}
