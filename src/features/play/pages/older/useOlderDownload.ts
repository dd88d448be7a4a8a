import { onLoad } from '@/kit/pages/page'
import { api } from '@/config/api'
import { act } from '@/core/analytics/act'
import { usePageQuery } from '@/core/navigation/address'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import type { OlderChapter } from '@/features/course/calls'
import { olderDownloadTree, useCourseDownload } from '@/features/course/useCourseDownload'

/** Hands the course over to offline study, with the picture of its product. */
export function useOlderDownload(pause: () => void) {
  const query = usePageQuery<'/sub/course/main/play/play'>()
  const { courseId = '', skuId } = query
  const { isExpire, ...download } = useCourseDownload(courseId, { query })
  let videoImage: string | undefined

  async function getVideoImage() {
    if (!skuId) return
    const classifyId = userCache.getExamClass()?.classifyId ?? ''
    const { product } = (await request.model(api.Course.PRODUCT_DETAIL, { skuId, classifyId })) ?? {}
    videoImage = product?.banner || product?.bannerUrl?.split(',')[0]
  }

  function setDownCourse(name: string, catalog: OlderChapter[]) {
    if (courseId) download.setCourse({ name, tree: olderDownloadTree(catalog), imgUrl: videoImage })
  }

  function goOfflineAdd() {
    act.click({ key: 'COURSE_PLAY_DOWNLOAD' })
    return download.downLoad(pause)
  }

  onLoad(() => Promise.all([download.loadExpiry(), getVideoImage()]))

  return { isExpire, setDownCourse, goOfflineAdd }
}
