import { expect, test } from '../support/learner'

test('a number is pasted without the blanks and marks that contacts and messages put into it', async ({ learner }) => {
  await learner.open('/subView/login/main/login/login?loginStatus=register')
  for (const [hint, pasted, number] of [
    ['请输入手机号码', '\u202d+86 138-0000 0001\u202c', '13800000001'],
    ['请输入验证码', ' 246 810\n', '246810'],
  ] as const) {
    const field = learner.page.getByPlaceholder(hint)
    await field.focus()
    await field.evaluate((node, text) => {
      const clipboardData = new DataTransfer()
      clipboardData.setData('text/plain', text)
      node.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
    }, pasted)
    await expect(field).toHaveValue(number)
  }
})
