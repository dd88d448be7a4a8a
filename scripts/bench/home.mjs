import { app, painted, started, thrice, withPhone } from '../lib/slowPhone.mjs'
import { START_AIM, startScript } from '../lib/startScript.mjs'

const bannerAndEntries = '.edition-home:has(.bus-ad:not(.inset) img):has(.entries li)'

const firstStart = () => withPhone((page) => painted(page, bannerAndEntries))

/** Of a learner who was here before. */
const returningStart = () =>
  withPhone(async (page) => {
    await started(page)
    await page.waitForFunction(() => localStorage['value:ANSWERS'])
    await page.reload({ waitUntil: 'commit' })
    return painted(page, bannerAndEntries)
  })

const offlineStart = () =>
  withPhone(
    async (page) => {
      await page.evaluate(() => navigator.serviceWorker.ready)
      await page.context().setOffline(true)
      await page.reload({ waitUntil: 'commit' })
      return painted(page, '.edition-home')
    },
    { serviceWorkers: 'allow' },
  )

export default async () => [
  { what: 'start script, compressed', value: startScript(app), aim: START_AIM, unit: 'KB' },
  { what: 'home with banner and entries', value: await thrice(firstStart), aim: 1200 },
  { what: 'home of a learner who returns', value: await thrice(returningStart), aim: 700 },
  { what: 'offline start', value: await thrice(offlineStart), aim: 1000 },
]
