/*
 * Exercises what a learner keeps: errors, collected questions, notes, questions to experts,
 * attempts, corrected papers and error reports. The helpers log in and open a page, press a button
 * and check the address, choose from a filter, or save a text in a dialog. Several tests delay or
 * refuse a call while the learner carries on, then check that the list still ends up right.
 * Replies and marks that take time are brought about by moving the service's clock forward instead
 * of waiting.
 */
import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { idOf } from '../../service/world/bank/attempts/shiti'
import { STAFF_DELAY } from '../../service/world/staff'
import { expect, test, type Learner } from '../support/learner'
import { playerOf } from '../support/watching'

/**
 * Logs in at each call. Some tests call it several times to come back to a list with a fresh page.
 */
async function open(learner: Learner, page: string) {
  await learner.login()
  await learner.open(`/subView/exam/main/${page}`)
}

/**
 * The exact option applies to strings. A regular expression sets its own bounds, so callers anchor
 * it where that matters.
 */
const button = ({ top }: Learner, name: string | RegExp) => top.getByRole('button', { name, exact: true })

/**
 * The address is the source of a regular expression: .* may join two parameters, while a literal
 * question mark has to be written as \\?.
 */
async function press(learner: Learner, name: string | RegExp, address: string) {
  await button(learner, name).first().tap()
  await expect(learner.page).toHaveURL(new RegExp(address))
}

/**
 * The button reads as the filter's name, a full-width colon and the current value, such as 节：全部.
 * Matching up to the colon finds it whatever is selected.
 */
async function choose(learner: Learner, list: string, name: string) {
  await button(learner, new RegExp(`^${list}：`)).tap()
  await learner.top.getByRole('option', { name }).tap()
}

async function write({ page }: Learner, title: string, text: string) {
  const card = page.getByRole('dialog', { name: title })
  await card.getByRole('textbox').fill(text)
  await card.getByRole('button', { name: '保存' }).tap()
  // The dialog closes once the text is accepted, so a caller may go on to check the page behind
  // it.
  await expect(card).toBeHidden()
}

/**
 * Scrolls inside the page without asking whether the footer is in view already.
 */
const scrollToEnd = ({ top }: Learner) => top.locator('.list-footer').evaluate((footer) => footer.scrollIntoView())

/** Stays at the foot of the list while it grows. */
async function readToEnd(learner: Learner) {
  // The observer lives in the page, and the handle returned here makes it possible to stop it
  // later. The first call to follow is needed because an observer reports later changes and not
  // the present state.
  const reader = await learner.top.evaluateHandle((page) => {
    const follow = () => page.querySelector('.list-footer')?.scrollIntoView()
    const growth = new MutationObserver(follow)
    growth.observe(page, { childList: true, subtree: true })
    follow()
    return growth
  })
  // This text marks the end of the list. Until it appears, rows added by a load push the footer
  // down, and the observer scrolls after it.
  await expect(learner.see('没有更多了')).toBeVisible()
  await reader.evaluate((growth) => growth.disconnect())
}

test('shows each error once, though a page fails and the order changes while one is on its way', async ({
  learner,
}) => {
  const { top, world } = learner
  const rows = top.locator('.kept-row')
  await open(learner, 'errorList/errorList')
  await expect(rows).toHaveCount(20)
  const count = Number(await top.locator('.count-and-clear b').textContent())

  // Holds back the answer to the second page, so that the order can be changed while that page is
  // still on its way.
  await world.disturb(api.NewExam.ERRLIST, { delay: 1500, times: 1 })
  await scrollToEnd(learner)
  // Waits until the second request has really been sent. Changing the order sooner would not bring
  // the two together.
  await expect.poll(async () => (await world.received(api.NewExam.ERRLIST)).length).toBeGreaterThan(1)
  await button(learner, /^错题次数/).tap()
  // The rows with the highest counts now lead, so anything but 1 on top shows that the new order
  // has arrived.
  await expect(top.locator('.wrong').first()).not.toHaveText('1')

  // Stays in force until calm() is called, so the list has time to show its offer to retry.
  await world.disturb(api.NewExam.ERRLIST, { status: 502 })
  await scrollToEnd(learner)
  await expect(learner.see('加载失败，点击重试')).toBeVisible()
  await world.calm()
  // Fires the click directly, without the scrolling and the checks for a steady, uncovered element
  // that a tap would make.
  await learner.see('加载失败，点击重试').dispatchEvent('click')
  await readToEnd(learner)

  // The total was read before the disturbances. A page added twice would give more rows than that,
  // and a lost one fewer.
  await expect(rows).toHaveCount(count)
  const errorNums = (await top.locator('.wrong').allTextContents()).map(Number)
  // toSorted returns a copy, so the order on screen is compared with a descending one. A row left
  // over from the old order would break it.
  expect(errorNums).toEqual(errorNums.toSorted((one, other) => other - one))
})

test('tends the error book: threshold, review, removal, one point, all', async ({ learner }) => {
  const { top } = learner
  await open(learner, 'errorList/errorList')
  await learner.tap('累计做对2次移除')
  await learner.tap('减少')
  await learner.tap('保存')
  await expect(learner.see('累计做对1次移除')).toBeVisible()

  const second = top.locator('.kept-row').nth(1)
  // The text is kept because the locator means whichever row is second. After the removal that is
  // another question.
  const stem = (await second.locator('.rich-text').textContent())!
  await second.locator('.question').tap()
  await expect(top).toContainText('解析')
  // The review has to open at the question that was tapped, not at the first one.
  await expect(learner.see(stem).last()).toBeInViewport()
  await learner.page.goBack()

  await second.getByLabel('移除错题').tap()
  await learner.tap('确认')
  await expect(learner.see('删除成功')).toBeVisible()
  await expect(top).not.toContainText(stem)

  await learner.tap('按知识点')
  // The number shown for the first point is carried along: it must equal the rows on its page and
  // the allNumber in the practice's address.
  const inPoint = Number(await top.locator('.view b').first().textContent())
  await press(learner, /查看$/, 'errDetail')
  await expect(top.locator('.kept-row')).toHaveCount(inPoint)
  await press(learner, '错题练习', `brushSettColl.*allNumber=${inPoint}`)
  // Two steps back: from the practice settings to the point, and from there to the error book.
  await learner.page.goBack()
  await learner.page.goBack()

  await learner.tap('清空')
  await learner.tap('确认')
  await expect(top).toContainText('共0道错题')
  await expect(learner.see('暂无数据')).toBeVisible()
})

test('an error leaves the book once it was answered right as often as the threshold says', async ({ learner }) => {
  const { top } = learner
  // Ends on a freshly opened error book, so the caller can read the new count straight away. The
  // steps for handing in vary: three taps for the paper, one for the practice.
  async function answer(option: string, ...handingIn: string[]) {
    await top.getByRole('radio', { name: option }).first().tap()
    for (const step of handingIn) await learner.tap(step)
    await expect(top).toHaveAttribute('data-route', /testReport/)
    await open(learner, 'errorList/errorList')
  }

  await open(learner, 'errorList/errorList')
  // Lowers the threshold from 2 to 1 and empties the book, so that the counts below start from
  // zero.
  for (const step of ['累计做对2次移除', '减少', '保存', '清空', '确认']) await learner.tap(step)
  await expect(top).toContainText('共0道错题')
  await open(learner, `paperDetails/paperDetails?paperId=${idOf('第一章 启动与整合')}`)
  await learner.tap('练习模式')
  // B is wrong here and puts one question into the book. Answered with A in the practice, it is
  // right once, which meets the threshold and takes it out.
  await answer('B', '交卷', '交卷并查看结果', '确认交卷')
  await expect(top).toContainText('共1道错题')

  await press(learner, '错题练习', 'brushSettColl')
  await learner.tap('确定')
  await answer('A', '交卷并查看结果')
  await expect(top).toContainText('共0道错题')
  // The older error page must show the same threshold, though it was set on the newer one.
  await learner.open('/sub/my_exam/main/wrongList/wrongList')
  await expect(learner.see('累计做对1次自动移除错题库')).toBeVisible()
})

test('narrows the collection by section and clears it', async ({ learner }) => {
  const { top } = learner
  await open(learner, 'collectList/collectList')
  await expect(top).toContainText('共12道')
  await button(learner, /^章：/).tap()
  // With the filter open, going back closes its list and leaves the learner on the page.
  await learner.page.goBack()
  await expect(top.getByRole('listbox')).toBeHidden()
  await choose(learner, '章', '进度')
  await expect(top).not.toContainText('共12道')
  await expect(button(learner, '节：全部')).toBeVisible()
  // The digit must not be 0, so the chosen chapter has to reach the address.
  await press(learner, /做题/, `paperType=${paperTypes.collection}.*sectionPath=[1-9]`)
  await expect(top).toContainText('解析')
  await learner.page.goBack()
  await learner.tap('清空')
  await learner.tap('确认')
  await expect(learner.see('暂无数据')).toBeVisible()
})

test('edits and deletes notes, and a refused deletion is told as one', async ({ learner }) => {
  const { top, world } = learner
  await open(learner, 'myNotes/myNotes?idx=1')
  const last = top.getByRole('article').last()
  // The list loads in parts. Read to its end first, or the last article would only be the last one
  // loaded so far.
  await readToEnd(learner)
  await button(learner, '修改笔记').last().tap()
  await write(learner, '修改试题笔记', '次生风险也要登记。')
  await expect(last).toContainText('次生风险也要登记。')
  await expect(last).toBeInViewport()
  await button(learner, '删除笔记').last().tap()
  await learner.tap('确认')
  await expect(top).not.toContainText('次生风险也要登记。')
  await expect(top.getByRole('article')).toHaveCount(11)

  await learner.tap('云阅读')
  await press(learner, /考点精讲/, 'eBookNoteDetails')
  // Refuses one deletion with a message from the service. The loop then deletes the same first
  // note twice: the first try reports the refusal, the second succeeds.
  await world.disturb(api.NewCourse.DEL, { answer: { resultCode: 'BUSY', resultMsg: '稍后再试' }, times: 1 })
  for (const outcome of ['稍后再试', '删除成功']) {
    await button(learner, '删除笔记').first().tap()
    await learner.tap('确认')
    await expect(learner.see(outcome)).toBeVisible()
  }
  await expect(top).toContainText('启动与整合2条')
  await learner.page.goBack()

  await top.getByRole('tab', { name: '课程' }).tap()
  await press(learner, /直播带学/, 'myNotesDetails')
  await press(learner, '00:20/01:40', 'play\\?courseId=7001&courseItemId=700106')
  // One second short of the note's mark at 00:20, which leaves a little room for where playback
  // starts.
  await playerOf(learner).reaches(19)
})

test('a note shows as it was rewritten, though the learner was back before it was saved', async ({ learner }) => {
  const { page, top, world } = learner
  await open(learner, 'myNotes/myNotes?idx=1')
  await press(learner, /^为应对数据迁移失败/, 'searchDetails')
  await button(learner, '修改笔记').tap()
  // Keeps the save under way for four seconds, long enough to go back twice before it is done.
  await world.disturb(api.NewUser.NOTE_UPDNOTE, { delay: 4000 })
  await top.getByRole('textbox').fill('次生风险也要登记。')
  await learner.tap('保存')
  // The first step back closes the dialog and the second leaves the question, so the list may be
  // shown before the new text is stored.
  await page.goBack()
  await expect(page.getByRole('dialog', { name: '修改试题笔记' })).toBeHidden()
  await page.goBack()
  await expect(page).toHaveURL(/myNotes/)
  await expect(top.getByRole('article').first()).toContainText('次生 = 应对措施带来的')
  // The assertion retries, so the rewritten text may still arrive after the list has appeared.
  await expect(top.getByRole('article').first()).toContainText('次生风险也要登记。')
})

test('practises five errors, the whole collection, and the errors of one attempt', async ({ learner }) => {
  // Resolved at each use, so it reads the position in whichever run is open.
  const position = learner.top.locator('.position')
  await open(learner, 'errorList/errorList')
  await press(learner, '错题练习', 'brushSettColl')
  for (const step of ['5', '确定']) await learner.tap(step)
  await expect(position).toHaveText('1/5')

  await open(learner, 'collectList/collectList')
  await expect(learner.top).toContainText('共12道')
  await press(learner, '错题练习', `brushSettColl.*paperType=${paperTypes.collection}`)
  // No number is chosen this time, and the practice takes in all twelve collected questions.
  await learner.tap('确定')
  await expect(position).toHaveText('1/12')

  await open(learner, 'testList/testList')
  await choose(learner, '试卷类型', '章节练习')
  await press(learner, '错题重做', 'test/test\\?paperLogId=')
  await expect(position).toHaveText(/^1\//)
})

test("edits a lesson's note on a page of its own, and finds the change among the course's notes", async ({
  learner,
}) => {
  const { top } = learner
  // Holds &, =, % and #, which have a meaning of their own in an address. The note must come back
  // with them unchanged.
  const text = '进度 & 成本 = 100% #要点'
  await open(learner, 'myNotes/myNotes')
  await press(learner, /直播带学/, 'myNotesDetails')
  await press(learner, '修改笔记', 'photoEditor')
  await top.getByRole('textbox').fill(text)
  await learner.tap('保存')
  await expect(top.locator('.lesson-note').first()).toContainText(text)
})

test('asks an expert, who answers a little later', async ({ learner }) => {
  const { top, world } = learner
  const thread = top.locator('section').filter({ hasText: '最后两周怎么安排？' })
  await open(learner, 'myQuestionsAnswers/myQuestionsAnswers?idx=Authority')
  await learner.tap('专家提问')
  await write(learner, '写下您的问题', '最后两周怎么安排？')
  await expect(thread).toBeVisible()
  await choose(learner, '是否解决', '未解决')
  // The new question stands beside one that was already waiting, which makes two that can be
  // deleted.
  await expect(button(learner, '删除提问')).toHaveCount(2)

  // Moves the service past the time its staff take to answer. Choosing the other filter afterwards
  // shows the question among the solved ones.
  await world.shiftClock(STAFF_DELAY)
  await choose(learner, '是否解决', '已解决')
  await thread.getByRole('button', { name: '回复' }).tap()
  await write(learner, '回复', '好的，就这么办。')
  // Removes the learner's own reply first and checks that the thread outlives it; the whole
  // question goes after that.
  await thread.getByLabel('删除回复').tap()
  await learner.tap('确认')
  await expect(thread).not.toContainText('就这么办')
  await thread.getByLabel('删除提问').tap()
  await learner.tap('确认')
  await expect(learner.see('暂无数据')).toBeVisible()
})

test('continues an attempt from the history, and deletes a month', async ({ learner }) => {
  const { top, page } = learner
  await open(learner, 'testList/testList')
  await choose(learner, '试卷类型', '错题重做')
  await expect(top.getByRole('article')).toHaveCount(1)
  await learner.tap('继续做题')
  await learner.tap('交卷')
  await learner.tap('交卷并查看结果')
  await learner.tap('确认交卷')
  await expect(page).toHaveURL(/testReport/)
  await page.goBack()
  // The same row offered to continue the attempt before. Now that the paper is handed in, it
  // offers the report.
  await expect(learner.see('做题报告')).toBeVisible()

  // The option that bears the filter's own title lifts the choice, so that papers of other types
  // show again.
  await choose(learner, '试卷类型', '选择试卷类型')
  // The whole history must be loaded, or the last month might not be the last, or might lack some
  // of its attempts.
  await readToEnd(learner)
  const month = (await top.locator('section h2').last().textContent())!
  await learner.tap('编辑')
  // all() takes the boxes present at that moment without waiting, which works because the list is
  // complete.
  for (const box of await top.locator('section').filter({ hasText: month }).getByRole('checkbox').all()) await box.tap()
  await learner.tap('删除')
  await learner.tap('确认')
  await expect(learner.see(month)).toBeHidden()
  await expect(top.getByRole('article').first()).toBeVisible()
})

test('renews the row of a paper whose attempts were deleted', async ({ learner }) => {
  await open(learner, 'mockTestPaper/mockTestPaper')
  const row = learner.top.getByRole('listitem').filter({ hasText: '全真模拟卷（一）' })
  await row.getByRole('button', { name: '测试记录' }).tap()
  for (const step of ['编辑', '全选', '删除', '确认']) await learner.tap(step)
  await expect(learner.see('暂无数据')).toBeVisible()
  await learner.page.goBack()
  // The same row as before, looked up again after the return: with its attempts gone it must offer
  // to start.
  await expect(row).toContainText('开始答题')
})

test('revises a waiting answer, and reads its mark when the teacher has come to it', async ({ learner }) => {
  const { top, world } = learner
  await open(learner, 'correctList/correctList')
  await press(learner, /案例分析真题/, 'correctInfo')
  await learner.tap('向批改老师提问>>')
  await write(learner, '写下您的问题', '这一问为什么扣分？')

  await learner.tap('第3题')
  await learner.tap('修改答案')
  await top.getByRole('textbox').clear()
  await learner.tap('保存')
  await expect(learner.see('提交答案不能为空')).toBeVisible()
  await top.getByRole('textbox').fill('先评估影响，再提交变更请求。')
  // Leaves question 3 with its text unsaved. It is saved after the return without being typed
  // again, so the draft has to outlast the switch.
  await learner.tap('第2题')
  await expect(learner.see('批阅中')).toBeVisible()
  await learner.tap('第3题')
  await learner.tap('保存')
  await learner.tap('修改答案')
  // This second revision is never saved. After the reload the teacher's mark must stand beside the
  // saved answer, with no trace of this text.
  await top.getByRole('textbox').fill('没来得及提交的修改。')

  await world.shiftClock(STAFF_DELAY)
  await learner.page.reload()
  await learner.tap('第3题')
  await expect(top).toContainText('先评估影响，再提交变更请求。')
  await expect(top).not.toContainText('没来得及提交的修改。')
  await expect(learner.see('已批阅')).toBeVisible()
  await press(learner, '重新做题>>', 'paperDetails')
})

test('pages through error reports, thirty at a time', async ({ learner }) => {
  await learner.login()
  await learner.open('/subView/my/main/ideaList/ideaList')
  const reports = learner.top.getByRole('article')
  await expect(reports).toHaveCount(30)
  await scrollToEnd(learner)
  // The second page takes the place of the first instead of growing it: 45 reports show as 30 and
  // then 15. The view must also be back at the top.
  await expect(reports).toHaveCount(15)
  await expect(reports.first()).toBeInViewport()
})
