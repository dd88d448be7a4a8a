/*
 * Follows contests from booking to ranking, with a service whose clock and replies the tests
 * control through the learner's world. Some tests walk the whole way through a contest; others
 * lose a reply or fail a call and check that the page recovers. Booking and cancelling go through
 * the same call, so a request that is blindly repeated would undo itself, and several tests guard
 * against that. Where time matters, the clock of the service and that of the page have to be moved
 * together.
 */
import type { Route } from '@playwright/test'
import { api } from '@/config/api'
import { actIdOf } from '../../service/world/contests/contestIds'
import { dayText } from '../../service/world/time'
import { sitBriefly } from '../support/handIn'
import { expect, test, type Learner } from '../support/learner'

const today = () => dayText(new Date())

async function openContest(learner: Learner, kind: 'sprint' | 'joint') {
  await learner.login('free')
  await learner.open(`/subView/exam/main/testDetails/testDetails?actId=${actIdOf(kind, today())}`)
}

async function beginFirstPaper(learner: Learner) {
  for (const step of ['立即报名', '开始考试', '打开试卷', '开始做题']) await learner.tap(step)
}

test('books a contest, takes the booking back, and opens the paper when its time has come', async ({ learner }) => {
  const { page, world } = learner
  // Installed before the contest is opened, so that the timers of the page obey fastForward.
  await page.clock.install()
  await openContest(learner, 'sprint')
  await learner.tap('立即预约')
  await expect(learner.top.getByRole('timer')).toBeVisible()
  await page.clock.fastForward(1000) // else it is a double tap
  await learner.tap('取消预约')
  await learner.tap('立即报名')
  await expect(learner.see('取消预约')).toBeVisible()
  await expect(learner.top.getByRole('timer')).toBeVisible()

  // The first look after the count-down fails; the page asks again by itself.
  await world.shiftClock(130_000)
  // The failure is set and the service is already 130 seconds ahead when the page's clock makes
  // the same jump, because that jump sets off the look.
  await world.disturb(api.NewMock.EXAMDETAIL, { status: 503, times: 1 })
  await page.clock.fastForward(130_000)
  await expect(learner.see('开始考试')).toBeVisible({ timeout: 15_000 })
  await expect(learner.see('取消预约')).toBeHidden()
})

test('leads through both papers of a joint contest to the report and the ranking', async ({ learner }) => {
  test.slow()
  await openContest(learner, 'joint')
  await learner.tap('立即报名')
  await learner.tap('开始考试')
  await learner.tap('打开试卷')
  await expect(learner.see('预计需要：30分钟')).toBeVisible()
  await learner.tap('开始做题')
  await sitBriefly(learner)
  await learner.tap('继续下一套')
  // Two starts mean that the second paper is under way. Without this wait, sitBriefly could still
  // act on the first one.
  await expect.poll(() => learner.world.received(api.NewMock.STARTEXAM)).toHaveLength(2)
  await sitBriefly(learner)

  // The check waits for the rank to arrive, whereas textContent below reads the page once and
  // would find no match too early.
  await expect(learner.top).toContainText(/我的排名\d+/)
  const [, place] = /我的排名(\d+)/.exec((await learner.top.textContent())!)!
  await learner.page.getByRole('dialog').getByLabel('关闭').tap()
  await learner.tap('查看排名')
  await expect(learner.top.getByRole('tab', { selected: true })).toHaveText('模考卷（四）')
  // A place of 5 allows 5, 6 or 7, and the anchors in the pattern keep 15 from passing as 5.
  const since = [0, 1, 2].map((others) => Number(place) + others) // who hand in meanwhile
  await expect(learner.top.locator('footer .level')).toHaveText(new RegExp(`^(${since.join('|')})$`))

  await learner.top.getByRole('tab', { name: '模考卷（三）' }).tap()
  await expect(learner.see('我的')).toBeVisible()
  // One step leads from the ranking to the report, the other to the contest. The change of tab
  // needs no step of its own.
  await learner.page.goBack()
  await learner.page.goBack()
  await expect(learner.see('卷二查看结果')).toBeVisible()
})

test('who leaves after the first paper of a joint contest is led to the second, and warned again', async ({
  learner,
}) => {
  await openContest(learner, 'joint')
  await beginFirstPaper(learner)
  await sitBriefly(learner)
  await learner.tap('交卷离场')
  await learner.tap('卷二开始考试')
  await learner.tap('打开试卷')
  await expect(learner.see('预计需要：30分钟')).toBeVisible()

  // The paper has begun, though its learner doesn't hear of it: now it can only be gone on with.
  await learner.world.disturb(api.NewMock.STARTEXAM, { lost: true })
  await learner.tap('开始做题')
  await expect(learner.see('预计需要：30分钟')).toBeHidden()
  await learner.tap('打开试卷')
  await learner.tap('重新开始')
  await expect(learner.see('正式考试不能重新开始，请继续答题')).toBeVisible()
  await learner.tap('继续答题')
  await expect(learner.top.getByRole('radio').first()).toBeVisible()
})

test('a campaign books a contest, and shows what became of it on the page of the contest', async ({ learner }) => {
  await learner.login('free')
  // The id of the page comes encoded inside scene: pageId%3D1 stands for pageId=1, which other
  // tests here give directly.
  await learner.open('/subView/exam/main/mockList/mockList?scene=pageId%3D1')
  const card = learner.top.locator('.contest-card').nth(1)
  await card.getByText('立即预约').tap()
  await expect(learner.see('预约科目：项目管理认证')).toBeVisible()
  await learner.tap('确认')
  await card.getByText('查看详情').tap()
  await expect(learner.see('模考说明')).toBeVisible()
  await learner.tap('取消预约')
  await expect(learner.see('立即报名')).toBeVisible()
  await learner.page.goBack()
  await expect(card).toContainText('立即预约')

  // The booking arrives and its reply doesn't: the browser sends it again, which would cancel it.
  await learner.world.disturb(api.NewMock.ACTLIST_YUYUE, { lost: true, times: 1 })
  await card.getByText('立即预约').tap()
  await expect(card).toContainText('取消预约')
  await learner.page.reload()
  await expect(card).toContainText('取消预约')

  const [, month, day] = /(\d+)月(\d+)日 09:00/.exec(await card.innerText())!.map(Number)
  // Date counts months from 0, and 9:01 is one minute past the start. If a card says 1月2日 on 30
  // December, the date first falls in the January that is over, so the next line adds a year.
  const start = new Date(new Date().getFullYear(), month! - 1, day, 9, 1)
  if (start < new Date()) start.setFullYear(start.getFullYear() + 1)
  await learner.world.setClock(start)
  // The page gets the same moment as the service, and the reload lets it start with that time.
  await learner.page.clock.install({ time: start })
  await learner.page.reload()
  await learner.tap('取消预约')
  await expect(learner.see('取消预约')).toBeHidden()
})

test('a booking whose reply is lost is not undone by the next tap', async ({ learner }) => {
  // The request is carried out by the service and its reply is then dropped, so the page sees a
  // failure although the booking has changed.
  const lose = (route: Route) => route.fetch().then(() => route.abort())
  const loseBooking = () => learner.page.route(`**/${api.NewMock.ACTLIST_YUYUE}`, lose, { times: 1 })
  await learner.login('free')
  await learner.open('/subView/exam/main/mockList/mockList?pageId=1')
  const card = learner.top.locator('.contest-card').nth(1)
  await expect(card).toContainText('立即预约')
  await loseBooking()
  // Reading the list fails once as well, so the page can't learn what became of the booking until
  // 再试一次 reads it. Sending the booking again instead would cancel it.
  await learner.world.disturb(api.NewExam.MOCK_ACT_LIST, { status: 503, times: 1 })
  await card.getByText('立即预约').tap()
  await learner.tap('再试一次')
  await expect(card).toContainText('取消预约')

  await card.getByText('查看详情').tap()
  await expect(learner.see('模考说明')).toBeVisible()
  await expect(learner.top).toContainText('取消预约')
  await loseBooking()
  // The same from the other side: the cancelling loses its reply, and the first look at the
  // contest fails. The reload shows what the service really holds.
  await learner.world.disturb(api.NewMock.ACTLIST_DETAIL, { status: 503, times: 1 })
  await learner.tap('取消预约')
  await expect(learner.see('取消预约')).toBeHidden()
  await learner.page.reload()
  await expect(learner.see('立即报名')).toBeVisible()
})

for (const { name, call, address, shows } of [
  { name: 'campaign', call: api.NewExam.MOCK_ACT_LIST, address: 'mockList/mockList?pageId=1', shows: '立即预约' },
  {
    name: 'sign-up',
    call: api.NewMock.DETAIL,
    address: `signUpSuccess/signUpSuccess?id=${actIdOf('joint', today())}`,
    shows: '综合知识联考',
  },
]) {
  test(`asks again for the contests of a ${name} that did not arrive`, async ({ learner }) => {
    await learner.login('free')
    // With no limit of times the failure lasts until calm, so a repeat by the page itself can't
    // hide the button.
    await learner.world.disturb(call, { status: 500 })
    await learner.open(`/subView/exam/main/${address}`)
    await expect(learner.see('再试一次')).toBeVisible()
    await learner.world.calm()
    await learner.tap('再试一次')
    await expect(learner.top).toContainText(shows)
  })
}

test('shows a ranking that comes as a bare list', async ({ learner }) => {
  const rankList = [{ id: 1, img: '', name: '沈知遥', endTime: '10:30', score: 92 }]
  // The list is the model itself, with no object around it.
  const model = [{ paperId: 1, paperName: '综合卷', rankList }]
  await learner.login('free')
  await learner.world.disturb(api.NewMock.RANK, { answer: { resultCode: 'SUCCESS', model } })
  await learner.open('/subView/exam/main/ranking/ranking?actId=1&paperId=1')
  await expect(learner.top).toContainText(/综合卷.*沈知遥/)
})

test('asks for more contests where nobody counts them, and says when there are none', async ({ learner }) => {
  // These replies hold no total, so the page has just their length to go by: ten entries may have
  // more behind them, an empty page ends the list.
  const page = (ids: number[]) => ({ answer: { resultCode: 'SUCCESS', model: { datas: ids.map(contest) } } })
  const contest = (id: number) => ({ id, title: `第${id}场`, actStatus: 2 })
  await learner.world.disturb(api.NewMock.ACTLIST, page([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]))
  await learner.open('/pages/main/exam/index/index')
  await learner.tap('模考')
  await expect(learner.see('第10场')).toBeVisible()

  // The full page was set without a limit of times, so it is taken away before the empty one is
  // put in its place.
  await learner.world.calm()
  await learner.world.disturb(api.NewMock.ACTLIST, page([]))
  await learner.tap('加载更多考试')
  await expect(learner.see('没有更多考试了')).toBeVisible()
  await expect(learner.see('第10场')).toBeVisible()
})
