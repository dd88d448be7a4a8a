import { shallowRef } from 'vue'
import type { ReplyProps } from './useReplyQuestion'

export interface Writing extends ReplyProps {
  mode?: 'showFile'
}

/** What the editor writes, or wrote last. */
export function useWriting() {
  const writing = shallowRef<Writing>({})
  /** The editor clears itself for a new record. What wasn't saved goes on when the same one is opened again. */
  const write = (next: Writing) => void (writing.value = { examData: {}, ...next })

  return { writing, write }
}
