/*
 * Follows learners through the tabs of the older exams, and checks what some editions and exams
 * leave out. The helpers at the top find buttons, pages and tabs, and `prepareFor` sets up the
 * edition and exam before it opens a page. It does not log in, so a test that needs an account
 * does that itself beforehand.
 */
import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { handInOlder } from '../support/handIn'
import { expect, test, type Learner } from '../support/learner'

const button = ({ top }: Learner, name: string | RegExp) => top.getByRole('button', { name })
/**
 * A part of the route is enough, such as `exam/index`, and the element must be the top page, so a
 * page covered by another one doesn't count.
 */
const isOn = ({ page }: Learner, path: string) => expect(page.locator(`.top[data-route*="${path}"]`)).toBeVisible()
const openTab = ({ page }: Learner, name: string) =>
  page.getByRole('navigation').getByText(name).filter({ visible: true }).tap()

async function prepareFor(learner: Learner, exam: string, path = '') {
  await learner.takePhone({ edition: 'KEV' })
  await learner.chooseExam(exam, 'older')
  await learner.open(path)
}

for (const edition of ['KEV', 'TESSARO']) {
  test(`a new learner of ${edition} gets from the first start to a report by tapping`, async ({ learner }) => {
    const { top } = learner
    await learner.takePhone({ edition, oneTap: false })
    await learner.chooseNoExam()
    await learner.open()

    await learner.tap('银行从业')
    await learner.tap('银行从业资格（初级）')
    await expect(learner.see('直播课程')).toBeVisible()

    await openTab(learner, '题库')
    await top.getByRole('tab', { name: '个人理财' }).tap()
    // A guest sees a dash in place of the number of mistakes. After the login the same button
    // shows 0, which tells the two states apart.
    await expect(button(learner, /我的错题/)).toContainText('-')
    await learner.tap('立即做题')
    // The tap on the paper has led a guest to the login, where the phone number has to be proved
    // because one-tap login was switched off above.
    await learner.proveNumber(cast.stranger.phone)
    await top.getByRole('checkbox').check()
    await learner.tap('登录')
    await isOn(learner, 'exam/index')

    await expect(button(learner, /我的错题/)).toContainText('0')
    await top.getByRole('tab', { name: '个人理财' }).tap()
    await learner.tap('立即做题')
    await top.locator('.option-row').first().tap()
    await handInOlder(learner)
    await isOn(learner, 'testReport')
    // The first option may be right or wrong, so either is accepted, but just one question may
    // count as answered.
    await expect(button(learner, /^第\d+题，答[对错]/)).toHaveCount(1)

    // The answer counts for the class whose tab was chosen.
    await button(learner, '返回').tap()
    // One entry of the tree has one question done, such as `1/12`; the others must not show the
    // answer too.
    await expect(top.locator('.knowledge-tree').getByText(/^1\/\d+$/)).toHaveCount(1)
    await button(learner, /^知识点练习$/).tap()
    await learner.tap('学习评估')
    await expect(learner.see('预估得分')).toBeVisible()
  })
}

for (const [exam, generation, path, last] of [
  ['1:109:301:', 'older', '', '考试资料'],
  ['1:109:301:', 'older', '/pages/main/course/index/index', '暂无课程'],
  ['1:103:163:', 'newer', '', '备考资料'],
  ['1:103:163:', 'newer', '/subView/exam/main/mockList/mockList?pageId=1', '考试工具'],
  ['1:103:163:', 'newer', '/subView/coin/main/coinCenter/coinCenter', '随行保温杯 450ml'],
] as const) {
  test(`${path || 'home'} sells nothing of ${exam} where a school enrols its learners`, async ({ learner }) => {
    await learner.takePhone({ edition: 'LANYUEXUETANG' })
    await learner.login('free')
    await learner.chooseExam(exam, generation)
    await learner.open(path)
    // Nothing for sale would be found on an empty page either, so a text of the loaded page is
    // awaited before the count.
    await expect(learner.see(last).last()).toBeVisible()
    await expect(learner.top.getByText(/[￥¥]|全部课程|去选购|课程代金券|课程礼券/)).toHaveCount(0)
  })
}

test('home loads once for an exam, and again when that has failed and the learner asks', async ({ learner }) => {
  const { page, world } = learner
  // Aborted calls don't reach the services, so the count at the end takes in only what is loaded
  // after the learner asks again.
  await page.route('**/productapi/**', (route) => route.abort())
  await prepareFor(learner, '1:109:301:')
  await expect(learner.see('再试一次')).toBeVisible()

  await page.unroute('**/productapi/**')
  await learner.tap('再试一次')
  // Home is left and entered twice. If each return loaded it anew, the services would have been
  // asked three times instead of once.
  for (const visit of [1, 2]) {
    await test.step(`visit ${visit}`, async () => {
      await openTab(learner, '题库')
      await isOn(learner, 'exam/index')
      await openTab(learner, '首页')
      await expect(learner.see('直播课程')).toBeVisible()
    })
  }
  await expect.poll(() => world.received(api.Home.PRODUCTTAGS)).toHaveLength(1)
})

for (const [entry, path] of [
  ['背单词', 'sub/words/'],
  ['联考估分', 'sub/assessScore/'],
] as const) {
  test(`the home of the joint exam leads to ${entry}`, async ({ learner }) => {
    // `prepareFor` opens home at once, so the login has to come before it.
    await learner.login()
    await prepareFor(learner, '2:338:')
    await learner.tap(entry)
    await isOn(learner, path)
  })
}

test('an exam of schools has its featured products, and no script of the generic home', async ({ learner }) => {
  const scripts: string[] = []
  // The listener is added before the page opens, since it doesn't hear of requests made earlier.
  // It notes every address, and those of the generic home are picked out at the end.
  learner.page.on('request', (request) => scripts.push(request.url()))
  await learner.chooseExam('2:405:')
  await learner.open()
  await learner.tap('峦试英语 词汇交际速记')
  await isOn(learner, 'subView/course/main/productInfo')
  expect(scripts.filter((url) => url.includes('GenericHome'))).toEqual([])
})
