/*
 * Drives the AI tutor chat through broken, refused, stalled and stopped answer streams, and
 * through the list of earlier conversations. The stream tests share a pattern: they set up a
 * disturbance, ask a question by tapping or typing, and compare the text on the page with what
 * `answerOn` gives for the same question and exercise. A disturbance has to be in place before the
 * question is asked, because it must already hold when the stream opens. `calm` lifts it again, so
 * that a later attempt can succeed.
 */
import { api } from '@/config/api'
import { answerOn } from '../../service/world/tutor/answers'
import { onShiti } from '../../service/world/writings/writing'
import { expect, test, type Learner } from '../support/learner'
import { picture } from '../support/picture'

const { dataId: shitiId } = onShiti('26 条风险')
const remark = '请帮我讲解一下这道题'

async function openChat(learner: Learner) {
  await learner.login()
  await learner.open(`/subView/ai/main/aiChat/aiChat?stdId=${shitiId}`)
  // The suggested question shows that the chat is ready, and several tests tap it next.
  await expect(learner.see(remark)).toBeVisible()
}

/**
 * Earlier answers stay in the list, so the newest one is the last.
 */
const lastAnswer = ({ top }: Learner) => top.locator('.answer .text').last()
const history = ({ page }: Learner) => page.getByRole('dialog', { name: '对话记录', exact: true })

/** With a double tap, since the button then stops the answer. */
async function ask(learner: Learner, text: string) {
  await learner.top.getByPlaceholder('可以向我提问').fill(text)
  await learner.see('发送').dblclick()
}

for (const platform of ['android', 'ios'] as const) {
  test(`on ${platform} an answer whose connection breaks comes whole, once, in one conversation`, async ({
    learner,
  }) => {
    await learner.takePhone({ platform })
    await openChat(learner)
    await learner.world.disturb(api.AI.AI_ANSWER_STREAM, { cutAfter: 6 })
    await learner.tap(remark)
    // The beginning of the answer must be on the page before the world is calmed, or the stream
    // might run through without a break and leave nothing to resume.
    await expect(lastAnswer(learner)).toContainText('这道题考')
    await learner.world.calm()

    await expect(learner.see('再出一道类似的题')).toBeVisible({ timeout: 30_000 })
    // This compares the whole text, so a piece that is missing or written twice after the
    // reconnection fails here.
    await expect(lastAnswer(learner)).toHaveText(answerOn(remark, shitiId))
    const calls = await learner.world.received(api.AI.AI_ANSWER_STREAM)
    // At least one call with this header shows that the page resumed the stream and did not just
    // ask afresh.
    expect(calls.some(({ headers }) => headers['last-event-id'])).toBe(true)

    await learner.tap('历史对话')
    // A reconnection that started a second conversation would leave two buttons under today.
    await expect(history(learner).locator('section', { hasText: '今天' }).getByRole('button')).toHaveCount(1)
  })
}

for (const platform of ['android', 'harmonyos'] as const) {
  test(`on ${platform} a refused stream ends the wait, and the answer can be asked for again`, async ({
    learner,
    page,
  }) => {
    await learner.takePhone({ platform })
    await openChat(learner)
    // Matches a call whose `content` is not empty and refuses it once, so the request made by 重新回答
    // goes through.
    await page.route(/answerStream\.do\?content=[^&]/, (route) => route.fulfill({ status: 503 }), { times: 1 })
    await learner.tap(remark)
    await expect(learner.see('已停止解答...')).toBeVisible()
    await learner.tap('重新回答')
    await expect(lastAnswer(learner)).toContainText('这道题考')
  })
}

test('a learner comes from a question, stops an answer, has it written again and turns to a teacher', async ({
  learner,
  page,
}) => {
  await learner.login()
  await learner.open(`/subView/exam/main/search/searchDetails?id=${shitiId}`)
  await learner.tap('还不明白？试试问问小澜AI')
  await learner.world.disturb(api.AI.AI_ANSWER_STREAM, { stallAfter: 4 })
  await learner.tap(remark)
  // The stream stalls with 8 characters written. The lengths here and in the scrolling test both
  // fit (stallAfter - 2) * 4: 4 gives 8, and 40 gives 152.
  await expect(lastAnswer(learner)).toHaveText(answerOn(remark, shitiId).slice(0, 8))
  await learner.tap('历史对话')
  await expect(learner.see('请等待当前回复完成后方再切换')).toBeVisible()

  await learner.tap('停止回答')
  await expect(learner.see('已停止解答...')).toBeVisible()
  // Without this the answer that is asked for again would stall as well.
  await learner.world.calm()
  await learner.tap('重新回答')
  await expect(learner.see('已为您重新回答')).toBeVisible()
  await learner.tap('再出一道类似的题')
  await expect(lastAnswer(learner)).toHaveText(answerOn('再出一道类似的题', shitiId))
  // The notice belongs to the rewritten answer; the one that follows must not repeat it.
  await expect(learner.see('已为您重新回答')).toHaveCount(1)

  await expect(learner.see('重新回答')).toBeVisible()
  await learner.see('没帮助').last().tap()
  await learner.tap('立即咨询人工客服')
  await page.getByLabel('问题内容').fill('登记册和日志还是分不清')
  // The wait starts before the tap, since the event could otherwise pass with nobody listening.
  const album = page.waitForEvent('filechooser')
  await learner.tap('添加图片')
  await (await album).setFiles(picture)
  await expect(learner.see('查看图片1')).toBeVisible()
  await learner.tap('立即提交')
  await expect(learner.see('提问成功')).toBeVisible()
  await expect(learner.top.getByText('新建对话')).toBeVisible()

  await page.reload()
  // The stopped answer keeps its 8 characters as the first of the conversation, even after a
  // reload.
  await expect(learner.top.locator('.answer .text').first()).toHaveText(answerOn(remark, shitiId).slice(0, 8))
  await learner.open('/subView/exam/main/myQuestionsAnswers/myQuestionsAnswers')
  await expect(learner.see('登记册和日志还是分不清')).toHaveCount(1)
})

test('a learner who scrolls up reads in peace, and leaving closes the stream', async ({ learner, page }) => {
  // On so low a screen the answer outgrows the list, which the scroll check below depends on.
  await page.setViewportSize({ width: 390, height: 420 })
  await learner.takePhone({ platform: 'harmonyos' })
  await openChat(learner)
  await learner.world.disturb(api.AI.AI_ANSWER_STREAM, { stallAfter: 40 })
  const list = learner.top.locator('main')
  await ask(learner, '这道题考查了哪些知识点？')
  // Scrolling by script sends no touch events, so a touch is played by hand first.
  await list.dispatchEvent('touchstart')
  await list.dispatchEvent('touchend')
  await list.evaluate((element) => element.scrollTo({ top: 0, behavior: 'instant' }))
  // Waits for all 152 characters, so that the position is read after the text has grown.
  await expect(lastAnswer(learner)).toHaveText(answerOn('这道题考查了哪些知识点？', shitiId).slice(0, 38 * 4))
  // Position 0 would prove nothing on a list that fits the screen, so the second value confirms
  // that there was room to scroll.
  expect(
    await list.evaluate(({ scrollTop, scrollHeight, clientHeight }) => [scrollTop, scrollHeight > clientHeight]),
  ).toEqual([0, true])

  // The stalled stream is still open, so leaving the page has to abort it, which the browser
  // reports as a failed request.
  const closed = page.waitForEvent('requestfailed', (call) => call.url().includes('answerStream'))
  await learner.tap('返回')
  await closed
})

test('earlier conversations are reopened, deleted and cleared', async ({ learner }) => {
  await openChat(learner)
  await learner.tap('历史对话')
  await learner.tap('关键路径的题有什么解题思路？')
  await expect(learner.top.locator('.question-card')).toContainText('只能有一条关键路径')
  await learner.tap('历史对话')
  await learner.tap('买保险这道题考查了哪些知识点？')
  await expect(learner.top.locator('.question-card')).toContainText('台风多发区')

  await learner.tap('历史对话')
  await learner.tap('编辑')
  // This conversation is the one opened last, so deleting it must also take the chat back to its
  // opening suggestions.
  await history(learner).locator('.entry', { hasText: '买保险' }).getByLabel('删除对话').tap()
  await expect(learner.see('试试这样问我：')).toBeVisible()
  await expect(history(learner).locator('.entry')).toHaveCount(2)

  await learner.tap('全部删除')
  await learner.tap('清空')
  await expect(history(learner).locator('.entry')).toHaveCount(0)
  await learner.tap('全部删除')
  await expect(learner.see('没有记录哦~')).toBeVisible()
})
