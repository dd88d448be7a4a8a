import { expect, type Learner } from './learner'

export async function logOut(learner: Learner) {
  await learner.page.bringToFront()
  await learner.open('/subView/my/main/set/set')
  await learner.tap('退出登录')
  await learner.page.getByRole('dialog').getByText('退出', { exact: true }).tap()
  await expect(learner.see('退出登录')).toBeHidden()
}

const loginPage = 'subView/login/main/login/login'

export async function logIn(learner: Learner, phone: string) {
  await learner.page.bringToFront()
  await learner.open(`/${loginPage}`)
  await learner.page.getByRole('checkbox').check()
  await learner.proveNumber(phone)
  await learner.tap('登录')
  // Another message may take the place of "登录成功" at once.
  await expect(learner.top).not.toHaveAttribute('data-route', loginPage)
}
