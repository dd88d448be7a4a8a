/*
 * Overwrites stored values with texts of the wrong shape, reloads, and expects the page to come up
 * all the same. The first round does so in the middle of an exam, whose attempt number is taken
 * from the address because the answers are stored under it; the second does so on home.
 */
import { idOf } from '../../service/world/bank/attempts/shiti'
import { expect, test, type Learner } from '../support/learner'

const store = ({ page }: Learner, key: string, text: string) =>
  page.evaluate((item) => localStorage.setItem(item.key, item.text), { key, text })

test('an unreadable value costs only itself', async ({ learner }) => {
  test.slow()
  const { page } = learner
  await learner.login()
  await learner.open(`/subView/exam/main/paperDetails/paperDetails?paperId=${idOf('第一章 启动与整合')}`)
  await learner.tap('考试模式')
  await page.waitForURL(/paperLogId/)
  const [attempt] = /(?<=paperLogId=)\d+/.exec(page.url())!

  // All of these parse as JSON, so what is tried is the shape; the last one parses to a string
  // that is not JSON itself.
  for (const text of ['null', '7', '{}', '[null]', '{"platform":7,"userSetData":null,"subjectList":7}', '"{"']) {
    for (const key of ['kit:device', 'value:subject', 'value:user', 'value:comm', `value:answers:${attempt}`])
      await store(learner, key, text)
    await page.reload()
    await expect(learner.see('答题卡')).toBeVisible()
  }
  await learner.open('/pages/main/main/index/index')
  await expect(page.getByRole('heading', { name: 'QUZO' })).toBeVisible()

  // Here `{broken` does not even parse.
  for (const text of ['null', '7', '[null]', '{broken']) {
    for (const field of ['EXAM_CLASS', 'USER_INFO', 'DEVICE_INFO', 'USER_SET'])
      await store(learner, `value:USER_CASH.${field}`, text)
    await store(learner, 'kit:device', '{"platform":"other","deviceType":null,"permissions":7}')
    await store(learner, 'value:comm', '{"userSetData":{"network":null}}')
    await page.reload()
    await expect(learner.see('精研优享')).toBeVisible()
  }
})
