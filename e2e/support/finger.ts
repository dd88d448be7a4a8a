import type { Page } from '@playwright/test'

/** For gestures; a tap is a `tap`. */
export async function fingerOn(page: Page) {
  const screen = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    screen.send('Input.dispatchTouchEvent', { type, touchPoints })
  return {
    press: (x: number, y: number) => touch('touchStart', { x, y }),
    /** One more finger, beside the one that is here. */
    joinAt: (here: { x: number; y: number }, x: number, y: number) => touch('touchStart', here, { x, y }),
    moveTo: (x: number, y: number) => touch('touchMove', { x, y }),
    lift: () => touch('touchEnd'),
  }
}
