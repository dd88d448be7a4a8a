import { expect, test } from '../support/learner'

test('a page survives a reload, and back leads out of it', async ({ learner }) => {
  const { page } = learner
  const isOnMyTab = () =>
    expect(page.getByRole('button', { name: '我的', exact: true })).toHaveAttribute('aria-current', 'page')
  await learner.open()
  await learner.tap('我的')
  await isOnMyTab()
  await learner.open('/sub/words/main/search_danci/search_danci?word=plan')
  await expect(learner.see('单词搜索')).toBeVisible()

  await page.reload()
  await expect(learner.see('单词搜索')).toBeVisible()
  await expect(page).toHaveURL(/word=plan$/)

  await page.goBack()
  await isOnMyTab()
})

test.describe('with motion', () => {
  test.use({ reducedMotion: 'no-preference' })

  test('one page lies still while the other slides, so that the phone is covered in every frame', async ({
    learner,
  }) => {
    const { page, top } = learner
    await learner.open('/subView/my/main/set/set')
    await expect(top).toHaveAttribute('data-route', /set$/)
    const film = await page.evaluateHandle(() => {
      const film = { frames: 0, empty: 0, ofTwoPages: 0, tapsAPage: 0 }
      const look = () => {
        const pages = [...document.querySelectorAll('.kit-page')].filter((each) => each.clientWidth)
        const isCover = (each: Element) => !each.getBoundingClientRect().left && getComputedStyle(each).opacity === '1'
        film.frames++
        if (!pages.some(isCover)) film.empty++
        if (pages.length > 1) film.ofTwoPages++
        if (pages.length > 1 && document.elementFromPoint(195, 400)?.closest('.kit-page')) film.tapsAPage++
        requestAnimationFrame(look)
      }
      look()
      return film
    })

    for (const [go, route] of [
      [() => learner.open('/subView/my/main/privacyIntro/privacyIntro'), /privacyIntro$/],
      [() => page.goBack(), /set$/],
    ] as const) {
      await film.evaluate((film) => (film.ofTwoPages = 0))
      await go()
      await expect(top).toHaveAttribute('data-route', route)
      await expect(page.locator('.sliding')).toHaveCount(0)
      expect(await film.jsonValue()).toMatchObject({ empty: 0, tapsAPage: 0, ofTwoPages: expect.any(Number) })
      expect(await film.evaluate((film) => film.ofTwoPages)).toBeGreaterThan(0)
    }
  })

  test('the second half of a double tap neither closes nor answers the question that the first one asks', async ({
    learner,
  }) => {
    const { page } = learner
    await learner.login()
    await learner.open('/subView/exam/main/errorList/errorList')
    await learner.tap('按时间')
    await page.addStyleTag({ content: ':root:root { --van-duration-base: 5s }' }) // the question is still coming
    await learner.tap('清空')
    const question = page.getByRole('dialog', { name: '温馨提示' })
    const { x, y } = (await question.getByRole('button', { name: '确认' }).boundingBox())!
    await page.touchscreen.tap(195, 100)
    await page.touchscreen.tap(x, y)
    await expect(question).toBeVisible()
    await expect(learner.see(/^共\d+道错题$/)).toBeVisible()
  })
})
