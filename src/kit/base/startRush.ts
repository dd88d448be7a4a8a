// The first page needs the network and the processor for itself. What can wait does so until that page has its answers.

const QUIET = 300
/** A slow service holds nothing else up for long. */
const LONGEST = 3000

let isOn = false
let over = Promise.resolve()
let openCalls = 0
let lastAnswerAt = 0

export const isStartRush = () => isOn

export const afterStartRush = () => over

export function beginStartRush(firstPage: Promise<unknown>) {
  isOn = true
  over = firstPage.then(quiet, quiet).then(() => void (isOn = false))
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
