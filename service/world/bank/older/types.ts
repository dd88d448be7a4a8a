import { paperTypes } from '@/config/kinds'
import type { OlderPaperType } from '@/features/answering/older/calls'
import type { World } from '../../world'
import { paperOf } from '../papers/papers'

const codes: Record<OlderPaperType, number> = {
  ZhenTi: paperTypes.past,
  AfterClassPractice: paperTypes.chapter,
  InClassPractice: paperTypes.afterLesson,
  Analog: paperTypes.mock,
  DailyPractice: paperTypes.daily,
  HighlyExam: paperTypes.frequentPoint,
  ErrBook: paperTypes.errorBook,
  HighlyError: paperTypes.frequentErrors,
  Section: paperTypes.point,
  ShitiCollection: paperTypes.collection,
  MustScore: paperTypes.classics,
  YaTi: paperTypes.forecast,
  MockExam: paperTypes.contest,
}

export const codeOf = (word: string) => codes[word as OlderPaperType] ?? 0

/** What the older service has no word for, it counts among the mock papers. */
export const wordOf = (code: number) =>
  (Object.keys(codes) as OlderPaperType[]).find((word) => codes[word] === code) ?? 'Analog'

/** The item that an older call names. But at a contest, a paper keeps its own type, whichever list it was found in. */
export const itemOf = (world: World, word: string, id: unknown) => ({
  paperType: word === 'MockExam' ? paperTypes.contest : (paperOf(world, id)?.paperType ?? codeOf(word)),
  dataId: Number(id) || 0,
})
