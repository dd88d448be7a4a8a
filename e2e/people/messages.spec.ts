import { api } from '@/config/api'
import { STAFF_DELAY } from '../../service/world/staff'
import { expect, test } from '../support/learner'
import { picture } from '../support/picture'

const centre = '/subView/my/main/messageCenter/messageCenter'

test('reads an unread message whole, then marks the rest', async ({ learner }) => {
  await learner.login()
  await learner.open(centre)
  await learner.top.getByRole('switch').tap()
  await expect(learner.see('查看详情')).toHaveCount(3)

  await learner.tap('模考大赛开始报名')
  await expect(learner.see(/Q&A 直播 100% 免费/)).toBeVisible()
  await learner.page.goBack()
  await expect(learner.see('未读')).toHaveCount(2)

  await learner.tap('一键已读')
  await expect(learner.see('未读')).toHaveCount(0)
  await learner.page.reload()
  await expect(learner.see('已读')).toHaveCount(5)
})

test('a complaint with pictures outlives a failed call, and is withdrawn', async ({ learner, page }) => {
  await learner.takePhone({ platform: 'ios' })
  await page.addInitScript(() => self === top && localStorage.setItem('welcometk', '1'))
  await learner.login()
  await learner.open('/subView/my/main/feedback/info')
  await learner.tap('投诉')
  await learner.tap('我要投诉')
  const field = page.getByPlaceholder('请输入问题内容')
  await field.fill('卡'.repeat(501))
  await expect(learner.see('输入的问题内容超出了长度')).toBeVisible()
  await expect(field).toHaveValue('')
  await field.fill('直播总是卡顿')
  const album = page.waitForEvent('filechooser')
  await learner.tap('添加图片')
  await (await album).setFiles([picture, picture, picture])
  await learner.tap('删除图片3')
  await learner.world.disturb(api.NewUser.SUBMIT_COMPLAINT, {
    answer: { resultCode: 'BUSY', resultMsg: '稍后再试' },
    times: 1,
  })
  await learner.tap('提交')
  await expect(learner.see('稍后再试')).toBeVisible()
  await learner.tap('提交')

  await expect(learner.top.getByRole('article')).toHaveText([/处理中.*直播总是卡顿/, /已完成/])
  await learner.top.getByRole('button', { name: '直播总是卡顿' }).tap()
  await expect(page.getByRole('dialog').locator('img')).toHaveCount(2)
  await learner.tap('关闭')
  await learner.tap('撤销投诉')
  await expect(learner.top.getByRole('article')).toHaveText([/已完成/])
})

test('a question is answered, and the inbox says so', async ({ learner }) => {
  await learner.login()
  await learner.open('/sub/my/main/askList/askList')
  await learner.tap('专家提问')
  await learner.page.getByPlaceholder('请输入问题内容').fill('CPI<1 时先查什么？')
  await learner.tap('提交')
  const asked = learner.top.getByRole('article').first()
  await expect(asked).toContainText(/待解决\s*CPI<1 时先查什么？\s*暂无回答/)

  await learner.world.shiftClock(STAFF_DELAY)
  await learner.tap('全部')
  await expect(asked).toContainText(/已解决.*许知行 回复 林晚晴/)

  await learner.open('/sub/my/main/noticeList/noticeList')
  await learner.tap('学习通知')
  await expect(learner.see('未读（2）')).toBeVisible()
  await learner.tap('全部清空')
  await expect(learner.see('暂无学习通知')).toBeVisible()
})

test('signs an agreement and is led to the class teacher', async ({ learner, page }) => {
  await learner.login('camper')
  await learner.open('/subView/my/main/tutoringAgreement/tutoringAgreement?id=2')
  await page.getByPlaceholder('甲方姓名').fill('顾念初')
  await page.getByPlaceholder('联系方式').fill('13800000005')
  await page.getByPlaceholder('如门牌号').fill('文三路 8 号')
  await learner.tap('所在地区')
  await learner.tap('浙江省')
  await learner.tap('杭州市')
  await expect(learner.see('浙江省 杭州市')).toBeVisible()
  await learner.tap('提交')
  await expect(learner.top.getByRole('alert')).toContainText('请填写姓名和身份证号')

  await page.getByPlaceholder('身份证号').fill('330106199501020034')
  await learner.tap('提交')
  await learner.tap('我已申请')
  await learner.tap('确认')
  await expect(learner.see('以下为合同内容')).toBeHidden()

  await learner.open('/subView/my/main/collectArt/collectArt?id=2')
  await expect(learner.top).toContainText('甲方：顾念初')
  await learner.open('/subView/my/main/collectArt/collectArt?id=4')
  await expect(learner.see('不存在辅导协议')).toBeVisible()
})

test('each agreement opens as its own document', async ({ learner, page }) => {
  await learner.login()
  await learner.open('/subView/my/main/coachAgree/coachAgree')
  for (const name of ['全程通关班', '考点串讲班']) {
    await learner.tap(new RegExp(` · ${name}$`))
    await expect(page.locator('canvas').first()).toContainText(`${name}辅导协议`)
    await page.goBack()
  }
  await learner.tap(/自学班$/)
  await expect(learner.top).toContainText('培训费用：499元')
})
