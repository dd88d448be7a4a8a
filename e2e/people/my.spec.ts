import { api } from '@/config/api'
import { cast } from '../../service/world/people/people'
import { follow } from '../support/follow'
import { expect, test, type Learner } from '../support/learner'

const myTab = '/pages/main/my/index/index'
const settings = '/subView/my/main/set/set'
const busy = { answer: { resultCode: 'BUSY', resultMsg: '稍后再试' } }

const field = ({ top }: Learner, hint: string) => top.getByPlaceholder(hint)
const switchOf = ({ top }: Learner, name: string) => top.getByRole('switch', { name })

test('a logout leaves nothing for the next learner, who is led through the reminders', async ({ learner, page }) => {
  await learner.takePhone({ oneTap: false })
  await learner.login()
  await learner.open(myTab)
  await expect(learner.top).toContainText(/林晚晴.*白银会员.*我的报名.*可用 2360.*延期入口/s)
  await learner.tap('设置')
  await learner.tap('退出登录')
  await learner.tap('退出')
  await expect(learner.see('登录/注册')).toBeVisible()
  await expect(learner.top).not.toContainText(/林晚晴|白银会员|2360|延期入口/)
  await expect(learner.see('消息')).toBeVisible()
  const kept = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }, history.state]))
  expect(kept).not.toMatch(new RegExp(`${cast.tokens.live}|林晚晴|\\b2360\\b`))

  await follow(learner, '澜岳豆商城', 'subView/login/main/login/login')
  await page.getByRole('checkbox').filter({ visible: true }).check()
  await learner.proveNumber(cast.camper.phone)
  await learner.tap('登录')
  await expect(learner.see('七天体验营学习协议')).toBeVisible()
  await expect(learner.top).toContainText(/顾念初.*普通会员.*可用 0/s)

  await follow(learner, '签订', 'pages/main/comm/webload/webload')
  const paper = learner.top.frameLocator('iframe')
  for (const name of ['顾年初', '顾念初']) {
    await paper.getByLabel('真实姓名').fill(name)
    await paper.getByText('查看协议').tap()
    await expect(paper.getByText(`甲方：${name}`)).toBeVisible()
    if (name === '顾年初') await paper.getByText('姓名有误').tap()
  }
  await expect(paper.getByText('三、退费')).toBeVisible()
  await paper.getByText('我已完成签署').tap()
  await expect(paper.getByText('您的协议已全部签订')).toBeVisible()
  await page.evaluate(() => history.back())
  await follow(learner, '去填写', 'subView/my/main/address/address')
  await expect(field(learner, '请输入联系人姓名')).toHaveValue('')
})

test('switches outlive a restart, and a refused notice choice is not shown as made', async ({ learner, page }) => {
  await learner.login()
  await learner.world.disturb(api.Comm.MARKETINGSTATE, { ...busy, times: 1 })
  await learner.open(settings)
  await switchOf(learner, '本机号一键登录').tap()
  await switchOf(learner, '营销信息').tap()
  await expect(switchOf(learner, '营销信息')).toBeChecked()
  await expect(switchOf(learner, '服务通知')).toBeChecked()

  await learner.world.disturb(api.Comm.MARKETINGSETTING, busy)
  await switchOf(learner, '服务通知').tap()
  await expect(learner.see('稍后再试')).toBeVisible()
  await expect(switchOf(learner, '服务通知')).toBeChecked()

  await learner.tap('清除缓存')
  await learner.tap('立即清除')
  await expect(learner.see('清除成功!')).toBeVisible()
  await page.reload()
  await expect(switchOf(learner, '营销信息')).toBeChecked()
  await expect(switchOf(learner, '本机号一键登录')).not.toBeChecked()

  await learner.see('当前版本').evaluate((row: HTMLElement) => Array.from({ length: 10 }, () => row.click()))
  await expect(learner.top).toContainText(/当前环境：正式.*dbSize:否/s)
  await expect(learner.top).not.toContainText(cast.tokens.live)
})

test('a student card is checked, outlives a failed save, and comes back as it was saved', async ({ learner }) => {
  await learner.login('free')
  await learner.world.disturb(api.User.LOAD_BY_DICT_TYPE, { ...busy, times: 2 })
  await learner.open('/subView/my/main/studentCard/studentCard')
  await learner.tap('我已知晓')
  await learner.tap('学历')
  await expect(learner.see('网络出错了，请重试')).toBeVisible()
  await learner.tap('取消')
  await learner.tap('学历')
  await learner.tap('硕士研究生')
  await learner.tap('确认')
  await field(learner, '请输入真实姓名').fill('周予安')
  await field(learner, '请输入身份证号').fill('330106199513020034')
  await field(learner, '请输入手机号').fill(cast.free.phone)
  await learner.tap('保存')
  await expect(learner.see('身份证号码格式不正确')).toBeVisible()
  await field(learner, '请输入身份证号').fill('33010619950102003x')
  await learner.tap('保存')
  await expect(learner.see('学习经历录入不完整，请移除或者补全相关项')).toBeVisible()

  await learner.tap('移除第1段学习经历')
  await learner.tap('请选择')
  await learner.tap('确认')
  await field(learner, '学校名称以及考试时间').fill('英语六级')
  await learner.world.disturb(api.User.STU_DO_SAVE, { ...busy, times: 1 })
  await learner.tap('保存')
  await expect(learner.see('稍后再试')).toBeVisible()

  // The second time the number goes out as the page got it, with its middle hidden.
  for (const _ of [1, 2]) {
    await learner.tap('保存')
    await expect(learner.see('保存成功')).toBeVisible()
    await expect(learner.see('学籍卡')).toBeHidden()
    await learner.open('/subView/my/main/studentCard/studentCard')
    await expect(learner.see('330106********003x')).toBeVisible()
    await expect(field(learner, '学校名称以及考试时间').last()).toHaveValue('英语六级')
    await learner.tap('移除第1段学习经历')
  }
  await learner.open('/subView/my/main/privacyCollectList/privacyCollectList?cate=base')
  await expect(learner.top.getByRole('row', { name: /^真实姓名 周予安.*已收集$/ })).toBeVisible()
})

test('an address moves to another district, keeps its number, and shows in an order', async ({ learner, page }) => {
  await learner.takePhone({ platform: 'ios' })
  await page.addInitScript(() => self === top && localStorage.setItem('welcometk', '1'))
  await learner.login()
  await learner.open('/sub/my/main/orderConfirmation/orderConfirmation?skuId=5219&virtualGoods=N')
  await follow(learner, /漕溪北路/, 'sub/my/main/address/address')
  await learner.tap('上海市 上海市 徐汇区')
  await learner.tap('长宁区')
  await expect(page.locator('.van-picker-column__item--selected').last()).toHaveText('长宁区')
  await learner.tap('确定')
  await learner.tap('保存')
  await expect(learner.see(/长宁区.*漕溪北路/)).toBeVisible()
  await expect(learner.top).toContainText('138****0001')
})

test('a permission granted in the settings of the phone shows on return', async ({ learner, page }) => {
  await learner.login()
  await learner.open('/subView/my/main/privacySetting/privacySetting')
  const camera = learner.top.getByRole('button', { name: /^相机/ })
  await expect(camera).toContainText('去设置')
  await camera.tap()
  await page.getByRole('combobox', { name: '相机' }).selectOption('authorized')
  await page.locator('.other-app header button').tap()
  await expect(camera).toContainText('已开启')
})

test('WeChat notices begin with the code and end by the button', async ({ learner, page }) => {
  await learner.login()
  await learner.open('/subView/my/main/wechat/wechat')
  const picture = await learner.top.getByAltText('服务号的二维码').getAttribute('src')
  const scanned = new URL(picture!, page.url()).searchParams.get('text')!
  await learner.top.getByRole('button', { name: '保存二维码' }).tap()
  const saved = page.waitForEvent('download')
  await learner.tap('确认')
  await learner.tap('允许')
  expect((await saved).suggestedFilename()).toMatch(/\.png$/) // which WeChat can read, unlike the drawing that it is

  await page.request.post(scanned.replace('https://', `/@w/${learner.world.name}/`), { form: { follow: 'Y' } })
  await page.reload()
  await learner.tap('关闭服务')
  await learner.tap('确认')
  await expect(learner.see('关闭成功')).toBeVisible()
  await expect(learner.see('如何开通')).toBeVisible()
})
