import { ownHosts } from '@/config'
import { cast } from '../../service/world/people/people'
import { expect, test } from '../support/learner'

const token = cast.tokens.live

/** The services, and the script by which their web pages talk to the app. */
const isOurs = (address: string) => {
  const [, host] = /\/@w\/[^/]+\/([^/?]+)/.exec(address) ?? []
  return ownHosts.includes(`https://${host}`) || address.endsWith('/bridge.js')
}

test('tells nobody but the services who is logged in', async ({ learner }) => {
  const { page } = learner
  let told = 0
  const leaks: string[] = []
  const look = (where: string, text: string) => text.includes(token) && leaks.push(`${where}: ${text}`)
  page.on('console', (message) => look('log', message.text()))
  page.on('framenavigated', (frame) => frame === page.mainFrame() && look('address bar', frame.url()))
  page.context().on('request', (call) => {
    const text = [call.url(), JSON.stringify(call.headers()), call.postData()].join('\n')
    if (!isOurs(call.url())) look('call', text)
    else if (text.includes(token)) told++
  })

  await learner.login()
  await learner.open()
  await learner.tap('模拟试卷')
  await learner.tap('返回')
  await page.getByRole('navigation').getByRole('button', { name: '题库' }).tap()
  await learner.tap('第三章 进度管理')
  await learner.tap('练习模式')
  await page.getByRole('radio', { name: 'A' }).tap()
  await learner.tap('返回')
  await learner.tap('退出')
  await learner.openInside('https://m.quzo.example/mokao/index.html')
  await expect(page.frameLocator('.kit-page.top iframe').getByText('咨询老师')).toBeVisible()
  await learner.openInside('https://shop.example/?a=1')
  await expect(learner.see('网页无法打开')).toBeVisible()

  const {
    'USER_CASH.USER_INFO': _login,
    user: _learner,
    ...kept
  } = await page.evaluate(() =>
    Object.fromEntries(Object.entries(localStorage).map(([key, text]) => [key.replace('value:', ''), text as string])),
  )
  for (const [key, text] of Object.entries(kept)) look(key, text)
  look('history', await page.evaluate(() => JSON.stringify(history.state)))
  expect(leaks).toEqual([])
  expect(told).toBeGreaterThan(10)
})
