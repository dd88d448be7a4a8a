/*
 * Checks that a downloaded video stays in its list, lessons or replays, when the stored catalogue
 * doesn't name it.
 */
import { expect, it } from 'vitest'
import type { DownVideo } from '../downHelper'
import { downloadedTree } from './offlineTree'

it.each([
  ['a recorded lesson', { chapterId: 3, isTxLive: 'N' }, [1, 3], [2]],
  ['the replay of a class', { chapterId: 2, videoId: '22', isTxLive: 'Y' }, [1], [2, 2]],
  ['a replay of an earlier release', { chapterId: 2, videoId: '21', isTxLive: '' }, [1], [2]],
])('keeps %s in its list when the service has withdrawn it', (_, video, lessons, replays) => {
  // Video 22 shares id 2 with the stored replay but not its video 21, so it is added: [2, 2].
  // Video 21 matches and adds nothing.
  const course = {
    courseId: 5,
    chapterJson: JSON.stringify([{ id: 1 }]),
    liveChapterJson: JSON.stringify([{ id: 2, videoId: 21 }]),
  }
  const idsIn = (isReplay: boolean) => downloadedTree(course, isReplay, [video as DownVideo]).map(({ id }) => id)
  expect([idsIn(false), idsIn(true)]).toEqual([lessons, replays])
  // A course without an id lists nothing, not even its records.
  expect(downloadedTree({}, false, [video as DownVideo])).toEqual([])
})
