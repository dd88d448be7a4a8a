import { api } from '@/config/api'
import { sketches } from '../../service/world/writings/sketches'
import { expect, test, type Learner } from '../support/learner'

/**
 * Two taps at one place, as far apart as those of somebody who isn't sure that the first was felt. Each bears the time at
 * which it was meant, since a busy machine delivers it later.
 */
async function tapTwice({ page, top }: Learner, name: string | RegExp, apart: number) {
  const button = top.getByRole('button', { name }).first()
  await button.waitFor()
  const { x, y, width, height } = (await button.boundingBox())!
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }]
  const glass = await page.context().newCDPSession(page)
  const begun = Date.now()
  for (const after of [0, apart]) {
    await page.waitForTimeout(after)
    const timestamp = (begun + after) / 1000
    await glass.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp })
    await glass.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
  }
}

test('the second half of a double tap does nothing to what the first one has brought under the finger', async ({
  learner,
}) => {
  const { top, world } = learner
  const isOn = (route: RegExp) => expect(top).toHaveAttribute('data-route', route)
  await learner.login()

  await learner.open('/subView/exam/main/mockList/mockList?pageId=1')
  await tapTwice(learner, '取消预约', 450)
  await expect(learner.see('已取消预约')).toBeVisible()
  expect(await world.received(api.NewMock.ACTLIST_YUYUE), 'the booking is not made again').toHaveLength(1)

  await learner.open('/subView/exam/main/practiceDaily/practiceDaily')
  await tapTwice(learner, '开始做题', 450)
  await isOn(/paperDetails$/)
  expect(await world.received(api.NewExam.STARTEXAM), 'no exam begins').toEqual([])

  // Who goes back through the pages taps on and on.
  await tapTwice(learner, '返回', 550)
  await isOn(/mockList$/)

  await learner.open('/subView/exam/main/highFreqError/highFreqError')
  await tapTwice(learner, '消灭错题', 450)
  await isOn(/test$/)
  expect(await world.received(api.NewExam.SUBMITASW), 'no question is answered unread').toEqual([])

  // Each tap turns a wheel, and brings its next row under the finger.
  await learner.open('/sub/words/main/planSetting/planSetting?wordBookId=3')
  await tapTwice(learner, '15个', 550)
  await expect(top.locator('.van-picker-column__item--selected').first()).toHaveText('20个')

  // Many tap a picture twice to see it large.
  const note = encodeURIComponent(JSON.stringify({ imgUrl: sketches.network }))
  await learner.openInside(`/subView/course/main/photoEditor/photoEditor?params=${note}`)
  await tapTwice(learner, '查看图片', 300)
  await learner.page.waitForTimeout(600) // a preview that was tapped closes a little later
  await expect(learner.page.getByRole('dialog', { name: '图片预览' })).toBeVisible()
})
