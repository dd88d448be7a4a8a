import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'

interface Film {
  videoId: Id
  subjectPath: string
}

const underLoading = <Answer>(call: Promise<Answer>) => withLoading('加载中', call, { mask: false })

/** Where the film that explains a question plays from; empty when this source hasn't got it. */
export async function fromNewerSource({ videoId }: Film): Promise<string> {
  const call = request.post(api.NewCourse.SHIPIN_LOADVID, { id: videoId, playLink: 'Y' })
  const { model, extraData } = await underLoading(call)
  return (model && (extraData as { playLink?: string } | undefined)?.playLink) || ''
}

export async function fromOlderSource({ videoId, subjectPath }: Film): Promise<string> {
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
}

/** From the first source that has it. Without one the learner is told, and it gives "". */
export async function findExplanationFilm(film: Film): Promise<string> {
  const address = (await fromNewerSource(film)) || (await fromOlderSource(film))
  if (!address) layer.info('暂无视频解析')
  return address
}
