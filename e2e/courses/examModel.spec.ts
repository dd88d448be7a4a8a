import { api } from '@/config/api'
import { sitBriefly } from '../support/handIn'
import { expect, test } from '../support/learner'

test('an answer given from the exam model shows in its area and in the weekly report', async ({ learner }) => {
  test.slow()
  const { page } = learner
  await learner.login('free')
  await learner.open('/subView/exam/main/examModel/examModel')
  await expect(learner.see('全部(6)')).toBeVisible()
  await learner.top.locator('.area-row').first().tap()
  await expect(learner.top).toContainText('已做题数：0')

  await learner.see('做题').first().tap()
  await learner.top.getByRole('radio', { name: 'A' }).first().tap()
  await expect.poll(() => learner.world.received(api.NewExam.SUBMITASW)).toHaveLength(1)
  await learner.open('/subView/exam/main/eModelReportFree/eModelReportFree')
  await page.getByRole('tab', { name: '做题情况' }).tap()
  await expect(learner.top).toContainText('今日数据总数1')
  await page.getByRole('tab', { name: '知识点详情' }).tap()
  await expect(learner.see('已做：1')).toBeVisible()
})

test('an area leads to its lessons and opens its files', async ({ learner }) => {
  await learner.login()
  await learner.open('/subView/exam/main/examModel/examModel')
  await learner.top.locator('.area-row').first().tap()
  await learner.tap('听课')
  for (const heading of ['项目管理认证 系统精讲', '第一章 启动与整合', '第一节 项目从哪里开始'])
    await learner.tap(heading)
  await expect(learner.top.getByRole('button', { name: /制定项目章程/ })).toContainText(/(\d\d:\d\d)\/\1/)

  await learner.tap('资料')
  await learner.tap('其他资料')
  await learner.tap('计算题公式一页纸')
  await expect(learner.page.locator('canvas').first()).toContainText('计算题公式一页纸')
})

test('a point that was done to its end begins afresh, and its area counts anew on return, also in the list', async ({
  learner,
}) => {
  await learner.login()
  await learner.open('/subView/exam/main/examModel/examModel')
  await learner.top.locator('.area-row').first().tap()
  await expect(learner.top).toContainText('已做题数：21')
  await learner.see('重做').first().tap()
  await expect(learner.top).toContainText('1/5')
  await learner.tap('返回')
  await learner.tap('退出')
  await expect(learner.top).toContainText('已做题数：16')
  await learner.tap('返回')
  await expect(learner.top.locator('.area-row').first()).toContainText('16/21个')
})

test('an evaluation asks its questions first, ends on its report and can be done again', async ({ learner }) => {
  test.slow()
  const { page, world } = learner
  await learner.login('free')
  await learner.open('/subView/land/main/evaluat/evaluat')
  await learner.see('开始做题').first().tap()
  await learner.tap('半年内')
  await learner.tap('开始测评')
  await expect(learner.see('【每天能用来学习的时间】未填写')).toBeVisible()
  expect(await world.received(api.NewExam.WENJUANSAVE)).toEqual([])

  await learner.tap('2 小时以上')
  await learner.tap('开始测评')
  await sitBriefly(learner)
  for (const figure of [/目标线\d+分/, /我的排名\d+/, '一共15题', '未答14题'])
    await expect(learner.top).toContainText(figure)

  await page.goBack()
  await expect(page.getByRole('radio', { name: '半年内' })).toHaveClass(/disabled/)
  await page.goBack()
  await learner.tap('重做测试')
  await expect(learner.top).toContainText('1/15')
})
