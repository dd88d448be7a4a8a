/*
 * Checks what stands between a first start and a usable app: the agreement on an iPhone, and the
 * choice of an exam when the code for it can't be loaded. Both tests first take away something
 * that the learner otherwise has, then open the app and go on from there.
 */
import { expect, handOver, test } from '../support/learner'

test('an iPhone asks for the agreement once, and shows no tabs before it is given', async ({ learner }) => {
  const { page, world } = learner
  const tabs = page.getByRole('navigation')
  const agreement = page.getByRole('dialog', { name: '服务协议与隐私政策' })
  const askedForVersion = () => world.received('api/config/getNewestVersion')
  await learner.takePhone({ platform: 'ios' })
  await learner.acceptNoTerms()
  await learner.open()

  await learner.tap('不同意')
  await learner.tap('确定')
  await expect(agreement).toBeVisible()
  await expect(tabs).toBeHidden()
  // No version has been asked for while the agreement is still refused; the call comes once it is
  // given.
  expect(await askedForVersion()).toEqual([])

  await learner.tap('同意')
  await expect(tabs).toBeVisible()
  await expect.poll(askedForVersion).toHaveLength(1)

  await page.reload()
  // The tabs are awaited first, because the agreement would also count as hidden on a page that is
  // still empty.
  await expect(tabs).toBeVisible()
  await expect(agreement).toBeHidden()
})

test('who can’t be asked for an exam reads so, and is asked again', async ({ page, baseURL, hasTouch }) => {
  const { learner } = await handOver({ page, baseURL, hasTouch }) // its page reports the lost code
  await learner.chooseNoExam()
  // With this script aborted, the start fails until the routes are removed below; only then can
  // another try succeed.
  await page.route('**/assets/home-*.js', (code) => code.abort())
  await learner.open()
  const again = learner.top.getByRole('button', { name: '再试一次' })
  await expect(again).toBeVisible()
  await page.unrouteAll()
  await again.tap()
  await learner.tap('ACP')
  await expect(learner.top.getByRole('heading', { name: 'ACP' })).toBeVisible()
  await expect(again).toBeHidden()
})
