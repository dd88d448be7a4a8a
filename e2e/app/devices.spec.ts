/*
 * Checks how pages fit the window and answer to touch, mouse and keyboard on a phone, a pad, a
 * desktop and an iPhone. Each group sets its own viewport, and the tests then measure boxes,
 * scroll offsets or styles in the browser. Measurements that settle only after a turn or an
 * animation are polled rather than read once.
 */
import type { Locator } from '@playwright/test'
import { fingerOn } from '../support/finger'
import { expect, test } from '../support/learner'
import { playerOf, playPage } from '../support/watching'

/** Whether a line of the app runs along the window's width, so that the learner reads it as they hold the device. */
async function liesLevel(line: Locator) {
  // The box is measured along the window's axes, so a line turned by a quarter is taller than
  // wide. The text has to be longer than one character for this to tell anything.
  const { width, height } = (await line.boundingBox())!
  return width > height
}

test('a guest is asked to log in upright, though the trial lesson beneath lies on its side', async ({ learner }) => {
  await learner.open('/subView/course/main/playAudition/playAudition?videoId=7002030&title=试听课程')
  // The pattern matches any one character, so it waits until the film has a source that isn't
  // empty.
  await expect(playerOf(learner).film).toHaveAttribute('src', /./)
  await expect.poll(() => liesLevel(learner.see('本机号一键登录'))).toBe(true)
  await learner.tap('关闭')
  await expect(learner.see('本机号一键登录')).toBeHidden()
  // With the login closed, the lesson beneath can be reached again, and a line of its speed menu
  // shows that it still lies on its side.
  await playerOf(learner).press('倍速1.0x')
  await expect.poll(() => liesLevel(learner.see('语速2.0'))).toBe(false)
})

test.describe('a pad on its side', () => {
  test.use({ viewport: { width: 1180, height: 820 } })

  test('stays so after a film had the whole screen', async ({ learner }) => {
    const player = playerOf(learner)
    const tabs = learner.top.getByRole('tablist')
    await learner.login()
    await learner.open(playPage(7002, 700223))
    await player.reaches(0)
    await player.press('全屏')
    // Without this wait the last check could pass on the tabs as they were before the film took
    // the screen.
    await expect(tabs).toBeHidden()
    await player.press('返回')
    await expect.poll(() => liesLevel(tabs)).toBe(true)
  })

  test('leaves room beneath the films of an older lesson and a live class', async ({ learner, page }) => {
    // How far down the window the film's lower edge lies, from 0 at the top to 1 at the bottom. In
    // this window of 820 pixels, a share below 0.5 ends above 410 pixels, and one below 0.65 above
    // 533.
    const filmShare = () =>
      page
        .locator('video')
        .last()
        .evaluate((film) => film.getBoundingClientRect().bottom / innerHeight)
    await learner.chooseExam('1:103:163:')
    await learner.login()
    await learner.open('/sub/course/main/play/play?courseId=7002&courseItemId=700215')
    await expect.poll(filmShare).toBeLessThan(0.5)

    await learner.open('/subView/course/main/openClass/openClass')
    await learner.top.locator('.live-row', { hasText: '计算题自习室' }).getByText('进入课堂').tap()
    await learner.tap('关闭')
    await expect(page.locator('.live-room')).toBeVisible()
    await expect.poll(filmShare).toBeLessThan(0.65)
  })

  test('fills its width with one cover, also after it was turned over another page', async ({ learner }) => {
    const { page } = learner
    await learner.login()
    await learner.open('/subView/course/main/productInfo/productInfo?skuId=5214')
    const cover = learner.top.locator('.product-banner .van-swipe-item').first()
    await expect(cover).toHaveCSS('width', '1180px')
    await learner.open('/subView/course/main/lecturer/lecturer?teacherId=1000')
    await expect(cover).toBeHidden()
    // The window turns while the product page is covered, so on the way back its cover has to take
    // a width that it did not have when it was hidden.
    await page.setViewportSize({ width: 820, height: 1180 })
    await page.goBack()
    await expect(cover).toHaveCSS('width', '820px')
  })

  test('goes on with the line of a handout that was at the top before it was turned', async ({ learner, page }) => {
    await learner.login()
    await learner.open('/subView/course/main/detail/detail?courseId=7002')
    await learner.top.locator('.row', { hasText: '创建工作分解结构' }).getByText('课件').tap()
    await learner.tap('放大')
    const handout = page.getByRole('document', { name: '课堂讲义' })
    const width = () => handout.evaluate((sheets) => sheets.scrollWidth)
    // Twice the window's width: 2 × 1180 here, and 2 × 820 = 1640 after the turn. Waiting for it
    // makes sure that the enlarged sheets are laid out before a place in them is chosen.
    await expect.poll(width).toBe(2360)
    await handout.evaluate((sheets) => {
      sheets.scrollTop = sheets.scrollHeight * 0.4
      // The browser sends the scroll event after this script has run, so a listener added after
      // the assignment still hears it. The window is turned only once that event has come.
      return new Promise((done) => sheets.addEventListener('scroll', () => done(true)))
    })
    await page.setViewportSize({ width: 820, height: 1180 })
    await expect.poll(width).toBe(1640)
    // The place is compared as a share of the whole height, since the height in pixels changes
    // with the width. The default precision allows a difference of less than 0.005.
    await expect.poll(() => handout.evaluate((sheets) => sheets.scrollTop / sheets.scrollHeight)).toBeCloseTo(0.4)
  })
})

test.describe('a narrow phone', () => {
  test.use({ viewport: { width: 360, height: 780 } })

  test("shows a product's cover up to the end of its teacher's name", async ({ learner }) => {
    await learner.login('free')
    await learner.open('/subView/course/main/productInfo/productInfo?skuId=5204')
    const cover = learner.top.locator('.product-banner img').first()
    // The name ends at nine tenths of the cover's width.
    const shown = (image: HTMLImageElement) =>
      image.clientWidth / ((image.clientHeight * image.naturalWidth) / image.naturalHeight)
    // `shown` divides the visible width by the width that the whole image would have at its
    // present height. An image of 1000 by 500 at a height of 200 would be 400 wide, so a box of
    // 370 shows 0.925 of it.
    await expect.poll(() => cover.evaluate(shown)).toBeGreaterThan(0.91)
  })
})

test.describe('on a desktop', () => {
  // Playwright's tap needs touch, so these tests use the mouse, clicks and keys instead.
  test.use({ viewport: { width: 1100, height: 900 }, isMobile: false, hasTouch: false })

  test('a row that scrolls sideways follows the mouse, which opens nothing', async ({ learner }) => {
    const { page, top } = learner
    await learner.login()
    await learner.open()
    const row = top.locator('.row').first()
    await row.scrollIntoViewIfNeeded()
    await row.hover()
    const { x, y, width, height } = (await row.boundingBox())!
    await page.mouse.down()
    // The pointer goes from the middle of the row to 100 pixels left of it, which has to scroll
    // the row by just as much. The steps make the browser see a drag instead of one jump.
    await page.mouse.move(x + width / 2 - 100, y + height / 2, { steps: 5 })
    expect(await row.evaluate((element) => element.scrollLeft)).toBe(100)
    await page.mouse.up()
    // The release ends a drag that began on an entry of the row, and must not count as a click on
    // it.
    await expect(top).toHaveAttribute('data-route', 'pages/main/main/index/index')
  })

  test('goes to the top of a page by its status bar', async ({ learner }) => {
    await learner.open()
    await learner.see('免费课程').scrollIntoViewIfNeeded()
    const scrolled = () => learner.top.locator('.kit-page-scroller').evaluate(({ scrollTop }) => scrollTop)
    // If the page had not scrolled at all, the check for 0 below would pass without the status bar
    // doing anything.
    await expect.poll(scrolled).toBeGreaterThan(0)
    await learner.page.locator('.status-bar').click()
    await expect.poll(scrolled).toBe(0)
  })

  test('shows where the keyboard is', async ({ learner, page }) => {
    await learner.open('/subView/login/main/login/login')
    await expect(learner.see('获取验证码')).toBeVisible()
    await page.keyboard.press('Tab')
    await expect(learner.see('关闭')).toHaveCSS('outline-style', 'solid')
  })
})

test('on an iPhone a page that is swiped back springs home, also when another finger joins', async ({ learner }) => {
  await learner.takePhone({ platform: 'ios' })
  await learner.open()
  await learner.see('章节练习').first().tap()
  const { top } = learner
  await expect(top).toHaveAttribute('data-route', /chapterExercise/)
  const finger = await fingerOn(learner.page)

  await finger.press(6, 400)
  for (const x of [40, 100]) await finger.moveTo(x, 400)
  const left = () => top.evaluate((page) => page.getBoundingClientRect().left)
  // The page follows the finger one to one: 100 - 6 = 94.
  expect(await left()).toBe(94)
  await finger.joinAt({ x: 100, y: 400 }, 300, 500)
  await finger.lift()
  await expect.poll(left).toBe(0)
})
