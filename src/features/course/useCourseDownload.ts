import { ref } from 'vue'
import { onShow, onUnload, usePage } from '@/kit/pages/page'
import { tools } from '@/kit/phone/tools'
import { api } from '@/config/api'
import { link, type PageQueries } from '@/config/link'
import { expireDateOf, hasEnded } from '@/core/database/expiry'
import { sqlHelper } from '@/core/database/sqlHelper'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { Id } from '@/core/requests/calls'
import { request } from '@/core/requests/request'
import { userCache } from '@/core/storage/userCache'
import { useSubjectStore } from '@/core/stores/subject'
import type { ChapterNode, OlderChapter } from './calls'
import type { CatalogNode } from './catalogTree'

/** A chapter as the download pages keep it. */
export interface DownloadNode {
  id: Id
  name?: string
  hasChild?: boolean
  children?: DownloadNode[]
  duration?: number
  videoId?: Id
}

type Titled = CatalogNode & { chapterTitle?: string; duration?: number }

const LEVELS = 3

/** The upper three levels of a catalogue; `more` adds to each of its videos. */
export function downloadTree<Node extends Titled>(
  nodes: Node[],
  more?: (node: Node) => object,
  level = 1,
): DownloadNode[] {
  return nodes.map((node) => {
    const { id, chapterTitle: name = node.title, children, duration } = node
    if (level === LEVELS) return { id, name, duration, ...more?.(node) }
    if (!children?.length) return { id, name, hasChild: false, duration, ...more?.(node) }
    return { id, name, hasChild: true, children: downloadTree(children, more, level + 1) }
  })
}

/** A lesson can have several films, and a class several replays. */
export const newerDownloadTree = (catalog: ChapterNode[]) =>
  downloadTree(catalog, ({ resourceId }) => ({ videoId: resourceId || '' }))

export const olderDownloadTree = (catalog: OlderChapter[]) =>
  downloadTree(catalog, ({ videoDuration, resId }) => ({ duration: videoDuration, resId }))

interface DownloadCourse {
  name: string
  tree: DownloadNode[]
  isReplay?: boolean
  imgUrl?: string
}

/** An older page asks the older service, needs no permission, and hands its own query on. */
interface OlderDownload {
  query: PageQueries['/sub/download/main/downloadCourse/downloadCourse']
}

/** Hands a course over to offline study. Its button does nothing until the page has called `setCourse`. */
export function useCourseDownload(courseId: Id, older?: OlderDownload) {
  const { isOnTop } = usePage()
  const subject = useSubjectStore()
  let course: DownloadCourse | undefined
  /** Undefined until the service has told. */
  let expireDate: string | undefined
  let isBusy = false
  const isExpire = ref(false)
  /** The service has said that the learner's right still lasts. */
  const isValid = ref(false)

  async function loadExpiry() {
    if (!userCache.isLoginSync()) return
    const path = (older ? api.Course : api.NewCourse).LOAD_EXPIRE_TIME_BY_COURSE
    const [first] = (await request.model(path, { isNew: 'Y', courseIds: [courseId] })) ?? []
    expireDate = (first && expireDateOf(first.expireTime)) ?? expireDate
    isExpire.value = hasEnded({ expireDate })
    isValid.value = expireDate !== undefined && !isExpire.value
  }

  async function save({ name, tree, isReplay, imgUrl }: DownloadCourse) {
    const userId = userCache.getUserInfo()?.id ?? 0
    return sqlHelper.saveDownCourse({
      courseId,
      userId,
      name,
      ...(imgUrl && { imgUrl }),
      classifyId: subject.subjectPath,
      // To save none would open an ended access for good.
      expireDate: expireDate ?? (await sqlHelper.getDownCourse(courseId, userId)).expireDate,
      [isReplay ? 'liveChapterJson' : 'chapterJson']: JSON.stringify(tree),
    })
  }

  /** `onStart` runs once it is certain that the page of chapters will open. */
  async function downLoad(onStart?: () => void) {
    // Kept for a guest, the course would be missing in the list of the learner who then logs in.
    if (!userCache.isLoginSync(true)) return
    const mayWrite = older || (await tools.requestDownloadPermissions()).detail
    if (!mayWrite) return layer.info('下载视频需要开启文件读写权限，请开启该权限')
    if (hasEnded({ expireDate })) return layer.info('视频课程已到期，暂不支持下载')
    if (isBusy || !course) return

    isBusy = true
    onStart?.()
    const query = older?.query ?? { isQuzo: 1, courseId, isTxLive: course.isReplay ? 1 : undefined }
    isBusy = Boolean(await save(course))
    if (isOnTop()) route.openAuto(link('/sub/download/main/downloadCourse/downloadCourse', query))
  }

  onShow(() => (isBusy = false))
  onUnload(() => void sqlHelper.closeComDB())

  return { setCourse: (known: DownloadCourse) => void (course = known), isExpire, isValid, loadExpiry, downLoad }
}
