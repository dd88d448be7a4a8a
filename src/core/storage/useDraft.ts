import { effectScope, onScopeDispose, watch, type Ref } from 'vue'
import { fitting } from '@/kit/data/shape'
import { getStorageSync, removeStorageSync, setStorageSync } from '@/kit/data/storage'
import { userCache } from './userCache'

/** Where a learner's text waits until the service has taken it. A guest has no place of their own on a shared phone. */
function placeOf(subject: string) {
  const learnerId = userCache.getUserInfo()?.id
  return learnerId ? `draft:${learnerId}:${subject}` : ''
}

/** What the learner has written on this subject, in the fields of `blank`; null when there is nothing. */
export function keptDraft<Written extends object>(subject: string, blank: Written): Written | null {
  const place = placeOf(subject)
  const kept = place && getStorageSync(place)
  return kept ? { ...blank, ...fitting<Written>(kept, blank) } : null
}

/** Without a text, forgets the one that was kept. */
export const keepDraft = (subject: string, written?: object) => keepAt(placeOf(subject), written)

function keepAt(place: string, written?: object) {
  if (!place) return
  if (written) setStorageSync(place, written)
  else removeStorageSync(place)
}

type Fields = Record<string, Ref>
type Written<Of extends Fields> = { [Name in keyof Of]: Of[Name]['value'] }

/**
 * Keeps what is typed into these fields on the phone, by learner and subject. A reload gives it back to its writer and
 * to nobody else. A draft belongs to what it was begun from: once that was changed elsewhere, sending it would undo the
 * change.
 */
export function useDraft<Of extends Fields>(fields: Of) {
  let open: { subject: string; place: string; blank: string; from: string } | undefined

  const read = () => Object.fromEntries(Object.entries(fields).map(([name, { value }]) => [name, value])) as Written<Of>
  const fill = (written: Written<Of>) => Object.keys(fields).forEach((name) => (fields[name]!.value = written[name]))

  function keep(written: Written<Of>) {
    if (!open) return
    // A guest may have logged in over an open form, or somebody else.
    open.place ||= placeOf(open.subject)
    if (open.place !== placeOf(open.subject)) return
    keepAt(open.place, JSON.stringify(written) === open.blank ? undefined : { ...written, from: open.from })
  }
  watch(read, keep, { deep: true })

  /** A picture may still be uploaded when its form closes. It joins the text, unless that has changed or was sent since. */
  onScopeDispose(() => {
    const left = open
    if (!left) return
    const inPlace = () => JSON.stringify(getStorageSync(left.place))
    const known = inPlace()
    function follow(written: Written<Of>) {
      if (open === left && inPlace() === known) keep(written)
    }
    effectScope(true).run(() => watch(read, follow, { deep: true }))
  }, true)

  return {
    /**
     * Fills the fields with what was written on this subject or, the first time, with `blank`. Where that also holds
     * what may change under a draft, `from` names what may not.
     */
    open(subject: string, blank: Written<Of>, from = JSON.stringify(blank)) {
      const place = placeOf(subject)
      if (open?.subject === subject && open.place === place && open.from === from) return
      open = { subject, place, blank: JSON.stringify(blank), from }
      const kept = keptDraft(subject, { ...blank, from })
      fill(kept?.from === from ? kept : blank)
    },

    /** The service has the text, or the learner has given it up. */
    settle() {
      if (open) keepAt(open.place)
      open = undefined
    },
  }
}
