import type { WorkState } from '../calls'

/** Whether there is an attempt to go on with. Of an item that was never begun, services may say anything else. */
export const isUnderWay = ({ workState }: { workState?: WorkState | '' }) =>
  workState === 'Suspend' || workState === 'Testing'
