import type { Route } from '@playwright/test'
import { api } from '@/config/api'
import { everyArea, shitisIn } from '../../service/world/bank/papers/bank'
import { cast } from '../../service/world/people/people'
import { expect, test, type Learner } from '../support/learner'
import { logIn, logOut } from '../support/loggingIn'
import { picture } from '../support/picture'

const texts = [
  { name: 'a story', path: '/subView/my/main/story/story', label: '请写下您的备考故事...' },
  {
    name: 'a complaint',
    path: `/subView/my/main/feedback/feedback?headName=${encodeURIComponent('投诉')}`,
    label: '问题内容',
  },
  {
    name: 'a question to the experts',
    path: '/subView/exam/main/myQuestionsAnswers/myQuestionsAnswers',
    button: '专家提问',
    label: '请描述您的问题',
  },
  {
    name: 'a note on a question of the bank',
    path: `/subView/exam/main/search/searchDetails?form=notes&id=${everyArea.flatMap(shitisIn)[0]!.id}`,
    button: '笔记',
    label: '请输入笔记内容',
  },
  {
    name: 'a question on an older page',
    path: '/sub/my/main/askList/askList',
    button: '专家提问',
    label: '请输入问题内容',
  },
]

const field = (learner: Learner, label: string) => learner.page.getByRole('textbox', { name: label }).last()

/** A field for formatted text has no value. */
const expectText = (learner: Learner, label: string, text: string) =>
  expect
    .poll(() => field(learner, label).evaluate((node: HTMLTextAreaElement) => (node.value ?? node.innerText).trim()))
    .toBe(text)

for (const { name, path, button, label } of texts) {
  test(`${name} is still there after a reload`, async ({ learner }) => {
    const openField = async () => button && (await learner.top.getByRole('button', { name: button, exact: true }).tap())
    await learner.login()
    await learner.open(path)
    await openField()
    await field(learner, label).fill('写到一半的话')
    await learner.page.reload()
    await openField()
    await expectText(learner, label, '写到一半的话')
  })
}

for (const { name, path, button, label } of texts.filter(({ path }) => /feedback|askList/.test(path))) {
  test(`a picture that was still uploaded when the learner left joins ${name}`, async ({ learner }) => {
    const { page } = learner
    await learner.takePhone({ platform: 'ios' })
    await learner.login()
    await learner.open('/pages/main/my/index/index')
    const openField = async () => {
      if (!learner.page.url().includes(path)) await page.evaluate((target) => void (location.hash = target), path)
      if (button) await learner.top.getByRole('button', { name: button, exact: true }).tap()
    }
    await openField()
    await field(learner, label).fill('见图')
    const held = new Promise<Route>((resolve) => void page.route(`**/${api.Upload.IMG}`, resolve, { times: 1 }))
    const album = page.waitForEvent('filechooser')
    await learner.tap('添加图片')
    await (await album).setFiles(picture)
    const upload = await held
    await page.goBack()
    await expect(learner.see('添加图片')).toBeHidden()
    const stored = page.waitForResponse(`**/${api.Upload.IMG}`)
    await upload.continue()
    await stored
    await openField()
    await expectText(learner, label, '见图')
    await expect(learner.see('删除图片1')).toBeVisible()
  })
}

test('what was chosen beside a text is still there after a reload, too', async ({ learner }) => {
  const [, complaint] = texts
  await learner.login()
  await learner.open(complaint!.path)
  await learner.tap('类型')
  await learner.tap('课程质量')
  await learner.tap('确认')
  await learner.page.reload()
  await expect(learner.see('课程质量')).toBeVisible()

  await learner.open('/subView/my/main/studentCard/studentCard')
  await learner.tap('我已知晓')
  await learner.tap('移除第1段考试经历')
  await learner.page.reload()
  await expect(learner.see('移除第1段学习经历')).toBeVisible()
  await expect(learner.see('移除第1段考试经历')).toBeHidden()
  await learner.tap('返回')
  await learner.open('/subView/my/main/studentCard/studentCard')
  await expect(learner.see('移除第1段考试经历')).toBeVisible()
})

test('an unfinished text shows to nobody else, and waits for its writer', async ({ learner }) => {
  test.slow()
  const [{ path, label }] = texts as [(typeof texts)[0]]
  await learner.takePhone({ oneTap: false })
  await learner.login()
  await learner.open(path)
  await field(learner, label).fill('写到一半的话')
  await logOut(learner)
  await logIn(learner, cast.free.phone)
  await learner.open(path)
  await expectText(learner, label, '')
  await logOut(learner)
  await logIn(learner, cast.enrolled.phone)
  await learner.open(path)
  await expectText(learner, label, '写到一半的话')
})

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
