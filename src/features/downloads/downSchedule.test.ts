/*
 * Tests how queueing, starting, pausing and deleting downloads work together on the real local
 * database, while the downloaders are mocked. Before each test learner 7 is logged in and the
 * database opened; afterwards it is closed and its file removed. Passes are forced with
 * `start(true)` instead of waiting for the scheduler's timer. What the scheduler remembers of
 * started videos lives in its module and outlasts a single test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { KitError } from '@/kit/base/error'
import { disk } from '@/kit/data/disk'
import { removeFile } from '@/kit/data/files'
import { sqlHelper } from '@/core/database/sqlHelper'
import { userCache } from '@/core/storage/userCache'
import { downDelete } from './downDelete'
import { downHelper, type DownVideo } from './downHelper'
import { deleteDownFile, getPayAuth, startDownFile, type Report } from './downloaders'
import { changesBy, downProgress } from './downProgress'
import { downSchedule } from './downSchedule'

vi.mock('./downloaders')
vi.mock('@/core/edition/generations', () => ({ isServedByNewer: () => true }))

const logIn = (id: number) => vi.spyOn(userCache, 'getUserInfo').mockReturnValue({ id } as never)
const queue = (vid: string, more = {}) =>
  downHelper.addDownVideos(5, [{ vid, chapterId: 1, courseId: 5, downStatus: 'ready', ...more }])
/**
 * Reads the records of learner 7 whoever is logged in, the marked ones included.
 */
const states = async () => (await sqlHelper.getAllDownVideos(7))!.map(({ downStatus }) => downStatus)

beforeEach(async () => {
  vi.clearAllMocks()
  // Clearing the mocks forgets their calls but keeps their implementations, so an empty
  // authorisation set by one test has to be replaced for the next.
  vi.mocked(getPayAuth).mockResolvedValue('auth')
  logIn(7)
  await sqlHelper.initDB()
})

afterEach(async () => {
  vi.useRealTimers()
  // A timer left pending would start another pass after the database is closed.
  downSchedule.end()
  downDelete.end()
  await sqlHelper.closeComDB()
  await removeFile(sqlHelper.getDbPath())
})

it('starts one video at a time, the furthest first, however often it is woken', async () => {
  await queue('a')
  await queue('b', { progress: 35 })
  // Both calls are forced, so both passes run, one after the other. The second finds a video in
  // 'download' and starts nothing.
  await Promise.all([downSchedule.start(true), downSchedule.start(true)])
  expect(await states()).toEqual(['ready', 'download'])
  expect(startDownFile).toHaveBeenCalledOnce()
})

it('lets others pass a video that is refused, and tries it again after them', async () => {
  await queue('withdrawn', { progress: 60 })
  await queue('b')
  await queue('c')
  // Without an authorisation a video stays 'ready', so no download blocks the next pass.
  vi.mocked(getPayAuth).mockResolvedValue('')
  for (let pass = 0; pass < 4; pass++) await downSchedule.start(true)
  const asked = vi.mocked(getPayAuth).mock.calls.map(([{ vid }]) => vid)
  // After three passes each video has been tried at its present progress. The memory is then
  // cleared and the furthest one, at 60, comes first again.
  expect(asked).toEqual(['withdrawn', 'b', 'c', 'withdrawn'])
})

it('lets others pass a video that gets no further', async () => {
  await queue('a', { progress: 50 })
  await queue('b')
  for (let pass = 0; pass < 3; pass++) {
    await downSchedule.start(true)
    const [running] = await downHelper.getDownVideosByStatus('download', 1)
    // While a record is in 'download' no other is started, so it has to go back before the next
    // pass.
    await downProgress.move(running!, ['download'], 'ready')
    if (running!.vid === 'a') await downHelper.changeDownVideo(running!, () => ({ progress: 60 }))
  }
  // 'a' is started at 50, and again at 60 because it got further. Still at 60 the third time, it
  // gives way to 'b'.
  expect(vi.mocked(startDownFile).mock.calls.map(([{ vid }]) => vid)).toEqual(['a', 'a', 'b'])
})

it.each<[string, (video: DownVideo) => unknown, string]>([
  ['deleted', () => downHelper.deleteDownVideos(5, ['a']), 'delete'],
  ['paused', (video) => downProgress.move(video, ['ready'], 'stop'), 'stop'],
  ['left to another learner', () => logIn(8), 'ready'],
])('does not start a video that is %s while its authorisation is on the way', async (_, meanwhile, state) => {
  await queue('a')
  // The change happens inside the authorisation request. A new status then fails the check for
  // 'ready' when the record is moved, and another learner ends the start before any move.
  vi.mocked(getPayAuth).mockImplementation(async (video) => (await meanwhile(video), 'auth'))
  await downSchedule.start(true)
  expect(await states()).toEqual([state])
  expect(startDownFile).not.toHaveBeenCalled()
})

it("shows a learner nothing of another's", async () => {
  await queue('a')
  await downHelper.saveDownCourse({ courseId: 5, name: '基础课' })
  logIn(8)
  expect([await downHelper.getDownVideos(), await downHelper.getDownCourses()]).toEqual([[], []])
})

it('removes files a day after their deletion, but none that was added again', async () => {
  await Promise.all([queue('a'), queue('b')])
  await downHelper.deleteCourseDownVideos([5])
  await queue('b')
  await downDelete.start()
  // Two marked records and the new one of 'b': nothing is purged on the day of the deletion.
  expect(await states()).toHaveLength(3)

  // Only the date is faked, so real timers keep working.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 26 * 3600_000 })
  await downDelete.start()
  expect(await states()).toEqual(['ready'])
  // The marked record of 'b' goes too, but its file stays because the new record has the same vid.
  expect(vi.mocked(deleteDownFile).mock.calls.map(([{ vid }]) => vid)).toEqual(['a'])
})

it('frees a phone that is too full to note a deletion', async () => {
  await queue('a')
  const full = vi.spyOn(disk, 'write').mockRejectedValue(new KitError('no room', 'full'))
  // Deleting the file makes writing possible again, so the first attempt to mark the record fails
  // and the second succeeds.
  vi.mocked(deleteDownFile).mockImplementationOnce(async () => full.mockRestore())
  await downDelete.discard(await downHelper.getDownVideos(), () => downHelper.deleteCourseDownVideos([5]))
  expect(await states()).toEqual(['delete'])
})

// Each row gives the stored status, the report and the status that follows. At 100 percent a
// record finishes even if the report still says 'start'; a paused one stays paused at 37. The last
// row expects no change at all, as a finished record ignores reports.
it.each([
  ['download', { status: 'start', percent: 100 }, 'finish'],
  ['stop', { status: 'start', percent: 37 }, 'stop'],
  ['fail', { status: 'start', percent: 0 }, 'download'],
  ['ready', { status: 'stop', percent: 5 }, 'ready'],
  ['download', { status: 'stop', percent: 5 }, 'stop'],
  ['download', { status: 'error', percent: 5 }, 'fail'],
  ['download', { percent: 5 }, 'ready'],
  ['stop', { percent: 5 }, 'stop'],
  ['download', undefined, 'ready'],
  ['finish', { status: 'error', percent: 0 }, undefined],
])('a record in "%s" with the report %j comes to %s', (downStatus, report, after) => {
  expect(changesBy({ downStatus } as DownVideo, report as Report)?.downStatus).toBe(after)
})
