/*
 * Gets one study material by sharing it and another by paying gold, then checks what gold is left.
 */
import { expect, test } from './learner'

test('shares a study material to get it, and pays for another with gold once', async ({ learner }) => {
  const { page } = learner
  // The locator is evaluated anew each time, so the same card is found again when its button
  // changes to 查看.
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
  await expect(dialog).toContainText('当前可用金币：150金币')
  await learner.tap('立即兑换')
  // Painted text cannot be read back, so this relies on the text inside the canvas element.
  await expect(page.locator('canvas').first()).toContainText('项目管理术语中英对照手册')
  await learner.tap('返回')

  await learner.tap('十大知识领域思维导图')
  // 150 before and 30 now make one payment of 120; a second deduction would change the 30.
  await expect(dialog).toContainText('当前可用金币：30金币')
  await expect(dialog).toContainText('金币不够？')
  await expect(dialog.getByRole('button', { name: '赚金币' })).toBeVisible()
})
