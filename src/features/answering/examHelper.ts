import { api } from '@/config/api'
import type { Id, ParamsOf } from '@/core/requests/calls'
import { layer } from '@/core/messages/layer'
import { withLoading } from '@/core/loading/withLoading'
import { request } from '@/core/requests/request'

interface AnalysisVideo {
  videoId: Id
  subjectPath: string
}

const underLoading = <Answer>(call: Promise<Answer>) => withLoading('加载中', call, { mask: false })
const behindMask = <Answer>(call: Promise<Answer>) => withLoading('', call)

/** What pages of both generations ask the services around a paper. */
export const examHelper = {
  /** Whether the learner may work a paper. A refusal brings `rights` too; a failed call doesn't. */
  async isQuestPow(params: ParamsOf<typeof api.Exam.CHECK_ZUOTI>) {
    const rights = await behindMask(request.model(api.Exam.CHECK_ZUOTI, { ...params, sk: 'paperId' }))
    return { isGranted: rights?.auth === 'Y', rights }
  },

  loadZuoTiLog: (params: ParamsOf<typeof api.Exam.LOAD_TEST_STATUS>) =>
    behindMask(request.post(api.Exam.LOAD_TEST_STATUS, { ...params, sk: 'dataId' })),

  doExamKeep: (params: ParamsOf<typeof api.Exam.ZUOTI_KEEP>) =>
    behindMask(request.post(api.Exam.ZUOTI_KEEP, { ...params })),

  doSectionExamKeep: (params: ParamsOf<typeof api.Exam.SECTION_KEEP>) =>
    behindMask(request.post(api.Exam.SECTION_KEEP, { ...params, sk: 'sectionId' })),

  getTestLogId: (params: ParamsOf<typeof api.Exam.ZUOTI_STARTEXAM>) =>
    behindMask(request.post(api.Exam.ZUOTI_STARTEXAM, { ...params, sk: 'dataId' })),

  getDetailWithPaperId: (params: ParamsOf<typeof api.Exam.PAPER_SHITI_LOADINFO>) =>
    behindMask(request.post(api.Exam.PAPER_SHITI_LOADINFO, { ...params, sk: 'paperId' })),

  /** Where the film that explains a question plays from; empty when this source hasn't got it. */
  async getNewLink({ videoId }: AnalysisVideo): Promise<string> {
    const call = request.post(api.NewCourse.SHIPIN_LOADVID, { id: videoId, playLink: 'Y' })
    const { model, extraData } = await underLoading(call)
    return (model && (extraData as { playLink?: string } | undefined)?.playLink) || ''
  },

  /** The same from the older source. */
  async getOldLink({ videoId, subjectPath }: AnalysisVideo): Promise<string> {
    const model = await underLoading(
      request.model(api.NewExam.VIDEO_LOAD_INFO, {
        videoId,
        platform: 'Ali',
        dataType: 'shitiJiexi2Video',
        classifyId: subjectPath,
        skuId: 0,
        playLink: 'Y',
      }),
    )
    return model?.playUrl ?? ''
  },

  /** From the first source that has it. Without one the learner is told, and it gives "". */
  async useCheckVideo(video: AnalysisVideo): Promise<string> {
    const address = (await examHelper.getNewLink(video)) || (await examHelper.getOldLink(video))
    if (!address) layer.info('暂无视频解析')
    return address
  },
}
