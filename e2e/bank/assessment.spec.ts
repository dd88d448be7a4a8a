/*
 * Carries a learner through the score estimate, from the first judged question to the comparison
 * with a chosen school. The first test fills in two papers, leaves questions open in both, and
 * reads later figures that add up from what it typed earlier, so its steps can't change places.
 * Its helpers take the taps of one screen each, and several end on a check that holds back the
 * next tap until the screen has changed. The second test makes the clearing of old scores fail
 * once before it succeeds.
 */
import { apiExtra } from '@/config/api'
import { expect, test, type Learner } from '../support/learner'

const pathOf = (name: string) => `sub/assessScore/main/${name}/${name}`
const isOn = (learner: Learner, name: string) => expect(learner.top).toHaveAttribute('data-route', pathOf(name))
/**
 * The filter leaves out a dialog of that name which is in the page but not shown.
 */
const dialog = (learner: Learner, name: string) => learner.page.getByRole('dialog', { name }).filter({ visible: true })

async function judge(learner: Learner, verdict: string, next: string) {
  await learner.tap(verdict)
  await expect(learner.see(`答题卡：${next}`)).toBeVisible()
}

async function type(learner: Learner, score: string) {
  await learner.see('预估分数').fill(score)
  await learner.tap('提交')
}

async function jumpTo(learner: Learner, number: number) {
  await learner.tap(/答题卡：/)
  // The label carries the state of the question, so an answered one isn't found here.
  await learner.tap(`第${number}题，未作答`)
}

async function handInUnfinished(learner: Learner) {
  await learner.tap('交卷结束考试')
  await expect(learner.see('您还有试题未进行估分')).toBeVisible()
  await dialog(learner, '提示').getByText('提交').tap()
}

async function share(learner: Learner) {
  await dialog(learner, '分享后继续估分').getByText('立即分享').tap()
  await learner.tap('发送给朋友')
  await expect(learner.see('管理类联考——立即估分')).toBeVisible()
  await learner.tap('发送')
}

async function pick(learner: Learner, row: string, choice: string) {
  await learner.tap(row)
  await learner.tap(choice)
  // The choice has to be the selected one before 确认, which takes whatever the wheel stands on.
  await expect(dialog(learner, row).locator('.van-picker-column__item--selected')).toHaveText(choice)
  await dialog(learner, row).getByText('确认').tap()
}

async function chooseSchool(learner: Learner, keyword: string, school: string) {
  const field = learner.page.getByPlaceholder('输入关键词进行搜索')
  await learner.tap('报考院校')
  await field.fill(keyword)
  await learner.tap(school)
  await isOn(learner, 'result')
  await learner.tap('查看院校匹配度')
  await expect(learner.top.getByRole('heading', { name: `${school}（估分成绩）` })).toBeVisible()
}

test('scores both papers, names a school, compares, and changes the school once', async ({ learner }) => {
  test.slow()
  await learner.login()
  await learner.open(pathOf('home'))

  await learner.tap('管综立即估分')
  await judge(learner, '答对了', '2/12')
  await judge(learner, '答错了', '3/12')
  await jumpTo(learner, 12)
  await share(learner)
  await learner.tap('预估分')
  await type(learner, '36')
  await expect(learner.see('超过本题的最高分数，请重新输入！')).toBeVisible()
  await type(learner, '20.5')
  // The 36 was refused and adds nothing. The question judged right gave 15, and 15 + 20.5 = 35.5.
  await expect(learner.see('得分：35.5')).toBeVisible()
  await handInUnfinished(learner)

  await learner.tap('英语二立即估分')
  await learner.tap('预估分')
  await type(learner, '5')
  await expect(learner.see('答题卡：2/7')).toBeVisible()
  await learner.tap(/答题卡：/)
  await handInUnfinished(learner)

  await isOn(learner, 'result')
  await expect(learner.top.locator('.half-dial')).toContainText('40.5/300')
  await learner.tap('目标院校匹配度评估')
  await pick(learner, '报考类别', '工商管理 KEV')
  await pick(learner, '院校性质', '全日制')
  await chooseSchool(learner, '交通', '沪浦交通大学')
  // The total stands before the two papers: 35.5 + 5 = 40.5.
  await expect(learner.top.locator('.figure-row dd')).toHaveText(['40.5', '35.5', '5'])
  await expect(learner.see('结论：录取成功率较低')).toBeVisible()

  await learner.tap('更换')
  await learner.tap('立即更换')
  await expect(learner.see('工商管理 KEV')).toBeVisible()
  await chooseSchool(learner, '楚', '楚泽大学')
  await expect(learner.see('更换')).toBeHidden()
})

test('scoring again opens nothing until the old scores are cleared', async ({ learner }) => {
  await learner.login('free')
  // Just the first clearing is answered with BUSY. The same two taps go through the second time,
  // and the new estimate starts at 0.
  await learner.world.disturb(apiExtra.User.ESTIMATE_RETRY, {
    answer: { resultCode: 'BUSY', resultMsg: '系统繁忙' },
    times: 1,
  })
  await learner.open(pathOf('home'))

  await learner.tap('重新估分')
  await learner.tap('立即估分')
  await expect(learner.see('系统繁忙')).toBeVisible()
  await isOn(learner, 'result')

  await learner.tap('重新估分')
  await learner.tap('立即估分')
  await expect(learner.see('得分：0')).toBeVisible()
  await learner.tap('返回')
  await expect(learner.see('管综继续估分')).toBeVisible()
  await expect(learner.see('英语立即估分')).toBeVisible()
})
