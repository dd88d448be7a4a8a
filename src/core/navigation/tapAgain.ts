import { quiet } from '@/kit/base/startRush'
import { afterNavigations, topPage } from '@/kit/pages/stack'
import { messages } from '@/kit/ui/dialogs'

/** What asks for a login later than this wasn't tapped for. */
const longestAnswer = 3000

/** A control that says something else after the login would also do something else. */
const textOf = (control: Element) => `${control.textContent} ${control.ariaPressed}`

function describe(target: Element) {
  const control = target.closest('button, a') ?? target
  const page = topPage.value
  return { control, text: textOf(control), page, popups: page?.popups, time: performance.now() }
}

type Tap = ReturnType<typeof describe>

let last: Tap | undefined
let kept: (Tap & { find: () => Element | undefined }) | undefined

/** Not those on the carrier's login page, which lies over the page that asked for it. */
function onTap({ target }: Event) {
  if (!(target instanceof Element) || !target.closest('.kit-page')) return
  last = describe(target)
  if (kept?.page === last.page) kept = undefined
}

addEventListener('click', onTap, { capture: true })

const alike = (place: Element, { tagName, textContent }: Pick<Element, 'tagName' | 'textContent'>) =>
  [...place.querySelectorAll(tagName)].filter((each) => each.textContent === textContent)

/** A list that is made anew for the learner has the control again, in the only row that says the same. */
function finder(control: Element) {
  const frame = control.closest('.kit-page')!
  let row = control
  while (row.parentElement !== frame && alike(frame, row).length > 1) row = row.parentElement!
  const { tagName, textContent } = row
  return () => {
    if (control.isConnected) return control
    const [same, ...others] = alike(frame, { tagName, textContent })
    return same && !others.length ? (row === control ? same : alike(same, control)[0]) : undefined
  }
}

/** A login comes between a tap and what it was for. One that ended meanwhile does so only while the learner waits. */
export function keepTap({ isExpired = false } = {}) {
  const isCause = last?.page === topPage.value && performance.now() - last!.time < longestAnswer
  if (isCause && (!isExpired || messages.loading)) kept = { ...last!, find: finder(last!.control) }
}

/** Who has logged in needn't tap again: it is done for them once the page shows what is theirs, unless they tap first. */
export async function tapAgain() {
  const tap = kept
  await afterNavigations()
  await quiet()
  if (!tap || tap !== kept) return
  kept = undefined
  const control = tap.find()
  const isThere = tap.page === topPage.value && tap.page?.popups === tap.popups && control?.getClientRects().length
  if (isThere && textOf(control) === tap.text) control.dispatchEvent(new MouseEvent('click', { bubbles: true }))
}
