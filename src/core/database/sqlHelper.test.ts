import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { DAY } from '@/kit/base/clock'
import { removeFile } from '@/kit/data/files'
import { isServedByNewer } from '@/core/edition/generations'
import { sqlHelper } from './sqlHelper'

vi.mock('@/core/edition/generations', () => ({ isServedByNewer: vi.fn<() => boolean>() }))

const me = 7
const video = { vid: 'v1', userId: me, chapterId: 31, courseId: 5, title: '范围管理', downStatus: 'ready' }
beforeEach(async () => {
  vi.mocked(isServedByNewer).mockReturnValue(true)
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-02T10:00:00') })
  await sqlHelper.initDB()
})

afterEach(async () => {
  vi.useRealTimers()
  await sqlHelper.closeComDB()
  await removeFile(sqlHelper.getDbPath())
})

it('loses nothing when pages save, close and start at the same time', async () => {
  const saved = await Promise.all([
    sqlHelper.initDB(),
    sqlHelper.saveDownVideo({ ...video }),
    sqlHelper.closeComDB(),
    sqlHelper.saveDownVideo({ ...video, progress: 40 }),
    sqlHelper.saveDownCourse({ courseId: 5, userId: me, name: '基础课' }),
    sqlHelper.initDB(),
    sqlHelper.insertLookRecord({ uid: me, courseId: 5, chapterId: 31, duration: 30, viewpoint: '120,' }),
    sqlHelper.closeComDB(),
    sqlHelper.insertLookRecord({ uid: me, courseId: 5, chapterId: 31, duration: 20, viewpoint: '120,130,' }),
  ])
  expect(saved).not.toContain(false)
  expect(sqlHelper.isOpen()).toBe(true)
  expect(await sqlHelper.getAllDownVideos(me)).toMatchObject([
    { vid: 'v1', progress: 40, isNew: 'Y', videoType: 'TXY' },
  ])
  expect(await sqlHelper.getDownCourses(me)).toMatchObject([{ name: '基础课', chapterJson: '' }])
  expect(await sqlHelper.getLookRecordById(me)).toMatchObject([{ duration: 50, viewpoint: '120,130,' }])
})

it('gives the tables of an earlier release their new columns and keeps the rows', async () => {
  await removeFile(sqlHelper.getDbPath())
  await sqlHelper.openComDB()
  await sqlHelper.executeSQL(
    'create table t_down_video (vid varchar(100) NOT NULL, userId INT(11), downStatus varchar(20))',
  )
  await sqlHelper.executeSQL('insert into t_down_video values (?, ?, ?)', ['old', me, 'finish'])

  await sqlHelper.initDB()
  expect(sqlHelper.isOpen()).toBe(false)
  const row = { vid: 'old', userId: me, downStatus: 'finish' }
  expect(await sqlHelper.getDownVideos(me)).toEqual([
    { ...row, isNew: null, videoId: null, videoType: null, isTxLive: null, subtitlePath: null },
  ])
  expect(await sqlHelper.columnExists('t_down_video', 'ISNEW')).toBe(false)
})

it('keeps the stored chapters of a course that is saved without them', async () => {
  const course = { courseId: 5, userId: me, name: '基础课' }
  await sqlHelper.saveDownCourse({ ...course, chapterJson: '[1]', expireDate: Date.now() })
  expect(await sqlHelper.getDownCourse(5, me)).toMatchObject({ expireDate: String(Date.now()) })
  await sqlHelper.saveDownCourse({ ...course, liveChapterJson: '[2]' })
  expect(await sqlHelper.getDownCourse('5', me)).toMatchObject({
    chapterJson: '[1]',
    liveChapterJson: '[2]',
    expireDate: '',
  })
  expect(await sqlHelper.getDownCourse(6, me)).toEqual({})
})

it('downloads a removed video anew beside the removed one, which is purged a day later', async () => {
  await sqlHelper.saveDownVideo({ ...video })
  await sqlHelper.deleteDownVideos(me, [])
  expect(await sqlHelper.getDownVideos(me)).toHaveLength(1)
  await sqlHelper.deleteDownVideos(me, ['v1', "x') or 1=1 --"])
  await sqlHelper.saveDownVideo({ ...video, progress: 3 })
  await sqlHelper.updateDownVideo({ ...video, progress: 5 })
  expect((await sqlHelper.getAllDownVideos(me))?.map((row) => row.progress)).toEqual([0, 5])
  expect(await sqlHelper.getDownVideos(me)).toHaveLength(1)

  vi.setSystemTime(Date.now() + DAY - 1000)
  expect(await sqlHelper.getDownVideosByStatus(me, 'delete', 3)).toEqual([])
  vi.setSystemTime(Date.now() + 2000)
  const [removed] = (await sqlHelper.getDownVideosByStatus(me, 'delete', 3))!
  await sqlHelper.deleteDownVideo(removed!)
  expect(await sqlHelper.getAllDownVideos(me)).toMatchObject([{ downStatus: 'ready', progress: 5 }])
})

it('downloads next what is furthest, then what has waited longest', async () => {
  for (const [vid, progress] of Object.entries({ a: 40, b: 40, c: 70 })) {
    await sqlHelper.saveDownVideo({ ...video, vid, progress })
    vi.setSystemTime(Date.now() + 60_000)
  }
  await sqlHelper.updateDownVideo({ ...video, vid: 'a', progress: 40 })
  const next = await sqlHelper.getDownVideosByStatus(me, 'ready', 2)
  expect(next?.map((row) => row.vid)).toEqual(['c', 'b'])
})

it('refuses direct updates while closed, and takes them in one task with the opening', async () => {
  await sqlHelper.saveDownVideo({ ...video })
  await sqlHelper.closeComDB()
  expect(await sqlHelper.updateDownVideoSubtitle('v1', me, 31, '_doc/subtitles/v1.vtt')).toBe(false)
  const update = sqlHelper.task(async (sql) => {
    await sql.openDB()
    return sql.updateDownVideoSubtitle('v1', me, 31, '_doc/subtitles/v1.vtt')
  })
  void sqlHelper.closeComDB()
  expect(await update).toBe(true)
  expect(await sqlHelper.getSameDownVideo('v1', me)).toMatchObject({ subtitlePath: '_doc/subtitles/v1.vtt' })
})

it.each([
  [true, 'chapterId', '10,25,'],
  [false, 'courseItemId', null],
])('forgets only the watch logs that were sent (newer services: %s)', async (newer, lesson, viewpoint) => {
  vi.mocked(isServedByNewer).mockReturnValue(newer)
  const log = (id: number, duration: number, endTime: string) =>
    sqlHelper.insertLookRecord({
      uid: me,
      courseId: 5,
      [lesson]: id,
      duration,
      viewpoint: `${duration},`,
      startTime: `before ${endTime}`,
      endTime,
    })
  await log(1, 30, '2026-03-02 10:00:30')
  await log(2, 10, '2026-03-02 10:00:40')
  const sent = (await sqlHelper.getLookRecordById(me))!
  await log(2, 25, '2026-03-02 10:01:05')
  await log(3, 5, '2026-03-02 10:01:10')
  expect((await sqlHelper.getLookRecordById(me))![1]!.startTime).toBe(sent[1]!.startTime)

  expect(await sqlHelper.deleteSentLookRecords(sent)).toBe(true)
  expect(await sqlHelper.getLookRecordById(me)).toMatchObject([
    { [lesson]: 2, duration: 25, startTime: '2026-03-02 10:00:40', viewpoint },
    { [lesson]: 3, duration: 5 },
  ])
})

it('keeps the watch logs of two videos of one class apart', async () => {
  for (const videoId of [11, 12]) await sqlHelper.insertLookRecord({ uid: me, chapterId: 1, videoId, duration: 10 })
  expect(await sqlHelper.getLookRecordById(me)).toMatchObject([
    { videoId: 11, duration: 10 },
    { videoId: 12, duration: 10 },
  ])
})

it.each([
  ['120,0,130,120,', '120,130,'],
  [' 10 ,x,,10,20', '10,20,'],
  ['', ','],
])('normalises the positions "%s"', (points, normal) =>
  expect(sqlHelper.removeDuplicatesWithComma(points)).toBe(normal),
)
