// The first page needs the network and the processor for itself. What can wait does so until that page has its answers.

const QUIET = 300
/** A slow service holds nothing else up for long. */
const LONGEST = 3000

let opened: Promise<unknown> = Promise.resolve()
let over: Promise<unknown> = Promise.resolve()
let openCalls = 0
let lastAnswerAt = 0

export const afterStartRush = () => over

/** The first page has asked for what it shows. */
export const afterFirstPage = () => opened

export function beginStartRush(firstPage: Promise<unknown>) {
  opened = firstPage.catch(() => {})
  // What waits goes at once when the learner leaves: the app may not come back.
  const left = new Promise((resolve) => document.addEventListener('visibilitychange', resolve, { once: true }))
  over = Promise.race([opened.then(quiet), left])
}

export function countCall<T>(call: Promise<T>) {
  openCalls++
  return call.finally(() => {
    openCalls--
    lastAnswerAt = performance.now()
  })
}

async function quiet() {
  for (let waited = 0; waited < LONGEST; waited += QUIET) {
    await new Promise((resolve) => setTimeout(resolve, QUIET))
    if (!openCalls && performance.now() - lastAnswerAt >= QUIET) return
  }
}
