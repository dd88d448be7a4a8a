/*
 * Removes an entry on its detail page, goes back, and expects the list to have lost it. The looped
 * tests compare the number of matching rows before and after, while the last one slows the
 * deletion down so that the way back overtakes it.
 */
import { api } from '@/config/api'
import { expect, test } from '../support/learner'

for (const { what, path, name, entry, step, told } of [
  {
    what: 'a contest whose booking is taken back',
    path: '/subView/exam/main/examinationRecord/examinationRecord',
    name: /^全国模考大赛.*未开始/s,
    entry: '查看详情',
    step: '取消预约',
    told: '立即预约',
  },
  {
    what: 'a word that is no longer collected',
    path: '/sub/words/main/danci_collect/danci_collect?id=3',
    name: /^approach$/,
    entry: 'approach',
    step: '收藏',
    told: '已取消收藏',
  },
]) {
  test(`${what} is gone from the list to which the learner comes back`, async ({ learner }) => {
    await learner.login()
    await learner.open(path)
    // A locator searches anew at each use, so this one also serves after the way there and back.
    const rows = learner.top.getByRole('listitem').filter({ hasText: name })
    await expect(rows.first()).toBeVisible()
    const count = await rows.count()
    await rows.first().getByRole('button', { name: entry }).tap()
    await learner.tap(step)
    await expect(learner.see(told).first()).toBeVisible()
    await expect(learner.page.getByRole('dialog')).toBeHidden()
    await learner.page.goBack()
    // A list that is still loading has no rows, and with a count of 1 the check below would take
    // that for success.
    await expect(learner.top.getByRole('listitem').first()).toBeVisible()
    await expect(rows).toHaveCount(count - 1)
  })
}

test('a note deleted under its question is gone from the older list, also on a slow network', async ({ learner }) => {
  await learner.chooseExam('1:109:301:', 'older')
  await learner.login('banker')
  await learner.open('/sub/my_exam/main/noteList/noteList')
  const note = learner.see(/^东西交出去是质押/)
  await note.tap()
  await expect(learner.see('试题详情')).toBeVisible()
  await learner.tap('删除')
  // Held for 1.5 seconds, the deletion is still under way when 返回 is tapped, and the list must not
  // keep a note that it read too early.
  await learner.page.route(`**/${api.Exam.STU_NOTE_DELETE}`, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.continue()
  })
  await learner.page.getByRole('dialog').getByText('删除', { exact: true }).tap()
  await learner.tap('返回')
  await expect(learner.see('题库笔记')).toBeVisible()
  await expect(note).toBeHidden()
})
