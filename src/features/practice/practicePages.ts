/*
 * Pairs the practice kinds and kept records that the pages list with an icon and a page address,
 * and opens the pages that belong to a single paper row. One table is keyed by the kind's type,
 * the other by the Chinese name, so a renamed record needs its key renamed with it. Both lookups
 * end in the same fallback entry. The lookups only return a pair and leave the navigation to the
 * caller, while the two open functions navigate at once.
 */
import { paperTypes } from '@/config/kinds'
import { link } from '@/config/link'
import { layer } from '@/core/messages/layer'
import { route } from '@/core/navigation/route'
import type { IconName } from '@/components/look/icons'
import type { PaperRow, PracticeKind } from './calls'

type Entry = readonly [icon: IconName, page: string]

/** What a kind of practice opens, by its type; 0 are the corrections. */
const kinds: Record<string, Entry> = {
  [paperTypes.point]: ['tree-structure-duotone', link('/subView/exam/main/knowledge/knowledge')],
  [paperTypes.chapter]: ['book-open-duotone', link('/subView/exam/main/chapterExercise/chapterExercise')],
  [paperTypes.frequentErrors]: ['crosshair-duotone', link('/subView/exam/main/highFreqError/highFreqError')],
  [paperTypes.mock]: ['clipboard-text-duotone', link('/subView/exam/main/mockTestPaper/mockTestPaper')],
  0: ['seal-check-duotone', link('/subView/exam/main/correctList/correctList')],
  [paperTypes.past]: ['archive-duotone', link('/subView/exam/main/pastExamPaper/pastExamPaper')],
  [paperTypes.frequentPoint]: ['lightning-duotone', link('/subView/exam/main/highKnowList/highKnowList')],
  [paperTypes.essay]: ['pen-nib-duotone', link('/subView/exam/main/paperList/paperList')],
  [paperTypes.classics]: [
    'certificate-duotone',
    link('/subView/exam/main/chapterExercise/chapterExercise', { paperType: 'MustScore' }),
  ],
  [paperTypes.forecast]: [
    'target-duotone',
    link('/subView/exam/main/chapterExercise/chapterExercise', { paperType: 'YaTi' }),
  ],
  [paperTypes.daily]: [
    'calendar-check-duotone',
    link('/subView/exam/main/practice/practice', { paperType: 'DailyPractice' }),
  ],
}

/** What the learner has kept, by its name. */
const records: Record<string, Entry> = {
  错题本: ['x-circle', link('/subView/exam/main/errorList/errorList')],
  做题记录: ['clock-counter-clockwise', link('/subView/exam/main/testList/testList')],
  批改记录: ['seal-check', link('/subView/exam/main/correctList/correctList')],
  试题收藏: ['star', link('/subView/exam/main/collectList/collectList')],
  做题笔记: ['note-pencil', link('/subView/exam/main/myNotes/myNotes', { idx: 1 })],
  做题问答: ['chats-circle', link('/subView/exam/main/myQuestionsAnswers/myQuestionsAnswers', { idx: 'Shiti' })],
}

/**
 * Given for a type or name that the tables lack, so that a caller can still take the pair apart.
 */
const unknown: Entry = ['notebook-duotone', '']

export const kindOf = ({ type }: PracticeKind) => kinds[type] ?? unknown

/**
 * Type 0 takes the 批改记录 entry whatever its name says; `String` lets the number 0 and the text "0"
 * both match.
 */
export const recordOf = ({ name, type }: Pick<PracticeKind, 'name' | 'type'>) =>
  records[String(type) === '0' ? '批改记录' : name] ?? unknown

/** The learner's shortcuts; what the services add comes third. */
export function recordsWith(added?: PracticeKind): PracticeKind[] {
  // These names are also the keys of `records`: one spelled differently here would get the
  // fallback entry.
  const own = ['错题本', '做题记录', '试题收藏', '做题笔记', '做题问答'].map((name) => ({ type: '', name, icon: '' }))
  // `toSpliced` returns a copy, here of six rows, with the added one between 做题记录 and 试题收藏.
  return added ? own.toSpliced(2, 0, added) : own
}

export const openReport = ({ paperLogId }: PaperRow) =>
  route.toUrl(link('/subView/exam/main/testReport/testReport', { id: paperLogId }))

export function openTestList({ id, paperLogId }: PaperRow) {
  // The log id only decides whether there is a list to open: undefined becomes NaN and "0" becomes
  // 0, both falsy. The page itself is asked by the row's `id`.
  if (Number(paperLogId)) route.toUrl(link('/subView/exam/main/testList/testList', { questionId: id }))
  else layer.info('暂无测试记录')
}
