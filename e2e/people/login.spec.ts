/*
 * Takes different people through the login: by code, by password, by one tap, through WeChat, as
 * newcomers and with a forgotten password. Most of the tests start with `follow`, whose link
 * demands a login before it leads to the question bank, and end with `arrives`, which shows that
 * the wanted page was remembered on the way. The people come from `cast`, and which of them logs
 * in decides what the app shows in between.
 */
import type { DeviceProfile } from '@/kit/phone/device'
import { cast } from '../../service/world/people/people'
import { expect, test, type Learner } from '../support/learner'

/** Comes by a link to the question bank that is good for those who are logged in. */
async function follow(learner: Learner, phone: Partial<DeviceProfile> = {}) {
  // One-tap login is off unless a test asks for it: `phone` is spread last, so its `oneTap: true`
  // wins.
  await learner.takePhone({ oneTap: false, ...phone })
  await learner.open('/pages/main/comm/outlink/outlink?isLogin=1&classifyId=1:103:163:&pageCode=exam_index')
}

/**
 * A page further back may hold a field with the same hint, and `fill` refuses to choose between
 * two matches, so hidden fields are left out.
 */
const write = ({ page }: Learner, hint: string | RegExp, text: string) =>
  page.getByPlaceholder(hint).filter({ visible: true }).fill(text)

const acceptAgreements = ({ top }: Learner) => top.getByRole('checkbox').filter({ visible: true }).check()

const arrives = ({ page }: Learner) => expect(page).toHaveURL(/#\/pages\/main\/exam\/index\/index/)

test('asks for a login, and goes on to where the learner wanted', async ({ learner }) => {
  await follow(learner)
  await learner.proveNumber(cast.free.phone)
  // The agreements are not ticked yet, so this first tap brings up the dialog; after the consent a
  // second tap does the login.
  await learner.tap('登录')
  await learner.page.getByRole('dialog', { name: '请同意服务条款' }).getByText('确定').tap()
  await learner.tap('登录')
  await arrives(learner)
})

test('a guest who logs in over the open classes reads which are booked', async ({ learner }) => {
  await learner.open('/subView/course/main/openClass/openClass')
  // Booking as a guest leads to the login, which here offers the number of the phone.
  await learner.see('预约直播').first().tap()
  await learner.page.getByRole('checkbox').tap()
  await learner.tap('本机号一键登录')
  // The list was loaded for a guest, so it has to be fetched again to know the bookings of the
  // person who logged in.
  await expect(learner.see('已预约')).toBeVisible()
})

test('takes a password from somebody who declines to use the number in the phone', async ({ learner }) => {
  await follow(learner, { oneTap: true })
  // The phone could log in by one tap, so the password has to be chosen first.
  await learner.page.getByRole('button', { name: '密码登录' }).tap()
  await write(learner, '请输入账号', cast.enrolled.phone)
  await write(learner, '请输入密码', cast.enrolled.password)
  await acceptAgreements(learner)
  await learner.tap('登录')
  await arrives(learner)
})

test('greets a new learner with gifts', async ({ learner }) => {
  await follow(learner)
  await acceptAgreements(learner)
  await learner.proveNumber(cast.stranger.phone)
  await learner.tap('登录')
  await expect(learner.see('您的备考大礼包已到账')).toBeVisible()
  // The gifts cover the way on, so the dialog has to be closed before the question bank is
  // reached.
  await learner.page.getByRole('dialog').getByLabel('关闭').tap()
  await arrives(learner)
})

test('a new learner of a sibling edition closes the older login page', async ({ learner }) => {
  await follow(learner, { edition: 'NUVRA' })
  await acceptAgreements(learner)
  await learner.proveNumber(cast.stranger.phone)
  await learner.tap('登录')
  await expect(learner.see('登录成功')).toBeVisible()
  // In this edition a new learner closes the page by hand, and the wanted page must still follow.
  await learner.tap('关闭')
  await arrives(learner)
})

test('registers a cancelled number again, if the learner wants to', async ({ learner }) => {
  await follow(learner)
  await acceptAgreements(learner)
  await learner.proveNumber(cast.cancelled.phone)
  await learner.tap('登录')
  // A cancelled number is not registered again silently: the app asks, and goes on after the
  // consent.
  await expect(learner.see('该账号已注销，是否重新注册')).toBeVisible()
  await learner.tap('确定')
  await expect(learner.see('您的备考大礼包已到账')).toBeVisible()
})

test('gives a WeChat account its phone number', async ({ learner }) => {
  await follow(learner)
  await acceptAgreements(learner)
  await learner.tap('微信')
  await learner.page.getByRole('radio', { name: '小满' }).tap()
  await learner.tap('允许')
  await expect(learner.see('注册绑定手机号')).toBeVisible()
  // Binding a number is a page of its own, and the consent given on the login page does not carry
  // over to it.
  await acceptAgreements(learner)
  await learner.proveNumber(cast.free.phone)
  await learner.tap('确认注册绑定手机号')
  await arrives(learner)
})

test('sets a new password for one that was forgotten', async ({ learner }) => {
  const { phone } = cast.enrolled
  await follow(learner, { platform: 'ios' })
  // On this platform the login page must not offer WeChat.
  await expect(learner.see('微信')).toBeHidden()
  await learner.tap('账号密码')
  await learner.tap('忘记密码')
  await learner.proveNumber(phone)
  await write(learner, '请输入密码', 'Quzo2026')
  await learner.tap('完成')

  await write(learner, '请填写新密码', 'Quzo2026')
  // Differs from the line above in its last digit, so that the mismatch is reported.
  await write(learner, '请再次输入新密码', 'Quzo2027')
  await learner.tap('确认修改')
  await expect(learner.see('两次输入的密码不一致，请重新输入')).toBeVisible()
  // The first field keeps its text, so correcting the repetition is enough.
  await write(learner, '请再次输入新密码', 'Quzo2026')
  await learner.tap('确认修改')
  await learner.tap('立即登录')

  await write(learner, '请输入账号', phone)
  // Logging in with the new password proves that the change has reached the service and not just
  // the page.
  await write(learner, '请输入密码', 'Quzo2026')
  await acceptAgreements(learner)
  await learner.tap('登录')
  await arrives(learner)
})
