import { cast } from '../../service/world/people/people'
import { expect, type Learner } from '../support/learner'
import { dialog, on, openTab, row } from '../support/screen'
import { freePaper, type Platform } from './story'

export async function chooseExam(learner: Learner, platform: Platform) {
  if (platform === 'ios') await learner.tap('同意')
  await on(learner, 'chooseExam').getByRole('button', { name: /^QUZO/ }).tap()
}

export async function register(learner: Learner) {
  await openTab(learner, '我的')
  await learner.tap('登录/注册')
  await learner.page.getByRole('button', { name: '验证码登录' }).tap()
  await on(learner, 'login').getByRole('checkbox').tap()
  await learner.proveNumber(cast.stranger.phone)
  await learner.tap('登录')
  await dialog(learner, '新用户礼包').getByLabel('关闭').tap()
  await expect(on(learner, 'my/index/index')).toContainText('学员0009')
}

export async function logOut(learner: Learner) {
  await openTab(learner, '我的')
  await learner.tap('设置')
  await learner.tap('退出登录')
  await learner.tap('退出')
  await expect(learner.see('登录/注册')).toBeVisible()
  await expect(learner.top).not.toContainText('学员0009')
  await openTab(learner, '学习')
  await expect(learner.top).not.toContainText('全程通关')
  await openTab(learner, '题库')
  await expect(row(learner, freePaper)).toContainText('共做过0次')
}
