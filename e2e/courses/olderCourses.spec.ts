import { api, apiExtra } from '@/config/api'
import { expect, test, type Learner } from '../support/learner'
import { playerOf } from '../support/watching'

const info = (courseId: number) => `/sub/course/main/info/info?courseId=${courseId}`
const on = ({ page }: Learner, name: string) => page.locator(`.kit-page.top[data-route$="/${name}"]`)
const button = (learner: Learner, name: string) => learner.top.getByRole('button', { name, exact: true })
const rowOf = ({ top }: Learner, title: string) => top.locator('.row, .live-row').filter({ hasText: title }).last()

test.beforeEach(async ({ learner }) => {
  await learner.takePhone({ edition: 'KEV' })
  await learner.chooseExam('1:103:163:', 'older')
  await learner.login()
})

test('a recorded course opens at the last lesson, and offers its download only while it is valid', async ({
  learner,
}) => {
  await learner.open(info(7002))
  await expect(button(learner, '下载')).toBeVisible()
  await expect(rowOf(learner, '2.1.1.创建工作分解结构')).toContainText('上次学习')
  await expect(learner.see(/制定项目章程/)).toHaveCount(0)
  await button(learner, '上次学习').tap()
  await playerOf(learner).reaches(40)
  await playerOf(learner).shows('work-breakdown')

  const expiry = learner.page.waitForResponse((answer) => answer.url().includes(api.Course.LOAD_EXPIRE_TIME_BY_COURSE))
  await learner.open(info(7004))
  await expiry
  await expect(learner.see('上一考期 考点串讲')).toBeVisible()
  await expect(button(learner, '下载')).toHaveCount(0)
})

test('a lesson watched to its end counts on the play page and on the course beneath it', async ({ learner }) => {
  await learner.chooseExam('1:109:301:', 'older')
  await learner.login('banker')
  await learner.open(info(7044))
  await expect(rowOf(learner, '1.1.预期损失怎么算')).toContainText(/已学习67%.*上次学习/)
  await button(learner, '上次学习').tap()
  await expect(rowOf(learner, '1.1.预期损失怎么算')).toContainText('正在播放')
  await expect(rowOf(learner, '1.1.预期损失怎么算')).toContainText('已学习100%', { timeout: 60_000 })

  await learner.page.goBack()
  await expect(rowOf(learner, '1.1.预期损失怎么算')).toContainText(/已学习100%.*上次学习/)
})

test('a course that was opened before waits for its catalogue, and misses none', async ({ learner }) => {
  await learner.open(info(7002))
  await expect(button(learner, '上次学习')).toBeVisible()
  await learner.close()
  await learner.world.disturb(api.Course.ZHIBO_CATALOG, { delay: 2000 })
  await learner.open(info(7002))
  await expect(button(learner, '课程讲义')).toBeVisible()
  await expect(learner.see('课程目录准备中')).toBeHidden()
  await expect(button(learner, '上次学习')).toBeVisible()
})

test('a live course leads to the lessons, replays and related videos of its classes', async ({ learner }) => {
  const { page } = learner
  await learner.open(info(7001))
  await expect(rowOf(learner, '考前答题策略')).toContainText('未开始')
  await expect(button(learner, '下载')).toHaveCount(0)

  await rowOf(learner, '从需求到工作分解结构').getByText('回放').tap()
  await page.getByRole('dialog', { name: '录播列表' }).getByText('百分之百原则与常见错误').tap()
  await playerOf(learner).shows('hundred-percent')
  expect(page.url()).toContain('courseItemId=700210')

  await page.goBack()
  await expect(on(learner, 'info')).toBeVisible()
  await button(learner, '精讲：制定项目章程').tap()
  await playerOf(learner).shows('project-charter')
  expect(page.url()).toContain('planId=0')
})

test('joining an open class books it under its own plan, and a refusal leaves the card as it was', async ({
  learner,
}) => {
  const { world } = learner
  await learner.open('/sub/course/kev/openClass/openClass?subsIdx=1')
  await world.disturb(api.Course.OPENLIVE_APPOINT_ADD, { answer: { resultCode: 'FULL', resultMsg: '名额已满' } })
  await rowOf(learner, '挣值公式不用背').getByText('立即报名').tap()
  await expect(learner.see('名额已满')).toBeVisible()
  await world.calm()
  await rowOf(learner, '挣值公式不用背').getByText('立即报名').tap()
  await expect(learner.top.getByRole('heading', { name: '报名成功' })).toBeVisible()
  await learner.tap('返回')
  await expect(rowOf(learner, '挣值公式不用背')).toContainText('等待开课')

  await rowOf(learner, '报考问题全天讲').getByText('立即加入').tap()
  await expect
    .poll(async () => (await world.received(api.Course.OPENLIVE_APPOINT_ADD)).at(-1)?.params)
    .toMatchObject({ skuId: '5302', planId: '730201' })
  await expect(learner.top.getByRole('heading', { name: '报名成功' })).toBeVisible()
})

test('a hidden course comes back into the list, once the service agrees', async ({ learner }) => {
  const { page, world } = learner
  async function cancelHide() {
    await learner.top.getByRole('button', { name: /往期课程存档/ }).dispatchEvent('touchstart')
    await learner.tap('取消隐藏')
  }
  await learner.open('/sub/course/kev/hideClass/hideClass?classifyId=1:103:163:')
  await world.disturb(apiExtra.Course.USER_CANCEL_HIDE_COURSE, { answer: { resultCode: 'ERROR' } })
  await cancelHide()
  await expect(learner.see('取消隐藏课程操作失败')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await world.calm()
  await cancelHide()
  await expect(learner.see('暂无数据')).toBeVisible()

  await learner.open('/pages/main/course/index/index')
  await expect(learner.top.getByRole('button', { name: /往期课程存档/ })).toBeVisible()
})
