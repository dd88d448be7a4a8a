import { api } from '@/config/api'
import { paperTypes } from '@/config/kinds'
import { shitisIn } from '../../service/world/bank/papers/bank'
import { subjects } from '../../service/world/exams/subjects'
import { expect, test, type Learner } from '../support/learner'
import { picture } from '../support/picture'

const shitis = subjects.projects.areas.flatMap(shitisIn)
const discussed = shitis.find(({ tigan }) => tigan.includes('26 条风险'))!
const filmed = shitis.find(({ videoId }) => videoId)!

/** Something that somebody wrote about the question. */
const entry = ({ page }: Learner, text: string) => page.getByRole('article').filter({ hasText: text }).last()

const onBar = ({ page }: Learner, action: string) =>
  page.getByRole('navigation').getByRole('button', { name: action }).tap()

async function write({ page }: Learner, title: string, text: string) {
  const card = page.getByRole('dialog', { name: title })
  await card.getByRole('textbox').fill(text)
  await card.getByRole('button', { name: '保存' }).tap()
  return card
}

async function openDiscussed(learner: Learner) {
  await learner.login()
  await learner.open(`/subView/exam/main/test/test?paperLogId=50004&type=allAnaly&stId=${discussed.id}`)
}

test('keeps a note that could not be saved, until it can', async ({ learner }) => {
  const { world } = learner
  await openDiscussed(learner)
  await world.disturb(api.NewUser.NOTE_SAVE, { status: 502, times: 1 })
  await onBar(learner, '笔记')
  const note = await write(learner, '写下您的笔记', '先登记，再分析。')
  await expect(learner.see('系统繁忙，请稍后再试')).toBeVisible()
  await expect(note.getByRole('textbox')).toHaveText('先登记，再分析。')
  await world.disturb(api.NewUser.NOTE_SAVE, { delay: 1500, times: 1 })
  await note.getByRole('button', { name: '保存' }).tap()
  // Words that are added now would be lost.
  const text = note.locator('[contenteditable]')
  await text.focus()
  await expect(text).not.toBeFocused()
  await expect(note).toBeHidden()

  await entry(learner, '先登记').getByRole('button', { name: '修改笔记' }).tap()
  await write(learner, '修改试题笔记', '先登记，再排序。')
  await expect(entry(learner, '再排序')).toBeVisible()
  await entry(learner, '再排序').getByRole('button', { name: '删除笔记' }).tap()
  await learner.tap('确认')
  await expect(entry(learner, '先登记')).toBeHidden()
})

test('talks with a teacher and other learners about a question', async ({ learner }) => {
  const { page } = learner
  await openDiscussed(learner)
  await onBar(learner, '收藏')
  await expect(learner.see('收藏成功')).toBeVisible()

  await onBar(learner, '提问')
  await learner.tap('人工答疑')
  await write(learner, '写下您的问题', '登记册由谁来更新？')
  await expect(entry(learner, '登记册由谁')).toContainText('我')

  await entry(learner, '谢谢老师').getByRole('button', { name: '回复' }).tap()
  const album = page.waitForEvent('filechooser')
  await learner.tap('添加图片')
  await (await album).setFiles(picture)
  await expect(learner.see('附件(1/9)')).toBeVisible()
  await write(learner, '回复', '我也是这样记的。')
  await expect(entry(learner, '我也是这样').getByRole('button', { name: '查看图片1' })).toBeVisible()

  await learner.tap('纠错')
  await page.getByRole('dialog', { name: '纠错内容' }).getByRole('textbox').fill('选项 C 有错别字')
  await learner.tap('确定')
  await expect(learner.see('提交成功，感谢您的反馈')).toBeVisible()

  expect(await page.evaluate(() => 'attacked' in window), 'what another learner wrote ran').toBe(false)
})

test('explains a question with a film, at the speed that the learner likes', async ({ learner }) => {
  const { page } = learner
  await learner.login()
  await learner.open(`/subView/exam/main/test/test?paperType=${paperTypes.collection}&type=allAnaly&stId=${filmed.id}`)
  await learner.tap('播放视频讲解')
  await learner.tap('倍速1x')
  await learner.tap('1.5x')
  const film = page.locator('video')
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0.3)
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.playbackRate)).toBe(1.5)
  await learner.tap('关闭')
  await expect(film).toBeHidden()
})
