import { api } from '@/config/api'
import type { EnvelopeOf, Id, ParamsOf } from '@/core/requests/calls'
import { isServedByNewer } from '@/core/edition/generations'
import { layer } from '@/core/messages/layer'
import { withLoading } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'
import { route, type RouteOptions } from '@/core/navigation/route'
import { userCache } from '@/core/storage/userCache'
import { liveHelper } from '@/features/live/liveHelper'

const masked = <Answer>(call: Promise<Answer>) => withLoading('玩命加载中...', call)

const open = (page: string, options: RouteOptions = {}) => route.openAuto(`/subView/exam/main/${page}`, options)

/** What can be done with a mock contest. */
export const mockHelper = {
  async signup(
    params: ParamsOf<typeof api.NewMock.SIGNUP>,
    callback?: (isDone: boolean, answer: EnvelopeOf<typeof api.NewMock.SIGNUP>) => void,
  ) {
    const answer = await masked(request.post(api.NewMock.SIGNUP, params))
    const isDone = answer.resultCode === 'SUCCESS'
    callback?.(isDone, answer)
    if (isDone) open(`signUpSuccess/signUpSuccess?id=${params.actId}`)
  },

  /** Mode 1 puts the answering page in the place of the current one. `goBack` leaves that page when the paper can't start. */
  async startExam(params: ParamsOf<typeof api.NewMock.STARTEXAM>, mode = 2, goBack = false) {
    const { resultCode, resultMsg, model } = await masked(request.post(api.NewMock.STARTEXAM, params))
    if (resultCode === 'SUCCESS') {
      return open(`test/test?paperLogId=${model}&active=true&actId=${params.actId}`, { gtype: mode === 1 ? 1 : 0 })
    }
    layer.info(resultMsg)
    const page = route.getHistoryPage()
    if (goBack) setTimeout(() => page === route.getHistoryPage() && route.back(), 1000)
  },

  examEnd: ({ actId, paperLogId }: { actId: Id; paperLogId: Id }) =>
    open(`testReport/testReport?active=true&actId=${actId}&id=${paperLogId}`),

  /** Enters the class that explains a contest while it is on air. */
  async viewLive(params: ParamsOf<typeof api.NewMock.VIEWLIVE>) {
    const { resultCode, model } = await masked(request.post(api.NewMock.VIEWLIVE, params))
    if (resultCode !== 'SUCCESS' || !model) return
    const { id, chatName, nickName, phone } = userCache.getUserInfo() ?? {}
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
    void liveHelper.toPlayback({ ...rest, courseItemId: chapterId, resId: playbackId }, isServedByNewer())
  },

  toWeb: (title: string, address: string) => route.toUrl(address, { title }),
}
