/** An entry holds the whole stack, so that back, forward and reload are one and the same operation. */
export interface HistoryEntry {
  at: number
  pages: [id: number, path: string][]
}

type Moved = (steps: number, entry: HistoryEntry | null) => void

let at = 0
let moved: Moved = () => {}
let arrived: (() => void) | null = null

const currentEntry = () => history.state as HistoryEntry | null

/** `onMove` learns how many entries the learner went; a typed address, or a plain link, has no entry yet. */
export function startHistory(onMove: Moved) {
  moved = onMove
  at = currentEntry()?.at ?? 0
  history.scrollRestoration = 'manual'
  addEventListener('popstate', onPopState)
  return currentEntry()
}

function onPopState() {
  const entry = currentEntry()
  const steps = entry ? entry.at - at : 1
  at += steps
  if (arrived) arrived()
  else moved(steps, entry)
}

export function writeEntry(how: 'pushState' | 'replaceState', pages: HistoryEntry['pages']) {
  if (how === 'pushState') at++
  history[how]({ at, pages } satisfies HistoryEntry, '', `#${pages.at(-1)![1]}`)
}

/** Resolves when the browser has got there. Never goes back further than the app's own first entry. */
export function travel(wanted: number) {
  const steps = Math.max(wanted, -at)
  if (!steps) return Promise.resolve()
  return new Promise<void>((resolve) => {
    arrived = () => {
      clearTimeout(timer)
      arrived = null
      resolve()
    }
    const timer = setTimeout(arrived, 1000) // the browser keeps silent when it has no such entry
    history.go(steps)
  })
}

const decode = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Takes the pairs with these keys out of an address, and out of the addresses that it carries as values. */
export function withoutKeys(address: string, keys: string[]): string {
  return address.replace(/(^|[?&#])([^?&#=]+)=([^?&#]*)/g, (pair, mark: string, key: string, value: string) => {
    if (keys.includes(key)) return mark
    const inner = decode(value)
    const clean = withoutKeys(inner, keys)
    return clean === inner ? pair : `${mark}${key}=${encodeURIComponent(clean)}`
  })
}
