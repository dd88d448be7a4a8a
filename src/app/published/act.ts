/*
 * Extends the core analytics object with senders whose fixed `evtType` overrides one in the event.
 */
import { act as ours, etObj, type ActionEvent } from '@/core/analytics/act'

export const act = {
  ...ours,
  order: (event: ActionEvent) => ours.add({ ...event, evtType: 'Order' }),
  pay: (event: ActionEvent) => ours.add({ ...event, evtType: 'Pay' }),
  start: (event: ActionEvent) => ours.add({ ...event, evtType: 'Start' }),
  etObj,
}
