import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { expect, test, type Learner } from '../support/learner'
import { logIn, logOut } from '../support/loggingIn'
import { playerOf, playPage, secondsHeld } from '../support/watching'

const profile = '/subView/my/main/info/info'
const nameOf = (tab: Learner, name: string) => tab.top.getByRole('button', { name: `昵称 ${name}` })

const expectHome = ({ top }: Learner) => expect(top).toHaveAttribute('data-route', 'pages/main/main/index/index')

test('a logout and another login hold in every tab', async ({ learner: first }) => {
  test.slow()
  await first.takePhone({ oneTap: false })
  await first.login()
  await first.open(profile)
  const second = await first.openTab(profile)
  await expect(nameOf(second, '林晚晴')).toBeVisible()

  await logOut(first)
  await expectHome(second)
  await expect(second.page.getByText('林晚晴')).toHaveCount(0)
  await second.page.getByRole('navigation').getByText('题库').tap()
  await first.page.reload()
  await expect.poll(() => first.page.evaluate(() => window.$cache.isLoginSync())).toBe(false)

  await logIn(first, cast.free.phone)
  await second.open(profile)
  await expect(nameOf(second, '周予安')).toBeVisible()
  await logOut(second)
  await logIn(second, cast.enrolled.phone)
  await first.open(profile)
  await expect(nameOf(first, '林晚晴')).toBeVisible()
})

test.describe("in the iPhone's store", () => {
  const recharge = '/subView/my/main/lybRecharge/lybRecharge'
  const coins = (tab: Learner) => tab.top.locator('.coin-figure')

  async function buySixCoins(tab: Learner) {
    await tab.tap('立即充值')
    await tab.tap('确认充值')
    await tab.page.getByRole('dialog', { name: '应用内购买' }).getByText('购买', { exact: true }).tap()
  }

  test.beforeEach(async ({ learner }) => {
    await learner.takePhone({ platform: 'ios', oneTap: false })
    await learner.login('free')
  })

  test('an unfinished payment waits for who paid it, whoever buys meanwhile and in whichever tab', async ({
    learner,
  }) => {
    test.slow()
    await learner.world.disturb(api.User.IOS_PAY, { status: 503 })
    await learner.open(recharge)
    await buySixCoins(learner)
    await expect.poll(() => learner.world.received(api.User.IOS_PAY)).toHaveLength(1)
    const second = await learner.openTab(profile)
    await logOut(learner)
    await expectHome(second)
    await learner.world.calm()

    await logIn(second, cast.banker.phone)
    await learner.page.bringToFront()
    await buySixCoins(learner) // the page lay beneath the settings
    await expect(coins(learner)).toHaveText('澜岳币余额6澜岳币')
    await logOut(learner)
    await logIn(learner, cast.free.phone)
    await second.page.bringToFront()
    await second.open(recharge)
    await expect(coins(second)).toHaveText('澜岳币余额6澜岳币')
  })

  test('nothing is charged that a full phone could not remember', async ({ learner }) => {
    await learner.open()
    await expectHome(learner)
    await learner.page.evaluate(() => {
      for (let size = 2 ** 22; size; size = Math.floor(size / 2)) {
        try {
          localStorage[`full ${size}`] = 'x'.repeat(size)
        } catch {} // half as much may fit
      }
    })
    await learner.open(recharge)
    await buySixCoins(learner)
    await expect(learner.see(/^手机存储空间不足，本次未扣款/).last()).toBeVisible()
    expect(await learner.world.received('store/buy')).toEqual([])
  })

  test('a payment whose reply was lost is charged once', async ({ learner }) => {
    const { world } = learner
    await world.disturb('store/buy', { lost: true })
    await world.disturb('store/bought', { status: 503 })
    await learner.open(recharge)
    await buySixCoins(learner)
    await expect(learner.see(/^暂时无法确认付款结果/).last()).toBeVisible()
    await world.calm()
    await learner.page.reload()
    await expect(coins(learner)).toHaveText('澜岳币余额6澜岳币')
    // The browser itself may send the wish again.
    const keys = (await world.received('store/buy')).map(({ params }) => params['key'])
    expect(new Set(keys).size).toBe(1)
  })
})

test('seconds that wait for a lost service stay, whichever tab they were watched in', async ({ learner: first }) => {
  test.slow()
  const [risk, team] = [700223, 700225]
  const held = () => Promise.all([risk, team].map((lesson) => secondsHeld(first, lesson)))
  await first.login()
  await first.world.disturb(api.NewCourse.VIDEOLOG_ADD, { status: 503 })
  await first.open(playPage(7002, risk))
  const second = await first.openTab('/subView/my/main/info/info')
  for (const [tab, lesson] of [
    [first, risk],
    [second, team],
  ] as const) {
    await tab.page.bringToFront()
    await tab.open(playPage(7002, lesson))
    await playerOf(tab).reaches(4)
    await playerOf(tab).press('暂停')
  }
  expect(await held()).toEqual([0, 0])
  await first.world.calm()
  await second.page.reload()
  await expect.poll(async () => Math.min(...(await held()))).toBeGreaterThan(2)
})

test('an exam that is chosen in one tab is asked for in the other', async ({ learner: first }) => {
  await first.login()
  await first.open()
  const second = await first.openTab('/pages/main/exam/index/index')
  await expect(second.see('知识点练习')).toBeVisible()
  await first.page.bringToFront()
  await first.page.getByRole('heading', { name: 'QUZO' }).tap()
  await first.tap('ACP')
  await expect(second.see('现在每一秒的努力，都在为未来铺路')).toBeVisible()
})
