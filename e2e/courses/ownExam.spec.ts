/*
 * For each entry of `exams`, buys a question bank from the home page and checks that a mock paper
 * refused before the purchase opens after it. The exam is chosen before the papers are opened, and
 * the expected bank and price come from the entry.
 */
import { expect, test, type Learner } from '../support/learner'
import { on } from '../support/screen'

/**
 * The payment page sits in an iframe, which ordinary locators do not look into.
 */
const webPage = (learner: Learner) => on(learner, 'webload').frameLocator('iframe')

const exams = [
  { name: 'GALDUR', path: '1:103:164:', bank: '大型项目管理认证 题库年卡', price: '￥258' },
  { name: 'CSPM-2', path: '1:103:111794:111802:', bank: '项目管理能力评价二级 题库年卡', price: '￥168' },
]

for (const { name, path, bank, price } of exams) {
  test(`a newcomer of ${name} finds its question bank at home, buys it, and opens what was shut`, async ({
    learner,
  }) => {
    test.slow()
    const lastMock = learner.top.getByRole('listitem').filter({ hasText: '全真模拟卷（六）' })
    const mocks = '/sub/exam/main/mockTestPaper/mockTestPaper'
    await learner.login('free')
    await learner.chooseExam(path)
    await learner.open(mocks)
    await lastMock.getByRole('button').first().tap()
    await expect(learner.see('暂无权限，请先开通')).toBeVisible()

    await learner.open('/pages/main/main/index/index')
    await learner.tap(bank)
    await learner.tap('立即购买')
    await learner.tap('我已阅读并同意')
    await learner.tap('微信支付')
    await learner.tap('确认支付')
    await expect(webPage(learner).getByText(price)).toBeVisible()
    await webPage(learner).getByText('确认付款').tap()
    await expect(webPage(learner).getByRole('heading', { name: '支付成功' })).toBeVisible()

    // The list is opened anew, and `lastMock` finds the same paper in it again.
    await learner.open(mocks)
    await lastMock.getByRole('button').first().tap()
    await expect(learner.see('考试模式')).toBeVisible()
  })
}
