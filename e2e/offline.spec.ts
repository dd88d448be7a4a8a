/*
 * Opens the app once, cuts the network and expects it to start again from the service worker,
 * including a tab not visited before.
 */
import { expect, test } from './learner'

test.use({ serviceWorkers: 'allow' })

test('starts without a network once it has been opened, with pages never opened before', async ({ learner }) => {
  const { page } = learner
  await learner.open()
  // Cutting the network before the worker is active could leave the reload with nothing to answer
  // it.
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.context().setOffline(true)
  await page.reload()
  await learner.tap('题库')
  await expect(learner.see('题库')).toHaveAttribute('aria-current', 'page')
})
