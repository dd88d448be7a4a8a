import { flatten } from '@/features/course/catalogTree'
import { downHelper } from '../downHelper'
import { leavesOf, offlineTree, recordOf, storedTree, type OfflineNode } from './offlineTree'
import { isFinished } from './sizes'

/** The finished videos of a course in the shape of its catalogue, all chapters closed. */
export async function loadPlayable(courseId: number, isReplay: boolean) {
  const stored = storedTree(await downHelper.getDownCourse(courseId), isReplay)
  const records = await downHelper.getDownVideosByCourseId(courseId)
  const videos = records.filter(isFinished)
  const tree = offlineTree(
    stored,
    (leaf) => {
      const video = recordOf(leaf, videos)
      return video && { ...leaf, duration: video.duration || leaf.duration }
    },
    false,
  )
  return { tree, videos, hasRecords: stored.length > 0 && records.length > 0 }
}

/** Opens the chapters above a leaf. */
export function reveal(tree: OfflineNode[], { key }: OfflineNode) {
  for (const node of flatten(tree)) node.isShow ||= leavesOf(node.children ?? []).some((leaf) => leaf.key === key)
}

export function leafAfter(tree: OfflineNode[], leaf?: OfflineNode) {
  const leaves = leavesOf(tree)
  const index = leaves.findIndex(({ key }) => key === leaf?.key)
  return index < 0 ? undefined : leaves[index + 1]
}
