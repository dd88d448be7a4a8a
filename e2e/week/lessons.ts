import { api } from '@/config/api'
import { tickBox } from '../support/downloading'
import { expect, type Learner } from '../support/learner'
import { backTo, card, innerTab, on, openTab } from '../support/screen'
import { playerOf } from '../support/watching'
import { course, type Platform } from './story'

const note = '商业论证说明项目值不值得做'

const lesson = ({ top }: Learner, name: string) => top.getByRole('button', { name: new RegExp(`^${name}.*视频`) })

/** The day's task and the course's catalogue tell the same watch time. */
export async function watchAndNote(learner: Learner) {
  const player = playerOf(learner)
  const task = card(learner, '章程与商业论证的区别')
  await openTab(learner, '学习')
  await task.getByText('去完成').tap()
  await player.reaches(3)
  await player.press('暂停')
  await writeNote(learner, note)
  await learner.page.goBack()
  await expect(task).toContainText(/00:(?!00)\d\d\/01:20/)
  const [watched] = /00:\d\d\/01:20/.exec(await task.innerText())!
  await openCourse(learner)
  await expect(lesson(learner, '章程与商业论证的区别')).toContainText(watched!)
  await backTo(learner, 'course/index/index')
}

export async function findNote(learner: Learner) {
  await learner.tap('我的笔记')
  await on(learner, 'myNotes').getByText(course).tap()
  await expect(on(learner, 'myNotesDetails')).toContainText(note)
  await backTo(learner, 'myNotes', 'course/index/index')
}

export async function downloadLesson(learner: Learner, platform: Platform) {
  await openCourse(learner)
  await learner.tap('下载')
  if (platform === 'android') await learner.tap('允许')
  await tickBox(learner, '关键路径法').tap()
  await learner.tap('立即缓存')
  await expect(learner.see('已添加')).toBeVisible()
  await learner.tap('查看缓存')
  await expect(on(learner, 'myDownload')).toContainText('已缓存：1/1个视频', { timeout: 60_000 })
}

export async function studyOffline(learner: Learner) {
  const { page } = learner
  await page.waitForFunction(() => navigator.serviceWorker.controller)

  await page.context().setOffline(true)
  await openTab(learner, '我的')
  await learner.tap('我的缓存')
  await on(learner, 'myDownload').getByText(course).tap()
  await learner.tap('播放关键路径法')
  await playerOf(learner).reaches(4)
  await page.goBack()
  await backTo(learner, 'myDownload', 'my/index/index')
}

/** What was watched offline reaches the catalogue. */
export async function comeBackOnline(learner: Learner) {
  const { page, world } = learner
  await page.context().setOffline(false)
  await expect.poll(() => world.received(api.NewCourse.OFFLINE_VIDEOSAVE)).not.toEqual([])
  await openTab(learner, '学习')
  await openCourse(learner)
  await expect(lesson(learner, '关键路径法')).toContainText(/00:(?!00)\d\d\/01:40/)
}

export async function attendClass(learner: Learner) {
  const task = card(learner, '质量工具七件套')
  const room = on(learner, 'weblive').frameLocator('iframe')
  await openTab(learner, '学习')
  await task.getByText('去完成').tap()
  await expect(room.locator('#caption')).not.toBeEmpty({ timeout: 40_000 })
  await learner.world.setClock(new Date('2027-02-26T21:30')) // the last minute
  const { length } = await learner.world.received('nlive/stay')
  await expect.poll(async () => (await learner.world.received('nlive/stay')).length).toBeGreaterThan(length)
  await room.getByText('离开').tap()
  await expect(task).toContainText(/100%.*已完成/)
}

async function writeNote(learner: Learner, text: string) {
  await innerTab(learner, '笔记（0）').tap()
  await learner.tap('添加笔记')
  await learner.top.getByRole('textbox').fill(text)
  await learner.tap('保存')
  await expect(card(learner, text)).toBeVisible()
}

/** From the learning tab. Its catalogue opens at the lesson that was watched last. */
async function openCourse(learner: Learner) {
  await innerTab(learner, '课程').tap()
  await card(learner, course).getByRole('heading').tap()
  await expect(on(learner, 'detail/detail')).toContainText(course)
}
