/**
 * An entry holds the whole stack, so that back, forward and reload are one and the same operation. The app's first one
 * holds no page: whoever goes back from a tab meets it, and what lies over the tab can still be asked.
 */
export interface HistoryEntry {
  at: number
  pages: [id: number, path: string][]
}

/** What the learner does in the browser itself. */
interface Moves {
  /** Went back, or forward, by so many entries. Some browsers have then slid the page in themselves. */
  travelled: (steps: number, entry: HistoryEntry, hasSlid?: boolean) => void
  /** Typed an address, or followed a plain link. */
  linked: (path: string) => void
}

let at = 0
let moves: Moves = { travelled: () => {}, linked: () => {} }
let arrived: (() => void) | null = null
let journey: Promise<void> = Promise.resolve()

const currentEntry = () => history.state as HistoryEntry | null

/** An entry that the browser has made knows neither its place nor its pages. */
function adoptEntry(address?: string) {
  history.replaceState({ at, pages: [] } satisfies HistoryEntry, '', address)
}

/** Gives the entry that the app starts from, and the path that its address names. */
export function startHistory(given: Moves) {
  moves = given
  at = currentEntry()?.at ?? 0
  const path = location.hash.slice(1)
  if (!currentEntry()) adoptEntry(location.pathname + location.search) // a link may hold a secret
  history.scrollRestoration = 'manual'
  addEventListener('popstate', onPopState)
  return { entry: currentEntry()!, path }
}

function onPopState({ hasUAVisualTransition }: PopStateEvent) {
  const entry = currentEntry()
  if (!entry) return followLink()
  const steps = entry.at - at
  at = entry.at
  if (arrived) arrived()
  else moves.travelled(steps, entry, hasUAVisualTransition)
}

/** Back to where the stack is, since that may be busy: it makes an entry for the page when it opens it. */
function followLink() {
  at++
  adoptEntry()
  void travel(-1)
  moves.linked(location.hash.slice(1))
}

/** Each page gets an entry of its own, even if the learner went back while it opened; or the next back left the app. */
export async function writeEntry(pages: HistoryEntry['pages']) {
  await journey
  if (at >= pages.length) write('replaceState', pages)
  while (at < pages.length) write('pushState', pages.slice(0, at + 1))
}

function write(how: 'pushState' | 'replaceState', pages: HistoryEntry['pages']) {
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
