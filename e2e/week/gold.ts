import { expect, type Learner } from '../support/learner'
import { backTo, dialog, innerTab, on, openTab } from '../support/screen'

/** Newcomers have fifteen pieces, and each day brings five. */
export async function signInForGold(learner: Learner, days: number) {
  await openTab(learner, '精选')
  await learner.tap('签到')
  await on(learner, 'scoreCenter').getByRole('button', { name: '签到' }).tap()
  await expect(learner.top).toContainText(new RegExp(`可用金币${15 + days * 5}\\D.*已连续签到${days}天`))
  await backTo(learner, 'main/index/index')
}

export async function spendGold(learner: Learner) {
  await learner.tap('签到')
  await learner.tap('立即兑换')
  await learner.tap('合同类型与风险分担')
  await expect(dialog(learner, '金币兑换')).toContainText(/可用金币：50金币.*消耗：20金币/)
  await dialog(learner, '金币兑换').getByText('立即兑换').tap()
  await expect(dialog(learner, '兑换成功')).toBeVisible()
  await backTo(learner, 'scoreCenter')

  await learner.tap('查看明细>>')
  await expect(learner.see('每日签到')).toHaveCount(7)
  await innerTab(learner, '金币支出').tap()
  await expect(learner.top).toContainText(/可用金币30.*合同类型与风险分担》\s*-20/)
  await backTo(learner, 'scoreCenter', 'main/index/index')
}
