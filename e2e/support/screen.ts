import type { Learner } from './learner'

/** The page whose path ends so, once it is on top. */
export const on = ({ page }: Learner, pathEnd: string) => page.locator(`.kit-page.top[data-route$="${pathEnd}"]`)

export const dialog = ({ page }: Learner, name: string) => page.getByRole('dialog', { name, exact: true })
export const innerTab = ({ top }: Learner, name: string) => top.getByRole('tab', { name, exact: true })
export const card = ({ top }: Learner, text: string) => top.getByRole('article').filter({ hasText: text })
export const row = ({ top }: Learner, text: string) => top.getByRole('listitem').filter({ hasText: text })

const tabPages = {
  精选: 'main',
  题库: 'exam',
  学习: 'course',
  发现: 'find',
  我的: 'my',
  首页: 'main',
  学习中心: 'course',
}
export type TabName = keyof typeof tabPages

export async function openTab(learner: Learner, name: TabName) {
  await learner.top.getByRole('navigation').getByRole('button', { name }).tap()
  await on(learner, `${tabPages[name]}/index/index`).waitFor()
}

/** Taps the back arrow once for each of these pages. */
export async function backTo(learner: Learner, ...pathEnds: string[]) {
  for (const pathEnd of pathEnds) {
    await learner.top.getByRole('button', { name: '返回', exact: true }).tap()
    await on(learner, pathEnd).waitFor()
  }
}

/** For a frame to evaluate: the learner looks at another app, or comes back from it. */
export function setHidden(hidden: boolean) {
  const visibilityState = hidden ? 'hidden' : 'visible'
  for (const [key, value] of Object.entries({ hidden, visibilityState }))
    Object.defineProperty(document, key, { value, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}
