import { expect, test } from '../support/learner'
import { backTo, on, setHidden } from '../support/screen'

const file = 'app/quzo-5.3.3.apk'

test('a newer version can wait, and installs once the phone is told to', async ({ learner }) => {
  await learner.takePhone({ appVersion: '5.3.2' })
  await learner.open()
  await learner.tap('下次再说')
  await expect(learner.see('发现新版本V5.3.3')).toBeHidden()

  await learner.page.reload()
  await learner.tap('立即升级')
  await learner.tap('取消')
  await learner.tap('安装')
  await Promise.all([learner.page.waitForEvent('load'), learner.tap('更新')])
  await expect(learner.page.getByRole('navigation')).toBeVisible()
  await expect(learner.see('发现新版本V5.3.3')).toBeHidden()
})

test('a forced update that fails can be tried again, and takes no forged package', async ({ learner }) => {
  await learner.world.disturb(file, { status: 500, times: 1 })
  await learner.world.disturb(file, { html: 'forged', times: 1 })
  await learner.takePhone({ appVersion: '4.9.9' })
  await learner.open()
  await expect(learner.see('下次再说')).toBeHidden()

  for (const _failure of ['lost', 'forged']) {
    await learner.tap('立即升级')
    await expect(learner.see('下载失败，请重试')).toBeVisible()
  }
  await learner.tap('立即升级')
  await expect(learner.see('更新')).toBeVisible()
})

test('an update whose package went with the cache can be fetched again', async ({ learner }) => {
  await learner.takePhone({ appVersion: '5.3.2' })
  await learner.open('/subView/my/main/set/set')
  await learner.tap('下次再说')
  await learner.tap('V5.3.2，检查更新')
  for (const words of ['立即升级', '取消', '下次再说']) await learner.tap(words)
  await learner.tap(/^清除缓存/)
  await learner.tap('立即清除')
  await learner.tap('V5.3.2，检查更新')
  for (const words of ['安装', '立即升级']) await learner.tap(words)
  await expect(learner.see('更新')).toBeVisible()
})

test('an iPhone patches itself', async ({ learner }) => {
  const { page, world } = learner
  await learner.takePhone({ platform: 'ios', appVersion: '2.9.9' })
  await learner.acceptNoTerms()
  await learner.open()
  await Promise.all([page.waitForEvent('load'), learner.tap('同意')])
  const versions = async () => {
    const calls = await world.received('api/config/getNewestVersion')
    return calls.map(({ params }) => params['patchVersion'])
  }
  await expect.poll(versions).toEqual(['2.9.9', '3.3.3'])
})

test('a patch that came meanwhile waits until the learner has finished', async ({ learner }) => {
  const { page } = learner
  await learner.takePhone({ platform: 'ios', appVersion: '3.3.2' })
  await learner.login()
  await learner.open()
  await expect.poll(() => page.evaluate(() => localStorage['kit:device'])).toContain('"appVersion":""')

  for (const words of ['分享获取', '分享好友一起免费领取', '确认', '发送']) await learner.tap(words)
  await expect(learner.see('领取成功')).toBeVisible()
  await learner.tap('章节练习')
  const lookElsewhere = async () => {
    await page.evaluate(setHidden, true)
    await page.evaluate(setHidden, false)
  }
  await on(learner, 'chapterExercise').waitFor()
  await lookElsewhere()
  await backTo(learner, 'pages/main/main/index/index')
  await Promise.all([page.waitForEvent('load'), lookElsewhere()])
  await expect(page.getByRole('navigation')).toBeVisible()
})

test('whoever asks for a newer version hears that there is none', async ({ learner }) => {
  await learner.open('/subView/my/main/set/set')
  await learner.tap('V5.3.3，检查更新')
  await expect(learner.see('已是最新版本')).toBeVisible()
})
