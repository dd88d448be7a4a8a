/*
 * Opens courses in different states and checks what their rows offer: going on with a paper,
 * replays, courseware, or a message why something is not available. Nearly every test enters
 * through `openCourse`, which logs in and loads the course by its id, and then finds its lesson
 * with `rowOf`. The last test watches the service's calls to tell when the page has loaded and
 * when it refreshes.
 */
import { api } from '@/config/api'
import { expect, test, type Learner } from '../support/learner'

async function openCourse(learner: Learner, courseId: number, tab?: string) {
  await learner.login()
  await learner.open(`/subView/course/main/detail/detail?courseId=${courseId}`)
  if (tab) await learner.top.getByRole('tab', { name: tab }).tap()
}

/**
 * Looks only in the page on top, so rows of pages beneath it are not matched.
 */
const rowOf = ({ top }: Learner, title: string) => top.locator('.row').filter({ hasText: title })

test('a paper that was left is offered for going on, in the branch that was open', async ({ learner }) => {
  const { page } = learner
  await openCourse(learner, 7002, '练习')
  await learner.tap('第三章 进度与成本')
  const row = rowOf(learner, '成本与采购 课后小练')
  await row.getByText('开始答题').tap()
  await learner.tap('练习模式')
  await expect(learner.top.locator('.position')).toBeVisible()

  await page.goBack()
  await learner.tap('退出')
  // The chapter is not tapped again, so finding the row at all shows that its branch stayed open.
  await expect(row.getByRole('button')).toHaveText([/课后小练/, '继续答题', '测试记录'])
})

test('a finished class offers its lessons, and one that is still to come asks for patience', async ({ learner }) => {
  await openCourse(learner, 7001)
  await rowOf(learner, '高绩效团队').tap()
  await expect(learner.see('敬请期待')).toBeVisible()

  await rowOf(learner, '从需求到工作分解结构').tap()
  await learner.page.getByRole('dialog', { name: '录播列表' }).getByText('百分之百原则').tap()
  // The recording belongs to another course, so the player opens with 7002 although the learner
  // came from 7001.
  await expect(learner.page).toHaveURL(/play\?courseId=7002&courseItemId=700210&videoId=&/)
})

test('a class that was caught up in a replay on its platform shows as finished', async ({ learner }) => {
  await openCourse(learner, 7001)
  await rowOf(learner, '工期怎么估').tap()
  await learner.tap('回放2')
  await learner.tap('离开直播间')
  await expect(rowOf(learner, '工期怎么估')).toContainText('已完成')
})

test('a course that is gone says so, instead of blaming the network', async ({ learner }) => {
  await openCourse(learner, 99)
  await expect(learner.see('课程不存在或已下架')).toBeVisible()
})

test('courseware opens from its lesson', async ({ learner }) => {
  await openCourse(learner, 7002, '视频')
  await rowOf(learner, '创建工作分解结构').getByText('课件').tap()
  await expect(learner.page.locator('canvas').first()).toContainText('工作分解结构 课堂讲义')
})

test('a course that has run out is not downloaded, and a failed refresh takes nothing away', async ({ learner }) => {
  const { page, world } = learner
  await learner.takePhone({ platform: 'ios' })
  await openCourse(learner, 7004)
  // The refusal depends on the expiry time, so the tap waits until that call was made and the
  // network is quiet.
  await expect.poll(() => world.received(api.NewCourse.LOAD_EXPIRE_TIME_BY_COURSE)).toHaveLength(1)
  await page.waitForLoadState('networkidle')
  await learner.tap('下载')
  await expect(learner.see('视频课程已到期，暂不支持下载')).toBeVisible()

  await world.disturb(api.NewCourse.COURSE_CHAPTER_LIST_BYTYPE, { status: 500 })
  await learner.tap('笔记')
  await expect(page.locator('.top[data-route*="myNotes"]')).toBeVisible()
  await page.goBack()
  // A second call proves that coming back did refresh the page. Only then does it mean something
  // that the tab and the finished lesson are still there, although the chapter list failed.
  await expect.poll(() => world.received(api.NewCourse.LOAD_EXPIRE_TIME_BY_COURSE)).toHaveLength(2)
  await expect(learner.top.getByRole('tab', { name: '视频' })).toBeVisible()
  await expect(rowOf(learner, '关键路径法')).toContainText('已完成')
})
