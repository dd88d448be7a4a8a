import { onHide, onShow } from '@/kit/pages/page'
import type { ActionKey } from '@/config/actionEvents'
import { act } from './act'

/** Tells the log when the learner comes to the page and when another covers it. */
export function useStayEvents(entry: ActionKey, exit: ActionKey) {
  onShow(() => act.visit({ key: entry }))
  onHide(() => act.visit({ key: exit }))
}
