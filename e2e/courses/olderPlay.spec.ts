/*
 * Follows a signed-in learner through the course player: playing lessons, writing notes and
 * questions, opening handouts, entering replays and rating. A test reaches its lesson by a link
 * from `olderPage`, by tapping a note in the note list or from the course's own page. It waits
 * until the film runs before it steers it, since the controls act on a film that has to be there.
 * Where the server's side matters, `learner.world` alters an answer or lists the requests
 * received.
 */
import { api } from '@/config/api'
import { expect, test, type Learner } from '../support/learner'
import { expectHeld, playerOf, playPage, secondsHeld, timeFilms } from '../support/watching'

/**
 * The query is already begun here, so a caller adds to it with `&`, as in `&point=88`.
 */
const olderPage = (name: string, lesson: number) => `/sub/course/main/play/${name}?courseId=7002&courseItemId=${lesson}`
const tab = (learner: Learner, name: string) => learner.top.getByRole('tab', { name, exact: true })
const button = ({ top }: Learner, name: string) => top.getByRole('button', { name, exact: true })

/**
 * Needs exactly one text box on the page, since `fill` refuses several matches. Waiting until no
 * dialog is left keeps the next tap off a form that is still closing.
 */
async function submit(learner: Learner, text: string) {
  await learner.top.getByRole('textbox').fill(text)
  await learner.tap('提交')
  await expect(learner.top.getByRole('dialog')).toHaveCount(0)
}

test.beforeEach(({ learner }) => learner.login())

for (const name of ['play', 'playtx']) {
  test(`a lesson begun on ${name} goes on on the newer page and back, and counts once`, async ({ learner }) => {
    const watched = await timeFilms(learner)
    const player = playerOf(learner)
    let point = 0
    // `at` runs through 0, 1 and 2, so the film is moved to 22, 42 and 62 and then watched up to
    // 25, 45 and 65. Each visit thus adds a stretch of its own.
    for (const [at, path] of [olderPage(name, 700223), playPage(7002, 700223), olderPage(name, 700223)].entries()) {
      await learner.open(path)
      await expect(learner.top).toHaveAttribute('data-route', path.slice(1).replace(/\?.*/, ''))
      await player.reaches(0)
      // After a switch of page the film has to come up beyond the second noted on the page before;
      // one begun anew would lie far below it. A pause at 25.4 gives 24, which leaves a little
      // slack for a place saved early.
      await expect.poll(player.second).toBeGreaterThan(point)
      await player.skipTo(22 + at * 20)
      await player.reaches(25 + at * 20)
      await player.press('暂停')
      point = Math.floor(await player.second()) - 1
      await expectHeld(() => secondsHeld(learner, 700223), await watched('risk-response'), 1.5 + at * 0.75)
    }
  })
}

test('leads from a note to its lesson, where notes and questions are written and changed', async ({ learner }) => {
  await learner.open('/sub/course/main/noteList/noteList')
  await learner.top.getByRole('button', { name: /制定项目章程/ }).tap()
  await expect(learner.top.locator('[aria-current]').filter({ hasText: '正在播放' })).toContainText(
    '1.1.1.制定项目章程',
  )

  await button(learner, '笔记').tap()
  // The `<b>` is typed as plain text and looked for literally below, so a note rendered as markup
  // would fail there.
  await submit(learner, '假设 <b> 与制约')
  await button(learner, '提问').tap()
  await submit(learner, '章程由谁签字？')

  await tab(learner, '提问').tap()
  await learner.tap('回复')
  await submit(learner, '是发起人吗？')
  await expect(learner.top.getByRole('article').first()).toContainText(/章程由谁签字？.*是发起人吗？/)

  await tab(learner, '笔记').tap()
  const notes = learner.top.getByRole('article')
  // A list given to `toHaveText` fixes the number of articles and their order: the new note first,
  // the existing one second. `notes` is looked up again at each use, so `first` and `last` follow
  // the list as it changes.
  await expect(notes).toHaveText([/假设 <b> 与制约/, /章程批准之后/])
  await notes.first().getByText('编辑').tap()
  await submit(learner, '假设日志')
  await expect(notes.first()).toContainText('假设日志')
  await notes.last().getByText('删除').tap()
  await expect(notes).toHaveText([/假设日志/])
})

test('a lesson comes back from the floating window as a lesson, not as a replay', async ({ learner }) => {
  const player = playerOf(learner)
  await learner.open('/sub/course/main/noteList/noteList')
  await learner.top.getByRole('button', { name: /制定项目章程/ }).tap()
  await player.reaches(0)
  await player.press('小窗播放')
  await learner.tap('回到播放页')
  await expect(learner.top.locator('[role=tabpanel] [aria-current]')).toContainText('制定项目章程')
  await expect(tab(learner, '问答')).toBeVisible()
  // The empty list shows that no such request was made on the way, neither at the start nor on
  // coming back.
  expect(await learner.world.received(api.NewCourse.ZHIBO_CLICK_PLAYER)).toEqual([])
})

test('keeps a half-written note when the next lesson begins', async ({ learner }) => {
  const player = playerOf(learner)
  await learner.open('/sub/course/main/noteList/noteList')
  await learner.top.getByRole('button', { name: /制定项目章程/ }).tap()
  await player.reaches(0)
  await player.press('暂停')
  await tab(learner, '笔记').tap()
  await learner.top.getByText('编辑').tap()
  await learner.top.getByRole('textbox').fill('写到一半')
  // Starting one second before the end lets the film finish by itself, which brings on the next
  // lesson.
  await player.film.evaluate((film: HTMLVideoElement) => {
    film.currentTime = film.duration - 1
    return film.play()
  })
  // The first lesson's note has to vanish before the draft is checked, or the check could pass
  // before anything had changed.
  await expect(learner.top.locator('article', { hasText: '章程批准之后' })).toHaveCount(0, { timeout: 40_000 })
  await expect(learner.top.getByRole('textbox')).toHaveValue('写到一半')
})

test('plays to the end of the course, asks for a rating and shows it', async ({ learner }) => {
  const player = playerOf(learner)
  // With `point=88` this link shows `team-stages`, whereas without a point the same lesson plays
  // `risk-response`.
  await learner.open(`${olderPage('playtx', 700223)}&point=88`)
  await player.shows('team-stages')
  await player.reaches(0)
  await player.skipTo(69)
  await learner.tap('4星')
  await learner.top.getByRole('textbox').fill('例子很贴切')
  await learner.tap('发表评论')
  await expect(learner.top.getByRole('dialog')).toHaveCount(0)
  await learner.tap('评价本节')
  await expect(learner.top.getByRole('dialog')).toContainText(/例子很贴切.*已评价本节/)
  await expect(learner.see('4星')).toBeVisible()
})

test('pauses for a handout, and says why one is refused', async ({ learner }) => {
  const player = playerOf(learner)
  const answer = { resultCode: 'NO_RIGHT', resultMsg: '您还没有购买该课程' }
  // `times: 1` spends the refusal on the first tap, so the same button works on the second.
  await learner.world.disturb(api.Course.USERSTUDY_SINGLEDOWN, { answer, times: 1 })
  await learner.open(olderPage('playtx', 700210))
  await player.reaches(0)
  await tab(learner, '讲义').tap()
  await button(learner, '学习').first().tap()
  await expect(learner.see(answer.resultMsg)).toBeVisible()
  await button(learner, '学习').first().tap()
  await expect(learner.page.locator('canvas').first()).toContainText('项目章程')
  await expect(player.film).toHaveJSProperty('paused', true)
})

test('leads from a note to the recordings of its live class, which play one after the other', async ({ learner }) => {
  const player = playerOf(learner)
  const playing = learner.top.locator('[role=tabpanel] [aria-current]')
  const endFilm = () => player.film.evaluate((film: HTMLVideoElement) => (film.currentTime = film.duration - 0.2))
  await learner.open('/sub/course/main/noteList/noteList')
  await learner.top.getByRole('button', { name: /关键路径怎么找/ }).tap()
  for (const title of ['关键路径怎么找', '进度和成本（1）', '进度和成本（2）']) {
    // Title and running film are awaited before the jump, which could otherwise hit the recording
    // that is just being left.
    await expect(playing).toContainText(title)
    await expect(playing).toContainText('正在播放')
    await player.reaches(0)
    await endFilm()
  }
  // Late in the evening there is one more, of the class that has just ended.
  await expect(async () => {
    // Each round ends whatever is playing and gives the rating two seconds to appear, so a further
    // recording costs another round instead of failing the test.
    await endFilm()
    await expect(learner.top.getByRole('dialog', { name: '本节评论' })).toBeVisible({ timeout: 2000 })
  }).toPass()
  await player.press('全屏')
  await player.press('选集')
  // Exactly one entry may be marked as current; which of the two it is depends on whether the
  // extra recording was there.
  await expect(learner.top.locator('aside [aria-current]')).toHaveText([/进度和成本（2）|风险应对/])
})

for (const generation of ['newer', 'older'] as const) {
  test(`enters the replay of a class from the lesson that covers it, in the ${generation} family`, async ({
    learner,
  }) => {
    const player = playerOf(learner)
    await learner.chooseExam('1:103:163:', generation)
    await learner.open('/sub/course/main/info/info?courseId=7001')
    await button(learner, '精讲：制定项目章程').tap()
    await player.reaches(0)
    await button(learner, '直播回放2').tap()
    await expect(learner.page.locator('.live-room')).toContainText('项目章程与干系人识别')
    await expect(player.film).toHaveJSProperty('paused', true)
    await learner.tap('离开直播间')
    await expect(button(learner, '直播回放1')).toBeVisible()
  })
}

test('a rating waits until the phone is upright, and asking for one turns it', async ({ learner }) => {
  const player = playerOf(learner)
  const rating = learner.top.getByRole('dialog', { name: '本节评论' })
  await learner.open(olderPage('play', 700223))
  await player.reaches(0)
  await player.press('全屏')
  await player.press('评价')
  await expect(rating).toBeVisible()
  // The tabs are out of sight on the whole screen, so seeing this one shows that the page was
  // turned upright.
  await expect(tab(learner, '目录')).toBeVisible()
  await player.press('全屏')
  // The rating is put aside, not dropped: after going back it shows again without another press of
  // its button.
  await expect(rating).toBeHidden()
  await player.press('返回')
  await expect(rating).toBeVisible()
})

test('the sheet of speeds marks the one that was chosen on the whole screen', async ({ learner }) => {
  await learner.open(olderPage('play', 700223))
  await playerOf(learner).reaches(0)
  // The button's label follows the speed, from `倍速1.0x` to `倍速2X`, so the last tap succeeds only
  // if the choice has reached the upright page.
  for (const control of ['全屏', '倍速1.0x', '语速2.0', '返回', '倍速2X']) await learner.tap(control)
  await expect(learner.top.getByRole('dialog').getByRole('button', { pressed: true })).toHaveText('语速2.0')
})

test('the plain video view keeps its speed and the whole screen for the next lesson', async ({ learner }) => {
  const film = learner.top.locator('video')
  await learner.takePhone({ edition: 'BRAMEL' })
  await learner.open(olderPage('play', 700223))
  await expect(film).toHaveJSProperty('paused', false)
  await film.evaluate((video: HTMLVideoElement) => video.pause())
  for (const control of ['倍速1x', '1.5x', '全屏']) await learner.tap(control)
  await film.evaluate((video: HTMLVideoElement) => {
    video.currentTime = video.duration - 1
    return video.play()
  })
  // The new source is awaited first, so that the checks after it speak of the next lesson and not
  // of the one where speed and screen were chosen.
  await expect(film).toHaveAttribute('src', /team-stages/)
  await expect(film).toHaveJSProperty('paused', false)
  await expect(film).toHaveJSProperty('playbackRate', 1.5)
  await expect(learner.top.locator('.video-view.full')).toBeVisible()
})
