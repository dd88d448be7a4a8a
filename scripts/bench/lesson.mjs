import { started, thrice, withPhone } from '../lib/slowPhone.mjs'

/** Milliseconds from the tap on a row until the browser has put a frame of its film on the screen. */
const untilFirstFrame = (row) =>
  new Promise((resolve) => {
    const start = performance.now()
    const onLoad = ({ target }) => target.requestVideoFrameCallback?.(() => resolve(performance.now() - start))
    document.addEventListener('loadstart', onLoad, true)
    row.click()
  })

async function playLesson(page) {
  await started(page)
  return page.getByRole('button', { name: /^百分之百原则/ }).evaluate(untilFirstFrame)
}

const path = '/subView/course/main/detail/detail?courseId=7002'

export default async () => [
  {
    what: 'first frame after the tap on a lesson',
    value: await thrice(() => withPhone(playLesson, { path })),
    aim: 800,
  },
]
