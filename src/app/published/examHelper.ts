import { api } from '@/config/api'
import { subjectHelper } from '@/core/exam/subjectHelper'
import { withLoading } from '@/core/loading/withLoading'
import type { ParamsOf } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { examHelper as ours } from '@/features/answering/examHelper'

const behindMask = <Answer>(call: Promise<Answer>) => withLoading('', call)

export const examHelper = {
  ...ours,
  getUserClassify: subjectHelper.getUserClassify,

  getVideoInfo: (params: ParamsOf<typeof api.Exam.VIDEO_LOADINFO>) =>
    behindMask(request.model(api.Exam.VIDEO_LOADINFO, { ...params, sk: 'videoId', platform: 'Ali' })),

  getAllQuestionList: (params: ParamsOf<typeof api.Exam.SHITI_QUESTION_LIST>) =>
    behindMask(request.model(api.Exam.SHITI_QUESTION_LIST, { ...params, sk: 'classifyId' })),

  getMyQuestionList: (params: ParamsOf<typeof api.Exam.SHITI_MY_QUESTION_LIST>) =>
    behindMask(request.model(api.Exam.SHITI_MY_QUESTION_LIST, { ...params, sk: 'classifyId' })),
}
