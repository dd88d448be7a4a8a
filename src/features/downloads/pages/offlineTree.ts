import { link } from '@/config/link'
import type { Id } from '@/core/requests/calls'
import { flatten } from '@/features/course/catalogTree'
import type { DownloadNode } from '@/features/course/useCourseDownload'
import type { DownCourse, DownVideo } from '../downHelper'

/** The older course pages name a video `resId`. */
export type StoredNode = DownloadNode & { resId?: Id }

export interface OfflineNode extends Omit<StoredNode, 'children'> {
  /** The replays of one class share their id. */
  key: string
  isShow?: boolean
  children?: OfflineNode[]
}

const LEVELS = 3

export function storedTree(course: Partial<DownCourse>, isReplay: boolean): StoredNode[] {
  try {
    const tree: unknown = JSON.parse((isReplay ? course.liveChapterJson : course.chapterJson) || '[]')
    return Array.isArray(tree) ? tree : []
  } catch {
    return []
  }
}

/** Whether a video is that of a leaf. A leaf that names no video takes any of its chapter. */
export const belongsTo = (leaf: Pick<StoredNode, 'id' | 'videoId'>, chapterId: Id | null, videoId: Id | null) =>
  String(leaf.id) === String(chapterId) && (!leaf.videoId || String(leaf.videoId) === String(videoId))

export const recordOf = (leaf: Pick<StoredNode, 'id' | 'videoId'>, videos: DownVideo[]) =>
  videos.find(({ chapterId, videoId }) => belongsTo(leaf, chapterId, videoId))

/** The stored tree of a course, and behind it those of its videos whose lessons the service has replaced or withdrawn. */
export function downloadedTree(course: Partial<DownCourse>, isReplay: boolean, videos: DownVideo[]): StoredNode[] {
  if (!course.courseId) return []
  const known = [true, false].flatMap((ofReplays) => flatten(storedTree(course, ofReplays)))
  const isLost = ({ isTxLive, chapterId, videoId }: DownVideo) =>
    (isTxLive === 'Y') === isReplay && !known.some((leaf) => belongsTo(leaf, chapterId, videoId))
  const lost = videos.filter(isLost).map(({ chapterId, chapterName, videoId }) => ({
    id: chapterId!,
    name: chapterName ?? '',
    videoId: Number(videoId) || undefined,
  }))
  return [...storedTree(course, isReplay), ...lost]
}

/** The leaves that `leafOf` keeps, as it gives them, under the chapters that keep any. */
export function offlineTree(
  stored: StoredNode[],
  leafOf: (leaf: OfflineNode) => OfflineNode | undefined,
  isShow = true,
  level = 1,
): OfflineNode[] {
  return stored.flatMap(({ children: below, ...node }) => {
    const key = `${node.id}-${node.videoId ?? ''}`
    if (!node.hasChild || level === LEVELS) return leafOf({ ...node, key, hasChild: false }) ?? []
    const children = offlineTree(below ?? [], leafOf, isShow, level + 1)
    return children.length ? { ...node, key, isShow, children } : []
  })
}

export const leavesOf = (tree: OfflineNode[]) => flatten(tree).filter(({ hasChild }) => !hasChild)

export const keyOf = ({ key }: OfflineNode) => key

export const kindText = (isReplay: boolean) => (isReplay ? '回放' : '视频')

export const chooserPath = (courseId: number, isReplay: boolean, pageFrom: string) =>
  link('/sub/download/main/downloadCourse/downloadCourse', { pageFrom, courseId, isTxLive: Number(isReplay) })

/** The query with which an offline player starts a video. */
export function playQuery(courseId: number, { id, name }: OfflineNode, video: DownVideo, isReplay: boolean) {
  const { savePath, vid, videoType } = video
  return { courseId, courseItemId: id, title: name, savePath, vid, videoType, isTxLive: Number(isReplay) }
}
