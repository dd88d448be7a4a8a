import { firstOpening, painted, started, thrice, withPhone } from '../lib/slowPhone.mjs'

const path = '/subView/exam/main/mockTestPaper/mockTestPaper'
const rows = '.papers ul > li'

async function openAgain(page) {
  await started(page)
  await painted(page, rows, { open: path })
  await page.waitForTimeout(1000)
  await page.evaluate(() => history.back())
  await page.locator('.kit-page.top .edition-home').waitFor()
  await page.waitForTimeout(1000)
  return painted(page, rows, { open: path })
}

export default async () => [
  { what: 'paper list with its rows', value: await firstOpening(path, rows), aim: 350 },
  { what: 'the same list opened again', value: await thrice(() => withPhone(openAgain)), aim: 250 },
]
