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
  await expect(dialog(learner).getByRole('textbox')).toHaveValue('It is never too late.')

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
