/*
 * Reads handouts and e-books as a learner does: going on from the last place, looking up a term,
 * writing notes and questions, setting bookmarks and playing a section's video. The tools of the
 * reader open either `form`, where text is written, or `panel`, where contents and saved entries
 * are listed. What is written through the first is therefore looked for in the second. Refusals
 * are set up right before the tap that meets them.
 */
import { api } from '@/config/api'
import { expect, test, type Learner } from '../support/learner'

const heading = ({ top }: Learner) => top.locator('article h2')
const panel = ({ page }: Learner) => page.getByRole('dialog', { name: '目录与笔记' })
const form = ({ page }: Learner) => page.getByRole('dialog', { name: '填写内容' })
/**
 * Kept to the toolbar, because names such as `笔记` and `提问` also belong to tabs of the panel.
 */
const useTool = ({ top }: Learner, name: string) => top.locator('.reader-tools').getByRole('button', { name }).tap()

/**
 * Suits a text that is accepted, since it waits for the form to close. A refused one keeps the
 * form open and is handled step by step in the test.
 */
async function write(learner: Learner, text: string, button: string) {
  await form(learner).getByRole('textbox').fill(text)
  await form(learner).getByRole('button', { name: button }).tap()
  await expect(form(learner)).toBeHidden()
}

test('a handout is read on from its last section, with a term, a note, a question and a bookmark', async ({
  learner,
  page,
}) => {
  await learner.login()
  await learner.open('/sub/my/main/readList/readList')
  await learner.top.getByRole('button', { name: '项目管理冲刺讲义' }).tap()
  await expect(learner.top.getByRole('button', { name: /4\.1\.1 关键路径.*上次看到这里/ })).toBeVisible()
  await learner.tap('继续学习')

  await learner.tap('总浮动时间')
  await expect(learner.see(/等于最晚开始减最早开始/)).toBeVisible()
  await learner.tap('确定')

  // The first save is refused and the second goes through without the text being typed again, so
  // the form must have kept it. The panel shows it later on.
  await learner.world.disturb(api.Course.STUNOTE_ADD, {
    answer: { resultCode: 'BUSY', resultMsg: '稍后再试' },
    times: 1,
  })
  await useTool(learner, '笔记')
  await form(learner).getByRole('textbox').fill('延误 < 浮动，工期不变')
  await learner.tap('保存')
  await expect(learner.see('稍后再试')).toBeVisible()
  await learner.tap('保存')
  await expect(form(learner)).toBeHidden()

  await useTool(learner, '提问')
  await write(learner, '自由浮动也有捷径吗？', '保存')
  await learner.tap('标记本节')
  await expect(learner.see('标记添加成功')).toBeVisible()
  await learner.tap('下一节')
  await expect(heading(learner)).toHaveText('压缩工期')

  await useTool(learner, '目录')
  await page.getByRole('tab', { name: '笔记' }).tap()
  await expect(panel(learner).getByText('延误 < 浮动，工期不变')).toBeInViewport()
  await page.getByRole('tab', { name: '提问' }).tap()
  await expect(panel(learner).getByText('自由浮动也有捷径吗？')).toBeInViewport()
  await page.getByRole('tab', { name: '标记' }).tap()
  await panel(learner).getByRole('button', { name: '关键路径与浮动时间' }).tap()
  // The bookmark was set on this section before moving on, so the pressed state shows that the
  // jump led back to it.
  await expect(learner.see('标记本节')).toHaveAttribute('aria-pressed', 'true')

  await learner.open('/sub/my/main/readNote/readNote')
  await learner.tap('项目管理冲刺讲义 · 章程与商业文件')
  await expect(heading(learner)).toHaveText('章程与商业文件')
  await learner.top.getByLabel('返回').first().tap()
  await learner.tap('清空')
  await expect(learner.see('暂无数据')).toBeVisible()
})

test("a section's video plays over the reader, and the back key first leaves full screen", async ({
  learner,
  page,
}) => {
  await learner.login()
  await learner.open('/sub/my/main/readInfo/readInfo?courseId=801')
  await learner.tap('继续学习')
  await learner.tap('视频')
  const video = page.locator('video')
  await expect.poll(() => video.evaluate((film: HTMLVideoElement) => film.currentTime)).toBeGreaterThan(0)
  await expect(learner.see('加载中...')).toBeHidden()
  // Stopped once it has been seen running, so that it cannot end during the steps that follow.
  await video.evaluate((film: HTMLVideoElement) => film.pause())

  await learner.tap('全屏')
  await expect(learner.see('退出全屏')).toBeVisible()
  // Takes back the full screen alone; the video stays open until the tap beside it on the next
  // line but one.
  await page.goBack()
  await expect(learner.see('全屏')).toBeVisible()
  await page.touchscreen.tap(195, 120)
  await expect(video).toBeHidden()
  await expect(learner.see('下一节')).toBeVisible()
})

test('an e-book keeps its settings over chapters, takes notes and questions, and knows where to go on', async ({
  learner,
  page,
}) => {
  await learner.login()
  await learner.open('/subView/course/main/cloudRead/cloudRead')
  await learner.top.getByRole('button', { name: '项目管理考点精讲' }).tap()
  await learner.tap('继续阅读')
  await expect(heading(learner)).toHaveText('2.1 关键路径')

  await learner.tap('阅读设置')
  await learner.tap('放大字号')
  await learner.tap('夜间')
  // A touch outside the settings closes them, which frees the button for the next chapter.
  await page.touchscreen.tap(195, 600)
  // The next chapter fails once, so the settings have to outlast both the error and the change of
  // chapter.
  await learner.world.disturb(api.NewCourse.EBOOK_CHAPTER_DETAIL, { status: 500, times: 1 })
  await learner.tap('下一章')
  await learner.tap('再试一次')
  await expect(heading(learner)).toHaveText('2.2 挣值管理')
  const text = learner.top.locator('main .rich-text')
  // Size and night colour are read in the new chapter, after its heading has been awaited, and not
  // in the one where they were set.
  await expect(text).toHaveCSS('font-size', '17px')
  await expect(text).toHaveCSS('color', 'rgb(153, 153, 153)')

  await useTool(learner, '笔记')
  await write(learner, '少花钱未必是省钱', '提交')
  await useTool(learner, '提问')
  await write(learner, '完成一半是怎么量出来的？', '提交')
  await useTool(learner, '书签')
  await expect(learner.top.getByRole('button', { name: '书签' })).toHaveAttribute('aria-pressed', 'true')

  await useTool(learner, '目录')
  await page.getByRole('tab', { name: '提问' }).tap()
  await panel(learner).getByLabel('补充回复').first().tap()
  await write(learner, '是按箱数吗？', '提交')
  await expect(panel(learner).getByText('是按箱数吗？')).toBeVisible()
  // There is no `times`, so the refusal stays. The reply's deletion must show the server's
  // message.
  await learner.world.disturb(api.NewUser.QUESTION_ANSWER_DEL, {
    answer: { resultCode: 'BUSY', resultMsg: '稍后再试' },
  })
  await panel(learner).getByLabel('删除回复').first().tap()
  await expect(learner.see('稍后再试')).toBeVisible()
  await learner.tap('关闭')

  await learner.tap('返回')
  // The contents now point to the chapter moved to, 2.2, and no longer to 2.1, where reading
  // began.
  await expect(learner.top.getByRole('button', { name: /2\.2 挣值管理.*上次看到这里/ })).toBeVisible()

  // The question asked in the reader is also a way back into its chapter.
  await learner.open('/subView/exam/main/myQuestionsAnswers/myQuestionsAnswers?idx=EBook')
  await learner.tap('项目管理考点精讲 · 2.2 挣值管理')
  await expect(heading(learner)).toHaveText('2.2 挣值管理')
})

test('a learner without a right is told what opens the book, and offered no retry', async ({ learner }) => {
  await learner.login('free')
  await learner.open('/subView/course/main/cloudBook/cloudBook?ebookId=701&chapterId=70122')
  await expect(learner.see('开通题库后即可阅读')).toBeVisible()
  // Checked after the message is there, since on a page still loading the button would be absent
  // as well.
  await expect(learner.see('再试一次')).toBeHidden()
})
