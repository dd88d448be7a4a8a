import { app, painted, started, thrice, withPhone } from '../lib/slowPhone.mjs'
import { START_AIM, startScript } from '../lib/startScript.mjs'

/** With its banner, its entries and all its shelves. */
const home = '.edition-home:has(.bus-ad img):has(.entries li):has(.free li):has(.products li):has(.gold-shelf li)'

const firstStart = () => withPhone((page) => painted(page, home))

/** Of a learner who was here before. */
const returningStart = () =>
  withPhone(async (page) => {
    await started(page)
    await page.reload({ waitUntil: 'commit' })
    return painted(page, home)
  })

const offlineStart = () =>
  withPhone(
    async (page, devtools) => {
      await page.evaluate(() => navigator.serviceWorker.ready)
      // Playwright's own way lets each new page believe that it has a network.
      const offline = { offline: true, latency: 0, downloadThroughput: -1, uploadThroughput: -1 }
      await devtools.send('Network.emulateNetworkConditions', offline)
      await page.reload({ waitUntil: 'commit' })
      return painted(page, '.edition-home')
    },
    { serviceWorkers: 'allow' },
  )

export default async () => [
  { what: 'start script, compressed', value: startScript(app), aim: START_AIM, unit: 'KB' },
  { what: 'home down to its last shelf', value: await thrice(firstStart), aim: 2000 },
  { what: 'the same for a learner who returns', value: await thrice(returningStart), aim: 1700 },
  { what: 'offline start', value: await thrice(offlineStart), aim: 600 },
]
