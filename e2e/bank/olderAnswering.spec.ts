/*
 * Answers papers on the older page under bad conditions: lost networks, reloads, slow uploads,
 * time that runs out and a second tab. Most tests start with begin, which creates the attempt on
 * the newer pages, then move about with goTo and look at the reports after handing in. Calls are
 * stopped either in the browser, where they never reach the service, or after the service has
 * carried them out, and the checks depend on which of the two happened. What the service received
 * is polled, since an answer can arrive after the screen has moved on.
 */
import type { Route } from '@playwright/test'
import { api } from '@/config/api'
import { idOf } from '../../service/world/bank/attempts/shiti'
import { fingerOn } from '../support/finger'
import { handInOlder } from '../support/handIn'
import { expect, test, type Learner } from '../support/learner'
import { picture } from '../support/picture'

/** Begins an attempt on the newer pages, and goes on with it on the older one. */
async function begin(learner: Learner, paperName: string, mode: '练习模式' | '考试模式') {
  const { page } = learner
  await learner.login()
  await learner.open(`/subView/exam/main/paperDetails/paperDetails?paperId=${idOf(paperName)}`)
  await learner.tap(mode)
  // The address has to carry the id before it is read below, which is why the match can't be null
  // there.
  await page.waitForURL(/paperLogId=\d+/)
  const [, id] = /paperLogId=(\d+)/.exec(page.url())!
  await expect(learner.see('答题卡')).toBeVisible()
  await learner.tap('返回')
  await learner.tap('退出')
  // The newer page must have let go of the attempt before the older one opens it.
  await expect(page).not.toHaveURL(/paperLogId/)
  await learner.open(`/sub/exam/main/test/test?mode=${mode === '考试模式' ? 1 : 2}&paperType=ZhenTi&testLogId=${id}`)
  await isAt(learner, 1)
  return id!
}

const isAt = ({ top }: Learner, number: number) => expect(top.locator('.position b')).toHaveText(String(number))
/**
 * Counts from 0, so 0 is answer A and 1 is answer B in what is sent.
 */
const option = ({ top }: Learner, at: number) => top.locator('.option-row').nth(at)
const button = ({ top }: Learner, name: string | RegExp) => top.getByRole('button', { name })
/**
 * Bound to the report by its route, so it finds nothing until that page is on top.
 */
const figure = ({ page }: Learner, name: string) =>
  page.locator('.top[data-route*="testReport"] dl > div', { hasText: name }).locator('dd')

async function goTo(learner: Learner, heading: string, number: number) {
  await button(learner, '答题卡').tap()
  // The number is looked up inside its group, because 第1题 can stand under more than one heading.
  const group = learner.top.locator('.group', { hasText: heading })
  await group.getByRole('button', { name: `第${number}题` }).tap()
  // An open card would still lie over the question when the caller taps next.
  await expect(group).toBeHidden()
}

/** No call of this path arrives until the returned function is called. */
async function cutOff({ page }: Learner, path: string) {
  await page.route(`**/${path}`, (route) => route.abort())
  return () => page.unroute(`**/${path}`)
}

test('a daily paper is put aside in a tunnel, taken up again and handed in, though the first reply is lost', async ({
  learner,
}) => {
  const { page } = learner
  await learner.login('banker')
  await learner.chooseExam('1:109:301:', 'older')
  await learner.open('/sub/exam/main/list/list?paperType=DailyPractice')
  await learner.see('做题').first().tap()
  await option(learner, 0).tap()
  // The answer is in before the tunnel begins, so just the putting aside can fail.
  await expect.poll(() => learner.world.received(api.Exam.SUBMIT_KEGUAN)).toHaveLength(1)
  await page.route(`**/${api.Exam.ZUOTI_SUSPEND}`, (route) => route.abort(), { times: 1 })
  await button(learner, '返回').tap()
  await learner.tap('下次继续')
  await expect(learner.see(/网络|繁忙/)).toBeVisible()
  await learner.tap('下次继续')

  await learner.see('做题').first().tap()
  await learner.tap('继续答题')
  await expect(option(learner, 0)).toHaveAttribute('aria-checked', 'true')
  // Unlike the abort above, this one lets the service take the paper and drops the reply. The
  // second attempt therefore meets a paper that is already in, and still has to lead to the
  // report.
  await page.route(`**/${api.Exam.ZUOTI_SUBMIT_EXAM}`, (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await handInOlder(learner)
  await expect(learner.see(/网络|繁忙/)).toBeVisible()
  await handInOlder(learner)
  await expect(figure(learner, '试卷总分')).toBeVisible()
  // One question was answered, and it counts once although the paper was sent twice.
  await expect(button(learner, /^第\d+题，答[对错]/)).toHaveCount(1)
})

test('an older exam never says "paused" while its time runs on', async ({ learner }) => {
  const busy = { answer: { resultCode: 'BUSY', resultMsg: '系统繁忙' }, times: 1 }
  await begin(learner, '全真模拟卷（一）', '考试模式')
  await learner.world.disturb(api.Exam.ZUOTI_SUSPEND, busy)
  // The name of the button begins with the time left, as in 00:00:30，暂停, so just its end is
  // matched.
  await button(learner, /暂停$/).tap()
  await expect(learner.see('系统繁忙')).toBeVisible()
  await expect(learner.see('已暂停考试')).toBeHidden()

  await button(learner, /暂停$/).tap()
  // Set after the pause has been asked for, so that the first 继续 fails and the second one resumes
  // the exam.
  await learner.world.disturb(api.Exam.ZUOTI_KEEP, { status: 503, times: 1 })
  await learner.tap('继续')
  await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()
  await learner.tap('继续')
  await expect(learner.see('已暂停考试')).toBeHidden()
  await expect.poll(() => learner.world.received(api.Exam.ZUOTI_KEEP)).toHaveLength(3)
})

test('a double tap answers one question, not the next one, too', async ({ learner }) => {
  const { page } = learner
  await begin(learner, '第一章 启动与整合', '考试模式')
  // No time passes between the taps, however busy the machine is.
  await page.evaluate(() => Object.assign(performance, { now: Number.bind(null, performance.now()) }))
  await option(learner, 0).tap()
  await isAt(learner, 2)
  // Question 1 has just given way to question 2, so this tap lands on an option of question 2. For
  // the page it comes at the same instant as the first and has to be dropped.
  await option(learner, 0).tap()
  await page.evaluate(() => Reflect.deleteProperty(performance, 'now'))
  await isAt(learner, 2)
  await expect(learner.top.getByRole('radio', { checked: true })).toHaveCount(0)
})

test('sub-questions are answered together, and the newer page shows the same answers', async ({ learner }) => {
  const id = await begin(learner, '第三章 进度管理', '考试模式')
  await goTo(learner, '材料题', 1)
  const subQuestion = (number: number) => learner.top.getByRole('radiogroup', { name: `问题${number}` })
  await subQuestion(1).getByRole('radio').nth(1).tap()
  await subQuestion(2).getByRole('radio').nth(2).tap()
  // The button belongs to the next question: the paper moves on once both parts have an answer.
  await expect(button(learner, '点击作答')).toBeVisible()
  const sent = async () =>
    (await learner.world.received(api.Exam.SUBMIT_KEGUAN)).map(({ params }) => params['myAnswer'])
  // One entry in the list means one call for both parts: the second option of the first is B, the
  // third of the other is C.
  await expect.poll(sent).toEqual(['[["B"],["C"]]'])

  await handInOlder(learner)
  await learner.page
    .locator('.top .group', { hasText: '材料题' })
    .getByRole('button', { name: /第1题，答/ })
    .tap()
  await expect(learner.top.locator('tbody td:last-child')).toHaveText(['B', 'C'])

  await learner.open(`/subView/exam/main/testReport/testReport?id=${id}`)
  // The two parts have a button each here, whereas the older report showed them under 第1题.
  await expect(learner.top.getByRole('button', { name: /^第\d+题，答[对错]/ })).toHaveCount(2)
})

test('a multiple choice that was changed after it was given counts as it stands on the screen', async ({ learner }) => {
  await begin(learner, '第一章 启动与整合', '考试模式')
  await goTo(learner, '多选题', 1)
  await option(learner, 0).tap()
  await learner.tap('提交答案')
  const sent = async () =>
    (await learner.world.received(api.Exam.SUBMIT_KEGUAN)).map(({ params }) => params['myAnswer'])
  await expect.poll(sent).toEqual(['[["A"]]'])
  await goTo(learner, '多选题', 1)
  // The B is added without 提交答案, so handing in has to notice the change and send A and B together.
  await option(learner, 1).tap()
  await handInOlder(learner)
  await expect.poll(sent).toEqual(['[["A"]]', '[["A","B"]]'])
})

test('answers and an open text outlast a lost network and a reload; the report waits for them', async ({ learner }) => {
  await begin(learner, '第三章 进度管理', '考试模式')
  // Choices and texts are cut off separately, so that one kind can get through while the other
  // still can't.
  const reconnectChoices = await cutOff(learner, api.Exam.SUBMIT_KEGUAN)
  const reconnectTexts = await cutOff(learner, api.Exam.SUBMIT_ZHUGUAN)
  await option(learner, 1).tap()
  await goTo(learner, '材料题', 2)
  await button(learner, '点击作答').tap()
  await learner.top.getByPlaceholder('请输入你的答案').fill('先压缩 <关键路径>\n再调整资源')

  await learner.page.reload()
  // The service never received this answer, so it can only come from what the phone kept.
  await expect(option(learner, 1)).toHaveAttribute('aria-checked', 'true')
  await reconnectChoices()
  await handInOlder(learner)
  await expect(learner.see(/网络|繁忙/)).toBeVisible()
  // The text is still stuck, and a paper handed in now would lack it. So the call that closes the
  // exam must not have gone out.
  expect(await learner.world.received(api.Exam.ZUOTI_SUBMIT_EXAM)).toEqual([])

  await reconnectTexts()
  await handInOlder(learner)
  await expect(learner.page.locator('.top').getByRole('button', { name: /^第\d+题，(答对|答错|已作答)/ })).toHaveCount(
    2,
  )
  await button(learner, '第2题，已作答').tap()
  // The brackets have to appear as typed instead of vanishing as a tag. The line break doesn't
  // show in the text, so the two lines stand joined.
  await expect(learner.top.getByText('先压缩 <关键路径>再调整资源')).toBeVisible()
})

test('a picture is an answer, which can be changed though its first load failed', async ({ learner }) => {
  const { page, world } = learner
  await learner.takePhone({ platform: 'ios' })
  await begin(learner, '第三章 进度管理', '考试模式')
  await goTo(learner, '材料题', 2)
  await button(learner, '点击作答').tap()
  // The wait starts before the tap, since the event would be missed if the album opened first. It
  // is awaited afterwards.
  const album = page.waitForEvent('filechooser')
  await learner.tap('添加图片')
  await (await album).setFiles(picture)
  await expect(button(learner, '查看图片1')).toBeVisible()
  await learner.tap('提交')
  await expect(button(learner, '交卷结束考试')).toBeVisible()
  await expect.poll(() => world.received(api.Exam.SUBMIT_ZHUGUAN)).toHaveLength(1)

  // The first load after the reload fails, so 修改 has nothing to put into the form and must say so.
  // A form opened empty could overwrite the picture.
  const reconnect = await cutOff(learner, api.Exam.ZUOTI_ANALYSIS)
  await page.reload()
  await button(learner, '修改').tap()
  await expect(learner.see('网络出错了，请重试')).toBeVisible()
  await reconnect()
  await button(learner, '修改').tap()
  await expect(button(learner, '查看图片1'), 'in the answer and in its form').toHaveCount(2)
})

test('a picture that is still uploaded when its form closes or the time runs out follows its text', async ({
  learner,
}) => {
  const { page, world } = learner
  await page.clock.install()
  await learner.takePhone({ platform: 'ios' })
  await begin(learner, '第三章 进度管理', '考试模式')
  await goTo(learner, '材料题', 2)

  async function write(text: string) {
    await button(learner, /^(点击作答|修改)$/).tap()
    await learner.top.getByPlaceholder('请输入你的答案').fill(text)
    // The route handler is resolve itself, so the upload stays open until someone continues it. As
    // write returns this promise, awaiting write gives the Route once the upload has begun.
    const held = new Promise<Route>((resolve) => void page.route(`**/${api.Upload.IMG}`, resolve, { times: 1 }))
    const album = page.waitForEvent('filechooser')
    await learner.tap('添加图片')
    await (await album).setFiles(picture)
    return held
  }
  // Takes the latest call. Before there is one it gives undefined, and the poll goes on.
  const sent = async () => (await world.received(api.Exam.SUBMIT_ZHUGUAN)).at(-1)?.params

  const first = await write('见图')
  // The form closes while its picture is on hold. The text must go out again with the picture once
  // the upload is through.
  await page.goBack()
  await expect(learner.top.getByPlaceholder('请输入你的答案')).toBeHidden()
  await first.continue()
  await expect
    .poll(sent)
    .toMatchObject({ subjectiveAnswer: '<p>见图</p>', subjectiveAnswerImg: expect.stringContaining('.') })

  // The page asks again when the album closes.
  const atLast = { answer: { resultCode: 'SUCCESS', model: { restTime: 30, scantronList: [] } } }
  await world.disturb(api.Exam.ZUOTI_LOADSCANTRON, atLast)
  const second = await write('见两张图')
  // Shows that the page has taken over the 30 seconds, so calm may remove that answer.
  await expect(button(learner, /^00:00:\d\d，暂停$/)).toBeVisible()
  // Moves the service past the end of the exam, too. Otherwise it would still grant time when the
  // page's own 30 seconds are over.
  await world.shiftClock(3 * 60 * 60 * 1000)
  await world.calm()
  await page.clock.fastForward(30_000)
  await expect(learner.see('考试时间已到，停止作答！')).toBeVisible()
  await second.continue()
  // The comma separates two pictures: the earlier one is kept and the late one is added.
  await expect
    .poll(sent)
    .toMatchObject({ subjectiveAnswer: '<p>见两张图</p>', subjectiveAnswerImg: expect.stringContaining(',') })
})

test('the line that is typed stays between the bars, though the keyboard leaves little room', async ({ learner }) => {
  await begin(learner, '第三章 进度管理', '练习模式')
  await goTo(learner, '材料题', 2)
  const body = learner.top.getByPlaceholder('请输入你的答案')
  await button(learner, '点击作答').tap()
  await body.fill('项目')
  const showsLine = () =>
    body.evaluate((field) => {
      const { x, y } = field.getBoundingClientRect()
      // Looks at the point 20 pixels in and 10 down from the field's corner. If a bar covers it,
      // another element is found; outside the window it is null. Both give false.
      return document.elementFromPoint(x + 20, y + 10) === field
    })
  for (const size of [
    { width: 1280, height: 420 },
    { width: 330, height: 340 },
  ]) {
    await learner.page.setViewportSize(size)
    // The field still has the focus from fill, so the keys reach it without a tap that could
    // scroll it into view.
    await learner.page.keyboard.type('工期')
    await expect.poll(showsLine).toBe(true)
  }
})

test('a contest is left by its answer card', async ({ learner }) => {
  await learner.login('banker')
  await learner.chooseExam('1:109:301:', 'older')
  await learner.open('/sub/my/main/simuTest/simuTest')
  await learner.see('进入考场').first().tap()
  await option(learner, 0).tap()
  await button(learner, '返回').tap()
  await button(learner, '答题卡').tap()
  await learner.tap('保存下次继续')
  await expect(learner.see('近期模考')).toBeVisible()
  // Leaving a contest saves it and must not hand it in.
  expect(await learner.world.received(api.Exam.ZUOTI_SUBMIT_EXAM)).toEqual([])
})

test('time that runs out offline locks the paper until it is really in', async ({ learner }) => {
  await learner.page.clock.install()
  await begin(learner, '第一章 启动与整合', '考试模式')
  // The star covers each call in that folder whose name starts with submit, so one pattern stops
  // several calls.
  const reconnect = await cutOff(learner, 'tikuapi/api3th/zuoti/submit*')
  await option(learner, 0).tap()
  await learner.world.shiftClock(60 * 60 * 1000)
  // The string is hours, minutes and seconds. The page goes five seconds further than the hour by
  // which the service was moved.
  await learner.page.clock.fastForward('01:00:05')
  await expect(learner.see('答案已保存在手机上，网络恢复后会自动交卷。')).toBeVisible()
  const failure = learner.see(/网络不可用|系统繁忙/)
  await learner.tap('确定')
  await expect(failure).toBeVisible()
  await expect(learner.see('正在交卷中')).toBeHidden()
  // A failed attempt must not give the paper back to the learner: the message that the time is up
  // stays.
  await expect(learner.see('考试时间已到，停止作答！')).toBeVisible()

  await reconnect()
  await learner.tap('确定')
  await expect(figure(learner, '未做题数')).toHaveText('20')
  // Attempts made offline were stopped in the browser, so the first call received is the one that
  // got through. It still has to be marked as automatic.
  expect((await learner.world.received(api.Exam.ZUOTI_SUBMIT_EXAM))[0]!.params['auto']).toBe('Y')
})

test('an exam that was handed in elsewhere says so after a pause, and leads to its report', async ({ learner }) => {
  await begin(learner, '第一章 启动与整合', '考试模式')
  await button(learner, /暂停$/).tap()
  // The route stands behind the # of the address, and slice drops that sign. Both tabs now hold
  // the same attempt.
  const other = await learner.openTab(new URL(learner.page.url()).hash.slice(1))
  await handInOlder(other)
  await expect(figure(other, '未做题数')).toBeVisible()
  await learner.tap('继续')
  await expect(learner.see('已经交卷，不能再作答')).toBeVisible()
  await handInOlder(learner)
  await expect(figure(learner, '未做题数')).toBeVisible()
})

test('asks about a question, replies in the thread and reports an error', async ({ learner }) => {
  async function write(opener: string, hint: string, text: string) {
    // Several buttons can match, since a name given as a string also matches part of a longer one.
    await button(learner, opener).first().tap()
    await learner.top.getByPlaceholder(hint).fill(text)
    await learner.tap('提交')
    await expect(learner.top.getByPlaceholder(hint)).toBeHidden()
  }
  await begin(learner, '第一章 启动与整合', '练习模式')
  await button(learner, '查看解析').tap()
  await write('提问', '请输入你的提问', '为什么 <b>不选 A')
  const thread = learner.top.locator('.written-entry', { hasText: '为什么 <b>不选 A' })
  await expect(thread).toBeVisible()

  for (const reply of ['再问一句', '还有一句']) {
    await write('回复', '请输入你的回复', reply)
    await expect(thread).toContainText(reply)
  }
  await write('回复', '请输入你的回复', '懂了')
  // Three replies were written and two are shown at once, so 3 - 2 = 1 is left to unfold.
  await thread.getByRole('button', { name: '展开剩余1条回复' }).tap()
  await expect(thread).toContainText('懂了')

  await write('纠错', '请输入内容', '解析里有错字')
  await expect(learner.see('提交纠错成功')).toBeVisible()
  await learner.open('/subView/my/main/ideaList/ideaList')
  await expect(learner.see('解析里有错字')).toBeVisible()
})

test('a cancelled note comes back as the draft, and one that could not be sent stays in its form', async ({
  learner,
}) => {
  await begin(learner, '第一章 启动与整合', '练习模式')
  await button(learner, '查看解析').tap()
  const reconnect = await cutOff(learner, api.Course.STUNOTE_ADD)
  const field = learner.top.getByPlaceholder('请输入你的笔记')
  await button(learner, '笔记').tap()
  await field.fill('章程 <> 计划')
  await learner.tap('取消')
  await expect(field).toBeHidden()
  await button(learner, '笔记').tap()
  // 取消 closes the form but keeps its text, so the learner finds it on opening the form again.
  await expect(field).toHaveValue('章程 <> 计划')
  await learner.tap('提交')
  await expect(learner.see(/网络|繁忙/)).toBeVisible()

  await reconnect()
  // The failed sending left the form open with its text, and the second 提交 sends it without typing
  // it again.
  await expect(field).toHaveValue('章程 <> 计划')
  await learner.tap('提交')
  const note = learner.top.locator('.written-entry', { hasText: '章程 <> 计划' })
  await note.getByRole('button', { name: '删除' }).tap()
  await learner.top.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  await expect(note).toBeHidden()
})

test('on an iPhone a finger from the edge takes the page along, and leaves the question in its place', async ({
  learner,
}) => {
  const { page, top } = learner
  await learner.takePhone({ platform: 'ios' })
  await begin(learner, '第一章 启动与整合', '练习模式')
  // Question 2 has one before it. On question 1 a swipe to the right could not change the question
  // anyway, and the test would prove little.
  await goTo(learner, '单选题', 2)
  const finger = await fingerOn(page)
  await finger.press(8, 300)
  for (const x of [60, 300]) await finger.moveTo(x, 300)
  // Checked while the finger is still down: no neighbouring question may be drawn in, as the
  // movement belongs to the page.
  await expect(top.locator('.track > .beside')).toHaveCount(0)
  await finger.lift()
  await expect(learner.see('下次继续')).toBeVisible()
  await isAt(learner, 2)
})
