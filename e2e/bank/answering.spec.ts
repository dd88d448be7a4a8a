import type { Request, Route } from '@playwright/test'
import { api } from '@/config/api'
import { idOf } from '../../service/world/bank/attempts/shiti'
import { fingerOn } from '../support/finger'
import { handIn } from '../support/handIn'
import { expect, test, type Learner } from '../support/learner'
import { picture } from '../support/picture'

const top = ({ page }: Learner) => page.locator('.kit-page.top').last()

async function begin(learner: Learner, paperName: string, mode: string) {
  await learner.login()
  await learner.open(`/subView/exam/main/paperDetails/paperDetails?paperId=${idOf(paperName)}`)
  await learner.tap(mode)
}

const optionOf = (learner: Learner, name: string) =>
  top(learner).getByRole('radio', { name }).or(top(learner).getByRole('checkbox', { name }))

async function choose(learner: Learner, option: string) {
  await learner.page.waitForTimeout(400) // a quicker tap counts as the second of a double tap
  await optionOf(learner, option).tap()
}

const isAt = (learner: Learner, number: number) =>
  expect(top(learner).locator('.position b')).toHaveText(String(number))

/** No time passes between the taps, however busy the machine is. The second finds the next question there. */
async function doubleTap(learner: Learner, option: string, next: number) {
  const { page } = learner
  await page.evaluate(() => Object.assign(performance, { now: Number.bind(null, performance.now()) }))
  await optionOf(learner, option).tap()
  await isAt(learner, next)
  await optionOf(learner, option).tap()
  await page.evaluate(() => Reflect.deleteProperty(performance, 'now'))
}

async function goTo(learner: Learner, number: number) {
  await learner.tap('答题卡')
  await learner.tap(String(number))
}

/** Reads in the report what the service holds. */
async function expectHeld(learner: Learner, number: number, answer: string) {
  const report = learner.page.locator('.top[data-route*="testReport"]')
  await report
    .getByRole('button', { name: /^第\d+题，/ })
    .nth(number - 1)
    .tap()
  await expect(top(learner).getByText('您的答案：')).toHaveText(`您的答案：${answer}`)
}

async function reviseChoice(learner: Learner, ...taps: string[]) {
  await begin(learner, '第一章 启动与整合', '考试模式')
  await goTo(learner, 13)
  for (const option of ['B', 'D']) await choose(learner, option)
  await learner.tap('提交')
  await isAt(learner, 14)
  await goTo(learner, 13)
  for (const option of taps) await choose(learner, option)
}

/** Holds the next call of a path back on its way. Gives what lets it reach the service, whether the app still waits or not. */
async function holdBack({ page }: Learner, path: string) {
  let held: Request | undefined
  await page.route(`**/${path}`, (route) => void (held = route.request()), { times: 1 })
  return {
    sent: () => expect.poll(() => held).toBeDefined(),
    arrive: () => page.request.fetch(held!),
  }
}

/** Slides the question away; to the left comes the next one. */
async function swipe({ page }: Learner, distance: number) {
  const finger = await fingerOn(page)
  await finger.press(195, 170)
  for (const part of [0.5, 1]) await finger.moveTo(195 + distance * part, 170)
  await finger.lift()
}

test('a question follows the finger with its neighbour, and springs back from a short swipe', async ({ learner }) => {
  await begin(learner, '第一章 启动与整合', '练习模式')
  await isAt(learner, 1)
  const finger = await fingerOn(learner.page)
  const left = (part: string) =>
    top(learner)
      .locator(part)
      .evaluate((element) => element.getBoundingClientRect().left)

  await finger.press(195, 170)
  for (const x of [175, 150]) await finger.moveTo(x, 170)
  expect([await left('.track'), await left('.beside')]).toEqual([-45, 345])
  await finger.lift()
  await expect(top(learner).locator('.beside')).toHaveCount(0)
  expect(await left('.track')).toBe(0)
  await isAt(learner, 1)

  await finger.press(195, 170)
  for (const x of [215, 315]) await finger.moveTo(x, 170)
  expect(await left('.track')).toBe(30)
  await finger.lift()
  await isAt(learner, 1)
})

test('explains a wrong answer in an exercise, and goes on after a right one', async ({ learner }) => {
  await begin(learner, '第一章 启动与整合', '练习模式')
  await isAt(learner, 1)
  await doubleTap(learner, 'A', 2)
  await choose(learner, 'A')
  await expect(top(learner)).toContainText(/正确答案：\s*B\s*您的答案：A/)
  await expect(top(learner)).toContainText('资源和预算都由职能经理掌握')
  await isAt(learner, 2)

  await goTo(learner, 13)
  await learner.tap('提交')
  await expect(learner.see('选项不能为空')).toBeVisible()
  await choose(learner, 'D')
  await choose(learner, 'B')
  await learner.tap('提交')
  await isAt(learner, 14)
  await swipe(learner, 120)
  await expect(top(learner)).toContainText('您的答案：B,D')
})

test('keeps every answer through a broken network, lost replies and a reload', async ({ learner }) => {
  const { page, world } = learner
  await begin(learner, '第一章 启动与整合', '考试模式')
  await choose(learner, 'A')
  await isAt(learner, 2)

  await world.disturb(api.NewExam.SUBMITASW, { status: 502, times: 1 })
  await choose(learner, 'B')
  await isAt(learner, 3)
  await world.disturb(api.NewExam.SUBMITASW, { lost: true, times: 1 })
  await choose(learner, 'C')
  await isAt(learner, 4)

  // From here on nothing arrives, and the learner thinks again about the third question.
  await world.disturb(api.NewExam.SUBMITASW, { status: 502 })
  await world.disturb(api.NewExam.BATCHSUBMIT, { status: 502 })
  await choose(learner, 'D')
  await isAt(learner, 5)
  await goTo(learner, 3)
  await choose(learner, 'A')
  await isAt(learner, 4)

  await page.reload()
  await goTo(learner, 4)
  await expect(top(learner).getByRole('radio', { name: 'D' })).toBeChecked()
  await world.disturb(api.NewExam.HAVATIMU, { answer: { resultCode: 'BUSY', resultMsg: '稍后再试' }, times: 1 })
  // The paper is in, but the learner can't know.
  await world.disturb(api.NewExam.SUBMITEXAM, { lost: true })
  await learner.tap('交卷')
  await learner.tap('交卷并查看结果')
  await expect(learner.see('操作失败，请检查下网络环境')).toBeVisible()
  await world.calm()
  await learner.tap('交卷并查看结果')
  await learner.tap('确认交卷')
  await expect(top(learner)).toContainText('答对2题答错2题')
  await learner.tap('第3题，答错')
  await expect(top(learner)).toContainText('您的答案：A')
})

test('brings what a tunnel held up to the service when the network is back, whatever page is open', async ({
  learner,
}) => {
  const { page, world } = learner
  await begin(learner, '第一章 启动与整合', '考试模式')
  await world.disturb(api.NewExam.SUBMITASW, { status: 502 })
  await world.disturb(api.NewExam.BATCHSUBMIT, { status: 502 })
  await choose(learner, 'A')
  await isAt(learner, 2)
  await learner.page.goBack()
  await learner.tap('退出')
  const waiting = () => page.evaluate(() => Object.keys(localStorage).filter((key) => key.includes('answers:')))
  expect(await waiting()).toHaveLength(1)

  await world.calm()
  for (const isOffline of [true, false]) await page.context().setOffline(isOffline)
  await expect.poll(waiting).toEqual([])
})

test('hands in by itself when the time ran out without a network', async ({ learner }) => {
  const { page, world } = learner
  await page.clock.install()
  await begin(learner, '第一章 启动与整合', '考试模式')
  await choose(learner, 'A')
  await isAt(learner, 2)
  await expect.poll(() => world.received(api.NewExam.SUBMITASW)).toHaveLength(1)
  await world.disturb(api.NewExam.SUBMITASW, { status: 502 })
  await choose(learner, 'D')
  await isAt(learner, 3)
  await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()

  await page.context().setOffline(true)
  await choose(learner, 'A')
  await expect(learner.see('当前网络不佳请检查后重试')).toBeVisible()
  await page.clock.fastForward('01:00:00')
  await world.shiftClock(60 * 60 * 1000)
  await page.clock.runFor(2000)
  await expect(page.getByRole('dialog', { name: '考试时间已到' })).toBeVisible()

  await page.context().setOffline(false)
  await page.clock.fastForward(5000)
  await expect(top(learner)).toContainText('答对1题答错1题')
})

test('a picture that is still uploaded when the time runs out follows its text', async ({ learner }) => {
  const { page, world } = learner
  await page.clock.install()
  await learner.takePhone({ platform: 'ios' })
  // The page asks again when the album closes.
  const atLast = { answer: { resultCode: 'SUCCESS', model: { restTime: 30, workState: 'Testing' } } }
  await world.disturb(api.NewExam.EXAMTIME, atLast)
  await begin(learner, `${new Date().getFullYear() - 1}年下半年 案例分析真题`, '考试模式')
  await goTo(learner, 4)
  await learner.tap('点击答题')
  await top(learner).getByRole('textbox').fill('见图')
  const held = new Promise<Route>((resolve) => void page.route(`**/${api.Upload.IMG}`, resolve, { times: 1 }))
  const album = page.waitForEvent('filechooser')
  await learner.tap('添加图片')
  await (await album).setFiles(picture)
  const upload = await held
  await expect(top(learner).locator('.clock')).toHaveText(/^00:00/)

  await world.shiftClock(3 * 60 * 60 * 1000)
  await world.calm()
  await page.clock.fastForward(30_000)
  await expect(page.locator('.top[data-route*="testReport"]')).toBeVisible()
  await upload.continue()
  const sent = async () => (await world.received(api.NewExam.SUBMITASW)).at(-1)?.params
  await expect
    .poll(sent)
    .toMatchObject({ answer: expect.stringContaining('见图'), imgUrl: expect.stringContaining('.') })
})

test('tab and report count an answer that still waited when the app was closed and the time ran out', async ({
  learner,
}) => {
  const { page, world } = learner
  const startAnew = (path: string) => page.goto(`/?world=${world.name}&at=${path}#/${path}`)
  const chapter = top(learner).getByRole('listitem').filter({ hasText: '第三章' })
  for (const path of ['pages/main/exam/index/index', 'subView/exam/main/chapterExercise/chapterExercise']) {
    await begin(learner, '第三章 进度管理', '考试模式')
    await world.disturb(api.NewExam.SUBMITASW, { status: 502, times: 1 })
    await choose(learner, 'C')
    await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()
    await world.shiftClock(2 * 60 * 60 * 1000)

    // Another query makes the browser start the app anew, without the pages that were open.
    await startAnew(path)
    if (path.startsWith('pages')) await expect(chapter).toContainText(/平均正确率\s*[1-9]/)
  }
  await chapter.getByText('做题报告').tap()
  await expect(learner.see('第1题，答对')).toBeVisible()
})

test('an analysis that comes late leaves the text in the editor alone', async ({ learner }) => {
  const { page, world } = learner
  await begin(learner, `${new Date().getFullYear() - 1}年下半年 案例分析真题`, '练习模式')
  await expect.poll(() => world.received(api.NewExam.EXAMANY)).toHaveLength(1)
  const held = new Promise<Route>((resolve) => void page.route(`**/${api.NewExam.EXAMANY}`, resolve, { times: 1 }))
  await goTo(learner, 4)
  await learner.tap('点击答题')
  await top(learner).getByRole('textbox').fill('先核对合同')

  const call = await held
  await call.fulfill({ json: { resultCode: 'SUCCESS', model: { analysis: '先看合同条款', content: '题干' } } })
  await (await call.request().response())!.finished()
  await learner.tap('解析')
  await expect(top(learner)).toContainText(/我的答案.*修改\s*先核对合同.*先看合同条款/)
})

test('pauses an exam that is left, and goes on with the time that was left', async ({ learner }) => {
  const { world } = learner
  await begin(learner, '全真模拟卷（一）', '考试模式')
  await goTo(learner, 52)
  await expect(top(learner)).toContainText('请作答：第 1 题')
  await expect(top(learner)).toContainText('请作答：第 3 题')
  await learner.tap('标记')
  await expect(learner.see('标记成功')).toBeVisible()
  await swipe(learner, 120)
  await isAt(learner, 50)

  await learner.tap('返回')
  await learner.tap('退出')
  await expect(top(learner)).toHaveAttribute('data-route', 'pages/main/main/index/index')
  await expect.poll(() => world.received(api.NewExam.STOPDO)).toHaveLength(1)
  await world.shiftClock(30 * 60 * 1000)
  await begin(learner, '全真模拟卷（一）', '考试模式')
  await learner.tap('继续答题')
  await expect(top(learner).locator('.clock')).toHaveText(/^01:39/)
  await learner.tap('答题卡')
  await expect(learner.see(/^第52题.*标记/)).toBeVisible()
})

test('puts an exam aside for whoever looks up the chance of passing, as the question says', async ({ learner }) => {
  await begin(learner, '全真模拟卷（一）', '考试模式')
  await learner.tap('查看情况')
  await learner.tap('确认跳转')
  await expect(learner.see('上岸评估')).toBeVisible()
  await expect.poll(() => learner.world.received(api.NewExam.STOPDO)).toHaveLength(1)
  await learner.world.shiftClock(2 * 60 * 60 * 1000)
  await begin(learner, '全真模拟卷（一）', '考试模式')
  await learner.tap('继续答题')
  await expect(top(learner).locator('.clock')).toHaveText(/^01:39/)
})

test('the time of an exam runs again when the app was closed during a pause', async ({ learner }) => {
  const { page, world } = learner
  await begin(learner, '全真模拟卷（一）', '考试模式')
  const clock = top(learner).locator('.clock')
  await clock.tap()
  await expect(learner.see('已暂停考试')).toBeVisible()
  await page.reload()
  await expect(clock).toHaveText(/^01:39/)
  await expect.poll(() => world.received(api.NewExam.KEEP)).toHaveLength(2)
  await world.shiftClock(20 * 60 * 1000)
  await page.reload()
  await expect(clock).toHaveText(/^01:19/)
})

test('the clock of an exam stands still only while the service has paused it', async ({ learner }) => {
  const { world } = learner
  await begin(learner, '全真模拟卷（一）', '考试模式')
  const clock = top(learner).locator('.clock')
  const expectToRun = async () => expect(clock).not.toHaveText((await clock.textContent())!)
  await world.disturb(api.NewExam.STOPDO, { status: 502, times: 1 })
  await clock.tap()
  await expect(learner.see('操作失败，请检查下网络环境')).toBeVisible()
  await expect(learner.see('已暂停考试')).toBeHidden()
  await expectToRun()

  await clock.tap()
  await expect(learner.see('已暂停考试')).toBeVisible()
  // The exam goes on, but the learner can't know.
  await world.disturb(api.NewExam.KEEP, { lost: true })
  await learner.page.goBack()
  await learner.tap('取消')
  await expect(learner.see('已暂停考试')).toBeVisible()
  await world.calm()
  await world.shiftClock(20 * 60 * 1000)
  await learner.tap('继续')
  await expect(clock).toHaveText(/^01:19/)
  await expectToRun()
})

test('an exam that was paused here and handed in elsewhere leads to its report', async ({ learner }) => {
  await begin(learner, '全真模拟卷（一）', '考试模式')
  await top(learner).locator('.clock').tap()
  await expect(learner.see('已暂停考试')).toBeVisible()
  const other = await learner.openTab(new URL(learner.page.url()).hash.slice(1))
  await handIn(other)
  await expect(other.page).toHaveURL(/testReport/)
  await learner.tap('继续')
  await expect(learner.page).toHaveURL(/testReport/)
})

test('an editor that was only opened leaves the text of another tab alone', async ({ learner }) => {
  await begin(learner, `${new Date().getFullYear() - 1}年下半年 案例分析真题`, '考试模式')
  await goTo(learner, 4)
  const other = await learner.openTab(new URL(learner.page.url()).hash.slice(1))
  await goTo(other, 4)
  await other.tap('点击答题')

  await learner.tap('点击答题')
  await top(learner).getByRole('textbox').fill('先核对合同')
  await learner.tap('保存')
  await goTo(other, 1)
  await learner.page.reload()
  await goTo(learner, 4)
  await expect(top(learner)).toContainText('先核对合同')
})

test('the line that is typed stays between the bars, though the keyboard leaves little room', async ({ learner }) => {
  const { page } = learner
  await begin(learner, `${new Date().getFullYear() - 1}年下半年 案例分析真题`, '练习模式')
  await goTo(learner, 4)
  await learner.tap('点击答题')
  await top(learner).getByRole('textbox').fill('先核对合同，再写变更申请。'.repeat(40))
  await page.setViewportSize({ width: 390, height: 500 })

  const head = (await top(learner).locator('.answering-header').boundingBox())!
  const foot = (await top(learner).getByRole('navigation').boundingBox())!
  const readLine = () => page.evaluate(() => getSelection()!.getRangeAt(0).getBoundingClientRect().toJSON())
  for (const [cursor, place] of [
    ['End', 0],
    ['Home', 10_000],
  ] as const) {
    await page.keyboard.press(`Control+${cursor}`)
    await top(learner)
      .locator('.kit-page-scroller')
      .evaluate((page, top) => page.scrollTo({ top, behavior: 'instant' }), place)
    await page.keyboard.type('最后归档')
    await expect.poll(async () => (await readLine()).bottom).toBeLessThan(foot.y)
    expect((await readLine()).top).toBeGreaterThanOrEqual(head.y + head.height)
  }
})

test('keeps what was written, saved or not', async ({ learner }) => {
  const { page } = learner
  const editor = top(learner).getByRole('textbox')
  await begin(learner, `${new Date().getFullYear() - 1}年下半年 案例分析真题`, '考试模式')
  await goTo(learner, 4)
  await learner.tap('点击答题')
  await editor.fill('先核对合同')
  await swipe(learner, -120)
  await isAt(learner, 5)
  await learner.tap('点击答题')
  await editor.fill('再写变更申请')
  await page.reload()

  await expect(top(learner)).toContainText('我的答案')
  await expect(top(learner)).toContainText(/先核对合同|再写变更申请/)
  await goTo(learner, 6)
  await learner.tap('点击答题')
  await expect(learner.see('已选其他题目,不能再做本题')).toBeVisible()

  await handIn(learner)
  await learner.tap('全部解析')
  await isAt(learner, 1)
  await goTo(learner, 5)
  await expect(top(learner)).toContainText('我的答案待批改再写变更申请')
})

test('an essay that has only its summary so far shows it to who comes back, and in the analysis', async ({
  learner,
}) => {
  await begin(learner, `${new Date().getFullYear() - 1}年下半年 论文真题`, '练习模式')
  await learner.tap('点击答题')
  await top(learner).getByRole('textbox').first().fill('本文论述进度管理')
  await learner.tap('保存')
  await learner.page.reload()
  await expect(top(learner)).toContainText('本文论述进度管理')
  await learner.tap('交卷')
  await learner.tap('交卷并查看结果')
  await learner.tap('全部解析')
  await expect(top(learner)).toContainText('本文论述进度管理')
})

test.describe('hands in what the screen shows', () => {
  test('after a tick was taken back', async ({ learner }) => {
    await reviseChoice(learner, 'A', 'A')
    await handIn(learner)
    await expectHeld(learner, 13, 'B,D')
  })

  test('after all ticks were taken back', async ({ learner }) => {
    await reviseChoice(learner, 'B', 'D')
    await learner.tap('提交')
    await expect(learner.see('选项不能为空')).toBeVisible()
    await handIn(learner)
    await expectHeld(learner, 13, '未作答')
  })

  test('when the first save is slow', async ({ learner }) => {
    const { page, world } = learner
    await page.addInitScript(() => self === parent && (localStorage['value:examisAutoNext'] = '"N"'))
    await begin(learner, '第一章 启动与整合', '考试模式')
    await world.disturb(api.NewExam.SUBMITASW, { delay: 3000, times: 1 })
    const slow = page.waitForResponse(`**/${api.NewExam.SUBMITASW}`)
    await choose(learner, 'A')
    await choose(learner, 'B')
    await learner.tap('交卷')
    await learner.tap('交卷并查看结果')
    await slow
    await learner.tap('确认交卷')
    await expectHeld(learner, 1, 'B')
  })

  test('when a choice from before a reload arrives last', async ({ learner }) => {
    await reviseChoice(learner, 'A')
    const older = await holdBack(learner, api.NewExam.SUBMITASW)
    await goTo(learner, 1)
    await older.sent()
    await learner.page.reload()
    await goTo(learner, 13)
    await choose(learner, 'B')
    const newer = learner.page.waitForResponse(`**/${api.NewExam.SUBMITASW}`)
    await learner.tap('提交')
    await newer
    await older.arrive()
    await handIn(learner)
    await expectHeld(learner, 13, 'A,D')
  })

  test("when the phone's clock is set back", async ({ learner }) => {
    const { page } = learner
    await page.clock.install()
    await begin(learner, '第一章 启动与整合', '考试模式')
    await choose(learner, 'A')
    await isAt(learner, 2)
    await page.clock.setSystemTime(Date.now() - 120_000)
    await goTo(learner, 1)
    await choose(learner, 'B')
    await isAt(learner, 2)
    await expect(top(learner).locator('.clock')).toHaveAccessibleName(/\d\d:\d\d:\d\d/)
    await handIn(learner)
    await expectHeld(learner, 1, 'B')
  })
})

test('keeps answers when the storage is full, and says so when there is no room at all', async ({ learner }) => {
  const { page, world } = learner
  await begin(learner, '第一章 启动与整合', '考试模式')
  await isAt(learner, 1)
  await page.evaluate(() => {
    for (let size = 2 ** 22; size >= 1; size /= 2)
      try {
        localStorage['ballast'] = (localStorage['ballast'] ?? '') + 'x'.repeat(size)
      } catch {
        continue
      }
  })
  await world.disturb(api.NewExam.SUBMITASW, { status: 502 })
  await world.disturb(api.NewExam.BATCHSUBMIT, { status: 502 })
  await choose(learner, 'A')
  await choose(learner, 'B')
  await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()
  await page.reload()
  await expect(optionOf(learner, 'A')).toBeChecked()
  await goTo(learner, 2)
  await expect(optionOf(learner, 'B')).toBeChecked()

  await page.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('full', 'QuotaExceededError')
    }
  })
  await choose(learner, 'C')
  await expect(learner.see(/手机存储空间不足/)).toBeVisible()
})
