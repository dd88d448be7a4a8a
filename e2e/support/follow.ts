import { expect, type Learner } from './learner'

/** A tap that follows a navigation too closely is dropped, so it is repeated until the page whose path ends so is on top. */
export const follow = (learner: Learner, text: string | RegExp, pathEnd: string) =>
  expect(async () => {
    const isThere = (await learner.top.getAttribute('data-route'))?.endsWith(pathEnd)
    if (!isThere) await learner.see(text).first().tap({ timeout: 3000 })
    await expect(learner.top).toHaveAttribute('data-route', new RegExp(`${pathEnd}$`), { timeout: 2000 })
  }).toPass()
