/*
 * Drives the older exam pages in a browser, from the lists through the answering page to reports,
 * analyses and records. Before a test, one banking exam is chosen; the test then logs in where it
 * needs to, opens a route built by one of the two path helpers, and taps on. The route shown on
 * the top page tells whether a tap has led where it should. Where the screen can't tell how often
 * the service was asked, the requests it received are counted instead.
 */
import { api } from '@/config/api'
import { follow } from '../support/follow'
import { expect, test, type Learner } from '../support/learner'

const BANKING = '1:109:301:'
/**
 * The name stands twice in a route: page('list') gives /sub/exam/main/list/list. A query, where
 * one is needed, is appended by the caller.
 */
const page = (name: string) => `/sub/exam/main/${name}/${name}`
const records = (name: string) => `/sub/my_exam/main/${name}/${name}`

// Runs ahead of the test body, so the exam is already chosen when a test logs in, changes the
// edition or opens its first page.
test.beforeEach(({ learner }) => learner.chooseExam(BANKING, 'older'))

/**
 * The attribute holds the route without its leading slash, which slice(1) takes off. The assertion
 * retries, so it also serves to wait for a navigation to end.
 */
const isOn = (learner: Learner, path: string) => expect(learner.top).toHaveAttribute('data-route', path.slice(1))

test("begins a day's paper from the calendar, and goes on with it later", async ({ learner }) => {
  await learner.login('banker')
  await learner.open(`${page('list')}?paperType=DailyPractice`)
  const rows = learner.top.getByRole('article')
  // Index 9 is the tenth row. Seeing it first proves that the list was long before the calendar
  // cut it down to one paper.
  await expect(rows.nth(9)).toBeVisible()
  await learner.tap('显示日历')
  // Waiting for the single row keeps the next tap from hitting a button of the long list.
  await expect(rows).toHaveCount(1)

  await learner.tap('做题')
  await isOn(learner, page('test'))
  await learner.open(records('testList'))
  // The records mix several kinds of papers, so the row is found by its kind, and the first match
  // is the one continued.
  await learner.top.getByRole('article').filter({ hasText: '每日一练' }).first().getByText('继续').tap()
  await learner.tap(/继续答题/)
  await isOn(learner, page('test'))
})

test('shows the solutions of an exam only once it is handed in', async ({ learner }) => {
  await learner.login('banker')
  await learner.open(`${page('list')}?paperType=Analog`)
  await learner.see('做题').nth(1).tap()
  await learner.tap('考试模式')
  await learner.top.getByRole('radio').first().tap()
  await learner.open(records('testList'))
  const row = learner.top.getByRole('article').first()
  // The attempt was left with one answer and not handed in. Its row therefore still offers to go
  // on, and its analysis shows the learner's answer while the solution stays hidden.
  await expect(row.getByText('继续')).toBeVisible()
  await row.getByText('查看解析').tap()
  await expect(learner.see('你的答案')).toBeVisible()
  await expect(learner.see(/^解析/)).toBeHidden()
})

test('each practice of a knowledge point keeps an analysis of its own', async ({ learner }) => {
  await learner.login('banker')
  // The first pass meets a run of ten questions, answers one and hands in. The second pass then
  // meets nine, so the two attempts can be told apart by their totals.
  for (const left of ['/10', '/9']) {
    await learner.open(page('knowList'))
    await learner.see('继续').first().tap()
    await learner.tap(/继续答题/)
    await expect(learner.top).toContainText(left)
    await learner.top.getByRole('radio').first().tap()
    for (const step of ['答题卡', '交卷结束考试']) await learner.tap(step)
    await isOn(learner, page('testReport'))
  }
  await learner.open(records('testList'))
  // The last matching row is the earlier attempt, the one with ten questions. The locator is
  // resolved again at each use, so it still works after the return from the analysis.
  const first = learner.top.getByRole('article').filter({ hasText: '知识点练习' }).last()
  await first.getByText('查看解析').tap()
  await expect(learner.top).toContainText('/10')
  await learner.tap('返回')
  // The same attempt is now reached by way of its report. A total of /9 here would mean that the
  // later attempt had taken its place.
  await first.getByText('报告').tap()
  await learner.tap('全部解析')
  await expect(learner.top).toContainText('/10')
})

test("an edition that opens with the calendar asks once, for today's papers", async ({ learner }) => {
  await learner.takePhone({ edition: 'NUVRA' })
  await learner.login('banker')
  await learner.open(`${page('list')}?paperType=DailyPractice`)
  await expect(learner.top.getByRole('article')).toHaveCount(1)
  // This count is read once, without retrying. It comes after the row has appeared, when a request
  // for the list must already have been made.
  expect(await learner.world.received(api.Exam.DAILYPAPER_DATALIST)).toHaveLength(1)
})

test('practises a knowledge point that is begun, redoes one that is done, and reads its analysis', async ({
  learner,
}) => {
  await learner.login('banker')
  // The second entry answers the dialog that the button brings up. The analysis has none, so its
  // answer is undefined and the tap below is skipped.
  for (const [button, answer] of [['继续', /继续答题/], ['重做', '确定'], ['查看解析']] as const) {
    await learner.open(page('knowList'))
    // From the second pass on, the answering page was open before. Waiting for the list keeps the
    // button from being looked for too early.
    await isOn(learner, page('knowList'))
    await learner.see(button).first().tap()
    if (answer) await learner.tap(answer)
    await isOn(learner, page('test'))
    await expect(learner.top.getByText(/单选题|多选题|判断题/).first()).toBeVisible()
  }
})

// What follows the path is gathered into steps, tapped in order. The custom practice, for example,
// taps 自定义练习 and then 确定. A row becomes a test of its own, and its name must be unique because it
// goes into the title.
for (const [name, path, ...steps] of [
  ['the whole error book', records('wrongList'), '开始做题'],
  ['a custom practice of errors', records('wrongList'), '自定义练习', '确定'],
  ['a collected chapter', records('collectList'), '做题'],
  ['the analysis of a collected chapter', records('collectList'), '查看解析'],
  ['a frequent point that is begun', page('highKnowList'), '继续', /继续答题/],
  ['frequent errors', page('highWrongList'), '做题'],
] as const) {
  test(`opens ${name} on the answering page`, async ({ learner }) => {
    await learner.login('banker')
    await learner.open(path)
    for (const step of steps) await learner.see(step).first().tap()
    await isOn(learner, page('test'))
    await expect(learner.top.getByText(/单选题|多选题|判断题/).first()).toBeVisible()
  })
}

test('a practice of errors begins anew each time, and the one that was left goes on from the records', async ({
  learner,
}) => {
  await learner.login('banker')
  await learner.open(records('wrongList'))
  await learner.see('做题').first().tap()
  // Not bound to one run: it means the first option of whatever question is on screen, so it can
  // be checked in the old and the new run alike.
  const option = learner.top.locator('.option-row').first()
  await option.tap()
  // The answer must have reached the service before the page is left, since the end of the test
  // expects to find it again.
  await expect.poll(() => learner.world.received(api.Exam.SUBMIT_KEGUAN)).toHaveLength(1)
  await learner.tap('返回')
  await learner.tap('退出')
  await learner.see('做题').first().tap()
  await isOn(learner, page('test'))
  await expect(option).not.toBeChecked()

  await learner.open(records('testList'))
  // Two runs can now be continued. The one begun last comes first, so index 1 is the run that
  // holds the answer.
  await learner.see('继续').nth(1).tap()
  await learner.tap('继续答题')
  await expect(option).toBeChecked()
})

test('a collection shrinks by what is taken out of it, and is cleared at a tap', async ({ learner }) => {
  await learner.takePhone({ edition: 'NUVRA' })
  await learner.login('banker')
  await learner.open(records('collectList'))
  await expect(learner.see('收藏总数:2')).toBeVisible()
  await learner.see('做题').first().tap()
  await isOn(learner, page('test'))
  // The question is already in the collection, so this tap takes it out, and the total falls from
  // 2 to 1.
  await learner.tap('收藏')
  await learner.page.goBack()
  await learner.tap('退出')
  await expect(learner.see('收藏总数:1')).toBeVisible()

  await learner.tap('清空收藏')
  await expect(learner.see('收藏总数:0')).toBeVisible()
})

test('drags the classes into another order, which the lists and the next visit keep', async ({ learner }) => {
  await learner.takePhone({ edition: 'NUVRA' })
  await learner.login('banker')
  await learner.open(page('highWrongList'))
  await follow(learner, learner.top.getByRole('button', { name: '选择科目', exact: true }), 'tclassEdit')
  await learner.tap('移除法律法规与综合能力')
  await learner.tap('移除个人理财')
  // By now this is the one class left. The removal is refused with a message, and the class stays.
  await learner.tap('移除风险管理')
  await expect(learner.see('至少保留一个科目')).toBeVisible()
  // Puts the class back behind 风险管理. The exact name matters, as a looser match would also accept
  // 移除个人理财.
  await learner.top.getByRole('button', { name: '个人理财', exact: true }).tap()

  const cells = learner.top.getByRole('listitem')
  await cells.last().dragTo(cells.first())
  // Given an array, toHaveText checks the number of cells and their order as well as their texts.
  await expect(cells).toHaveText(['个人理财', '风险管理'])
  await learner.tap('选好了')
  await isOn(learner, page('highWrongList'))
  await expect(learner.top.getByRole('tab')).toHaveText(['个人理财', '风险管理'])
  await expect(learner.top.getByText(/理财计算基础|理财产品/).first()).toBeVisible()

  // Opening the editor a second time shows that the order was kept and did not just live in the
  // page that was closed.
  await follow(learner, learner.top.getByRole('button', { name: '选择科目', exact: true }), 'tclassEdit')
  await expect(cells).toHaveText(['个人理财', '风险管理'])
})

test('searches page by page and opens a question', async ({ learner }) => {
  await learner.login('banker')
  await learner.open(page('searchList'))
  await learner.top.getByPlaceholder('输入关键词进行搜索').fill('银行')
  await learner.tap('搜索')
  const hits = learner.top.locator('.hit')
  await hits.nth(9).scrollIntoViewIfNeeded()
  // Bringing the foot of the list into view asks for more hits. The tap on index 10, the eleventh,
  // then waits until that hit is there.
  await learner.top.locator('.list-footer').scrollIntoViewIfNeeded()
  await hits.nth(10).tap()
  await isOn(learner, page('test'))
})

test('asks a guest who searches to log in, and remembers the term', async ({ learner }) => {
  await learner.open(page('searchList'))
  await learner.top.getByPlaceholder('输入关键词进行搜索').fill('银行')
  await learner.tap('搜索')
  await expect(learner.see('需要登录才能继续搜题')).toBeVisible()
  // The reload drops what the page held in memory, so the term tapped next must have been stored.
  await learner.page.reload()
  await learner.tap('银行')
  await expect(learner.see('需要登录才能继续搜题')).toBeVisible()
})

test('keeps an edited note in its form until the service has it', async ({ learner }) => {
  await learner.login('banker')
  await learner.open(records('noteList'))
  await learner.see('编辑').first().tap()
  // The angle brackets show that a note is displayed as text: read as markup, <存单> would vanish
  // from the article.
  await learner.page.getByPlaceholder('请输入你的笔记').fill('质押要交付 <存单>')
  // The leading ** matches any host, and the trailing * lets a query follow the path.
  const update = `**/${api.Course.STUNOTE_UPDATE}*`
  await learner.page.route(update, (call) => call.abort())
  await learner.tap('提交')
  await expect(learner.see('笔记修改失败')).toBeVisible()
  // Lets the request through again. The form is not filled a second time, so the next submission
  // succeeds only if the text outlived the failure.
  await learner.page.unroute(update)
  await learner.tap('提交')
  await expect(learner.top.getByRole('article').first()).toContainText('质押要交付 <存单>')
})
