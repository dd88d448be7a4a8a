import { rateText } from '@/core/formats/rate'
import { useOlderPaperStart } from '@/features/answering/older/useOlderPaperStart'
import { askToRedo } from '@/features/answering/start/startDialogs'
import type { SectionRow } from './olderCalls'

export const canGoOn = (point: SectionRow) =>
  point.sectionWorkedTotalNum > 0 && point.sectionWorkSateTotalNum < point.sectionTotalNum

export const isDone = (point: SectionRow) => point.sectionWorkedTotalNum === point.sectionTotalNum

export const actionOf = (point: SectionRow) => (canGoOn(point) ? '继续' : isDone(point) ? '重做' : '做题')

export const hasAnalysis = (point: SectionRow) =>
  canGoOn(point) || point.sectionWorkSateTotalNum === point.sectionTotalNum

export const rateTextOf = (point: SectionRow) =>
  point.sectionWorkedTotalNum ? rateText(point.workedRightRate, '-') : '-'

/** What the buttons of a knowledge point do. "重做" warns first. */
export function usePointPractice({ onBecomeStudent }: { onBecomeStudent?: () => void } = {}) {
  const paper = useOlderPaperStart({ onBecomeStudent })
  const itemOf = ({ id, name }: SectionRow) => ({ id, name, paperType: 'Section' }) as const

  async function doPractice(point: SectionRow, action = actionOf(point)) {
    const item = itemOf(point)
    const rights = await paper.checkRights(item)
    if (!rights) return
    if (action === '继续') await paper.offer(item, {}, rights)
    else if (action === '做题') await paper.practise(item, rights)
    else if (await askToRedo({ maskCloses: false })) await paper.redo(item, rights)
  }

  return { doPractice, viewAnalysis: (point: SectionRow) => paper.viewAnalysis(itemOf(point)) }
}
