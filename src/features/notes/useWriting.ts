import { shallowRef } from 'vue'
import type { ReplyProps } from './useReplyQuestion'

export interface Writing extends ReplyProps {
  mode?: 'showFile'
}

/** What the editor writes, or wrote last. */
export function useWriting() {
  const writing = shallowRef<Writing>({})
  let unsaved: Writing | undefined

  /** The editor takes a new record for a new text. One that isn't saved goes on when the same is opened again. */
  function write(next: Writing) {
    const goesOn = JSON.stringify(next) === JSON.stringify(unsaved)
    writing.value = { ...next, examData: goesOn ? writing.value.examData : { ...next.examData } }
    unsaved = next
  }

  return { writing, write, markSaved: () => void (unsaved = undefined) }
}
