import { expect, type Learner } from './learner'

/** From the older payment page through the cashier, and back to where the order began. */
export async function payOnOlderPage(learner: Learner, amount: string) {
  const on = (name: string) => learner.page.locator(`.kit-page.top[data-route$="${name}"]`)
  await expect(on('payInfo').locator('header .price-text')).toHaveText(amount)
  await learner.tap('我已阅读并同意')
  await learner.tap('微信支付')
  await learner.tap('确认支付')
  const cashier = on('webload').frameLocator('iframe')
  await cashier.getByText('确认付款').tap()
  await expect(cashier.getByRole('heading', { name: '支付成功' })).toBeVisible()
  await learner.page.goBack()
  await on('payInfo').getByText('完成', { exact: true }).tap()
}
