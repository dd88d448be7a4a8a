import { withModules } from '../lib/load.mjs'
import { middle, painted, thrice, withPhone } from '../lib/slowPhone.mjs'

const paperId = await withModules(['/service/world/bank/attempts/shiti.ts'], ({ idOf }) => idOf('计算题强化 200 题'))
const question = '.question-block'

async function takeExam(page) {
  await page.getByText('考试模式').click()
  await page.locator(question).waitFor()
  const times = []
  for (let answers = 0; answers < 12; answers++) {
    await page.waitForTimeout(500)
    times.push(await painted(page, question, { tap: `${question} .option-row` }))
  }
  const paper = await page.evaluate(() => location.hash)
  let openings = 0 // the same address again would open nothing
  const opened = await thrice(() => painted(page, question, { open: `${paper}&opening=${++openings}` }))
  return [
    { what: 'paper of 200 questions', value: opened, aim: 1000 },
    { what: 'next question after an answer', value: middle(times), aim: 50 },
  ]
}

export default () => withPhone(takeExam, { path: `/subView/exam/main/paperDetails/paperDetails?paperId=${paperId}` })
