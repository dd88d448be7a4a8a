import { STAFF_DELAY } from '../../service/world/staff'
import { expect, test, type Learner } from '../support/learner'

test('shares a study material to get it, opens one of the class, and pays for another with gold once', async ({
  learner,
}) => {
  const { page } = learner
  const card = page.getByRole('listitem').filter({ hasText: '敏捷实践速记图谱' })
  const dialog = page.getByRole('dialog')
  await learner.login()
  await learner.open()

  await card.getByText('分享获取').tap()
  await learner.tap('分享好友一起免费领取')
  await learner.tap('确认')
  await learner.tap('发送')
  await expect(learner.see('领取成功')).toBeVisible()
  await expect(card.getByText('查看')).toBeVisible()

  await learner.tap('项目管理术语中英对照手册')
  await expect(page.locator('canvas').first()).toContainText('项目管理术语中英对照手册')
  await learner.tap('返回')

  await learner.tap('更多金币兑换')
  await learner.tap('合同类型与风险分担')
  await expect(dialog).toContainText('当前可用金币：150金币')
  await learner.tap('立即兑换')
  await expect(dialog).toContainText('兑换成功')
  await dialog.getByLabel('关闭').tap()
  await learner.tap('合同类型与风险分担')
  await expect(page.locator('canvas').first()).toContainText('合同类型与风险分担')
  await dialog.getByLabel('返回').tap()

  await learner.tap('质量管理七种工具')
  await expect(dialog).toContainText('当前可用金币：130金币')
  await expect(dialog).toContainText('金币不够？')
  await expect(dialog.getByRole('button', { name: '赚金币' })).toBeVisible()
})

test('receives one material at once and one through its own page, and opens them', async ({ learner }) => {
  const row = (title: string) => learner.top.getByRole('listitem').filter({ hasText: title })
  await learner.login('free')
  await learner.open('/subView/doc/main/doc/doc')

  await row('计算题公式一页纸').tap()
  await row('计算题公式一页纸').getByText('立即查看').tap()
  await expect(learner.page.locator('canvas').first()).toContainText('计算题公式一页纸')

  await learner.open('/subView/doc/main/doc/doc')
  await expect(row('计算题公式一页纸').getByText('查看', { exact: true })).toBeVisible()
  await row('考前一周复习安排').tap()
  await learner.tap('免费获取')
  await learner.tap('分享好友一起免费领取')
  await learner.tap('确认')
  await learner.tap('发送')
  await expect(row('考前一周复习安排')).toContainText('有效期至')
})

/** Friends fill the group as time passes. */
async function fillGroup(learner: Learner, actConfId: number, friends: number) {
  await learner.login('free')
  const group = `/sub/doc/main/group/group?actConfId=${actConfId}` // as a friend's share names it
  await learner.open(group)
  await learner.tap('立即开团')
  await learner.tap('拒绝')
  await expect(learner.top.getByLabel('空位')).toHaveCount(friends)
  await expect(learner.top.getByText('距离结束还剩')).toContainText('23：59')
  await learner.world.shiftClock(STAFF_DELAY)
  await learner.open('/sub/my_zh/main/helpCenter/helpCenter')
  await expect(learner.see('帮助中心')).toBeVisible()
  await learner.open(group)
}

test('opens a group for another exam, which friends fill as time passes, and receives its materials', async ({
  learner,
}) => {
  await learner.chooseExam('1:103:165:')
  await fillGroup(learner, 7, 3)
  await learner.tap('立即领取')
  await expect(learner.top.getByText('立即查看')).toHaveCount(4)
})

test('is invited to add an adviser who comes with the material of a group', async ({ learner }) => {
  await fillGroup(learner, 2, 2)
  await learner.tap('立即领取')
  await expect(learner.page.getByRole('dialog', { name: '添加考试规划师' })).toBeVisible()
  await learner.tap('关闭')
  const isAtReceived = () => expect(learner.top).toHaveAttribute('data-route', /ownList/)
  await learner.tap('立即查看')
  await isAtReceived()
  await expect(learner.top).toContainText('三大领域高频考点清单')

  // What was received leads there at once, and back to what else there is.
  await learner.page.goBack()
  await learner.top.getByText('查看', { exact: true }).tap()
  await isAtReceived()
  await learner.page.goBack()
  await expect(learner.top).toContainText('考前一周复习安排')
})

test('the web page of a group shows who has joined while one waits there', async ({ learner, page }) => {
  await page.clock.install()
  await learner.login('free')
  await learner.open('/subView/doc/main/doc/doc')
  await learner.tap('三大领域高频考点清单')
  const site = page.frameLocator('iframe')
  await expect(site.getByText('已有 1 人参加')).toBeVisible()
  await learner.world.shiftClock(STAFF_DELAY)
  await page.clock.fastForward(10_000)
  await expect(site.getByText('拼团成功')).toBeVisible()
})

test('works a received paper on the older pages', async ({ learner }) => {
  await learner.takePhone({ edition: 'KEV' })
  await learner.login('free')
  await learner.chooseExam('1:109:301:', 'older')
  await learner.open('/pages/main/doc/index/index')

  await learner.tap('题库')
  await learner.tap('三科真题与专项练习包')
  await learner.tap('VIP题库')
  await learner.top.getByText('立即做题').first().tap()
  await expect(learner.top).toHaveAttribute('data-route', /course\/main\/practice\/practice/)
})
