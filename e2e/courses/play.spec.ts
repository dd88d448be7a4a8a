/*
 * Plays lessons, replays and a trial film through the player and checks what surrounds them: full
 * screen and floating window, notes, ratings, questions, chat and error messages. Tests open a
 * link from `playPage`, steer the film through `playerOf` and read the current lesson from the
 * marked entry in the tab panel. Refusals and failures are set up through `learner.world` before
 * the step that meets them, often for one request, so that a second try can succeed.
 */
import { api } from '@/config/api'
import { expect, test, type Learner } from '../support/learner'
import { playerOf, playPage } from '../support/watching'

/**
 * A string matches part of a tab's name here, and a pattern can take in the count beside it, as
 * `/笔记.*5/` does.
 */
const tab = (learner: Learner, name: string | RegExp) => learner.top.getByRole('tab', { name })
const playing = (learner: Learner) => learner.top.locator('[role=tabpanel] [aria-current]')

test.beforeEach(({ learner }) => learner.login())

test('goes on from lesson to lesson, turns and floats', async ({ learner }) => {
  const { page } = learner
  const player = playerOf(learner)
  await learner.open('/subView/course/main/detail/detail?courseId=7002')
  await learner.see('项目管理认证 系统精讲').waitFor()
  await learner.open(`${playPage(7002, 700223)}&point=88`)
  await player.shows('team-stages')
  await expect(playing(learner)).toContainText('团队发展的五个阶段')

  await player.press('全屏')
  await expect(tab(learner, '目录')).toBeHidden()
  // Back leaves the full screen first and not the page, which the returning tab shows.
  await page.goBack()
  await expect(tab(learner, '目录')).toBeVisible()

  await player.press('倍速1.0x')
  await learner.tap('语速1.5')

  await player.skipTo(30)
  await player.reaches(31)
  await player.press('小窗播放')
  await learner.tap('回到播放页')
  // Waits for the film to run again after the floating window; its speed and second are read after
  // that. The second may not lie below the 30 that was skipped to.
  await player.reaches(0)
  await expect(player.film).toHaveJSProperty('playbackRate', 1.5)
  expect(await player.second()).toBeGreaterThanOrEqual(30)
  await player.skipTo(69)
  await expect(learner.see('这是课程最后一集了哦')).toBeVisible()
})

test('a keyboard reaches the controls after they have gone by themselves', async ({ learner }) => {
  const button = (name: string) => learner.top.getByRole('button', { name, exact: true })
  await learner.open(playPage(7002, 700204))
  await playerOf(learner).reaches(1)
  // The controls have to be gone first, or the Tab key would prove nothing about bringing them
  // back.
  await expect(button('暂停')).toBeHidden()
  await learner.page.keyboard.press('Tab')
  await expect(button('返回')).toBeFocused()
  await button('暂停').press('Enter')
  await expect(button('播放')).toBeVisible()
})

test('a reload goes on with the lesson and the second that play, not with those of the link', async ({ learner }) => {
  const player = playerOf(learner)
  await learner.open(`${playPage(7002, 700204)}&point=20`)
  await player.reaches(20)
  await player.skipTo(50)
  await player.reaches(52)
  await learner.page.reload()
  // 45 lies well past the 20 of the link, yet leaves room for a place that was saved a few seconds
  // before 52.
  await player.reaches(45)

  await learner.top.getByRole('button', { name: /^章程与商业论证的区别/ }).tap()
  await expect(playing(learner)).toContainText('章程与商业论证的区别')
  await learner.page.reload()
  await expect(playing(learner)).toContainText('章程与商业论证的区别')
})

test('marks a second, writes a note on it, plays, edits and deletes it', async ({ learner }) => {
  const player = playerOf(learner)
  // `&`, `=`, `%`, `#` and `+` have a meaning in addresses and forms, so the text comes back whole
  // only if it is encoded properly on its way.
  const text = '章程 a&b=c 100% #1+2'
  await learner.open(`${playPage(7002, 700204)}&point=20`)
  await player.reaches(20)
  await player.press('暂停')
  await player.press('标记')
  await learner.tap('标重点')
  // The count follows the steps: 5 after the mark, 6 once the note is saved, and 5 again when it
  // is deleted.
  await tab(learner, /笔记.*5/).tap()

  await learner.tap('添加笔记')
  await learner.top.getByRole('textbox').fill(text)
  await learner.tap('保存')
  await expect(tab(learner, /笔记.*6/)).toBeVisible()
  const note = learner.top.getByRole('article').filter({ hasText: text })
  await expect(note.getByLabel('查看图片1')).toBeVisible()

  // The button carries the second of an earlier note, 40 of 80, and tapping it must move the film
  // there.
  await learner.top.getByRole('button', { name: '00:40/01:20' }).tap()
  await expect(learner.top.getByRole('heading', { level: 1 })).toHaveText('制定项目章程')
  await player.reaches(0)
  expect(await player.second()).toBeGreaterThanOrEqual(40)

  await note.getByLabel('修改笔记').tap()
  await expect(learner.top.getByRole('textbox')).toHaveText(text)
  // The new text still begins with the old one, so `note`, which is filtered by that text, goes on
  // matching after the change.
  await learner.top.getByRole('textbox').fill(`${text}，改过`)
  await learner.tap('保存')
  await expect(note).toContainText('改过')
  await note.getByLabel('删除笔记').tap()
  await learner.tap('确认')
  await expect(tab(learner, /笔记.*5/)).toBeVisible()
})

test('rates a lesson and asks about it; a refused deletion is no success', async ({ learner }) => {
  const player = playerOf(learner)
  await learner.open(playPage(7002, 700210))
  await player.reaches(0)
  await player.press('评价')
  await learner.tap('5星')
  await learner.page.getByPlaceholder('请输入评论').fill('例子很清楚')
  await learner.tap('一听就懂')
  await learner.tap('提交')
  await expect(learner.see('小节评价')).toHaveCount(0)
  await player.press('评价')
  await expect(learner.page.getByRole('dialog', { name: '本节已评价' })).toContainText('例子很清楚 一听就懂')
  await learner.tap('关闭')

  await tab(learner, '问答').tap()
  await learner.tap('提问')
  await learner.top.getByRole('textbox').fill('工作包要拆到多细？')
  await learner.tap('保存')
  const question = learner.top.getByRole('article').filter({ hasText: '工作包要拆到多细？' })
  await expect(question).toContainText('百分之百原则与常见错误')

  const answer = { resultCode: 'BUSY', resultMsg: '请稍后再试' }
  // One refusal is enough: the first deletion shows the server's message and leaves the question
  // standing, and the second removes it.
  await learner.world.disturb(api.NewUser.QUESTION_DEL, { answer, times: 1 })
  await question.getByLabel('删除提问').tap()
  await learner.tap('确认')
  await expect(learner.see('请稍后再试')).toBeVisible()
  await question.getByLabel('删除提问').tap()
  await learner.tap('确认')
  await expect(question).toHaveCount(0)

  // Filtered by the question and not by the reply, so the locator still finds the article when the
  // reply is gone.
  const answered = learner.top.getByRole('article').filter({ hasText: '自由浮动和总浮动' }).first()
  await expect(answered).toContainText('许知行')
  await answered.getByLabel('删除回复').first().tap()
  await learner.tap('确认')
  await expect(answered).not.toContainText('许知行')
})

test('plays a replay whose chat follows the film, then the next video of the class', async ({ learner }) => {
  const player = playerOf(learner)
  await learner.open(`${playPage(7001, 700107)}&videoId=7001070`)
  await tab(learner, /讨论区.*NEW/).tap()
  await player.reaches(0)
  // Close enough to the end for the first video to run out, after which the second part has to
  // start by itself.
  await player.skipTo(118)
  await expect(learner.top.getByRole('heading', { level: 1 })).toContainText('（2）')
  await player.shows('critical-path')
  await player.skipTo(90)
  await expect(learner.see('谢谢老师，辛苦了')).toBeInViewport()

  await learner.close()
  await learner.open(`${playPage(7001, 700107)}&videoId=7001071`)
  await player.shows('critical-path')
  // A plain string must equal the whole text, so a tab still carrying `NEW` would fail.
  await expect(tab(learner, '讨论区')).toHaveText('讨论区')
})

test('says why a lesson does not play, and plays it at another try', async ({ learner }) => {
  await learner.world.disturb(api.NewCourse.SHIPIN_VIDEOPLAYER, { status: 503, times: 1 })
  await learner.open(playPage(7005, 700502))
  await learner.tap('重试')
  await playerOf(learner).reaches(0)

  await learner.top.getByRole('button', { name: /^考前密训/ }).tap()
  await expect(learner.see('本节课程暂未开放')).toBeVisible()
  // Tapping a lesson that is not open yet gives a message and leaves the current lesson in place.
  await expect(playing(learner)).toContainText('整合管理概述')
  await learner.top.getByRole('button', { name: /^全书串讲/ }).tap()
  await expect(learner.see(/^视频加载失败/)).toBeVisible()

  await learner.open(playPage(7004, 700403))
  // Awaited before the retry button is looked for, since that button is also absent while the page
  // is still loading.
  await expect(learner.see('课程已到期')).toBeVisible()
  await expect(learner.see('重试')).toBeHidden()
})

test('plays a broken film at another try, though its authorisation has run out', async ({ learner }) => {
  // Hits the film itself and not the request for its address. Without `times` the failure lasts
  // until `calm`.
  await learner.world.disturb('films/risk-response-540.mp4', { status: 503 })
  await learner.open(playPage(7002, 700223))
  await expect(learner.see('重试')).toBeVisible()
  await learner.world.calm()
  // One hour in milliseconds. The retry then has to obtain a new authorisation, as the one from
  // the first attempt no longer holds.
  await learner.world.shiftClock(3_600_000)
  await learner.tap('重试')
  await playerOf(learner).reaches(0)
})

test('shows a trial lesson on the side, and leaves when it is turned back', async ({ learner }) => {
  // Opened first so that going back from the trial has a page to return to, whose buttons must
  // still work.
  await learner.open('/subView/course/main/practiceList/practiceList?courseId=7002')
  await learner.see('范围与需求 课后小练').waitFor()
  await learner.open('/subView/course/main/playAudition/playAudition?videoId=7002030&title=试听')
  await playerOf(learner).reaches(1)
  await learner.page.goBack()
  await learner.see('开始做题').first().tap()
  await expect(learner.top).toHaveAttribute('data-route', /paperDetails/)
  // Watching the trial may not have sent a single entry to the log of watched lessons.
  expect(await learner.world.received(api.NewCourse.VIDEOLOG_ADD)).toEqual([])
})
