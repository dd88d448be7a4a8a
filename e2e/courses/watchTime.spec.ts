/*
 * Checks that the seconds of film a learner watches reach the service once, for the right lesson
 * and the right person, and that a closed player leaves nothing running. `timeFilms` is set up
 * before the page opens and gives the measure: `watched` tells how much of a film was played, and
 * `expectHeld` compares that with what the service holds. The player is paused before such a
 * comparison, or has already been taken away, so that the measure stands still. Skips, clock
 * changes, outages and account changes come in between to upset the count.
 */
import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { expect, test } from '../support/learner'
import { expectHeld, playerOf, playPage, secondsHeld, timeFilms } from '../support/watching'

const [trial, risk, team] = [700209, 700223, 700225]

test.beforeEach(({ learner }) => learner.login())

test('holds the seconds watched at double speed, whatever the clock says, and of each lesson its own', async ({
  learner,
}) => {
  const { page } = learner
  const putClockOn = (hours: number) =>
    page.evaluate((by) => {
      // Each call wraps the clock it finds, so the shifts add up: 3 and then -3 hours bring the
      // page back to the real time.
      const { now } = Date
      Date.now = () => now() + by * 3_600_000
    }, hours)
  const watched = await timeFilms(learner)
  const player = playerOf(learner)
  await learner.open(playPage(7002, risk))
  await player.reaches(1)
  await player.press('倍速1.0x')
  await learner.tap('语速2.0')
  await putClockOn(3)
  await player.reaches(12)
  // The film jumps from about 12 to 45, over some 33 seconds that nobody watched.
  await player.skipTo(45)
  // Seen from the page, time now runs three hours backwards in the middle of the film.
  await putClockOn(-3)
  await player.reaches(53)

  await learner.top.getByRole('button', { name: /^团队发展的五个阶段/ }).tap()
  await player.shows('team-stages')
  await player.reaches(7)
  await player.press('暂停')

  await expectHeld(() => secondsHeld(learner, team), await watched('team-stages'))
  await expectHeld(() => secondsHeld(learner, risk), await watched('risk-response'))
  await learner.top.getByRole('button', { name: /^风险应对策略/ }).tap()
  await player.shows('risk-response')
  // Any position will do here: the film only has to be loaded before its second is read.
  await player.reaches(0)
  // At this speed the last second kept may lie two behind.
  expect(await player.second()).toBeGreaterThan(50)
})

for (const [name, path, log] of [
  ['newer', playPage(7002, risk), api.NewCourse.VIDEOLOG_ADD],
  ['older', `/sub/course/main/play/play?courseId=7002&courseItemId=${risk}`, api.Course.SHIPIN_LOGREFRESH],
] as const) {
  test(`loses no second on the ${name} page while the service is down or at a reload, and counts none twice`, async ({
    learner,
  }) => {
    const { world, page } = learner
    const watched = await timeFilms(learner)
    const player = playerOf(learner)
    // A function, so that the poll below counts the calls anew each time.
    const logs = async () => (await world.received(log)).length
    await world.disturb(log, { status: 503 })
    await learner.open(path)
    await player.reaches(0)
    await player.skipTo(6)
    await player.reaches(11)
    // A log must have been tried and refused first; otherwise the 0 on the next line would merely
    // mean that nothing had been sent yet.
    await expect.poll(logs).toBeGreaterThan(0)
    expect(await secondsHeld(learner, risk)).toBe(0)

    await world.calm()
    // The service gets this log but its reply does not arrive, so the page cannot tell whether the
    // seconds were counted. Sending them again must not add them twice.
    await world.disturb(log, { lost: true, times: 1 })
    await player.skipTo(17)
    await player.reaches(24)
    await page.reload()
    await player.reaches(0)
    // The film was left at 24 or later, and after the reload it has to go on from near there, not
    // from the start.
    expect(await player.second()).toBeGreaterThan(19)
    await player.reaches(27)
    await player.press('暂停')

    await expectHeld(() => secondsHeld(learner, risk), await watched('risk-response'), 2.5)
  })
}

test('keeps the seconds of two learners on one phone apart', async ({ learner }) => {
  const { world, page } = learner
  await learner.takePhone({ oneTap: false })
  const watched = await timeFilms(learner)
  const player = playerOf(learner)
  const before = await secondsHeld(learner, trial)
  // The first log is answered as if the session had run out, which brings up the login page while
  // seconds are still unsent.
  await world.disturb(api.NewCourse.VIDEOLOG_ADD, { answer: { resultCode: 'SESSION_EXPIRED' }, times: 1 })
  await learner.open(playPage(7002, trial))
  await player.reaches(before + 1)
  await player.skipTo(46)

  await expect(learner.see('注册/登录')).toBeVisible()
  // The film has to be gone before the first learner's share is measured, or `first` would still
  // grow.
  await expect(page.locator('video[src]')).toHaveCount(0)
  const first = await watched('work-breakdown')
  await page.getByRole('checkbox').check()
  await learner.proveNumber(cast.free.phone)
  await learner.tap('登录')
  await player.reaches(4)
  // The second learner starts from their own position, not from where the first one had got to.
  expect(await player.second()).toBeLessThan(before)
  await player.press('暂停')
  await expectHeld(() => secondsHeld(learner, trial, cast.tokens.free), (await watched('work-breakdown')) - first)
  // The unsent seconds wait on the phone: they go neither to the second learner nor to the service
  // under the wrong name.
  expect(await secondsHeld(learner, trial)).toBe(before)

  await learner.open(`/pages/main/comm/outlink/outlink?pageCode=exam_index&token=${cast.tokens.live}`)
  await learner.tap('切换账号')
  await page.waitForURL(/exam\/index\/index$/)
  await page.reload()
  // Once the first learner is back, exactly the waiting seconds are added to what was held before.
  await expectHeld(async () => (await secondsHeld(learner, trial)) - before, first, 2)
})

test('leaves no film, sound or timer behind, and the course shows the progress', async ({ learner }) => {
  const { page } = learner
  const player = playerOf(learner)
  // The last log is slower than the catalogue that the course asks for.
  await page.route(`**/${api.NewCourse.VIDEOLOG_ADD}`, (route) => setTimeout(() => route.continue(), 400))
  // Runs before the scripts of the page, so the app already gets the counting versions of both
  // timer functions.
  await page.addInitScript(() => {
    const timers = new Set<unknown>()
    const { setInterval: start, clearInterval: stop } = window
    Object.assign(window, {
      timers,
      films: new Set(),
      // `add` returns the set, whose last entry is the timer just started, so the caller still
      // gets its id.
      setInterval: (...given: Parameters<typeof start>) => [...timers.add(start(...given))].at(-1),
      clearInterval: (timer: number) => (timers.delete(timer), stop(timer)),
    })
    // `playing` does not bubble, so it is caught in the capture phase. The set keeps films that
    // have left the document, which a locator could no longer find.
    document.addEventListener('playing', ({ target }) => Reflect.get(window, 'films').add(target), true)
  })
  const timers = () => page.evaluate('timers.size') as Promise<number>

  for (const [courseId, lesson] of [
    [7002, '百分之百原则'],
    [7003, '第2讲'],
  ] as const) {
    await learner.open(`/subView/course/main/detail/detail?courseId=${courseId}`)
    const row = learner.top.getByRole('button', { name: new RegExp(`^${lesson}.*视频`) })
    // No progress is shown yet: a text such as 00:03/01:30 would match at "03/".
    await expect(row).not.toContainText(/\d\d\//)
    const before = await timers()
    await row.tap()
    await player.reaches(3)
    await page.goBack()

    await expect(page.locator('video')).toHaveCount(0)
    await expect.poll(() => page.evaluate('[...films].every((film) => film.paused && !film.src)')).toBe(true)
    // The page may have timers of its own, so the count is compared with the one before the film
    // and not with zero.
    expect(await timers()).toBeLessThanOrEqual(before)
    await expect(row).toContainText(/00:\d\d\/01:30/)
  }
})
