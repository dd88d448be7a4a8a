import { toUrl } from '@/kit/data/files'
import { flatten } from '@/features/course/catalogTree'
import { downHelper, type DownVideo } from '../downHelper'
import { downloadedTree, leavesOf, offlineTree, recordOf, type OfflineNode } from './offlineTree'
import { isFinished } from './sizes'

let ready: { key: string; playable: ReturnType<typeof readPlayable> } | undefined

/**
 * Reads what a player needs before its page opens, when each step would have to wait for the drawing of that page.
 * A file that is missing is for the player to report.
 */
export async function readyPlayable(courseId: number, isReplay: boolean, { savePath }: DownVideo) {
  ready = { key: `${courseId} ${isReplay}`, playable: readPlayable(courseId, isReplay) }
  await Promise.allSettled([ready.playable, toUrl(savePath ?? '')])
}

/** The finished videos of a course in the shape of its catalogue, all chapters closed. */
export function loadPlayable(courseId: number, isReplay: boolean) {
  const playable = ready?.key === `${courseId} ${isReplay}` ? ready.playable : readPlayable(courseId, isReplay)
  ready = undefined
  return playable
}

async function readPlayable(courseId: number, isReplay: boolean) {
  const records = await downHelper.getDownVideosByCourseId(courseId)
  const stored = downloadedTree(await downHelper.getDownCourse(courseId), isReplay, records)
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
