import { api } from '@/config/api'
import { cast, SMS_CODE } from '../../service/world/people/people'
import { expect, test, type Learner } from '../support/learner'

const fill = ({ page }: Learner, name: string, text: string) =>
  page.getByRole('textbox', { name }).filter({ visible: true }).fill(text)

/** Turns the wheel to a choice. */
async function pick(learner: Learner, row: string, choice: string) {
  await learner.tap(row)
  const sheet = learner.page.getByRole('dialog', { name: row })
  await sheet.getByRole('button', { name: choice }).tap()
  await sheet.getByRole('button', { name: '确认' }).tap()
  await expect(sheet).toBeHidden()
}

async function proveNumber(learner: Learner, label: string, phone: string) {
  await fill(learner, label, phone)
  await learner.tap('获取验证码')
  await expect(learner.see(/^\d+s后重发$/)).toBeVisible()
  await fill(learner, '验证码', SMS_CODE)
}

test('keeps what a learner changes of the own profile', async ({ learner }) => {
  const { page } = learner
  await learner.login()
  await learner.open('/sub/my_zh/main/info/info')
  await expect(learner.see('280013456')).toBeVisible()
  await learner.open('/subView/my/main/info/info')
  await page.locator('.top[data-route^=subView]').waitFor() // both pages look the same

  await learner.tap('昵称')
  await fill(learner, '昵称', '小满')
  await learner.tap('确定')
  await expect(learner.see('小满')).toBeVisible()

  await pick(learner, '性别', '未知')
  await expect(learner.see('保存成功')).toBeVisible()

  await learner.tap('头像')
  await learner.tap('头像 4')
  await learner.tap('保存')

  await learner.tap('手机号')
  await proveNumber(learner, '旧手机号', cast.enrolled.phone)
  await learner.tap('下一步')
  await proveNumber(learner, '新手机号', cast.stranger.phone)
  await learner.tap('保存')
  await expect(learner.see('138****0009')).toBeVisible()

  await learner.tap('邮箱')
  await fill(learner, 'QQ', '01234')
  await learner.tap('保存')
  await expect(learner.see('qq格式不正确')).toBeVisible()
  await fill(learner, 'QQ', '')
  await fill(learner, '邮箱', 'xiaoman@mail.cn')
  await learner.tap('保存')
  await expect(learner.see('修改社交账号')).toBeHidden()
  const saved = await learner.world.received(api.User.SAVE_USER_INFO)
  expect(saved.at(-1)!.params).toMatchObject({ qq: '', email: 'xiaoman@mail.cn' })
  expect(saved.at(-1)!.params).not.toHaveProperty('weixin')

  for (const path of ['/subView/my/main/info/info', '/sub/my_zh/main/info/info']) {
    await learner.open(path)
    await page.locator(`.top[data-route="${path.slice(1)}"]`).waitFor()
    await page.reload()
    for (const text of ['小满', '未知', '138****0009', 'xiaoman@mail.cn']) await expect(learner.see(text)).toBeVisible()
    await expect(learner.see('280013456')).toBeHidden()
    await expect(page.locator('main img').filter({ visible: true })).toHaveAttribute('src', /who=3|portrait.*3/)
  }
  await learner.open('/subView/exam/main/myQuestionsAnswers/myQuestionsAnswers')
  await expect(learner.see('小满').first()).toBeVisible()
})

test('takes an address down to where the map ends', async ({ learner }) => {
  // A service may know no districts of a city.
  await learner.page.route(`**/${api.User.LOAD_BY_PARENT_CODE.split('/').at(-1)}*`, (route) =>
    /parentCode\W+4419\b/.test(route.request().postData() ?? '')
      ? route.fulfill({ json: { resultCode: 'SUCCESS', model: [] }, headers: { 'access-control-allow-origin': '*' } })
      : route.fallback(),
  )
  await learner.login()
  await learner.open('/sub/my_zh/main/info/infoAddr')
  await pick(learner, '省/市/自治区', '江苏省')
  await pick(learner, '市', '南京市')
  await pick(learner, '区/县', '鼓楼区')
  await pick(learner, '省/市/自治区', '广东省')
  await learner.tap('保存')
  await expect(learner.see('请选择市')).toBeVisible()

  await pick(learner, '市', '东莞市')
  await expect(learner.see('区/县')).toBeHidden()
  await fill(learner, '详细地址', '松山湖 1 号')
  await fill(learner, '联系人', '小满')
  await fill(learner, '联系方式', cast.enrolled.phone)
  await learner.tap('保存')
  await expect(learner.see('保存成功')).toBeVisible()
  const [saved] = await learner.world.received(api.User.SAVE_RECV_ADDR)
  expect(saved!.params['areaCode']).toBe('4419')
})

test('signs the web site in with a picture of its code', async ({ learner, context, baseURL }) => {
  const { page, world } = learner
  const site = await context.newPage()
  await site.goto(`${baseURL}/@w/${world.name}/www.quzo.example/login.html`)
  const picture = { name: 'code.png', mimeType: 'image/png', buffer: await site.screenshot() }

  await learner.takePhone({ platform: 'android' })
  await learner.login()
  await learner.open('/sub/my/main/barcode/barcode')
  await learner.tap('取消')
  await learner.tap('相册')
  await learner.tap('确认')
  const album = page.waitForEvent('filechooser')
  await learner.tap('允许')
  await (await album).setFiles(picture)
  await learner.tap('确认登录')
  await expect(site.getByText('欢迎回来，林晚晴')).toBeVisible()
})

test('turns the camera on once the learner allows it in the settings', async ({ learner }) => {
  const { page } = learner
  await learner.login()
  await learner.open('/subView/my/main/barcode/barcode')
  await learner.tap('确认')
  await learner.tap('拒绝且不再询问')
  const notice = learner.see(/^相机未开启/)
  await expect(notice).toBeVisible()
  await learner.tap('去设置')
  await page.getByRole('combobox', { name: '相机' }).selectOption('允许')
  await page.goBack()
  await expect(notice).toBeHidden()
})
