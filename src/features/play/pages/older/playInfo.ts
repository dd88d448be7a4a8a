import { api } from '@/config/api'
import { request } from '@/core/requests/request'
import type { OlderPlayInfo } from '@/features/course/calls'
import { noAuthority, refusalOf, type Engine, type Item, type Lesson, type Refusal } from '../parts/lesson'

/** The page logs the watching itself, under `record`. */
export interface OlderLesson extends Lesson {
  record: Pick<OlderPlayInfo, 'viewLogId' | 'viewLogDetailId' | 'viewType'>
}

/** The older service's calls between an item and its film. Here the page chooses the player. */
export async function getVideoInfo({ id, resourceId }: Item, engine: Engine): Promise<OlderLesson | Refusal> {
  const answer = await request.post(api.Course.SHIPIN_VIDEOPLAYER, {
    courseItemId: id,
    ...(resourceId && { videoId: resourceId }),
    ...(engine === 'Kit' && { playLink: 'Y' }),
    ...(engine === 'Tencent' && { platform: 'Tencent' }),
  })
  const { resultCode, model } = answer
  if (resultCode !== 'SUCCESS') return refusalOf(answer)
  if (!model) return { refusal: '' }

  const { videoId, lastViewPoint, platformRes, playLink, ...record } = model
  const vid = (engine === 'Tencent' ? platformRes?.vid : platformRes?.Ali) ?? ''
  const lesson = { engine, vid, videoId, point: lastViewPoint || 0, record, hidesMarks: true }
  if (engine === 'Kit') return playLink?.playUrl ? { ...lesson, url: playLink.playUrl } : { refusal: '暂无数据' }
  if (!vid) return { refusal: '暂未配置视频' }
  if (engine === 'Ali') return authorise(lesson)

  const ids = { recordId: record.viewLogId, recordDetailId: record.viewLogDetailId }
  const isReplay = record.viewType !== 'Video'
  return { ...lesson, ...ids, playAuth: platformRes.playAuth, isReplay, logsAsReplay: true }
}

async function authorise(lesson: OlderLesson): Promise<OlderLesson | Refusal> {
  const answer = await request.post(api.Course.SHIPIN_PLAYAUTH, { vid: lesson.vid })
  if (answer.resultCode !== 'SUCCESS') return refusalOf(answer)
  return answer.model?.playAuth ? { ...lesson, playAuth: answer.model.playAuth } : noAuthority
}
