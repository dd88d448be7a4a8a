import type { Locator } from '@playwright/test'
import { expect, type Learner } from './learner'

/** Taps a control, or the first that says this text, and waits for the page whose path ends so. */
export async function follow(learner: Learner, control: Locator | string | RegExp, pathEnd: string) {
  const isText = typeof control === 'string' || control instanceof RegExp
  await (isText ? learner.see(control) : control).first().tap()
  await expect(learner.top).toHaveAttribute('data-route', new RegExp(`${pathEnd}$`))
}
