/*
 * Lists the downloadable videos of chosen chapters, with one handler behind three calls. The right
 * to the course is checked first, then each chapter and each video is kept or dropped without an
 * error.
 */
import { api } from '@/config/api'
import { handlers, refuse, type Handler } from '../../protocol/answers'
import { list, num } from '../../protocol/params'
import { chaptersOf, hasReplay, livePlanOf, videosOf } from '../../world/courses/courses'
import { platformOf, vidIn } from '../../world/courses/playing'
import { mayStudy } from '../../world/courses/rights'

/** The videos of the named chapters that can be had: none of a locked lesson, a class to come or the partner school. */
const downloadable: Handler<typeof api.Course.BATCH_DOWNLOAD2_VID> = ({ world, me, params }) => {
  const courseId = num(params.courseId)
  if (!mayStudy(world, me, courseId)) return refuse('NO_RIGHT', '您还没有购买该课程')
  const named = list(params.courseItemIds).map(Number)

  // Walks the course's own chapters, so ids from other courses yield nothing and the order is that
  // of the course.
  const dataList = chaptersOf(world, courseId).flatMap(({ id, title, isLocked }) => {
    const plan = livePlanOf(world, id)
    if (!named.includes(id) || isLocked || (plan && !hasReplay(world, plan))) return []
    return videosOf(world, id).flatMap((video) => {
      const platform = platformOf(world, video, params.platform)
      // A video on `Polyv` gets an empty id and is dropped by the next line.
      const vid = platform === 'Polyv' ? '' : vidIn(platform, video)
      return vid ? { courseItemId: id, courseItemName: title, videoId: video.id, vid } : []
    })
  })
  return { dataList }
}

export default handlers({
  [api.Course.BATCH_DOWNLOAD2_VID]: downloadable,
  [api.Course.BATCH_DOWNLOAD2_VID_QUZO]: downloadable,
  [api.Course.CLICK_BATCH_DOWNLOAD2_VID]: downloadable,
})
