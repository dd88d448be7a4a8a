/*
 * Follows stories, tasks, sign-in and gold orders from the learner's tap to what the service
 * keeps. Two kinds of trouble recur: a load that fails once, and a reply that is lost although the
 * service has done the work, after which the act must still count once. Reviews and postings by
 * staff are brought about by moving the world's clock on by `STAFF_DELAY`, not by waiting.
 */
import { api } from '@/config/api'
import { STAFF_DELAY } from '../../service/world/staff'
import { follow } from '../support/follow'
import { expect, test, type Learner } from '../support/learner'

/**
 * Built in memory, so the uploads need no picture on disk.
 */
const picture = {
  name: 'a.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="80" height="60"/>'),
}

async function upload(learner: Learner, button: string) {
  // Listening starts before the tap, because the chooser may open at once.
  const album = learner.page.waitForEvent('filechooser')
  await learner.tap(button)
  await (await album).setFiles(picture)
}

test.beforeEach(({ learner }) => learner.login())

test('likes a story, deletes a draft and mends a refused story, which a failed load leaves alone', async ({
  learner,
}) => {
  const row = (title: string) => learner.top.locator('article', { hasText: title })
  await learner.open('/pages/main/find/index/index')
  await row('九十个清晨').getByLabel('点赞').tap()
  await expect(row('九十个清晨')).toContainText('937')
  await learner.tap('我的故事')
  await row('第一次模考').getByText('删除').tap()
  await learner.tap('确认')
  await expect(row('第一次模考')).toHaveCount(0)

  await learner.world.disturb(api.NewFind.STUDENT_STORY_DETAIL, { status: 500, times: 1 })
  await follow(learner, '编辑', 'story/story')
  await expect(learner.see('再试一次')).toBeVisible()
  // While the story has not loaded there must be no way to submit, or an empty form could replace
  // the saved text.
  await expect(learner.see('提交')).toHaveCount(0)
  await learner.tap('再试一次')
  await learner.see('请写下您的备考故事...').fill('一切从挣值开始：减去计划是进度，减去实际是成本，相除就是指数。')
  await upload(learner, '上传图片')
  // The picture has to be in the story before it is submitted, or the saved content would lack it.
  await expect(learner.top.getByAltText('图像')).toBeAttached()
  await learner.tap('提交')
  await expect(row('挣值公式')).toContainText('审核中')
  const [saved] = await learner.world.received(api.NewFind.STUDENT_STORY_SAVE)
  // The picture must follow the text and point to an https address, not to something that exists
  // on this phone alone. The `s` flag lets the pattern run across line breaks.
  expect(saved!.params['content']).toMatch(/相除.*<img[^>]*src="https:/s)

  await learner.tap('讲师团队')
  await follow(learner, /^曾在通信/, 'lecturer')
  await expect(learner.top).toContainText('讲师特色')
})

test('a task is refused, sent again and passed, and its prize is posted', async ({ learner, page }) => {
  // Moving the clock does not change a page that is already loaded, so the reload fetches the
  // outcome.
  const reviewed = async () => {
    await learner.world.shiftClock(STAFF_DELAY)
    await page.reload()
  }
  await learner.open('/subView/activity/main/list/list')
  await follow(learner, '立即参与', 'detail/detail')
  await follow(learner, '填写登记', 'submitRegister')
  // This is not a link, and the first review refuses it for that reason.
  await learner.see('笔记链接').fill('我的笔记')
  await upload(learner, '点击上传图片')
  await expect(learner.top.getByAltText('阅读量截图')).toBeAttached()
  await learner.tap('确认提交')
  await follow(learner, '查看详情', 'submitDetail')
  await expect(learner.see('审核中')).toBeVisible()

  await reviewed()
  await expect(learner.top).toContainText('未通过原因：链接无法打开')
  await learner.see('笔记链接').fill('https://notes.example/1')
  await learner.tap('重新提交')
  await expect(learner.see('审核中')).toBeVisible()

  await reviewed()
  await follow(learner, /漕溪北路/, 'address')
  // `&` and `#` have a meaning in addresses and forms, so they show whether the text is encoded
  // properly all the way to the activity page, where it is compared below.
  await learner.top.getByPlaceholder('请输入详细收货地址').fill('A&B 座 #2')
  await learner.tap('保存')
  await learner.tap('提交')
  await learner.tap('确认提交')
  await expect(page.getByRole('dialog', { name: '地址确认' })).toBeHidden()
  await expect(learner.see('提交')).toHaveCount(0)

  // No reload is needed this time, since the next line opens another page.
  await learner.world.shiftClock(STAFF_DELAY)
  await learner.open('/subView/activity/main/info/info?actId=1')
  await expect(learner.top).toContainText('徐汇区 A&B 座 #2')
  await follow(learner, '追踪', 'logisticsInformation')
  await expect(learner.top).toContainText('包裹已由云帆速运揽收')
})

test('a sign-in whose reply is lost counts once', async ({ learner }) => {
  await learner.world.disturb(api.NewUser.SIGNIN, { lost: true, times: 1 })
  await learner.open('/subView/course/main/scoreCenter/scoreCenter')
  await learner.tap('签到')
  // The sign-in is worth 5, so 155 means it was added once to 150; counted twice it would read
  // 160.
  await expect(learner.top).toContainText(/155.*已连续签到4天/s)
  await expect(learner.see('签到')).toHaveCount(0)
  await follow(learner, '查看明细>>', 'scoreDetail')
  await expect(learner.top).toContainText('每日签到+5')
  await learner.tap('金币支出')
  // The sign-in is income, so it must not turn up among the expenses.
  await expect(learner.top).not.toContainText('每日签到')
})

test('the last piece, whose reply is lost, is paid once, even after a reload', async ({ learner, page }) => {
  const submit = async () => {
    // The order needs its address, which may arrive after the page has opened.
    await expect(learner.top).toContainText('漕溪北路')
    await learner.tap('提交订单')
    await learner.tap('确认')
  }
  await learner.open('/subView/coin/main/coinCenter/coinCenter')
  await follow(learner, /速记卡/, 'coinDet')
  await follow(learner, '立即兑换', 'coinConfirm')
  // Without `times` the replies stay lost until `calm`, including those to repeated attempts.
  await learner.world.disturb(api.NewCoin.EXCHANGE, { lost: true })
  await submit()
  // Reloading before the service has the order could stop it on its way, and then there would be
  // nothing to repeat.
  await expect.poll(() => learner.world.received(api.NewCoin.EXCHANGE)).not.toHaveLength(0)
  await page.reload()
  await learner.world.calm()
  // The same order is sent a second time; the service has to recognise it and not charge again.
  await submit()
  await expect(learner.see('恭喜兑换成功！')).toBeVisible()
  await expect(learner.see('上次提交已经兑换成功，本次没有重复扣除')).toBeVisible()
  await follow(learner, '确定', 'coinOrder')
  await expect(learner.see(/速记卡/)).toHaveCount(1)

  await learner.open('/subView/coin/main/coinLog/coinLog')
  // One charge of 450 leaves 1910; a second would have left 1460.
  await expect(learner.top).toContainText(/1910.*速记卡（48 张）-450/s)
})
