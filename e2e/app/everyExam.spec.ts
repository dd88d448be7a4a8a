import type { Locator } from '@playwright/test'
import { examRecords } from '../../service/world/exams/examRecords'
import { handInOlder, sitBriefly } from '../support/handIn'
import { expect, test, type Learner } from '../support/learner'
import { openTab } from '../support/screen'

/** Neither an empty page nor a failed one, once it has loaded. */
async function expectContent({ top }: Learner) {
  await expect.poll(async () => (await top.innerText()).length).toBeGreaterThan(40)
  await expect.poll(() => top.locator('.state-view:visible').allInnerTexts()).toEqual([])
}

/** Opens what the buttons of the top page lead to, but for what was `opened` by the same name before. */
async function followAll(learner: Learner, buttons: Locator, opened = new Set<string>()) {
  const entries = buttons.filter({ visible: true })
  await expect(entries.first()).toBeVisible()
  const start = (await learner.top.getAttribute('data-route'))!
  const names = await entries.allInnerTexts()
  for (const name of names.filter((each) => !opened.has(each))) {
    await test.step(name, async () => {
      await entries.filter({ hasText: name }).first().tap()
      await expect(learner.top).not.toHaveAttribute('data-route', start)
      await expectContent(learner)
      // Some pages lead on to another one at once.
      while ((await learner.top.getAttribute('data-route')) !== start) {
        const route = (await learner.top.getAttribute('data-route'))!
        await learner.top.getByRole('button', { name: '返回' }).first().tap()
        await expect(learner.top).not.toHaveAttribute('data-route', route)
      }
    })
    opened.add(name)
  }
}

/** Where the exam isn't met in the main edition. */
const siblings: Record<string, string> = {
  'CSPM-4': 'MERVALE',
  'HCIA-PM': 'SOVELT',
  同等学力申硕: 'LANYUE',
  管理类联考: 'TESSARO',
  '银行从业资格（初级）': 'KEV',
}

for (const { name, path, isNewer } of examRecords) {
  const edition = siblings[name] ?? 'QUZO'
  test(`a newcomer to ${name} in ${edition} finds something behind every entry, and a free paper to its report`, async ({
    learner,
  }) => {
    test.slow()
    const { top } = learner
    const opened = new Set<string>()
    await learner.takePhone({ edition })
    await learner.login('free')
    await learner.chooseExam(path, isNewer ? 'newer' : 'older')
    await learner.open()
    await followAll(learner, top.locator('.entries').getByRole('button'), opened)

    if (await top.getByRole('navigation').getByRole('button', { name: '发现' }).isVisible()) {
      await openTab(learner, '发现')
      await expectContent(learner)
    }
    // All else in these two is the learner's own, which a newcomer has yet to get.
    await openTab(learner, '学习')
    if (isNewer) await learner.tap('关闭')
    else await followAll(learner, top.getByRole('button', { name: '去选购' }))
    await openTab(learner, '我的')
    // The older one invites to the next contest.
    await followAll(learner, top.getByRole('button', { name: isNewer ? '活动中心' : '立即报名' }))

    await openTab(learner, '题库')
    await followAll(learner, top.locator(isNewer ? '.kinds' : '.entry-grid:not(.quiet)').getByRole('button'), opened)

    if (isNewer) {
      await top.locator('.kinds').getByText('章节练习').tap()
      await learner.see('开始答题').first().tap()
      await learner.tap('考试模式')
      await sitBriefly(learner)
    } else {
      await learner.tap('立即做题')
      await top.locator('.option-row').first().tap()
      await handInOlder(learner)
    }
    await expect(top).toContainText(/答对|正确/)
  })
}
