import { withModules } from '../lib/load.mjs'
import { withPhone } from '../lib/slowPhone.mjs'

const ROWS = 1000
const errorList = await withModules(['/src/config/api.ts'], ({ api }) => api.NewExam.ERRLIST)

/** The bank has fewer questions than that, so the learner's real errors repeat. */
async function lengthen(route) {
  const response = await route.fetch()
  const envelope = await response.json()
  const real = envelope.model.datas
  const datas = Array.from({ length: ROWS }, (_, id) => ({ ...real[id % real.length], id }))
  await route.fulfill({ response, json: { ...envelope, model: { datas, totalCount: ROWS, totalPages: 1 } } })
}

/** Milliseconds that each frame takes while the list runs by as after a brisk swipe. */
async function frameTimes(scroller) {
  const frame = () => new Promise(requestAnimationFrame)
  const times = []
  for (let last = await frame(); times.length < 400;) {
    scroller.scrollTop += 40
    const now = await frame()
    times.push(now - last)
    last = now
  }
  return times
}

async function scroll(page) {
  await page.route((url) => url.pathname.endsWith(errorList), lengthen)
  await page.reload() // the first start may have asked before the route was laid
  await page
    .locator('.kept-row')
    .nth(ROWS - 1)
    .waitFor({ state: 'attached', timeout: 60_000 })
  await page.locator('#splash').waitFor({ state: 'detached' })
  await page.waitForTimeout(2000)
  const times = await page.locator('.kit-page.top .kit-page-scroller').evaluate(frameTimes)
  const late = times.filter((time) => time > 17).length
  return [{ what: '1,000 errors: frames over 17 ms', value: (late / times.length) * 100, aim: 5, unit: '%' }]
}

export default () => withPhone(scroll, { path: '/subView/exam/main/errorList/errorList' })
