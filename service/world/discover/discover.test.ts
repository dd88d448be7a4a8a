/*
 * Plays learners who call the discover and activity services on a world of their own, and checks
 * the answers along with the beans and rows left behind. Nothing waits for staff: a test sends
 * something, moves `world.clockShift` on by their delay, and looks again. That order matters,
 * since a review is due only some time after the sending. Several tests build on stories and
 * submissions that a new world already brings.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { api } from '@/config/api'
import activities from '../../calls/discover/activities'
import discover from '../../calls/discover/discover'
import { caller } from '../../server/testCalls'
import { examNamed } from '../exams/examRecords'
import { learners } from '../people/people'
import { beans } from '../shop/beans'
import { STAFF_DELAY } from '../staff'
import { DAY } from '../time'
import { World } from '../world'

const classifyId = '1:103:163:'
let world: World
/**
 * Reads `world` when called, so it has to be called inside a test, after the hook has made one.
 * The learner must exist in that world.
 */
const as = (id: number) => caller(world, learners(world).byId(id)!, discover, activities)
beforeEach(() => void (world = new World('discover')))

describe('a story', () => {
  const [published, draft] = ['9', '11']
  // Saved as it is, it makes a new story; the first test puts in the id of an existing one to try
  // to change that.
  const form = {
    id: '',
    title: '新故事',
    content: `<p>${'每天十道题。'.repeat(5)}</p>`,
    storyType: 'Study',
    classifyId,
    checkState: 'Checking',
  } as const
  // Keeps only stories with the form's title, so those the world brings along don't disturb the
  // comparison.
  const listed = async (id: number, me: 'Y' | 'N') =>
    (await as(id)(api.NewFind.STUDENT_STORY_LIST, { page: 1, classifyId, sortType: 'New', me })).model!.datas.filter(
      ({ title }) => title === form.title,
    )

  it.each([
    ['of somebody else', 1002, draft, 'NOT_FOUND'],
    ['that is published', 1001, published, 'PUBLISHED'],
  ])('%s can be neither changed nor deleted', async (_, learner, id, resultCode) => {
    expect(await as(learner)(api.NewFind.STUDENT_STORY_SAVE, { ...form, id })).toMatchObject({ resultCode })
    expect(await as(learner)(api.NewFind.STUDENT_STORY_DEL, { id })).toMatchObject({ resultCode })
  })

  it('is hidden from others until staff have passed it', async () => {
    await as(1002)(api.NewFind.STUDENT_STORY_SAVE, form)
    const own = await listed(1002, 'Y')
    // Matching an array checks its length too: there is exactly one such story.
    expect(own).toMatchObject([{ checkState: 'Checking' }])
    expect(await listed(1001, 'N')).toEqual([])
    // Asking for it as one's own doesn't open somebody else's story.
    expect((await as(1001)(api.NewFind.STUDENT_STORY_DETAIL, { id: own[0]!.id, me: 'Y' })).resultCode).toBe('NOT_FOUND')
    world.clockShift = STAFF_DELAY
    expect(await listed(1001, 'N')).toMatchObject([{ author: '周予安', currUserType: 'O' }])
  })
})

describe('a task', () => {
  // Task 11 wants both a picture and a link, and rewards 100 beans as well as a book to be posted.
  const key = { actId: 1, taskId: 11, subjectId: classifyId }
  const proof = { ...key, imgUrl: 'https://static.quzo.example/a.png', pageUrl: 'https://notes.example/1' }
  const address = { ...key, receiveName: '林晚晴', receivePhone: '138****0001', areaCode: '310104', address: '一号' }

  it('rewards once, and not before its review', async () => {
    const call = as(1001)
    await call(api.NewUser.ACTIVITY_TASK_FINISH, proof)
    // The same proof may come again while it waits for its review.
    expect((await call(api.NewUser.ACTIVITY_TASK_FINISH, proof)).resultCode).toBe('SUCCESS')
    expect((await call(api.NewUser.ACTIVITY_TASK_ADDRESS, address)).resultCode).toBe('NO_PRIZE')
    expect(beans.balanceOf(world, { id: 1001 })).toBe(2360)

    world.clockShift = STAFF_DELAY
    const codes = []
    // Once the task has passed, the known proof is still answered with success, but another link
    // is turned down.
    for (const pageUrl of [proof.pageUrl, 'https://notes.example/2'])
      codes.push((await call(api.NewUser.ACTIVITY_TASK_FINISH, { ...proof, pageUrl })).resultCode)
    expect(codes).toEqual(['SUCCESS', 'SUBMITTED'])
    // 2360 + 100: credited once, although three sendings succeeded.
    expect(beans.balanceOf(world, { id: 1001 })).toBe(2460)
  })

  it('posts its prize once, to the stored number when that came masked', async () => {
    // The prize of task 23 is a thing without beans, and the learner can claim it here without
    // sending a proof first.
    const given = { ...address, actId: 2, taskId: 23 }
    await as(1001)(api.NewUser.ACTIVITY_TASK_ADDRESS, given)
    // Counted after the first claim, so the comparison below shows that the second adds no parcel.
    const parcels = world.rows['shipments']!.length
    await as(1001)(api.NewUser.ACTIVITY_TASK_ADDRESS, given)
    expect(world.rows['shipments']).toHaveLength(parcels)
    expect(world.rows['taskSubmissions']).toContainEqual(
      expect.objectContaining({ taskId: 23, prize: expect.objectContaining({ receivePhone: '13800000001' }) }),
    )
  })

  it.each([classifyId, examNamed('管理类联考').path])('is found again under the exam %s', async (subjectId) => {
    const { model } = await as(1001)(api.NewUser.USER_JOIN_ACTIVE_LIST, { subjectId, joinState: '' })
    expect(model!.datas.map(({ actId }) => actId)).toEqual([2, 4])
  })

  it('that was refused can be sent anew after the end of its activity, one that was never sent cannot', async () => {
    const call = as(1001)
    const send = async (taskId: number) =>
      (await call(api.NewUser.ACTIVITY_TASK_FINISH, { ...proof, actId: 2, taskId })).resultCode
    // Activity 2 ends on day 45 and comes round again on day 69, so 60 days on it lies between two
    // rounds.
    world.clockShift = 60 * DAY
    expect([await send(22), await send(21)]).toEqual(['SUCCESS', 'OFFLINE'])
  })

  it('that was refused passes with another proof, not with the same', async () => {
    const task = { ...key, actId: 2, taskId: 22 }
    const stateNow = async () => {
      const { model } = await as(1001)(api.NewUser.ACTIVITY_DETAIL, { actId: 2, subjectId: classifyId })
      return model!.tasks.find(({ id }) => id === 22)!
    }
    // The picture that was refused, read before anything new is sent.
    const { imgUrl } = (await stateNow()).sendBackData!
    const verdicts = []
    for (const [at, sent] of [imgUrl, proof.imgUrl].entries()) {
      await as(1001)(api.NewUser.ACTIVITY_TASK_FINISH, { ...task, imgUrl: sent })
      // Set anew from the start, not added to: one delay after the first sending, two after the
      // second, so each is reviewed before its state is read.
      world.clockShift = (at + 1) * STAFF_DELAY
      verdicts.push((await stateNow()).checkState)
    }
    expect(verdicts).toEqual(['Reject', 'Passed'])
  })

  // Each case spoils one thing in a proof that is otherwise complete: the picture, the time, or
  // the pairing, since task 11 belongs to activity 1.
  it.each([
    ['without its picture', { ...proof, imgUrl: '' }, '请上传阅读量截图'],
    ['of an activity that is over', { ...proof, actId: 4, taskId: 41 }, '活动已结束'],
    ['under another activity', { ...proof, actId: 2 }, '任务不存在'],
  ])('%s is refused', async (_, sent, resultMsg) => {
    expect(await as(1002)(api.NewUser.ACTIVITY_TASK_FINISH, sent)).toMatchObject({ resultMsg })
  })
})

it('introduces each teacher by what they teach of the exam', async () => {
  const { path } = examNamed('管理类联考')
  const { model } = await as(1002)(api.NewFind.TEACHER_LIST, { classifyId: path, page: 1 })
  // Exactly one teacher is expected for this exam, with a tag that names their part of it.
  expect(model!.datas).toMatchObject([{ teacherName: '程书遥', tag: '逻辑与写作' }])
})
