import { api } from '@/config/api'
import { idOf } from '../../service/world/bank/attempts/shiti'
import { expect, test, type Learner } from '../support/learner'

const TABS = {
  my: '/pages/main/my/index/index',
  courses: '/pages/main/course/index/index',
}

const dialog = ({ page }: Learner) => page.getByRole('dialog').filter({ visible: true })

test('back closes what lies over a tab, first the dialog and then the sheet, and then leaves the app', async ({
  learner,
}) => {
  const { page } = learner
  await learner.login()
  await learner.chooseExam('2:405:')
  await learner.close() // what stood in the browser before the app
  await learner.open(TABS.courses)
  await learner.tap('查看作业')
  await dialog(learner).getByText('去完成').tap()
  await dialog(learner).getByRole('textbox').fill('It is never too late.')

  await page.goBack()
  await expect(dialog(learner)).toHaveCount(0)
  await learner.tap('查看作业')
  await dialog(learner).getByText('去完成').tap()
  await expect(dialog(learner).getByRole('textbox')).toBeVisible()

  await page.goBack()
  await expect(dialog(learner)).toHaveCount(0)
  await page.goBack()
  await expect(page).toHaveURL(/bridge\.js$/)
})

test('back closes the one-tap login over a tab', async ({ learner }) => {
  const { page } = learner
  const login = learner.see('本机号一键登录')
  await learner.open(TABS.my)
  await learner.tap('登录/注册')
  await expect(login).toBeVisible()
  await page.goBack()
  await expect(login).toBeHidden()
  await expect(page).toHaveURL(/my\/index\/index/)
})

test('an iPhone that starts on a tab or a page asks for the agreement there, and then shows the tabs', async ({
  learner,
}) => {
  const { page, top } = learner
  const agreement = page.getByRole('dialog', { name: '服务协议与隐私政策' })
  await learner.takePhone({ platform: 'ios' })
  await learner.acceptNoTerms()
  await learner.open(TABS.courses)
  await learner.tap('《服务协议》')
  await expect(agreement).toBeHidden()
  await page.goBack()
  await expect(agreement).toBeVisible()
  await expect(page.getByRole('navigation')).toBeHidden()

  await page.reload()
  await learner.tap('同意')
  await page.getByRole('navigation').getByText('精选').tap()
  await expect(top.getByText('免费课程', { exact: true })).toBeVisible()
})

test('a forced update is offered wherever the app starts', async ({ learner }) => {
  await learner.takePhone({ appVersion: '4.9.9' })
  await learner.open('/subView/exam/main/errorList/errorList')
  await expect(learner.see('立即升级')).toBeVisible()
  await expect(learner.see('下次再说')).toBeHidden()
})

test('an outage of the usual host leaves no phone with a standby host that never answers', async ({ learner }) => {
  const { page, world } = learner
  await page.route(/(api2|study2)\.quzo\.example/, (route) => route.abort())
  await world.disturb(api.ChooseTest.ALLTest, { status: 502, times: 2 })
  await learner.open('/pages/quzo/main/chooseExam/chooseExam')
  await learner.tap('CSPM-2')
  await expect(learner.see('免费课程')).toBeVisible()
  await page.reload()
  await expect(learner.see('免费课程')).toBeVisible()
})

test('options can be chosen after the phone’s clock was set back', async ({ learner }) => {
  const { page, top } = learner
  await learner.login()
  await learner.open(`/subView/exam/main/paperDetails/paperDetails?paperId=${idOf('第一章 启动与整合')}`)
  await learner.tap('考试模式')
  const option = top.getByRole('radio', { name: 'B' })
  await expect(option).toBeVisible()
  await page.evaluate(() => {
    const now = Date.now
    Date.now = () => now() - 120_000
  })
  await option.tap()
  await expect(top.locator('.position b')).toHaveText('2')
  await page.waitForTimeout(400) // a quicker tap counts as the second of a double tap
  await option.tap()
  await expect(top.locator('.position b')).toHaveText('3')
})
