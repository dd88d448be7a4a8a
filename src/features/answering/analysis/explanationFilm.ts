import { api } from '@/config/api'
import { withLoading } from '@/core/loading/withLoading'
import { layer } from '@/core/messages/layer'
import type { Id } from '@/core/requests/calls'
import { isLost } from '@/core/requests/isLost'
import { request } from '@/core/requests/request'

interface Film {
  videoId: Id
  subjectPath: string
}

const underLoading = <Answer>(call: Promise<Answer>) => withLoading('加载中', call, { mask: false })

const askNewerSource = ({ videoId }: Film) =>
  underLoading(request.post(api.NewCourse.SHIPIN_LOADVID, { id: videoId, playLink: 'Y' }))

const askOlderSource = ({ videoId, subjectPath }: Film) =>
  underLoading(
    request.post(api.NewExam.VIDEO_LOAD_INFO, {
      videoId,
      platform: 'Ali',
      dataType: 'shitiJiexi2Video',
      classifyId: subjectPath,
      skuId: 0,
      playLink: 'Y',
    }),
  )

const newerAddress = ({ model, extraData }: Awaited<ReturnType<typeof askNewerSource>>) =>
  (model && (extraData as { playLink?: string } | undefined)?.playLink) || ''

const olderAddress = ({ model }: Awaited<ReturnType<typeof askOlderSource>>) => model?.playUrl ?? ''

/** Where the film that explains a question plays from; empty when this source hasn't got it. */
export const fromNewerSource = async (film: Film) => newerAddress(await askNewerSource(film))

export const fromOlderSource = async (film: Film) => olderAddress(await askOlderSource(film))

/** From the first source that has it. Without one the learner is told, and it gives "". */
export async function findExplanationFilm(film: Film): Promise<string> {
  const newer = await askNewerSource(film)
  if (newerAddress(newer)) return newerAddress(newer)
  const older = await askOlderSource(film)
  const address = olderAddress(older)
  const isMissed = [newer, older].some(({ resultCode }) => isLost(resultCode))
  if (!address) layer.info(isMissed ? '网络出错了，请重试' : '暂无视频解析')
  return address
}
