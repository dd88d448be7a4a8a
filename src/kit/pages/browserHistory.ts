/** An entry holds the whole stack, so that back, forward and reload are one and the same operation. */
export interface HistoryEntry {
  at: number
  pages: [id: number, path: string][]
}

/** What the learner does in the browser itself. */
interface Moves {
  /** Went back, or forward, by so many entries. */
  travelled: (steps: number, entry: HistoryEntry) => void
  /** Typed an address, or followed a plain link. */
  linked: (path: string) => void
}

let at = 0
let moves: Moves = { travelled: () => {}, linked: () => {} }
let arrived: (() => void) | null = null
let journey: Promise<void> = Promise.resolve()

const currentEntry = () => history.state as HistoryEntry | null

/** An entry that the browser has made knows neither its place nor its pages. */
function adoptEntry() {
  history.replaceState({ at, pages: [] } satisfies HistoryEntry, '')
}

export function startHistory(given: Moves) {
  moves = given
  at = currentEntry()?.at ?? 0
  if (!currentEntry()) adoptEntry()
  history.scrollRestoration = 'manual'
  addEventListener('popstate', onPopState)
  return currentEntry()!
}

function onPopState() {
  const entry = currentEntry()
  if (!entry) return followLink()
  const steps = entry.at - at
  at = entry.at
  if (arrived) arrived()
  else moves.travelled(steps, entry)
}

/** Back to where the stack is, since that may be busy: it makes an entry for the page when it opens it. */
function followLink() {
  at++
  adoptEntry()
  void travel(-1)
  moves.linked(location.hash.slice(1))
}

export async function writeEntry(how: 'pushState' | 'replaceState', pages: HistoryEntry['pages']) {
  await journey
  if (how === 'pushState') at++
  history[how]({ at, pages } satisfies HistoryEntry, '', `#${pages.at(-1)![1]}`)
}

/** Resolves when the browser has got there. Never goes back further than the app's own first entry. */
export function travel(steps: number) {
  journey = journey.then(() => go(Math.max(steps, -at)))
  return journey
}

async function go(steps: number) {
  if (!steps) return
  await new Promise<void>((resolve) => {
    arrived = resolve
    setTimeout(resolve, 1000) // the browser keeps silent when it has no such entry
    history.go(steps)
  })
  arrived = null
}
